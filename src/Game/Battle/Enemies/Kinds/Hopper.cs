using System.Numerics;

namespace Dunmere;

/// <summary>The frog with the crown of leaves: leaps at the hero from afar, and sits still in between.</summary>
public static class Hopper
{
    public static EnemyKind Kind { get; } = new("hopper")
    {
        Size = new Vector2(1.9f, 1.9f),
        Speed = 2,
        Mind = () => Minds.Fighter(sight: 12, reach: 5.5f),
        Arms = () => [Arms.Body(new Vector2(3, 2), Jump())],
    };

    private static BodyAttack Jump() => new() { Move = new Leap(height: 2.6f, farthest: 6), Motion = "Jump", WindUp = 0 };
}
