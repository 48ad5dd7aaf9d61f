using System.Numerics;

namespace Dunmere;

/// <summary>Tells what the ground is made of.</summary>
public sealed class Floor : Component
{
    private static readonly List<Floor> All = [];

    private Collider _ground = null!;

    public GroundMaterial Material;

    /// <summary>What somebody stands on; grass where nothing is known.</summary>
    public static GroundMaterial Under(in Box feet)
    {
        var middle = feet.Middle.X;
        foreach (var floor in All)
            if (floor._ground.Box is var box && middle >= box.Left && middle <= box.Right && MathF.Abs(box.Top - feet.Bottom) < 0.2f)
                return floor.Material;
        return GroundMaterial.Grass;
    }

    /// <summary>Height of the highest ground under a place, or none.</summary>
    public static float? HeightBelow(Vector2 at)
    {
        float? best = null;
        foreach (var floor in All)
            if (floor._ground.Box is var box && at.X >= box.Left && at.X <= box.Right && box.Top <= at.Y + 0.2f && !(best > box.Top))
                best = box.Top;
        return best;
    }

    protected override void OnCreated() => _ground = Get<Collider>()!;
    protected override void OnEnabled() => All.Add(this);
    protected override void OnDisabled() => All.Remove(this);
}
