namespace Dunmere.Balance;

/// <summary>What the careers of four kinds of players say about the balance.</summary>
/// <param name="watchers">They pay nothing either, and do nothing in battle.</param>
public sealed class Report(CareerRecord[] free, CareerRecord[] ads, CareerRecord[] paying, CareerRecord[] watchers)
{
    private const double Minute = 60, Hour = 3600, Any = double.PositiveInfinity;
    private const int HandCountsFromStage = 4;

    public void Write(TextWriter page)
    {
        page.WriteLine($"{free.Length} players of each kind. To the game's own time are added {Sitting.LookSeconds} s for a look at the "
            + $"hub, {Sitting.ChoiceSeconds} s for a choice, {Sitting.TapSeconds} s for a tap,");
        page.WriteLine($"{Sitting.PopupSeconds} s for a popup and {Sitting.AdSeconds} s for an advertisement.");
        WriteStages(page);
        WriteLives(page, "Who pays nothing", free);
        WriteLives(page, "Who watches advertisements", ads);
        WriteLives(page, "Who buys a few things", paying);
        page.WriteLine();
        page.WriteLine("The first half hour: " + string.Join(", ",
            free[0].News.Where(news => news.Time < 30 * Minute).Select(news => $"{news.Time / Minute:0} {news.What}")));
        page.WriteLine();
        page.WriteLine($"{"Of him who pays nothing, unless it says otherwise",-66}{"target",-14}mean (least to most)");
        foreach (var figure in Figures()) page.WriteLine(figure);
    }

    public IEnumerable<Figure> Figures()
    {
        CareerRecord[] all = [.. free, .. ads, .. paying];
        yield return new("Longest wait for something new in the first half hour, minutes", 0, 5,
            free.Select(career => career.LongestLull(30 * Minute) / Minute));
        yield return new("First rebirth, minutes", 30, 60, free.Select(career => career.Lives()[0].Seconds / Minute));
        yield return new("New stages won in each later life", 1, Any, free.SelectMany(career =>
            career.Lives().Zip(career.Lives().Skip(1), (before, life) => (double)life.StagesWon - before.StagesWon)));
        yield return new("Each life, minutes", 0, 60, free.SelectMany(career => career.Lives()).Select(life => life.Seconds / Minute));
        yield return new("Tries for each stage, in the life that first wins it", 1, 4, Means(free, row => row.Tries));
        yield return new("The end, hours", 4, 8, free.Select(Hours));
        yield return new("With advertisements: the end, as a share of his time", 0, 0.99, [ads.Average(Hours) / free.Average(Hours)]);
        yield return new("With purchases: the end, as a share of his time", 0, 0.99, [paying.Average(Hours) / free.Average(Hours)]);
        yield return new("All three: the end, hours", 2, 8, all.Select(Hours));
        yield return new("All three: first coins or crystals until they buy, minutes", 0, 5,
            all.SelectMany(c => new[] { c.FirstCoinsKept, c.FirstCrystalsKept }).Select(seconds => seconds / Minute ?? Any));
        yield return new("All three: longest time with coins and no wish, minutes", 0, 5, all.Select(c => c.CoinsIdle / Minute));
        yield return new("All three: the same for crystals", 0, 5, all.Select(career => career.CrystalsIdle / Minute));
        yield return new("Fight with each master, when he first falls, seconds", 10, 25, Means(free, row => row.MasterSeconds));
        yield return new($"Tries by hand for one by watching, from stage {HandCountsFromStage} on", 0, 2 / 3.0,
            [LaterTries(free) / LaterTries(watchers)]);

        static double Hours(CareerRecord career) => career.ReachedTheEnd() ? career.Rows[^1].PlayTime / Hour : Any;
        static double LaterTries(CareerRecord[] careers) => Means(careers, row => row.Tries).Skip(HandCountsFromStage - 1).Sum();
    }

    /// <summary>For each stage, the rows of the lives in which the players first won it.</summary>
    private static ILookup<int, StageRow> FirstWins(CareerRecord[] careers) =>
        careers.SelectMany(career => career.Rows.Where(row => row.Won).DistinctBy(row => row.Stage)).ToLookup(row => row.Stage);

    private static double[] Means(CareerRecord[] careers, Func<StageRow, double> value) =>
        [.. FirstWins(careers).Select(rows => rows.Average(value))];

    private void WriteStages(TextWriter page)
    {
        page.WriteLine();
        page.WriteLine("Each stage in the life that first wins it; \"leap\" is the most levels from one battle.");
        page.WriteLine("stage  life  tries (most)  watching   ads  paying  battle s (master)  HP left  level (leap)     HP    ATK    DEF");
        foreach (var rows in FirstWins(free))
        {
            double Mean(Func<StageRow, double> value) => rows.Average(value);
            double? Tries(CareerRecord[] others) => FirstWins(others)[rows.Key].Average(row => (double?)row.Tries);
            page.WriteLine($"{rows.Key,5}  {Mean(r => r.Life),4:0.0}  {Mean(r => r.Tries),5:0.0} ({rows.Max(r => r.Tries),4})  "
                + $"{Tries(watchers),8:0.0}  {Tries(ads),4:0.0}  {Tries(paying),6:0.0}  "
                + $"{Mean(r => r.BattleSeconds / r.Tries),8:0} ({Mean(r => r.MasterSeconds),6:0})  {Mean(r => r.HealthLeft),7:0%}  "
                + $"{Mean(r => r.Level),5:0.0} ({rows.Max(r => r.LargestLeap),4})  "
                + $"{Mean(r => r.HP),5:0}  {Mean(r => r.ATK),5:0}  {Mean(r => r.DEF),5:0}");
        }
    }

    private static void WriteLives(TextWriter page, string who, CareerRecord[] careers)
    {
        page.WriteLine();
        page.WriteLine($"{who}: {careers.Average(c => c.AdsWatched):0} ads; {careers.Average(c => c.DungeonWins):0} of "
            + $"{careers.Average(c => c.DungeonFights):0} fights in the dungeon won; {careers.Average(c => c.ForgeGains):0} of "
            + $"{careers.Average(c => c.ForgeRolls):0} pieces from the forge worn.");
        page.WriteLine(" life  players  stages won  minutes (most)  battles  level  coins so far +, -  crystals +, -");
        foreach (var lives in careers.SelectMany(career => career.Lives()).GroupBy(life => life.Last.Life))
        {
            double Mean(Func<StageRow, double> value) => lives.Average(life => value(life.Last));
            page.WriteLine($"{lives.Key,5}  {lives.Count(),7}  {lives.Average(life => life.StagesWon),10:0.0}  "
                + $"{lives.Average(life => life.Seconds) / Minute,7:0} ({lives.Max(life => life.Seconds) / Minute,4:0})  "
                + $"{lives.Average(life => life.Battles),7:0}  {Mean(r => r.Level),5:0}  "
                + $"{Mean(r => r.CoinsEarned),10:0}, {Mean(r => r.CoinsSpent),5:0}  "
                + $"{Mean(r => r.CrystalsEarned),7:0}, {Mean(r => r.CrystalsSpent),4:0}");
        }
    }
}
