using System.Diagnostics;

namespace Dunmere.Benchmarks;

/// <summary>The same battle without a picture, as tools play it through at tens of times real speed.</summary>
internal sealed class BattleUpdate : Measure
{
    private const int Frames = 3000;

    public override IEnumerable<Figure> Run()
    {
        using var host = new HeadlessHost();
        Crowd.Gather(() => host.Step());
        host.Step(Frames);
        var start = Stopwatch.GetTimestamp();
        host.Step(Frames);
        yield return new("Its update without drawing", Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames, 0.2, "ms");
    }
}
