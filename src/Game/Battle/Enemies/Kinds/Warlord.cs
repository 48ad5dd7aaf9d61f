using System.Numerics;

namespace Dunmere;

/// <summary>The horned lord at the end of the road.</summary>
public static class Warlord
{
    public static EnemyKind Kind { get; } = new("warlord", () => EnemyObject.Create("boss", new Vector2(3.6f, 5.6f), speed: 2.4f,
        Minds.Fighter(sight: 14, reach: 2.2f),
        Arms.Blade(reach: 4.6f, height: 5, new MeleeWeapon { WindUp = 0.2f })));
}
