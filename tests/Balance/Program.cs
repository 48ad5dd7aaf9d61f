using Dunmere;
using Dunmere.Balance;

// The boss of the next stage can't be beaten before a rebirth.
const int lastStage = 10;
var players = args.Length > 0 ? int.Parse(args[0]) : 20;
var careers = Enumerable.Range(1, players).Select(seed =>
{
    var estimate = new EstimatedBattle();
    var career = new Career(seed, stage => StageFiles.Exists(stage + 1) ? BattleRun.Play(stage) : estimate.Fight(stage));
    return career.Play(lastStage).ToArray();
}).ToArray();

Console.WriteLine($"The average of {players} players, up to the first locked gate on stage {lastStage + 1}, where a rebirth pays {lastStage}.");
Console.WriteLine("stage  tries (most)  battle s  level    HP   ATK   DEF   coins earned, spent   crystals earned, spent   time");
for (var i = 0; i < lastStage; i++)
{
    var rows = careers.Where(c => c.Length > i).Select(c => c[i]).ToArray();
    if (rows.Length == 0) break;
    double Mean(Func<StageRow, double> value) => rows.Average(value);
    Console.WriteLine($"{i + 1,5}  {Mean(r => r.Tries),5:0.0} ({rows.Max(r => r.Tries),4})  {Mean(r => r.BattleSeconds / r.Tries),8:0}  {Mean(r => r.Level),5:0}  "
        + $"{Mean(r => r.HP),4:0}  {Mean(r => r.ATK),4:0}  {Mean(r => r.DEF),4:0}   {Mean(r => r.CoinsEarned),12:0}, {Mean(r => r.CoinsSpent),5:0}   "
        + $"{Mean(r => r.CrystalsEarned),15:0}, {Mean(r => r.CrystalsSpent),5:0}   {TimeSpan.FromSeconds(Mean(r => r.PlayTime)):h\\:mm}");
}
