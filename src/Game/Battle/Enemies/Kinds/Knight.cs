using System.Numerics;

namespace Dunmere;

/// <summary>The empty armour: pushes the hero away with its shield, and has the longer reach when he comes back.</summary>
public static class Knight
{
    public static EnemyKind Kind { get; } = new("knight", () => EnemyObject.Create("knight", new Vector2(2.2f, 4.3f), speed: 2.4f,
        Minds.Champion(sight: 12, new("Lance", Reach: 3, Seconds: 1.9f), new("Shield", Reach: 3, Seconds: 1.1f)),
        Arms.Blade(reach: 4.6f, height: 3, new MeleeWeapon(), "Lance"),
        Arms.Body(new Vector2(2.8f, 3), new BodyAttack { Move = new Ram(speed: 13, shove: 4), Motion = "Ram", WindUp = 0 }, "Shield")));
}
