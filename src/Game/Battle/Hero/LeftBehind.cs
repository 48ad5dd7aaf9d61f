using System.Numerics;

namespace Dunmere;

/// <summary>
/// Is somebody still alive behind his back? An enemy a few steps away would strike him there. One whom he has fought, or a
/// master of the stage, counts from farther off: a blow that throws him out of reach, or a leap over the hero, would let the
/// hero run on to the finish.
/// </summary>
public sealed class LeftBehind : BrainDecision
{
    private const float Farthest = 12, Near = 5, SameFloor = 0.5f;

    public override bool Decide(Brain brain)
    {
        if (brain.Body is not { IsGrounded: true }) return false;
        var mine = brain.Character.Box;
        foreach (var other in Character.All)
        {
            if (!other.IsAlive || other.Box.Middle.X >= mine.Middle.X) continue;
            var isKnown = other == brain.Target || other.Get<Enemy>() is { rank: not EnemyRank.Normal };
            if (mine.Left - other.Box.Right > (isKnown ? Farthest : Near)) continue;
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
