using System.Numerics;

namespace Engine;

/// <summary>Lets everything below its object follow the camera, so that it seems to be far away.</summary>
public sealed class Parallax : Component
{
    /// <summary>How fast the layer passes by: 0 stands still on the screen, 1 moves with the ground.</summary>
    public Vector2 Speed { get; set; } = Vector2.One;

    /// <summary>The camera's height above the parent at which the layer lies just where it was put.</summary>
    public float RestHeight { get; set; }

    internal Vector2 Shift(Vector2 camera, float parent) => new Vector2(camera.X, camera.Y - parent - RestHeight) * (Vector2.One - Speed);
}
