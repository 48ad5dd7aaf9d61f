/*
 * Writes the hero's decisions to the log, for looking into why he walks, waits or strikes. Tick
 * and its helpers hand each state to Tell, which drops repeats until the interval is over, so a
 * fight does not fill the log with a line per frame. The times are those of the fight's clock, and
 * Initialize clears them together with the last state. World must be set before these methods are
 * called.
 */
namespace AdDirector;

/// <summary>What the hero thinks, for whoever stages a fight and wonders.</summary>
public sealed partial class DunmereAdHeroRouteBrain
{
    public bool debugStateSelection;

    /// <summary>Seconds after which a state that goes on is told again.</summary>
    public float debugStateLogInterval = 0.5f;

    /// <summary>
    /// Works without debugStateSelection, so the end of the route can be logged alone.
    /// </summary>
    public bool debugRouteEndRavo = true;

    private string? _lastDebugState;
    private float _nextDebugLogAt, _nextNoTargetWarningAt;

    /// <summary>
    /// The reason comes as a FormattableString, so its text is only put together when it is really
    /// logged, and with the same number format in every culture.
    /// </summary>
    private void Tell(string state, float elapsed, FormattableString reason)
    {
        // A new state is told at once, a lasting one after the interval: told at 2.0 with 0.5, it
        // comes again from 2.5 on.
        if (!debugStateSelection || (state == _lastDebugState && elapsed < _nextDebugLogAt)) return;
        (_lastDebugState, _nextDebugLogAt) = (state, elapsed + debugStateLogInterval);
        var details = state is "AdvanceRoute" or "ChaseTarget" or "AttackTarget" ? " details=" + Search(CurrentTarget) : "";
        Log.Info(Invariant($"[AdDirector Brain] actor={DunmereAdCombatWorld.DebugName(Actor)} state={state} t={elapsed:0.00} ")
            + $"target={DunmereAdCombatWorld.DebugName(CurrentTarget)} aliveEnemies={World!.AliveEnemyCount} "
            + $"reason={Invariant(reason)}{details}");
    }

    private void WarnOfNoTarget(float elapsed)
    {
        if (!debugStateSelection || !World!.HasAliveEnemies || elapsed < _nextNoTargetWarningAt) return;
        // At least a second apart, even where the states are told more often.
        _nextNoTargetWarningAt = elapsed + Math.Max(debugStateLogInterval, 1);
        Log.Warning($"[AdDirector Targeting] actor={DunmereAdCombatWorld.DebugName(Actor)} "
            + $"has alive enemies but no current target while advancing. {Search(null)}");
    }

    private void TellRouteEnd()
    {
        if (!debugRouteEndRavo) return;
        // Without a chest its place is NaN, and so is the distance in the log line.
        var (hero, chest) = (Actor!.X, routeEndTarget?.WorldPosition.X ?? float.NaN);
        Log.Info($"[AdDirector RouteEndRavo] actor={DunmereAdCombatWorld.DebugName(Actor)} routeComplete={RouteComplete} "
            + Invariant($"heroX={hero:0.00} chestX={chest:0.00} distance={Math.Abs(chest - hero):0.00} ")
            + Invariant($"stopDistance={routeEndStopDistance:0.00} animationAfterRavo={Actor.DebugAnimationSnapshot()}"));
    }

    private string Search(DunmereAdCombatActor? target) =>
        World!.DebugTargetSearchSnapshot(Actor, moveRight, frontDetectionRange, backDetectionRange, target);
}
