namespace Dunmere.Balance;

/// <summary>All that was noted of one player's career. Times are seconds of play.</summary>
public sealed class CareerRecord
{
    public List<StageRow> Rows = [];

    /// <summary>The same for what he plays when the last stage is won.</summary>
    public List<StageRow> Encore = [];

    public List<DungeonVisit> Dungeon = [];

    /// <summary>Each stage, skill and lesson, when he first met it.</summary>
    public List<Novelty> News = [];

    /// <summary>How often each piece of music has begun with its first bar, in his first half hour.</summary>
    public Dictionary<string, int> MusicBeginnings = [];

    public int AdsWatched, ForgeRolls, ForgeGains;

    /// <summary>From his first coins, or crystals, to the first thing that he bought with them.</summary>
    public double? FirstCoinsKept, FirstCrystalsKept;

    /// <summary>The longest time in which he could have paid for something, and nothing was worth it.</summary>
    public double CoinsIdle, CrystalsIdle;

    public bool ReachedTheEnd() => Rows is [.., { Stage: Career.Stages, Won: true }];

    /// <summary>Each stage in the life that first won it.</summary>
    public IEnumerable<StageRow> FirstWins() => Rows.Where(row => row.Won).DistinctBy(row => row.Stage);

    /// <summary>The most tries in a row that one stage has taken, up to the given one.</summary>
    public int MostTries(int lastStage = Career.Stages) => Rows.Where(row => row.Stage <= lastStage).Max(row => row.Tries);

    /// <param name="withEncore">Also those after the ending.</param>
    public List<Life> Lives(bool withEncore = false)
    {
        var lives = new List<Life>();
        foreach (var rows in (withEncore ? Rows.Concat(Encore) : Rows).GroupBy(row => row.Life))
            lives.Add(new(rows.Last(), rows.Last().PlayTime - (lives.LastOrDefault()?.Last.PlayTime ?? 0), rows.Sum(row => row.Tries)));
        return lives;
    }

    /// <summary>The share of his time until the end that went into stages which he had won before.</summary>
    public double OldGround()
    {
        var (best, seconds) = (0, 0.0);
        foreach (var row in Rows)
        {
            if (row.Stage <= best) seconds += row.Seconds;
            else if (row.Won) best = row.Stage;
        }
        return seconds / Rows[^1].PlayTime;
    }

    /// <summary>The longest wait for something new within the first seconds of the career.</summary>
    public double LongestLull(double within)
    {
        double[] times = [0, .. News.Select(news => news.Time).Where(time => time < within), within];
        return times.Zip(times.Skip(1), (before, after) => after - before).Max();
    }

    /// <summary>Ends with a defeat, or with the last fight that was still open.</summary>
    public sealed class DungeonVisit
    {
        public int Life, Fights, Wins;

        /// <summary>How many of five fights such visits would win, had they found all five open.</summary>
        public static double MeanWins(IReadOnlyList<DungeonVisit> visits)
        {
            var (sum, share) = (0.0, 1.0);
            for (var fight = 1; fight <= 5 && visits.Count(visit => visit.Fights >= fight) is > 0 and var fought; fight++)
                sum += share *= (double)visits.Count(visit => visit.Wins >= fight) / fought;
            return sum;
        }
    }

    public sealed class Novelty
    {
        public double Time;
        public string What = "";
    }

    /// <param name="Last">The stage on which it ended.</param>
    public sealed record Life(StageRow Last, double Seconds, int Battles)
    {
        public int StagesWon => Last.Won ? Last.Stage : Last.Stage - 1;
    }
}
