/*
 * Drives a staged fight frame by frame. Configure empties what an earlier fight left and registers
 * the new fighters; RunUntilComplete then, in each frame, tries the spawners, ticks the brains,
 * applies due impacts and burns and advances Elapsed. Effects still pending when that loop ends
 * are played out by C_Drain, which EnsureManualEffectsProcessing also starts for shots made
 * outside the loop. Both routines move the same clock, so _runningCombatLoop and
 * _manualEffectsRoutine serve to keep them from running side by side.
 */
namespace AdDirector;

/// <summary>
/// The fight of one stage: its fighters, their brains, and the hits and burns that are on their way. It has a clock of its own,
/// which runs only while one of its routines does.
/// </summary>
public sealed partial class DunmereAdCombatWorld : Component
{
    private const float FirstBurnTick = 0.35f;

    private readonly List<DunmereAdCombatActor> _actors = [];
    private readonly List<DunmereAdActorBrain> _brains = [];
    private readonly List<DunmereAdEnemySpawner> _spawners = [];
    private AdPlaybackContext? _context;
    private DunmereAdFightSettings _settings = new();
    private AdBurns? _burns;
    private float _maxDuration = 30;
    private bool _runningCombatLoop;
    private Routine? _manualEffectsRoutine;

    public DunmereAdCombatWorld() => _projectiles = new AdPool(this, "AdProjectilePool", "AdDirector.CombatWorld.CreateProjectile");

    /// <summary>With the attacker and the defender. An arrow that is shot into the blue has none.</summary>
    public event Action<DunmereAdCombatActor, DunmereAdCombatActor?>? ExtraArrowRequested;

    /// <summary>With the one who does it, and the one to whom it is done.</summary>
    public event Action<DunmereAdCombatActor, DunmereAdCombatActor>? AttackRequested, BurnApplied, FreezeApplied;

    /// <summary>Not for the ticks of a burn.</summary>
    public event Action<DunmereAdCombatActor, DunmereAdCombatActor, DunmereAdDamageResult>? ImpactResolved;

    public event Action<DunmereAdCombatActor, DunmereAdCombatActor, int>? LeechApplied;
    public event Action<DunmereAdCombatActor>? InvincibleUsed;

    public DunmereAdCombatActor? Hero { get; set; }
    public float Elapsed { get; private set; }
    public int AliveEnemyCount => CountAliveEnemies();
    public bool HasAliveEnemies => CountAliveEnemies() > 0;
    public bool HasPendingSpawners => CountPendingSpawners() > 0;
    public bool HasPendingEffects => _pendingImpacts.Count > 0 || _burns is { Any: true };

    private DunmereAdAdapter? GameAdapter => _context?.Adapter as DunmereAdAdapter;

    public int CountAliveEnemies() => _actors.Count(actor => actor != Hero && actor.IsFighting());
    /// <summary>
    /// A spawner counts until it is activated or destroyed; one without enemies doesn't count.
    /// </summary>
    public int CountPendingSpawners() => _spawners.Count(spawner => spawner is { IsDestroyed: false, Activated: false, EnemyCount: > 0 });

    /// <summary>A new fight; nothing of an earlier one is left.</summary>
    public void Configure(AdPlaybackContext context, DunmereAdCombatActor? hero, IEnumerable<DunmereAdCombatActor?>? enemies,
        DunmereAdFightSettings settings, float maxDuration, IEnumerable<DunmereAdEnemySpawner?>? spawners)
    {
        _manualEffectsRoutine?.Stop();
        _burns?.Clear();
        _actors.Clear();
        _brains.Clear();
        _spawners.Clear();
        _pendingImpacts.Clear();
        _projectiles.Clear();

        (_context, Hero, _settings) = (context, hero, settings.WithFallbacks());
        (Elapsed, _maxDuration, _runningCombatLoop) = (0, Math.Max(maxDuration, 0.1f), false);
        // Comes after _context and _settings are set, because it reads both.
        _burns = new AdBurns(GameAdapter, _settings.burnVfxId, FirstBurnTick, ShowDeath);
        // The hero goes first into _actors; Register drops nulls and repeats. It gives no brains:
        // those are ticked only once RegisterBrain has taken them in.
        foreach (var actor in (enemies ?? []).Prepend(hero)) Register(actor);
        _spawners.AddRange((spawners ?? []).OfType<DunmereAdEnemySpawner>().Distinct());
    }

    /// <summary>Only one that sits on a fighter.</summary>
    public void RegisterBrain(DunmereAdActorBrain? brain)
    {
        // A second entry would tick the brain twice a frame.
        if (brain is null || _brains.Contains(brain) || brain.Get<DunmereAdCombatActor>() is not { } actor) return;
        brain.Initialize(this, actor);
        _brains.Add(brain);
    }

