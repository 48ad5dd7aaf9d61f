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
            // He doesn't climb back or step off an edge for anybody: the marks for his jumps lead one way only.
            if (other.Get<Body>() is not { Gravity: > 0 } || !IsLevel(other.Object.WorldPosition) || !IsLevel(new(mine.Left - 1, mine.Top)))
                continue;
            brain.Target = other;
            return true;
        }
        return false;

        bool IsLevel(Vector2 at) => Floor.HeightBelow(at) is { } floor && MathF.Abs(floor - mine.Bottom) < SameFloor;
    }
}
