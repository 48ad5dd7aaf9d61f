using System.Numerics;

namespace Engine;

/// <summary>An upright rectangle that touches others. A trigger only notices, a solid one carries and stops bodies.</summary>
public sealed class Collider : Component
{
    /// <summary>Middle of the rectangle, relative to the object, in units.</summary>
    public Vector2 Offset;

    public Vector2 Size = Vector2.One;
    public bool IsTrigger;
}
