using System.Diagnostics;

namespace Dunmere.Benchmarks;

/// <summary>Twenty fighters with effects and the interface, in a real window.</summary>
internal class Battle : Measure
{
    private const int Frames = 300;

    protected virtual bool IsInArena => false;

    public override IEnumerable<Figure> Run()
    {
        using var window = new WindowHost("Benchmark", 1280, 720, waitForScreen: false);
        var enemies = Crowd.Gather(window.RunFrame, IsInArena);
        // Everybody has shown all his motions once, and the code is compiled for speed.
        for (var i = 0; i < 2 * Frames; i++) window.RunFrame();

        var times = new double[Frames];
        var garbage = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            window.RunFrame();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        garbage = GC.GetAllocatedBytesForCurrentThread() - garbage;
        Crowd.CheckStillFights(enemies);
        yield return new($"{GetType().Name} of 20 at 1280x720", 1000 / times.Average(), 60, "fps", IsLeast: true);
        yield return new("Its slowest of 100 frames", times.Chunk(100).Average(hundred => hundred.Max()), 25, "ms");
        yield return new("Its garbage in a frame", garbage / 1024.0 / Frames, 2, "KB");
        yield return new("Its memory", Process.GetCurrentProcess().WorkingSet64 / 1048576.0, 300, "MB");
    }
}
