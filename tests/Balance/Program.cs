using Dunmere.Balance;

// Arguments: how many players, and the last stage. Nobody here is reborn, so the first gate ends the career.
var players = args.Length > 0 ? int.Parse(args[0]) : 20;
var lastStage = args.Length > 1 ? int.Parse(args[1]) : Gates.First - 1;

var stages = Play(seed => new Career(seed));
var watching = Play(seed => new Career(seed) { OnlyWatches = true });

Console.WriteLine($"The average of {players} new players, who use arrows, skills, potions and offers for crystals, but no ads.");
Console.WriteLine("\"Watching\" are the tries of players who do nothing in battle; \"leap\" is the most levels from one battle.");
Console.WriteLine("\"Master\" are the seconds of the won fight with him, between his entrance and his fall.");
Console.WriteLine();
Console.WriteLine(
    "stage  tries (most)  watching  battle s (master)  HP left  level (leap)    HP   ATK   DEF  coins +, -  crystals +, -  time");
foreach (var rows in stages)
{
    var stage = rows.Key;
    double Mean(Func<StageRow, double> value) => rows.Average(value);
    Console.WriteLine(
        $"{stage,5}  {Mean(r => r.Tries),5:0.0} ({rows.Max(r => r.Tries),4})  {watching[stage].Average(r => (double?)r.Tries),8:0.0}  "
        + $"{Mean(r => r.BattleSeconds / r.Tries),8:0} ({Mean(r => r.MasterSeconds),6:0})  "
        + $"{Mean(r => r.HealthLeft),7:0%}  {Mean(r => r.Level),5:0.0} "
        + $"({rows.Max(r => r.LargestLeap),4})  "
        + $"{Mean(r => r.HP),4:0}  {Mean(r => r.ATK),4:0}  {Mean(r => r.DEF),4:0}  {Mean(r => r.CoinsEarned),5:0}, "
        + $"{Mean(r => r.CoinsSpent),3:0}  "
        + $"{Mean(r => r.CrystalsEarned),8:0}, {Mean(r => r.CrystalsSpent),3:0}  {TimeSpan.FromSeconds(Mean(r => r.PlayTime)):h\\:mm}  "
        + (rows.Count(r => !r.Won) is > 0 and var stuck ? $"{stuck} gave up" : ""));
}
Console.WriteLine();
Console.WriteLine($"Stage {Gates.First} has the first locked gate, where a rebirth pays {Gates.First - 1}.");
Console.WriteLine($"The time counts {Career.HubSeconds} seconds in the hub after each battle.");
Console.WriteLine("Coins buy nothing before the forge opens, or a rebirth allows better skills.");

ILookup<int, StageRow> Play(Func<int, Career> start) =>
    Enumerable.Range(1, players).SelectMany(seed => start(seed).Play(lastStage)).ToLookup(row => row.Stage);
