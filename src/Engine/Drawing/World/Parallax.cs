using System.Numerics;

namespace Engine;

/// <summary>Lets everything below its object follow the camera, so that it seems to be far away.</summary>
public sealed class Parallax : Component
{
    /// <summary>How fast the layer passes by: 0 stands still on the screen, 1 moves with the ground.</summary>
    public Vector2 Speed { get; set; } = Vector2.One;

    internal Vector2 Shift(Vector2 camera) => camera * (Vector2.One - Speed);
}
