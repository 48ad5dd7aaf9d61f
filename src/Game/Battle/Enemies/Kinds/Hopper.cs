using System.Numerics;

namespace Dunmere;

/// <summary>The frog with the crown of leaves: leaps at the hero from afar, and sits still in between.</summary>
public static class Hopper
{
    public static EnemyKind Kind { get; } = new("hopper", () => EnemyObject.Create("hopper", new Vector2(1.9f, 1.9f), speed: 2,
        Minds.Fighter(sight: 12, reach: 5.5f),
        Arms.Body(new Vector2(2.1f, 2), new BodyAttack { Move = new Leap(height: 3.6f, farthest: 6), Motion = "Jump", WindUp = 0 })));
}
