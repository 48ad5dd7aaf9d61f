using System.Diagnostics;

namespace Dunmere.Benchmarks;

/// <summary>From the tap to the fight, in a real window: the arena may take no longer than a stage.</summary>
internal sealed class WayIn : Measure
{
    private const int Visits = 10;

    /// <summary>Both ways are mostly the same fades and the same wait, each of which ends with some frame or the next.</summary>
    private const double OneFrame = 1000 / 60.0;

    public override IEnumerable<Figure> Run()
    {
        using var game = new RealGame(Journey.Veteran);
        // The first battle of a run compiles what both have in common.
        Visit(0);
        List<double> stages = [], arenas = [];
        for (var visit = 1; visit <= Visits; visit++)
        {
            // Each is a place that has not been seen yet.
            Logic.ArenaNumber = visit;
            stages.Add(Visit(visit));
            arenas.Add(Visit(null));
        }
        yield return new("Into a stage", stages.Average(), null, "ms");
        yield return new("Into the arena, within a frame of that", arenas.Average(), stages.Average() + OneFrame, "ms");

        double Visit(int? stage)
        {
            var start = Stopwatch.GetTimestamp();
            Journey.IntoBattle(game.Frame, stage);
            var taken = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            Journey.BackToHub(game.Frame);
            for (var i = 0; i < 10; i++) game.Frame();
            return taken;
        }
    }
}
