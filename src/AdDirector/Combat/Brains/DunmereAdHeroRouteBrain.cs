/*
 * Leads the hero through the fight, one decision per tick: first the target, then the pause after
 * a kill, then fighting, walking or finishing. He keeps a target until it falls, and goes for the
 * chest only when no enemy is alive. Cooldown and pause are points on the fight's clock. Once
 * Complete has run, Tick does nothing more until Initialize starts the route anew. The extra
 * arrows and the freeze are asked for from outside the tick and use the same target.
 */
namespace AdDirector;

/// <summary>Walks the hero along a straight road, fights whom he meets, and ends at the chest or when nobody is left.</summary>
public sealed partial class DunmereAdHeroRouteBrain : DunmereAdActorBrain
{
    public bool moveRight = true;
    public string attackAnimation = "attack";
    public string hitVfxId = "dm.hit";
    public float moveSpeed = 4;
    public float stopDistance = 1.35f;
    public float frontDetectionRange = 6;
    public float backDetectionRange = 3;
    public float afterEnemyDeathDelay = 0.25f;
    public SceneObject? routeEndTarget;
    public float routeEndStopDistance = 0.8f;

    /// <summary>
    /// Both are points in time, not seconds left. With -1 no pause is running.
    /// </summary>
    private float _nextAttackAt, _afterKillDelayUntil = -1;

    public bool RouteComplete { get; private set; }
    public DunmereAdCombatActor? CurrentTarget { get; private set; }
    /// <summary>
    /// Without a World the comparison is with null and gives false, so he does not count as cooling
    /// down.
    /// </summary>
    public bool IsAttackCoolingDown => _nextAttackAt > World?.Elapsed;

    /// <summary>
    /// 0 right after a strike and 1 when ready: with an interval of 1, the next strike at 5 and the
    /// clock at 4.75, it is 0.75.
    /// </summary>
    public float AttackCooldownProgress01 => World is null || Actor is null
        ? 1
        : Math.Clamp(1 - Math.Max(_nextAttackAt - World.Elapsed, 0) / Math.Max(Actor.AttackInterval, LeastAttackInterval), 0, 1);

    /// <summary>
    /// Speed is kept to at least 0.1, so that he always gets on, and ranges, distances and delay to
    /// at least 0.
    /// </summary>
    public void Configure(bool routeRight, string? animationId, string? impactVfxId, float routeMoveSpeed, float routeStopDistance,
        float frontRange, float backRange, float killDelay, SceneObject? endTarget, float endStopDistance, bool debug, float debugInterval)
    {
        (moveRight, attackAnimation, hitVfxId) = (routeRight, animationId.Or(attackAnimation), impactVfxId.Or(hitVfxId));
        (moveSpeed, stopDistance) = (Math.Max(routeMoveSpeed, 0.1f), Math.Max(routeStopDistance, 0));
        (frontDetectionRange, backDetectionRange) = (Math.Max(frontRange, 0), Math.Max(backRange, 0));
        (afterEnemyDeathDelay, routeEndTarget, routeEndStopDistance) = (Math.Max(killDelay, 0), endTarget, Math.Max(endStopDistance, 0));
        (debugStateSelection, debugStateLogInterval) = (debug, Math.Max(debugInterval, 0.05f));
    }

    /// <summary>
    /// Clears everything a former run has left, so the same brain can play again. The first strike
    /// has no cooldown to wait for.
    /// </summary>
    public override void Initialize(DunmereAdCombatWorld world, DunmereAdCombatActor actor)
    {
        base.Initialize(world, actor);
        (RouteComplete, CurrentTarget, _nextAttackAt, _afterKillDelayUntil) = (false, null, 0, -1);
        (_lastDebugState, _nextDebugLogAt, _nextNoTargetWarningAt) = (null, 0, 0);
    }

    public override void Tick(float deltaTime, float elapsed)
    {
        using var scope = AdProfiler.Scope("AdDirector.HeroBrain.Tick");
        if (World is not { } world || Actor is not { } hero || !hero.IsFighting() || RouteComplete) return;
        // Comes before the pause is checked, because it is this call that notices a death and
        // starts the pause.
        ChooseTarget(world, elapsed);
        // Also during the pause, so he already turns to the next enemy while he waits.
        if (CurrentTarget is { } target) hero.SetFacing(target.X >= hero.X);

        // The pause goes before all else, even when a new target is close. After it the order is
        // target, then chest if nobody is alive, then the open road while enemies live or spawners
        // are pending. Only when none of these is left does the route end where he stands.
        if (elapsed < _afterKillDelayUntil)
        {
            StopMoving();
            Tell("DeathDelay", elapsed, $"waiting {_afterKillDelayUntil - elapsed:0.00}s");
        }
        else if (CurrentTarget is not null) TickTarget(world, hero, CurrentTarget, deltaTime, elapsed);
        else if (!world.HasAliveEnemies && routeEndTarget.Exists()) MoveToRouteEnd(hero, routeEndTarget, deltaTime, elapsed);
        else if (world.HasAliveEnemies || world.HasPendingSpawners) MoveAlongRoute(hero, deltaTime, elapsed);
        else Complete(elapsed, $"no alive enemies and no route end");
    }

    /// <summary>
    /// With no living target the arrow flies the way he faces, or to the right if there is no
    /// Actor.
    /// </summary>
    public bool TryFireExtraArrowAtCurrentTarget() =>
        CurrentTarget.IsFighting() ? TryFireExtraArrowAt(CurrentTarget) : TryFireExtraArrowInDirection(Actor?.FacingRight ?? true);

