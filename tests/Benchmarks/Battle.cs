using System.Diagnostics;

namespace Dunmere.Benchmarks;

/// <summary>Twenty fighters with effects and the interface, in a real window of 1280x720.</summary>
internal sealed class Battle : Measure
{
    private const int Frames = 300;

    public override IEnumerable<Figure> Run()
    {
        VillageScene.Define(monsters: 19);
        using var window = new WindowHost("Benchmark", 1280, 720, waitForScreen: false);
        Scenes.Load(VillageScene.Name);
        for (var i = 0; i < Frames; i++) window.RunFrame();

        var times = new double[Frames];
        var garbage = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            window.RunFrame();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        garbage = GC.GetAllocatedBytesForCurrentThread() - garbage;
        yield return new("Battle, 1280x720, software OpenGL", 1000 / times.Average(), 60, "fps", IsLeast: true);
        yield return new("Its slowest of 100 frames", times.Chunk(100).Average(hundred => hundred.Max()), 25, "ms");
        yield return new("Its garbage", garbage / 1024.0 / Frames, 2, "KB/frame");
        yield return new("Its memory", Process.GetCurrentProcess().WorkingSet64 / 1048576.0, 300, "MB");
    }
}
