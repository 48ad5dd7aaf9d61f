namespace Dunmere.Benchmarks;

/// <summary>The same crowd in one place after the other, in one sitting. Each figure is that of its worst place.</summary>
/// <param name="kind">What a place is called.</param>
internal abstract class Battles(string kind, int places) : Measure
{
    public override int Order => 1;

    public override IEnumerable<Figure> Run()
    {
        using var game = new RealGame(Journey.Veteran);
        var paces = new List<Pace>();
        for (var number = 1; number <= places; number++)
        {
            Enter(game, number);
            paces.Add(Battle.Fight(game, number == 1 ? 5 : 2));
            Journey.BackToHub(game.Frame);
        }
        Console.WriteLine($"Frames a second in each {kind}: {string.Join(' ', paces.Select(pace => $"{pace.Rate:0}"))}");
        var worst = new Pace(paces.Min(pace => pace.Rate), paces.Max(pace => pace.Slowest), paces.Max(pace => pace.Work),
            paces.Max(pace => pace.Garbage), paces.Select(pace => pace.Memory).Aggregate(Memory.Most));
        return worst.OfBattle($"Battle of 20 in the worst {kind} of {places}");
    }

    /// <param name="number">From 1.</param>
    protected abstract void Enter(RealGame game, int number);
}
