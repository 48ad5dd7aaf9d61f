using System.Numerics;

namespace Engine;

/// <summary>Walks on in one direction.</summary>
public sealed class Patrol : BrainAction
{
    /// <summary>(-1, 0) to the left, (1, 0) to the right.</summary>
    public Vector2 Direction = new(1, 0);

    /// <summary>Turns round where a wall stands in the way.</summary>
    public bool TurnsAtWalls = true;

    /// <summary>Turns round before it would fall.</summary>
    public bool TurnsAtEdges;

    /// <summary>Stays within this distance of the place where it began; 0 has no limit.</summary>
    public float Range;

    private float? _home;

    public override void Act(Brain brain)
    {
        var at = brain.Object.WorldPosition.X;
        _home ??= at;
        var side = MathF.Sign(Direction.X);
        if ((TurnsAtWalls && brain.Body?.Wall == side)
            || (Range > 0 && (at - _home.Value) * side > Range)
            || (TurnsAtEdges && brain.Body is { IsGrounded: true } body && IsEdge(brain.Character.Box, side, body.StepHeight)))
            Direction = -Direction;
        brain.Movement?.Move(Direction.X);
    }

    public override void Leave(Brain brain) => brain.Movement?.Move(0);

    private static bool IsEdge(in Box box, int side, float step)
    {
        var toe = side < 0 ? box.Left : box.Right;
        return Physics.IsFree(new Box(toe - 0.1f, box.Bottom - step - 0.1f, toe + 0.1f, box.Bottom - 0.01f), countOneWay: true);
    }
}
