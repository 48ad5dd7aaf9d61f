using System.Diagnostics;

namespace Dunmere.Benchmarks;

/// <summary>The same battle without a picture, as tools play it through at tens of times real speed.</summary>
internal sealed class BattleUpdate : Measure
{
    private const int Frames = 5000;

    public override IEnumerable<Figure> Run()
    {
        VillageScene.Define(monsters: 19);
        using var host = new HeadlessHost();
        Scenes.Load(VillageScene.Name);
        host.Step(Frames);
        var start = Stopwatch.GetTimestamp();
        host.Step(Frames);
        yield return new("Update of a battle frame", Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames, 0.2, "ms");
    }
}
