/*
 * Every hit waits in _pendingImpacts. RequestAttack queues one that is due after the wind-up,
 * while TryShoot queues an extra arrow and launches it at once. ApplyDueImpacts moves what is in
 * flight, launches projectiles whose wind-up is over and hands hits that have arrived to Resolve.
 * Resolve deals the damage first, because leech, death and burning all depend on its result.
 */
namespace AdDirector;

/// <summary>A hit from the moment at which it is asked for to the one at which it lands.</summary>
public sealed partial class DunmereAdCombatWorld
{
    private const float LeastFlightIntoTheBlue = 10;

    private readonly List<PendingImpact> _pendingImpacts = [];

    /// <summary>The blow lands, or the projectile leaves, after the attacker's wind-up.</summary>
    public void RequestAttack(
        DunmereAdCombatActor? attacker, DunmereAdCombatActor? defender, string? animationId, string? impactVfxId, float elapsed)
    {
        using var scope = AdProfiler.Scope("AdDirector.CombatWorld.RequestAttack");
        if (!attacker.IsFighting() || !defender.IsFighting()) return;
        attacker.PlayAnimation(attacker.HasProjectileAttack ? "shoot" : animationId);
        AttackRequested?.Invoke(attacker, defender);
        // Damage, prefab, start and speed are fixed now, so a later change to the attacker doesn't
        // touch this hit. His crit, leech and burn percentages are read only when it lands.
        _pendingImpacts.Add(new PendingImpact(attacker, defender, impactVfxId, attacker.AttackDamage)
        {
            impactTime = elapsed + Math.Max(attacker.AttackImpactDelay, 0),
            projectilePrefab = attacker.ProjectilePrefab,
            projectileStart = attacker.ProjectileSpawnPoint,
            projectileSpeed = attacker.ProjectileSpeed,
        });
    }

    /// <summary>
    /// The side matters only for the stand-by target point; the arrow itself aims at the defender
    /// as long as he is there.
    /// </summary>
    public bool RequestExtraArrow(DunmereAdCombatActor? attacker, DunmereAdCombatActor? defender, string? impactVfxId, float elapsed) =>
        defender.IsFighting() && TryShoot(attacker, defender, right: true, impactVfxId, elapsed);

    /// <summary>At the nearest enemy on that side, however far. Without one it flies some way and is gone.</summary>
    public bool RequestExtraArrowInDirection(DunmereAdCombatActor? attacker, bool right, string? impactVfxId, float elapsed) =>
        TryShoot(attacker, FindNearestAliveEnemyInDirection(attacker, right, float.PositiveInfinity), right, impactVfxId, elapsed);

    private bool TryShoot(DunmereAdCombatActor? attacker, DunmereAdCombatActor? defender, bool right, string? impactVfxId, float elapsed)
    {
        // Whether he still fights is asked first, so that a fallen attacker uses up no arrow.
        if (!attacker.IsFighting() || !attacker.TryConsumeExtraArrow()) return false;
        var flight = Math.Max(attacker.ExtraArrowRange, LeastFlightIntoTheBlue);
        var arrow = new PendingImpact(attacker, defender, impactVfxId, attacker.ExtraArrowDamage)
        {
            impactTime = Math.Max(elapsed, Elapsed),
            projectilePrefab = attacker.ExtraArrowProjectilePrefab,
            projectileStart = attacker.ExtraArrowSpawnPoint,
            projectileTarget = attacker.ExtraArrowSpawnPoint + new Vector2(right ? flight : -flight, 0),
            projectileSpeed = attacker.ExtraArrowProjectileSpeed,
        };
        _pendingImpacts.Add(arrow);
        ExtraArrowRequested?.Invoke(attacker, defender);
        // The impact time goes in as the moment of leaving and is overwritten with that of
        // arrival: 10 units at speed 20 add 0.5.
        SpawnProjectile(arrow, arrow.impactTime);
        EnsureManualEffectsProcessing();
        return true;
    }

    /// <summary>Of those that come due in one step, the newest lands first.</summary>
    private void ApplyDueImpacts()
    {
        using var scope = AdProfiler.Scope("AdDirector.CombatWorld.ApplyImpacts");
        // Runs backwards so that removing an entry doesn't shift those still to be visited. Hits
        // queued while another one is being resolved go to the end and wait for the next call.
        for (var i = _pendingImpacts.Count - 1; i >= 0; i--)
        {
            var impact = _pendingImpacts[i];
            UpdateProjectile(impact, Elapsed);
            if (impact.impactTime > Elapsed) continue;
            // Both are asked again on the due date: if either has fallen meanwhile, the hit is
            // dropped without damage. An arrow shot without a defender ends the same way.
            var lands = impact.attacker.IsFighting() && impact.defender.IsFighting();
            // Here the wind-up is over but nothing has been launched. Launching moves impactTime
            // on to the arrival, so the time has to be compared once more below; a shot at no
            // distance lands in this same step.
            if (lands && impact is { projectilePrefab: not null, projectile: null }) SpawnProjectile(impact, Elapsed);
            if (impact.impactTime > Elapsed) continue;
            _pendingImpacts.RemoveAt(i);
            if (lands) Resolve(impact, impact.attacker, impact.defender!);
            _projectiles.Release(impact.projectile);
        }
    }

    private void Resolve(PendingImpact impact, DunmereAdCombatActor attacker, DunmereAdCombatActor defender)
    {
        var result = defender.ApplyDamage(impact.damage, allowCrit: attacker.critPercent > 0, attacker.critPercent);
        ImpactResolved?.Invoke(attacker, defender, result);
        GameAdapter?.PresentDamage(attacker, defender, result);
        PlaySound(defender == Hero ? _settings.heroHitSoundId : _settings.enemyHitSoundId);
        // Leech depends on health really lost, so a hit that the shield takes whole heals nothing.
        // It is rolled before the check for death, and a killing blow can heal too.
        var healed = AdLeech.TryHeal(attacker, result, _settings.leechProcChance);
        if (healed > 0)
        {
            LeechApplied?.Invoke(attacker, defender, healed);
            AdLeech.Show(_context?.Adapter, _settings.leechVfxId, attacker, defender, healed);
        }
        // The dead get the death effect in place of the hit effect, and no burn is scheduled for
        // them.
        if (result.Killed)
        {
            ShowDeath(defender);
            return;
        }
        // The leech effect has been played at this same point when something was healed, and takes
        // the place of the ordinary one.
        if (healed == 0) _context?.Adapter.PlayVfx(impact.impactVfxId, defender.ImpactPoint);
        if (!AdBurns.Roll(attacker, result, _settings.burnProcChance)) return;
        BurnApplied?.Invoke(attacker, defender);
        _burns?.Schedule(defender, attacker.burnPercent, Elapsed);
    }

    private void ShowDeath(DunmereAdCombatActor dead)
    {
        PlaySound(_settings.deathSoundId);
        _context?.Adapter.PlayVfx(_settings.deathVfxId, dead.ImpactPoint);
        dead.HideVisualAfter(dead.DeathVisualHideDelay);
    }

    private sealed record PendingImpact(DunmereAdCombatActor attacker, DunmereAdCombatActor? defender, string? impactVfxId, int damage)
    {
        /// <summary>For a projectile first the time at which it leaves, then the one at which it arrives.</summary>
        public float impactTime;

        /// <summary>
        /// Null for a plain blow, which lands as soon as the wind-up is over.
        /// </summary>
        public Template? projectilePrefab;
        public SceneObject? projectile;
        public Vector2 projectileStart, projectileTarget;
        public float projectileSpeed, projectileStartTime;
    }
}
