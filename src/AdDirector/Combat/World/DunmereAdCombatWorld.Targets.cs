/*
 * Finds fighters by their horizontal distance from an asking actor. TryFindDetectedEnemy walks
 * _actors once and keeps the nearest one inside the range for its side; the directional searches
 * call it with the back closed off. DebugTargetSearchSnapshot measures side and range the same way
 * but doesn't call the search, so a change to the range rule has to be made in both. Nothing is
 * stored here, and each call looks at the registered fighters afresh.
 */
using System.Text;

namespace AdDirector;

/// <summary>Who is near whom, from middle to middle. Of two at one distance, the one who came first counts.</summary>
public sealed partial class DunmereAdCombatWorld
{
    private const int MostListed = 8;

    public static string DebugName(DunmereAdCombatActor? actor) =>
        actor is null ? "-" : $"{actor.actorId.Or("no-id")}/{actor.Object.Name}#{actor.GetHashCode()}";

    public bool TryFindDetectedEnemy(DunmereAdCombatActor? actor, bool routeRight, float frontRange, float backRange,
        [NotNullWhen(true)] out DunmereAdCombatActor? nearest)
    {
        nearest = null;
        if (actor is null) return false;
        foreach (var other in _actors)
        {
            // The hero is in _actors too and is passed over, so a search made for an enemy never
            // yields him.
            if (other == actor || other == Hero || !other.IsFighting()) continue;
            var way = other.X - actor.X;
            // The side picks the range: with routeRight, a front range of 5 and a back range of 1,
            // an enemy at way 4 stays and one at way -2 is dropped.
            if (Math.Abs(way) > (IsInFront(way, routeRight) ? frontRange : backRange)) continue;
            if (nearest is null || Math.Abs(way) < Math.Abs(nearest.X - actor.X)) nearest = other;
        }
        return nearest is not null;
    }

    /// <summary>
    /// No distance is as small as -1, so whatever lies behind is refused.
    /// </summary>
    public bool TryFindNearestAliveEnemyInDirection(DunmereAdCombatActor? actor, bool right, float range,
        [NotNullWhen(true)] out DunmereAdCombatActor? nearest) => TryFindDetectedEnemy(actor, right, range, backRange: -1, out nearest);

    public DunmereAdCombatActor? FindNearestAliveEnemyInDirection(DunmereAdCombatActor? actor, bool right, float range) =>
        TryFindNearestAliveEnemyInDirection(actor, right, range, out var nearest) ? nearest : null;

    public bool HasAliveEnemyInRouteDirection(DunmereAdCombatActor? actor, bool routeRight) =>
        TryFindNearestAliveEnemyInDirection(actor, routeRight, float.PositiveInfinity, out _);

    /// <summary>One line that tells why somebody is seen or not.</summary>
    public string DebugTargetSearchSnapshot(
        DunmereAdCombatActor? actor, bool routeRight, float frontRange, float backRange, DunmereAdCombatActor? currentTarget)
    {
        if (actor is null) return "actor=null";
        var line = new StringBuilder()
            .Append(Invariant($"heroX={actor.X:0.00} routeRight={routeRight} frontRange={frontRange:0.00} backRange={backRange:0.00}"))
            .Append($" registered={_actors.Count} aliveEnemies={AliveEnemyCount} pendingSpawners={CountPendingSpawners()}");
        var others = _actors.Where(other => other.Exists() && other != actor && other != Hero).Take(MostListed).ToList();
        foreach (var other in others)
        {
            var way = other.X - actor.X;
            var (isInFront, distance) = (IsInFront(way, routeRight), Math.Abs(way));
            var allowed = isInFront ? frontRange : backRange;
            line.Append(other == currentTarget ? " | *" : " | ")
                .Append($"{DebugName(other)} active={other.Object.ActiveInHierarchy} alive={other.IsAlive}")
                .Append(Invariant($" x={other.X:0.00} dx={way:0.00} front={isInFront} center={distance:0.00}"))
                .Append(Invariant($" surface={actor.HorizontalSurfaceDistanceTo(other):0.00} allowed={allowed:0.00}"))
                .Append($" canDetect={other.IsAlive && distance <= allowed}");
        }
        return line.Append(others.Count == MostListed ? " | ..." : "").ToString();
    }

    /// <summary>
    /// The small slack lets one who stands on the same spot count as in front in both directions:
    /// way 0 passes for right and left, way -0.01 only for left.
    /// </summary>
    private static bool IsInFront(float way, bool right) => (right ? way : -way) >= -0.001f;
}
