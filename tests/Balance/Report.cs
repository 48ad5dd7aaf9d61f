/*
 * Turns the finished careers into a printed account and a list of measured figures with their
 * targets. The constructor picks six kinds of players out of the dictionary, and the remaining
 * kinds are looked up when the worth of a feature is measured. Write prints the tables by stage
 * and by life and then the figures, and the caller runs Figures once more to decide whether the
 * balance holds. Both draw on the same helpers, which group rows by stage or life and average
 * them. Nothing here changes the careers, so the order of calls doesn't matter.
 */
namespace Dunmere.Balance;

/// <summary>What the careers of many kinds of players say about the balance.</summary>
public sealed class Report
{
    /// <summary>So many of each kind even out their luck.</summary>
    public const int EnoughPlayers = 24;

    /// <summary>
    /// Any serves two ends: as an upper bound it means no limit, and as a value it stands for
    /// something that never happened, which misses every finite upper bound.
    /// </summary>
    private const double Minute = 60, Hour = 3600, Any = double.PositiveInfinity;
    private const int HandCountsFromStage = 4;

    /// <summary>
    /// These are keys of the careers' dictionary. Habits is a record and compares by its fields, so
    /// an equal copy finds the same entry, but changing a field of one in use would lose it. No two
    /// kinds may be equal, or building the dictionary throws.
    /// </summary>
    private static readonly Habits Free = new() { HoursAfterTheEnd = 3 }, Ads = new() { Purse = Purse.Ads },
        Paying = new() { Purse = Purse.Money }, Watcher = new() { OnlyWatches = true }, Hasty = new() { HubTime = 0.5 },
        Ordinary = new() { SecondsBetweenLooks = 1.5 };

    /// <summary>How much longer the way to the end must be for him who leaves a thing alone.</summary>
    private static readonly (Feature Feature, string Name, double Least)[] Worths =
    [
        (Feature.Skills, "skills", 1.15), (Feature.SkillUpgrades, "upgrades of skills", 1.05),
        (Feature.Perks, "powers of rebirths", 1.15), (Feature.Forge, "forge", 1.05), (Feature.Boosters, "boosters", 1.05),
        (Feature.Potions, "potions", 1.05), (Feature.Looks, "looks", 1.03),
    ];

    /// <summary>
    /// Kept whole besides the six arrays below, for the kinds that leave one feature alone and for
    /// the defeats counted over all kinds.
    /// </summary>
    private readonly IReadOnlyDictionary<Habits, CareerRecord[]> _careers;
    private readonly CareerRecord[] _free, _ads, _paying, _watchers, _hasty, _ordinary;

    /// <param name="careers">Of the players of each kind, and of those who leave one thing alone.</param>
    public Report(IReadOnlyDictionary<Habits, CareerRecord[]> careers)
    {
        // A kind that is missing here throws at once, so whoever fills the dictionary must play
        // all of Kinds.
        _careers = careers;
        (_free, _ads, _paying) = (careers[Free], careers[Ads], careers[Paying]);
        (_watchers, _hasty, _ordinary) = (careers[Watcher], careers[Hasty], careers[Ordinary]);
    }

    public static IReadOnlyList<Habits> Kinds => [Free, Ads, Paying, Watcher, Hasty, Ordinary];

    public void Write(TextWriter page)
    {
        page.WriteLine($"{_free.Length} players of each kind. To the game's own time are added {Sitting.LookSeconds} s for a look at the "
            + $"hub, {Sitting.ChoiceSeconds} s for a choice, {Sitting.TapSeconds} s for a tap,");
        page.WriteLine($"{Sitting.PopupSeconds} s for a popup and {Sitting.AdSeconds} s for an advertisement.");
        WriteStages(page);
        WriteLives(page, "Who pays nothing", _free);
        WriteLives(page, "Who watches advertisements", _ads);
        WriteLives(page, "Who buys a few things", _paying);
        page.WriteLine();
        // Only the first player's news is listed, as an example and not as a mean.
        page.WriteLine("The first half hour: " + string.Join(", ",
            _free[0].News.Where(news => news.Time < 30 * Minute).Select(news => $"{news.Time / Minute:0} {news.What}")));
        // If one player of a kind doesn't reach the end, his hours are infinite, and so is the
        // mean printed here.
        page.WriteLine($"Who is twice as quick between battles is at the end after {_hasty.Average(Hours):0.0} hours, "
            + $"not {_free.Average(Hours):0.0}.");
        page.WriteLine();
        // The widths 70 and 14 match the padding in Figure.ToString, so change them together.
        page.WriteLine($"{"Of him who pays nothing, unless it says otherwise",-70}{"target",-14}mean (least to most)");
        foreach (var figure in Figures()) page.WriteLine(figure);
    }

