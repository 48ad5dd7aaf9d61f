using System.Numerics;

namespace Dunmere.Benchmarks;

/// <summary>The whole game in the first stage, with as many enemies round the hero as the view can hold.</summary>
internal static class Crowd
{
    private const int Enemies = 19;

    /// <summary>Goes the way of a player: start, hub, play. <paramref name="frame"/> runs one frame of the host.</summary>
    public static void Gather(Action frame)
    {
        Logic.FirstTime = true;
        GameStart.Run();
        Until(frame, () => MenuManager.IsFirstInteractiveReady);
        DebugTraceFlags.GodMode = true;
        Interface.Tap("Play");
        Until(frame, () => MenuManager.instance is { gameMenu.onScene: true } menus && !menus.shutter.Object.Active);
        var hero = Universe.instance!.player!.Object;
        // A snowball would burst and leave the fight.
        var kinds = EnemyKinds.All.Except([Snowball.Kind]).ToArray();
        for (var i = 0; i < Enemies; i++)
        {
            var enemy = kinds[i % kinds.Length].Create();
            enemy.Position = hero.WorldPosition + new Vector2(2.5f + i * 0.75f, 0);
            Scenes.Get("Level 1")!.Add(enemy);
            var health = enemy.Get<FighterHealth>()!;
            health.Initial = health.Maximum = health.Current = 1_000_000;
        }
    }

    private static void Until(Action frame, Func<bool> holds)
    {
        for (var i = 0; !holds(); i++)
        {
            if (i > 100_000) throw new TimeoutException("The game doesn't get into the battle.");
            frame();
        }
    }
}
