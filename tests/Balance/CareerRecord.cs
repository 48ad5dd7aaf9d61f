namespace Dunmere.Balance;

/// <summary>All that was noted of one player's career. Times are seconds of play.</summary>
public sealed class CareerRecord
{
    public List<StageRow> Rows = [];

    /// <summary>Each stage, skill and lesson, when he first met it.</summary>
    public List<Novelty> News = [];

    public int AdsWatched, DungeonFights, DungeonWins, ForgeRolls, ForgeGains;

    /// <summary>From his first coins, or crystals, to the first thing that he bought with them.</summary>
    public double? FirstCoinsKept, FirstCrystalsKept;

    /// <summary>The longest time in which he could have paid for something, and nothing was worth it.</summary>
    public double CoinsIdle, CrystalsIdle;

    public bool ReachedTheEnd() => Rows is [.., { Stage: Career.Stages, Won: true }];

    public List<Life> Lives()
    {
        var lives = new List<Life>();
        foreach (var rows in Rows.GroupBy(row => row.Life))
            lives.Add(new(rows.Last(), rows.Last().PlayTime - (lives.LastOrDefault()?.Last.PlayTime ?? 0), rows.Sum(row => row.Tries)));
        return lives;
    }

    /// <summary>The longest wait for something new within the first seconds of the career.</summary>
    public double LongestLull(double within)
    {
        double[] times = [0, .. News.Select(news => news.Time).Where(time => time < within), within];
        return times.Zip(times.Skip(1), (before, after) => after - before).Max();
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