    /// <summary>
    /// Lazy in two ways: a figure is made when it is asked for, and most values are worked out anew
    /// each time the figure is tested or printed. A figure holds only if each of its values lies
    /// within the bounds, so a list of players is a stricter test than one mean in brackets.
    /// </summary>
    public IEnumerable<Figure> Figures()
    {
        CareerRecord[] all = [.. _free, .. _ads, .. _paying];
        yield return new("Longest wait for something new in the first half hour, minutes", 0, 5,
            _free.Select(career => career.LongestLull(30 * Minute) / Minute));
        yield return new("The same beginning of music in the first half hour, times on average", 0, 4,
            [_free.Average(career => career.MusicBeginnings.Values.Max())]);
        yield return new("First rebirth, minutes", 30, 60, _free.Select(career => career.Lives()[0].Seconds / Minute));
        // Each life is paired with the next one of the same player. Lives that won 5, 8 and 9
        // stages give 3 and 1, and the 1 misses the target. A career of a single life adds no
        // value.
        yield return new("New stages won in each later life", 2, Any, _free.SelectMany(career =>
            career.Lives().Zip(career.Lives().Skip(1), (before, life) => (double)life.StagesWon - before.StagesWon)));
        yield return new("Each life on average, minutes", 0, 60, _free.SelectMany(career => career.Lives())
            .GroupBy(life => life.Last.Life).Select(lives => lives.Average(life => life.Seconds) / Minute));
        yield return new("Share of his time on stages that he had won before", 0, 0.5, [_free.Average(career => career.OldGround())]);
        yield return new("Tries for each stage, in the life that first wins it", 1, 3, Means(_free, row => row.Tries));
        yield return new($"The same from stage {HandCountsFromStage} on: none falls to everybody at once", 1.05, 3,
            Means(_free, row => row.Tries).Skip(HandCountsFromStage - 1));
        // A life counts only if more than half of the players ended it without a win, which is at
        // least 13 of 24, so that a few stragglers don't make a mean of their own.
        yield return new("Tries until each gate shows itself", 1, 5, _free.SelectMany(career => career.Lives())
            .Where(life => !life.Last.Won).GroupBy(life => life.Last.Life).Where(lives => lives.Count() > _free.Length / 2)
            .Select(lives => lives.Average(life => life.Last.Tries)));
        yield return new("Who looks up every 1.5 seconds: tries for any stage, in any life", 1, 4, _ordinary
            .SelectMany(career => career.Rows).GroupBy(row => (row.Life, row.Stage)).Where(rows => rows.Count() > _ordinary.Length / 2)
            .Select(rows => rows.Average(row => row.Tries)));
        // Each player gives 1 or 0, so the mean is a share: of 24 players 22 are enough (0.92), 21
        // are not (0.88).
        yield return new("The share of such players who never need more than 6 in a row", 0.9, 1,
            [_ordinary.Average(career => career.MostTries() <= 6 ? 1.0 : 0)]);
        yield return new("Who only watches: tries in a row up to stage 10, at most", 1, 8,
            _watchers.Select(career => (double)career.MostTries(lastStage: 10)));
        yield return new("Share of the defeats on the last stage that its master deals", 0.5, 1, [DefeatsByTheLastMaster()]);
        yield return new("The worst blow of anybody, as a share of health and shield", 0, 0.5, Means(_free, row => row.WorstBlow));
        yield return new("The end on average, hours", 4, 8, [_free.Average(Hours)]);
        yield return new("With advertisements: the end, as a share of his time", 0, 0.99, [Time(_ads)]);
        yield return new("With purchases: the end, as a share of his time", 0, 0.99, [Time(_paying)]);
        foreach (var (feature, name, least) in Worths)
        {
            // The key is a fresh Habits, found by its equal fields. A ratio of 1.15 means that the
            // end comes 15 % later. If one of these players never gets there, the ratio is
            // infinite and still holds, as long as those who pay nothing all arrive.
            yield return new($"Without the {name}: the end, as a share of his time", least, Any,
                [Time(_careers[new() { Unused = feature }])]);
        }
        yield return new("All three: the end, hours", 2, 8, all.Select(Hours));
        // A null means that he never bought with that currency, and becomes infinity, which misses
        // the target.
        yield return new("All three: first coins or crystals until they buy, minutes", 0, 5,
            all.SelectMany(c => new[] { c.FirstCoinsKept, c.FirstCrystalsKept }).Select(seconds => seconds / Minute ?? Any));
        yield return new("All three: longest time with coins and no wish, minutes", 0, 5, all.Select(c => c.CoinsIdle / Minute));
        yield return new("All three: the same for crystals", 0, 5, all.Select(career => career.CrystalsIdle / Minute));
        yield return new("Fight with each master, when he first falls, seconds", 10, 25, Means(_free, row => row.MasterSeconds));
        yield return new("Plain blow of a master, compared with those of his neighbours", 0, 1.5, BlowsAmongNeighbours());
        yield return new($"Tries by hand for one by watching, from stage {HandCountsFromStage} on", 0, 2 / 3.0,
            [LaterTries(_free) / LaterTries(_watchers)]);
        yield return new("Fights won of the five in the dungeon, in each life", 2, 4,
            _free.SelectMany(career => career.Dungeon).GroupBy(visit => visit.Life)
                // Few get as far as the last lives, and say little.
                .Where(visits => visits.Count() > _free.Length / 2)
                .Select(visits => CareerRecord.DungeonVisit.MeanWins([.. visits])));
        yield return new("After the ending: the life in which all powers are learned", 2, 3, _free.Select(LifeWithAllPowers));
        yield return new("After the ending: skills in use at once", 24, Any,
            _free.Select(career => career.Encore.Max(row => (double)row.SkillsInUse)));

        double Time(CareerRecord[] careers) => careers.Average(Hours) / _free.Average(Hours);
        static double LaterTries(CareerRecord[] careers) => Means(careers, row => row.Tries).Skip(HandCountsFromStage - 1).Sum();
        // Counted from the life of his last regular row: if that is life 6 and the powers are
        // complete in life 8, the result is 2.
        static double LifeWithAllPowers(CareerRecord career) =>
            career.Encore.Find(row => row.PowersLearned >= 1) is { } row ? row.Life - career.Rows[^1].Life : Any;
    }

