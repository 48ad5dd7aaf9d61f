using System.Numerics;

namespace Dunmere;

/// <summary>The helmeted boar-man with the spiked ball: slow, and every blow can be seen coming.</summary>
public static class Brute
{
    public static EnemyKind Kind { get; } = new("brute", () => EnemyObject.Create("elite", new Vector2(2.4f, 4), speed: 2.2f,
        Minds.Fighter(sight: 12, reach: 1.7f),
        Arms.Blade(reach: 3.6f, height: 3.6f, new MeleeWeapon { WindUp = 0.2f })));
}
