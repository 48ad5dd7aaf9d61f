using System.Numerics;

namespace Engine;

/// <summary>
/// An upright rectangle that touches others. A trigger notices what is not a trigger; the rest is ground that carries
/// and stops, unless its object has a <see cref="Body"/>: bodies pass through each other.
/// </summary>
public sealed class Collider : Component
{
    /// <summary>Middle of the rectangle, relative to the object, in units.</summary>
    public Vector2 Offset;

    public Vector2 Size = Vector2.One;
    public bool IsTrigger;

    /// <summary>Ground that carries from above and lets everything through from below and from the sides.</summary>
    public bool IsOneWay;

    /// <summary>Counts the whole way since the last step as touched. For what is small and fast.</summary>
    public bool IsSwept;

    /// <summary>The rectangle in the world, as of now.</summary>
    public Box Box
    {
        get
        {
            var world = Object.WorldMatrix;
            return Box.Around(Vector2.Transform(Offset, world),
                Size * new Vector2(MathF.Abs(world.M11) + MathF.Abs(world.M21), MathF.Abs(world.M22) + MathF.Abs(world.M12)));
        }
    }

    /// <summary>Stops and carries bodies.</summary>
    public bool IsGround => !IsTrigger && !HasBody;

    internal bool HasBody;

    /// <summary>The rectangle of the last step, and where touches are looked for.</summary>
    internal Box Last, Reach;

    internal bool HasMoved;

    /// <summary>What this trigger touches now.</summary>
    internal readonly List<Collider> Touching = [];

    protected internal override void OnEnabled()
    {
        HasBody = Object.Get<Body>() is not null;
        Physics.Add(this);
    }

    protected internal override void OnDisabled() => Physics.Remove(this);
}
