using System.Numerics;

namespace Dunmere;

/// <summary>Paws the ground and charges, through the hero and on.</summary>
public static class Boar
{
    public static EnemyKind Kind { get; } = new("boar", () => EnemyObject.Create("boar", new Vector2(2.6f, 2.1f), speed: 7.5f,
        Minds.Fighter(sight: 13, reach: 7),
        Arms.Body(new Vector2(2.8f, 2), new BodyAttack { Move = new Charge(speed: 12, distance: 11), Motion = "Run" })));
}
