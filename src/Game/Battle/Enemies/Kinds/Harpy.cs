using System.Numerics;

namespace Dunmere;

/// <summary>Keeps her place in the air across the way, and kicks the hero back with both talons.</summary>
public static class Harpy
{
    public static EnemyKind Kind { get; } = new("harpy")
    {
        Size = new Vector2(2, 3),
        Speed = 3.6f,
        Flies = true,
        Medal = new Portrait(0xFFB81F, Middle: new(256, 206), Across: 250, "head", "face"),
        Mind = () => Minds.Shooter(sight: 4.5f),
        Arms = () => [Arms.Body(new Vector2(2.6f, 3), new BodyAttack { Move = new Ram(speed: 11, shove: 2.5f), WindUp = 0 })],
    };
}
