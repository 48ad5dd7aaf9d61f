/*
 * Hides its enemies in Prepare and brings them into the fight when the hero reaches or passes its
 * place. TryActivate is meant to be asked again and again while he walks, since it compares his
 * place now with the one from the call before. Enemies brought in are registered with the world
 * and, if wanted, told of the hero at once.
 */
namespace AdDirector;

/// <summary>Keeps enemies hidden until the hero comes by its place.</summary>
public sealed class DunmereAdEnemySpawner : Component
{
    public DunmereAdCombatActor?[] enemies = [];
    public float activationRadius = 0.25f;
    public bool hideEnemiesOnSetup = true;
    public bool aggroOnSpawn = true;
    public bool triggerOnce = true;
    public bool debugActivation;

    /// <summary>
    /// Null until the first check after Prepare, when there is no step yet that could have crossed
    /// the place.
    /// </summary>
    private float? _lastHeroX;

    public bool Activated { get; private set; }
    public IReadOnlyList<DunmereAdCombatActor?> Enemies => enemies;
    public int EnemyCount => enemies.Length;

    /// <summary>
    /// Catches a step that jumps over the radius: from 4.6 to 5.4 past a spawner at 5, both ends
    /// are 0.4 away, outside a radius of 0.25. A step that starts exactly on the place is no
    /// crossing.
    /// </summary>
    public static bool CrossedSpawner(float previousHeroX, float currentHeroX, float spawnerX) =>
        (previousHeroX < spawnerX && currentHeroX >= spawnerX) || (previousHeroX > spawnerX && currentHeroX <= spawnerX);

    public void Prepare()
    {
        (Activated, _lastHeroX) = (false, null);
        if (!hideEnemiesOnSetup) return;
        foreach (var enemy in enemies) enemy.Alive()?.Object.Active = false;
    }

    /// <summary>True when somebody was brought in.</summary>
    public bool TryActivate(DunmereAdCombatActor? hero, DunmereAdCombatWorld? world)
    {
        if (hero is null || world is null || (Activated && triggerOnce)) return false;
        var x = Object.WorldPosition.X;
        var isReady = Math.Abs(hero.X - x) <= activationRadius || (_lastHeroX is { } before && CrossedSpawner(before, hero.X, x));
        // Stored before the early return, so that each check covers just the step since the last
        // one.
        _lastHeroX = hero.X;
        if (!isReady) return false;

        // Set even if none of the enemies exists any more; the return value is then false. With
        // triggerOnce off, the flag does not hold back later activations.
        Activated = true;
        var count = 0;
        foreach (var enemy in enemies)
        {
            if (!enemy.Exists()) continue;
            enemy.Object.Active = true;
            world.RegisterSpawnedEnemy(enemy);
            if (aggroOnSpawn) enemy.Get<DunmereAdEnemyBrain>()?.ForceDetectHero();
            count++;
        }
        if (debugActivation)
            Log.Info(Invariant(
                $"[AdDirector EnemySpawner] spawner={Object.Name} heroX={hero.X:0.00} spawnerX={x:0.00} activatedEnemies={count}"));
        return count > 0;
    }
}
