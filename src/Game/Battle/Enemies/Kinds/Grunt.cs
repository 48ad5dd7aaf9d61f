using System.Numerics;

namespace Dunmere;

/// <summary>The sprout with the club: comes running and winds up before each blow.</summary>
public static class Grunt
{
    public static EnemyKind Kind { get; } = new("grunt", () => EnemyObject.Create("grunt", new Vector2(1.7f, 2.8f), speed: 3.2f,
        Minds.Fighter(sight: 11, reach: 1.8f),
        Arms.Blade(reach: 3.4f, height: 2.8f, new MeleeWeapon())));
}
