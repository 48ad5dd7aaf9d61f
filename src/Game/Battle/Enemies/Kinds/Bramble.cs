using System.Numerics;

namespace Dunmere;

/// <summary>A thorn bush across the road. It does nothing, but it takes time.</summary>
public static class Bramble
{
    public static EnemyKind Kind { get; } = new("bramble")
    {
        Size = new Vector2(1.8f, 2.6f),
        Body = BodySound.Wood,
    };
}