    private double DefeatsByTheLastMaster()
    {
        var rows = _careers.Values.SelectMany(careers => careers).SelectMany(career => career.Rows)
            .Where(row => row.Stage == Career.Stages).ToList();
        // The last try of a won row is no defeat: won at the fourth try makes 3, not won after
        // four makes 4. Without a single defeat this is 0 / 0, and NaN fails both bounds.
        return (double)rows.Sum(row => row.LostToMaster) / rows.Sum(row => row.Won ? row.Tries - 1 : row.Tries);
    }

    /// <summary>
    /// Infinity rather than a skipped player, so that an unfinished career spoils the mean instead
    /// of flattering it.
    /// </summary>
    private static double Hours(CareerRecord career) => career.ReachedTheEnd() ? career.Rows[^1].PlayTime / Hour : Any;

    /// <summary>For each stage, the rows of the lives in which the players first won it.</summary>
    private static ILookup<int, StageRow> FirstWins(CareerRecord[] careers) =>
        careers.SelectMany(career => career.FirstWins()).ToLookup(row => row.Stage);

    /// <summary>
    /// One mean for each stage, in the order in which the stages first turn up in the careers.
    /// Callers that skip the first stages by position rely on that being the order of the stages.
    /// </summary>
    private static double[] Means(CareerRecord[] careers, Func<StageRow, double> value) =>
        [.. FirstWins(careers).Select(rows => rows.Average(value))];

