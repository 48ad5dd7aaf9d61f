using System.Numerics;

namespace Dunmere;

/// <summary>
/// Is the one whom he has fought, or a master of the stage, still alive behind his back? Without this question a blow that
/// throws an enemy out of reach, or a boss who leaps over him, would let him run on to the finish.
/// </summary>
public sealed class LeftBehind : BrainDecision
{
    private const float Farthest = 12, SameFloor = 0.5f;

    public override bool Decide(Brain brain)
    {
        if (brain.Body is not { IsGrounded: true }) return false;
        var mine = brain.Character.Box;
        foreach (var other in Character.All)
        {
            if (!other.IsAlive || other.Box.Middle.X >= mine.Middle.X || mine.Left - other.Box.Right > Farthest) continue;
            if (other != brain.Target && other.Get<Enemy>() is null or { rank: EnemyRank.Normal }) continue;
            if (other.Get<Body>() is not { Gravity: > 0 } || !IsLevel(other.Object.WorldPosition, mine) || !CanWalkBack(mine, other.Box))
                continue;
            brain.Target = other;
            return true;
        }
        return false;
    }

    /// <summary>
    /// He doesn't climb back or step off an edge for anybody: the marks for his jumps lead one way only. All the way counts,
    /// or he would turn back and forth for ever before a ditch, a block or a door.
    /// </summary>
    private static bool CanWalkBack(in Box mine, in Box other)
    {
        for (var x = mine.Left - 1; x > other.Right; x--)
            if (!IsLevel(new(x, mine.Top), mine)) return false;
        return Physics.CanSee(mine.Middle, mine.Middle with { X = other.Middle.X });
    }

    private static bool IsLevel(Vector2 at, in Box mine) =>
        Floor.HeightBelow(at) is { } floor && MathF.Abs(floor - mine.Bottom) < SameFloor;
}
