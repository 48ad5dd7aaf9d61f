using System.Diagnostics;

namespace Dunmere.Benchmarks;

/// <summary>The same battle without a picture, as tools play it through at tens of times real speed.</summary>
internal sealed class BattleUpdate : Measure
{
    private const int Frames = 3000;

    public override IEnumerable<Figure> Run()
    {
        using var host = new HeadlessHost();
        Journey.Veteran();
        Phone.StartGame();
        host.Until(() => MenuManager.IsFirstInteractiveReady);
        Journey.IntoBattle(() => host.Step(), 0);
        var enemies = Crowd.Gather(() => host.Step());
        host.Step(Frames);
        var start = Stopwatch.GetTimestamp();
        host.Step(Frames);
        var milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        Crowd.CheckStillFights(enemies);
        yield return new("Battle's update without drawing", milliseconds / Frames, 0.2, "ms");
    }
}
