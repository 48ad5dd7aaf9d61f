using System.Diagnostics;

namespace Dunmere.Benchmarks;

/// <summary>From the tap to the fight, in a real window: the arena may take no longer than a stage.</summary>
internal sealed class WayIn : Measure
{
    private const int Visits = 5;

    private static bool IsFighting => MenuManager.instance is { gameMenu.onScene: true } menus && !menus.shutter.Object.Active;

    public override IEnumerable<Figure> Run()
    {
        MenuManager.GiveFirstValues();
        Logic.FirstTime = true;
        using var window = new WindowHost("Benchmark", 1280, 720, waitForScreen: false);
        Phone.StartGame();
        Journey.Until(window.RunFrame, () => MenuManager.IsFirstInteractiveReady);
        var hub = UpgraderMenu.instance!;
        // The first battle of a run compiles what both have in common.
        Visit(hub.BT_Play);
        List<double> stages = [], arenas = [];
        for (var visit = 1; visit <= Visits; visit++)
        {
            // Each is a place that has not been seen yet.
            (Logic.LevelItemAvailable, Logic.LevelItemActive, Logic.ArenaNumber) = (visit, visit, visit);
            stages.Add(Visit(hub.BT_Play));
            arenas.Add(Visit(hub.BT_PlayArena));
        }
        yield return new("Into the arena, against a stage", arenas.Average(), stages.Average(), "ms");

        double Visit(Action tap)
        {
            var start = Stopwatch.GetTimestamp();
            tap();
            Journey.Until(window.RunFrame, () => IsFighting);
            var taken = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            MenuManager.instance!.UnloadActiveBattle();
            Journey.Until(window.RunFrame, () => hub.onScene && !MenuManager.instance.shutter.Object.Active);
            for (var i = 0; i < 10; i++) window.RunFrame();
            return taken;
        }
    }
}
