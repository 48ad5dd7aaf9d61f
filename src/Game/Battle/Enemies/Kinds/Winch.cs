using System.Numerics;

namespace Dunmere;

/// <summary>The locked wheel that holds a drawbridge up.</summary>
public static class Winch
{
    public static EnemyKind Kind { get; } = new("winch")
    {
        Size = new Vector2(2.2f, 2.8f),
        Body = BodySound.Wood,
    };
}
