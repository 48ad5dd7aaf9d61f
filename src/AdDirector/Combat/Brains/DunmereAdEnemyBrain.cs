/*
 * Runs an enemy's side of the fight, one decision per tick. Each tick stops him if he is frozen or
 * the hero is out of the fight; otherwise he turns to the hero, updates whether he has noticed
 * him, and then strikes, walks closer or stands. Attack times are points on the fight's clock that
 * is handed to Tick, so a cooldown goes on running while he is frozen.
 */
namespace AdDirector;

/// <summary>Faces the hero and strikes when he is within reach. One that chases also walks up to him, once it has noticed him.</summary>
public sealed class DunmereAdEnemyBrain : DunmereAdActorBrain
{
    public string attackAnimation = "attack";
    public string hitVfxId = "dm.hit.alt";
    public bool chaseHero;
    public float chaseStopDistance = 1.1f;
    public float moveSpeed = 2.5f;
    public float detectionRange = 7;

    private float _nextAttackAt;
    /// <summary>
    /// _hasDetectedHero stays true once set, so a chase goes on when the hero gets beyond
    /// detectionRange. _attackRangeDelayActive means that the delay for this stay within reach has
    /// already been counted.
    /// </summary>
    private bool _hasDetectedHero, _attackRangeDelayActive;

    public void ConfigureDefaults(string? animationId, string? impactVfxId) =>
        (attackAnimation, hitVfxId) = (animationId.Or(attackAnimation), impactVfxId.Or(hitVfxId));

    public void ForceDetectHero() => _hasDetectedHero = true;

    public override void Initialize(DunmereAdCombatWorld world, DunmereAdCombatActor actor)
    {
        base.Initialize(world, actor);
        // The first strike waits for half an interval of the fight's clock: with an interval of 1
        // it comes no earlier than 0.5.
        _nextAttackAt = Math.Max(actor.AttackInterval / 2, LeastAttackInterval);
    }

    public override void Tick(float deltaTime, float elapsed)
    {
        using var scope = AdProfiler.Scope("AdDirector.EnemyBrain.Tick");
        if (World is null || !Actor.IsFighting()) return;
        if (World.Hero is not { } hero || !hero.IsFighting() || Actor.IsControlFrozen)
        {
            StopMoving();
            return;
        }
        Actor.SetFacing(hero.X >= Actor.X);
        // The smaller of the two distances counts, so a broad body is noticed sooner: middles 8
        // apart with outlines 6.5 apart are within a range of 7.
        _hasDetectedHero |= Math.Min(Math.Abs(hero.X - Actor.X), Actor.HorizontalSurfaceDistanceTo(hero)) <= detectionRange;
        if (IsInAttackRange(hero))
        {
            Fight(World, Actor, hero, elapsed);
            return;
        }
        // Out of reach, so the next time he gets close DelayBeforeAttack applies again.
        _attackRangeDelayActive = false;
        if (chaseHero && _hasDetectedHero) CloseIn(hero, chaseStopDistance, moveSpeed, deltaTime);
        else StopMoving();
    }

    private void Fight(DunmereAdCombatWorld world, DunmereAdCombatActor actor, DunmereAdCombatActor hero, float elapsed)
    {
        StopMoving();
        // The delay can only push the strike back. Coming within reach at 4 with a delay of 0.3,
        // he strikes at 4.3 if the cooldown ends at 3.9, but at 5 if it ends at 5.
        if (!_attackRangeDelayActive) _nextAttackAt = Math.Max(_nextAttackAt, elapsed + actor.DelayBeforeAttack);
        _attackRangeDelayActive = true;
        if (elapsed < _nextAttackAt) return;
        using var scope = AdProfiler.Scope("AdDirector.EnemyBrain.Attack");
        world.RequestAttack(actor, hero, attackAnimation, hitVfxId, elapsed);
        _nextAttackAt = elapsed + Math.Max(actor.AttackInterval, LeastAttackInterval);
    }
}
