/*
 * Play starts a routine that resolves the adapter and the hero, gives hero, spawner enemies and
 * scene enemies their numbers, and then configures the combat world and the hero's brain. Only
 * after that are brains handed to the enemies present, and the routine waits on
 * HoldForProductionObserver before it runs the world to its end. It gives up early without an
 * adapter or a hero, or when there is neither an enemy nor a route end. One playback context is
 * shared by the actors and the world.
 */
namespace AdDirector;

/// <summary>Starts a stage's fight: finds the fighters, gives them their numbers and brains, and runs the world to its end.</summary>
public sealed class DunmereAdCombatSetup : Component
{
    public DunmereAdAdapter? adapter;
    public bool playOnStart;
    public bool showHud;
    public string? hudPanelId = "dm.combat.hud";
    public bool moveRight = true;
    public ActorSetup? hero = new() { actorId = DunmereAdCombatActor.HeroId, stats = { hp = 120, attack = 35 } };

    /// <summary>By actor id. An enemy without an entry keeps the numbers that he has in the scene.</summary>
    public ActorSetup[] enemies = [];

    public string? heroAttackAnimation = "attack";
    public string? heroHitVfxId = "dm.hit";
    public DunmereAdFightSettings fight = new();
    public float moveSpeed = 4;
    public float stopDistance = 1.35f;
    public float frontDetectionRange = 6;
    public float backDetectionRange = 3;
    public float afterEnemyDeathDelay = 0.25f;
    public DunmereAdRouteEndTarget? routeEndTarget;
    public float routeEndStopDistance = 0.8f;
    public float maxFightDurationPerEnemy = 20;
    public bool debugStateSelection;
    public float debugStateLogInterval = 0.5f;

    private Routine? _routine;

    /// <summary>While this is set the fight stands ready and doesn't begin, so that an observer misses nothing of it.</summary>
    public bool HoldForProductionObserver { get; set; }

    public DunmereAdBuildSnapshot? HeroBuildSnapshot => hero?.buildSnapshot;

    public void Play()
    {
        // A second call replaces the running routine, so that two of them don't drive the same
        // fighters.
        _routine?.Stop();
        _routine = StartRoutine(C_Play());
    }

    protected override void OnStart()
    {
        if (playOnStart) Play();
    }

    private static void Apply(DunmereAdCombatActor actor, ActorSetup? entry)
    {
        // A build snapshot wins outright: the entry's own stats are then not looked at.
        if (entry?.buildSnapshot is { } build) DunmereAdBuildSnapshotApplier.Apply(actor, build);
        else DunmereAdBuildSnapshotApplier.ApplyStats(actor, entry?.stats);
    }

    private IEnumerator C_Play()
    {
        adapter ??= Object.GetInParents<DunmereAdAdapter>() ?? Scenes.Find<DunmereAdAdapter>(includeInactive: true);
        if (adapter is null)
        {
            Log.Error("DunmereAdCombatSetup requires a DunmereAdAdapter.");
            yield break;
        }
        var context = new AdPlaybackContext(adapter, null);
        if (showHud && !hudPanelId.IsBlank()) adapter.ShowPanel(hudPanelId, null);
        if (FindHero() is not { } heroActor) yield break;
        Enlist(heroActor, hero, context);
        heroActor.ConfigureInvincibleFieldPrefab(adapter.catalog?.FindVfx("dm.invincible"));

        var spawners = PrepareSpawners();
        // Actors without an id stay out, and so does any other actor who bears the hero's id. The
        // list is fixed here because the count, the world and the brains must all work from the
        // same enemies.
        var present = Scenes.FindAll<DunmereAdCombatActor>().Where(a => !a.actorId.IsBlank() && a.actorId != heroActor.actorId).ToList();
        foreach (var enemy in present) Enlist(enemy, FindOverride(enemy.actorId), context);
        var count = present.Count + spawners.Sum(spawner => spawner.EnemyCount);
        var routeEnd = routeEndTarget ?? Scenes.Find<DunmereAdRouteEndTarget>();
        // A route end alone is enough to go on: the hero then has somewhere to walk, though nobody
        // to fight.
        if (count == 0 && routeEnd is null) yield break;

        var world = Get<DunmereAdCombatWorld>() ?? Object.Add<DunmereAdCombatWorld>();
        // The time limit grows with the number of enemies: three in the scene and two from
        // spawners give 5 * 20 = 100. The lower bound of one leaves a route without enemies a
        // limit of 20 instead of 0.
        world.Configure(context, heroActor, present, fight, maxFightDurationPerEnemy * Math.Max(count, 1), spawners);
        // World and brain are reused when they are there already, so playing again configures the
        // same ones and adds no second pair.
        var brain = heroActor.Get<DunmereAdHeroRouteBrain>() ?? heroActor.Object.Add<DunmereAdHeroRouteBrain>();
        brain.Configure(moveRight, heroAttackAnimation, heroHitVfxId, moveSpeed, stopDistance, frontDetectionRange, backDetectionRange,
            afterEnemyDeathDelay, routeEnd?.Object, routeEndStopDistance, debugStateSelection, debugStateLogInterval);
        world.RegisterBrain(brain);
        foreach (var enemy in present) world.GiveBrain(enemy);

        while (HoldForProductionObserver) yield return null;
        // The routine lasts as long as the fight, which is why stopping it in Play matters.
        yield return world.RunUntilComplete(brain);
    }

    private DunmereAdCombatActor? FindHero()
    {
        // No hero entry, or one without an id, ends the setup silently; an id that no actor in the
        // scene bears is logged as a warning.
        if (hero is null || hero.actorId.IsBlank()) return null;
        if (Scenes.FindAll<DunmereAdCombatActor>().FirstOrDefault(actor => actor.actorId == hero.actorId) is { } found) return found;
        Log.Warning($"DunmereAdCombatSetup did not find scene actor '{hero.actorId}'. "
            + "Drag an ad actor prefab into the scene and set its Actor Id to match this setup entry.");
        return null;
    }

    private void Enlist(DunmereAdCombatActor actor, ActorSetup? entry, AdPlaybackContext context)
    {
        // Numbers come first, so that the context and the adapter get to know an actor who already
        // has them. C_Play must have resolved the adapter before this is called.
        Apply(actor, entry);
        context.RegisterActor(actor);
        adapter!.RegisterSceneActor(actor);
    }

    private List<DunmereAdEnemySpawner> PrepareSpawners()
    {
        var spawners = Scenes.FindAll<DunmereAdEnemySpawner>().ToList();
        foreach (var spawner in spawners)
        {
            // Empty places in the spawner's list are skipped, and the numbers are set before
            // Prepare runs.
            foreach (var enemy in spawner.enemies.OfType<DunmereAdCombatActor>()) Apply(enemy, FindOverride(enemy.actorId));
            spawner.Prepare();
        }
        return spawners;
    }

    /// <summary>
    /// A blank id finds nothing, so an entry left without an id can't land on an unnamed actor.
    /// Null makes Apply pass null stats on.
    /// </summary>
    private ActorSetup? FindOverride(string? actorId) => actorId.IsBlank() ? null : Array.Find(enemies, entry => entry.actorId == actorId);

    /// <summary>A fighter's numbers: those of a build where there is one.</summary>
    public sealed class ActorSetup
    {
        public string? actorId;
        public DunmereAdBuildSnapshot? buildSnapshot;
        public DunmereAdStats stats = new();
    }
}
