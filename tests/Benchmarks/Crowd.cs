using System.Numerics;

namespace Dunmere.Benchmarks;

/// <summary>As many enemies round the hero as the view can hold.</summary>
internal static class Crowd
{
    private const int Enemies = 19, Queuing = 4;

    /// <summary>So much health that everybody strikes and is struck, and nobody falls.</summary>
    public const int Strength = 10_000_000;

    /// <summary>More kinds than a stage has, and none that ends by itself.</summary>
    private static readonly EnemyKind[] Kinds =
        [Grunt.Kind, Archer.Kind, Hopper.Kind, Wasp.Kind, Boar.Kind, Mortar.Kind, Wisp.Kind, Brute.Kind, Knight.Kind, Warlord.Kind];

    /// <summary>In a battle that has begun. <paramref name="frame"/> runs one frame of the host.</summary>
    public static FighterHealth[] Gather(Action frame)
    {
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
}