    public void RegisterSpawnedEnemy(DunmereAdCombatActor? enemy)
    {
        if (enemy is null) return;
        Register(enemy);
        _context?.RegisterActor(enemy);
        GameAdapter?.RegisterSceneActor(enemy);
        GiveBrain(enemy);
    }

    /// <summary>Until the hero's route is done, he dies or the time is up; what is on its way then still arrives.</summary>
    public IEnumerator RunUntilComplete(DunmereAdHeroRouteBrain? heroBrain)
    {
        // A drain left running would advance Elapsed a second time in each frame.
        _manualEffectsRoutine?.Stop();
        _runningCombatLoop = true;
        try
        {
            while (Hero.IsFighting() && Elapsed < _maxDuration)
            {
                for (var i = 0; i < _spawners.Count; i++)
                    if (_spawners[i] is { IsDestroyed: false, Activated: false } spawner) spawner.TryActivate(Hero, this);
                TickBrains();
                ApplyDueEffects();
                // No hero brain counts as a finished route, so with nothing pending the loop ends
                // in its first pass, before a frame goes by. Pending effects hold it open even
                // when the route is done.
                if (heroBrain is not { RouteComplete: false } && !HasPendingEffects) break;
                Elapsed += Clock.DeltaTime;
                yield return null;
            }
            // Brains and spawners are no longer run from here on, while Elapsed may go past
            // _maxDuration until the last impact and burn are done.
            yield return C_Drain();
            // Asked again, since he can die in the loop or from something that lands in the drain.
            if (Hero.IsFighting()) Hero.PlayAnimation("ravo");
        }
        finally
        {
            _runningCombatLoop = false;
        }
    }

    public bool TryFreezeTarget(DunmereAdCombatActor? target)
    {
        // TryConsumeFreeze comes last, so that a missing, fallen or wrong target doesn't use up a
        // freeze.
        if (Hero is null || target == Hero || !target.IsFighting() || !Hero.TryConsumeFreeze()) return false;
        target.FreezeFor(Hero.frozenDurationSeconds);
        _context?.Adapter.PlayVfx(_settings.freezeVfxId, target.ImpactPoint);
        FreezeApplied?.Invoke(Hero, target);
        PlaySound(_settings.freezeSoundId);
        return true;
    }

    public bool TryUseHeroInvincible()
    {
        if (Hero is null || !Hero.TryUseInvincible()) return false;
        InvincibleUsed?.Invoke(Hero);
        PlaySound(_settings.invincibleSoundId);
        return true;
    }

    internal void GiveBrain(DunmereAdCombatActor enemy)
    {
        // A brain already on the enemy is kept, though its defaults are set anew before
        // RegisterBrain initializes it.
        var brain = enemy.Get<DunmereAdEnemyBrain>() ?? enemy.Object.Add<DunmereAdEnemyBrain>();
        brain.ConfigureDefaults(_settings.enemyAttackAnimation, _settings.enemyHitVfxId);
        RegisterBrain(brain);
    }

    protected override void OnDisabled()
    {
        // Cleared here so that a shot after re-enabling can start a drain again.
        _runningCombatLoop = false;
        _manualEffectsRoutine?.Stop();
    }

    private void Register(DunmereAdCombatActor? actor)
    {
        if (actor is null || _actors.Contains(actor)) return;
        _actors.Add(actor);
        WarmupProjectiles(actor);
    }

    private void TickBrains()
    {
        using var scope = AdProfiler.Scope("AdDirector.CombatWorld.TickBrains");
        // By index: if a tick adds a brain, foreach would throw, while this loop reaches the new
        // one in the same frame.
        for (var i = 0; i < _brains.Count; i++)
            if (_brains[i].IsActiveAndEnabled) _brains[i].Tick(Clock.DeltaTime, Elapsed);
    }

    private void ApplyDueEffects()
    {
        ApplyDueImpacts();
        _burns?.ApplyDue(Elapsed);
    }

    private IEnumerator C_Drain()
    {
        // Effects due at the present time land before the clock moves; with none pending the
        // routine ends without costing a frame.
        while (HasPendingEffects)
        {
            ApplyDueEffects();
            Elapsed += Clock.DeltaTime;
            yield return null;
        }
    }

    /// <summary>An arrow flies also while the fight is held, or over.</summary>
    private void EnsureManualEffectsProcessing()
    {
        // Starts only when no drain is under way, that is when the routine is null or done. The
        // combat loop applies the effects itself, its own closing drain included.
        if (!_runningCombatLoop && _manualEffectsRoutine is not { IsDone: false } && IsActiveAndEnabled)
            _manualEffectsRoutine = StartRoutine(C_Drain());
    }

    private void PlaySound(string? soundId) => GameAdapter?.PlaySound(soundId, 1);
}