    /// <summary>From the fourth stage on: the blows before it are made for a hero who has nothing yet.</summary>
    private IEnumerable<double> BlowsAmongNeighbours()
    {
        var blows = Means(_free, row => row.MasterBlow).Skip(HandCountsFromStage - 1).ToArray();
        // The first and the last have one neighbour, the others two. Blows of 0.2, 0.4 and 0.2
        // give 0.5, 2 and 0.5, and the 2 misses the target. At least two stages are needed, as the
        // mean of no neighbours throws.
        return blows.Select((blow, i) => blow / blows.Where((_, other) => Math.Abs(other - i) == 1).Average());
    }

    private void WriteStages(TextWriter page)
    {
        page.WriteLine();
        page.WriteLine("Each stage in the life that first wins it; \"leap\" is the most levels from one battle without a rune,");
        page.WriteLine("\"blow\" a plain one of the master as a share of the hero's health.");
        page.WriteLine("stage  life  tries (most)  watching   ads  paying  battle s (master)  blow  HP left  level (leap)  "
            + "   HP    ATK    DEF  skills");
        foreach (var rows in FirstWins(_free))
        {
            double Mean(Func<StageRow, double> value) => rows.Average(value);
            // The cast to a nullable lets the mean of no rows be null, which prints as blanks,
            // where a plain double would throw. That happens when nobody of the other kind has won
            // the stage.
            double? Tries(CareerRecord[] others) => FirstWins(others)[rows.Key].Average(row => (double?)row.Tries);
            page.WriteLine($"{rows.Key,5}  {Mean(r => r.Life),4:0.0}  {Mean(r => r.Tries),5:0.0} ({rows.Max(r => r.Tries),4})  "
                + $"{Tries(_watchers),8:0.0}  {Tries(_ads),4:0.0}  {Tries(_paying),6:0.0}  "
                + $"{Mean(r => r.BattleSeconds / r.Tries),8:0} ({Mean(r => r.MasterSeconds),6:0})  {Mean(r => r.MasterBlow),4:0%}  "
                + $"{Mean(r => r.HealthLeft),7:0%}  {Mean(r => r.Level),5:0.0} ({rows.Max(r => r.LargestLeap),4})  "
                + $"{Mean(r => r.HP),5:0}  {Mean(r => r.ATK),5:0}  {Mean(r => r.DEF),5:0}  {Mean(r => r.SkillsInUse),6:0}");
        }
    }

    private static void WriteLives(TextWriter page, string who, CareerRecord[] careers)
    {
        page.WriteLine();
        page.WriteLine($"{who}: {careers.Average(c => c.AdsWatched):0} ads; {careers.Average(c => c.ForgeGains):0} of "
            + $"{careers.Average(c => c.ForgeRolls):0} pieces from the forge worn.");
        page.WriteLine(" life  players  stages won  minutes (most)  battles  level  dungeon  skills  powers  coins so far +, -  "
            + "crystals +, -");
        // Later groups hold only the players who got that far, hence the column with their number.
        // The lives after the ending are included.
        foreach (var lives in careers.SelectMany(career => career.Lives(withEncore: true)).GroupBy(life => life.Last.Life))
        {
            // Reads the last row of each life, so the columns show how things stood when the life
            // ended.
            double Mean(Func<StageRow, double> value) => lives.Average(life => value(life.Last));
            var visits = careers.SelectMany(career => career.Dungeon).Where(visit => visit.Life == lives.Key).ToList();
            var wins = visits.Count > 0 ? $"{CareerRecord.DungeonVisit.MeanWins(visits):0.0}" : "-";
            page.WriteLine($"{lives.Key,5}  {lives.Count(),7}  {lives.Average(life => life.StagesWon),10:0.0}  "
                + $"{lives.Average(life => life.Seconds) / Minute,7:0} ({lives.Max(life => life.Seconds) / Minute,4:0})  "
                + $"{lives.Average(life => life.Battles),7:0}  {Mean(r => r.Level),5:0}  {wins,7}  "
                + $"{Mean(r => r.SkillsInUse),6:0}  {Mean(r => r.PowersLearned),6:0%}  "
                + $"{Mean(r => r.CoinsEarned),10:0}, {Mean(r => r.CoinsSpent),5:0}  "
                + $"{Mean(r => r.CrystalsEarned),7:0}, {Mean(r => r.CrystalsSpent),4:0}");
        }
    }
}
