namespace Dunmere;

/// <summary>How a tuft before the road stands, and sways when somebody has run through it.</summary>
public static class HighGrass
{
    public static IReadOnlyList<Motion> Motions { get; } =
    [
        new Motion("Idle", 1) { Loops = true },
        new Motion("move", 0.9f) { Apply = static (o, t) => o.Rotation = -22 * MathF.Sin(t * 2 * MathF.Tau) * (1 - t) },
    ];
}