    public bool TryFireExtraArrowAt(DunmereAdCombatActor? enemy) =>
        World is not null && World.RequestExtraArrow(Actor, enemy, hitVfxId, World.Elapsed);

    public bool TryFireExtraArrowInDirection(bool right) =>
        World is not null && World.RequestExtraArrowInDirection(Actor, right, hitVfxId, World.Elapsed);

    /// <summary>Without a target, the nearest enemy on the right, else the nearest on the left.</summary>
    public bool TryFreezeCurrentTarget()
    {
        if (World is null) return false;
        // Both sides are searched with the larger of the two ranges, unlike the search for a
        // target, which keeps front and back apart.
        var range = Math.Max(frontDetectionRange, backDetectionRange);
        return World.TryFreezeTarget(CurrentTarget.IsFighting()
            ? CurrentTarget
            : World.FindNearestAliveEnemyInDirection(Actor, right: true, range)
                ?? World.FindNearestAliveEnemyInDirection(Actor, right: false, range));
    }

    private void ChooseTarget(DunmereAdCombatWorld world, float elapsed)
    {
        // Only death or removal ends a target; a nearer enemy does not draw him away.
        if (CurrentTarget is not null && !CurrentTarget.IsFighting())
        {
            Tell("TargetKilled", elapsed, $"current target died");
            CurrentTarget = null;
            // The search below still runs in this tick, so the next target may be known before the
            // pause is over.
            if (afterEnemyDeathDelay > 0) _afterKillDelayUntil = elapsed + afterEnemyDeathDelay;
        }
        if (CurrentTarget is not null
            || !world.TryFindDetectedEnemy(Actor, moveRight, frontDetectionRange, backDetectionRange, out var found))
            return;
        CurrentTarget = found;
        Tell("AcquireTarget", elapsed, $"detected target");
    }

    private void TickTarget(DunmereAdCombatWorld world, DunmereAdCombatActor hero, DunmereAdCombatActor target,
        float deltaTime, float elapsed)
    {
        using var scope = AdProfiler.Scope("AdDirector.HeroBrain.Target");
        if (!IsInAttackRange(target))
        {
            var surface = hero.HorizontalSurfaceDistanceTo(target);
            // With both middles on one spot DesiredXForSurfaceGap gives back his own X, and
            // CloseIn would have him walk without moving.
            if (Math.Abs(target.X - hero.X) <= DunmereAdCombatActor.SamePlace) StopMoving();
            else CloseIn(target, stopDistance, moveSpeed, deltaTime);
            Tell("ChaseTarget", elapsed,
                $"target out of attack range surface={surface:0.00} attackSurfaceGap={hero.AttackSurfaceGap:0.00}");
            return;
        }
        StopMoving();
        // He stands within reach until the cooldown is over; the log tells the seconds left.
        if (elapsed < _nextAttackAt)
        {
            Tell("AttackTarget", elapsed, $"cooldown {_nextAttackAt - elapsed:0.00}s");
            return;
        }
        Tell("AttackTarget", elapsed, $"attack ready");
        using var attack = AdProfiler.Scope("AdDirector.HeroBrain.Attack");
        world.RequestAttack(hero, target, attackAnimation, hitVfxId, elapsed);
        // Counted from this tick and not from the time at which the strike became due, so lost
        // time is not made up for with faster strikes.
        _nextAttackAt = elapsed + Math.Max(hero.AttackInterval, LeastAttackInterval);
    }

    private void MoveAlongRoute(DunmereAdCombatActor hero, float deltaTime, float elapsed)
    {
        // Goes on in the direction of the route without an end of its own; a target found or the
        // last enemy's death takes him out of it.
        WalkTo(hero.X + (moveRight ? moveSpeed : -moveSpeed) * deltaTime, moveRight, moveSpeed);
        Tell("AdvanceRoute", elapsed, $"no detected target");
        WarnOfNoTarget(elapsed);
    }

    private void MoveToRouteEnd(DunmereAdCombatActor hero, SceneObject end, float deltaTime, float elapsed)
    {
        var way = end.WorldPosition.X - hero.X;
        if (Math.Abs(way) > routeEndStopDistance)
        {
            // Stops short of the chest on the side he comes from: from 0 towards a chest at 10
            // with a distance of 0.8 he stops at 9.2, and towards one at -10 at -9.2.
            var stop = end.WorldPosition.X - Math.Sign(way) * routeEndStopDistance;
            var x = Toward(hero.X, stop, moveSpeed * deltaTime);
            // Toward gives back the goal itself on the last step, so the exact comparison is
            // enough to tell that he has arrived.
            if (x != stop)
            {
                WalkTo(x, way >= 0, moveSpeed);
                Tell("MoveToRouteEnd", elapsed, $"moving to route end");
                return;
            }
            // Set directly, without WalkTo, because Complete starts the resting animation in the
            // same tick. If he was close enough from the start, he is not moved at all.
            hero.X = stop;
        }
        Complete(elapsed, $"reached route end");
    }

    /// <summary>
    /// Sets IsMoving itself instead of calling StopMoving, which would skip the animation for a
    /// hero who already stands. The chest is told afterwards, if there is one, and the log comes
    /// last, so that it shows the animation just started.
    /// </summary>
    private void Complete(float elapsed, FormattableString reason)
    {
        (RouteComplete, IsMoving) = (true, false);
        Actor!.PlayAnimation("ravo");
        routeEndTarget?.GetInParents<DunmereAdRouteEndTarget>()?.MarkReached();
        TellRouteEnd();
        Tell("RouteComplete", elapsed, reason);
    }
}
