using System.Numerics;

namespace Dunmere.Benchmarks;

/// <summary>The whole game in the first stage, with as many enemies round the hero as the view can hold.</summary>
internal static class Crowd
{
    private const int Enemies = 19, Queuing = 4;

    /// <summary>So much health that everybody strikes and is struck, and nobody falls.</summary>
    private const int Strength = 10_000_000;

    /// <summary>More kinds than a stage has, and none that ends by itself.</summary>
    private static readonly EnemyKind[] Kinds =
        [Grunt.Kind, Archer.Kind, Hopper.Kind, Wasp.Kind, Boar.Kind, Mortar.Kind, Wisp.Kind, Brute.Kind, Knight.Kind, Warlord.Kind];

    /// <summary>Goes the way of a player: start, hub, play. <paramref name="frame"/> runs one frame of the host.</summary>
    public static FighterHealth[] Gather(Action frame, bool inArena = false)
    {
        MenuManager.GiveFirstValues();
        Logic.HP = Strength;
        // With all three runes on the hero.
        Logic.Iap1 = Logic.Iap2 = Logic.IapXp = true;
        Logic.FirstTime = true;
        Phone.StartGame();
        Until(frame, () => MenuManager.IsFirstInteractiveReady);
        if (inArena) UpgraderMenu.instance!.BT_PlayArena();
        else Interface.Tap("Play");
        Until(frame, () => MenuManager.instance is { gameMenu.onScene: true } menus && !menus.shutter.Object.Active);
        var hero = Universe.instance!.player!.Object;
        // So many would shove him out of the stage.
        hero.Get<Body>()!.IsHeld = true;
        var enemies = new FighterHealth[Enemies];
        for (var i = 0; i < Enemies; i++)
        {
            var enemy = Kinds[i % Kinds.Length].Create();
            // Waiting their turn, most of them would stand outside the view.
            if (i >= Queuing) enemy.Get<KeepsDistance>()!.Enabled = false;
            enemy.Position = hero.WorldPosition + new Vector2(3 + i * 0.6f, 0);
            hero.Scene!.Add(enemy);
            enemies[i] = enemy.Get<FighterHealth>()!;
        }
        // Enemies take their own health a frame after they come.
        frame();
        frame();
        foreach (var health in enemies) health.Initial = health.Maximum = health.Current = Strength;
        return enemies;
    }

    /// <summary>A fight that has ended, or never began, is quick to draw and says nothing.</summary>
    public static void CheckStillFights(FighterHealth[] enemies)
    {
        var camera = Camera.Main!;
        var seen = enemies.Count(health => health is { IsDestroyed: false, Current: > 0 }
            && Vector2.Distance(health.Object.WorldPosition, camera.Position) < camera.ViewSize.X * 0.6f);
        // Some charge out of the picture, and come back.
        if (Clock.TimeScale == 0 || seen < Enemies * 3 / 4 || enemies.All(health => health.Current == Strength))
            throw new InvalidOperationException($"The crowd no longer fights before the camera: {seen} of {Enemies} are there.");
    }

    public static void Until(Action frame, Func<bool> holds)
    {
        for (var i = 0; !holds(); i++)
        {
            if (i > 100_000) throw new TimeoutException("The game doesn't get into the battle.");
            frame();
        }
    }
}
