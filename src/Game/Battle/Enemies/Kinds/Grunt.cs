using System.Numerics;

namespace Dunmere;

/// <summary>The sprout with the club: comes running and winds up before each blow.</summary>
public static class Grunt
{
    public static EnemyKind Kind { get; } = new("grunt")
    {
        Size = new Vector2(1.7f, 2.8f),
        Speed = 3.2f,
        Mind = () => Minds.Fighter(sight: 11, reach: 1.9f),
        Arms = () => [Arms.Blade(reach: 3.6f, height: 2.8f, new MeleeWeapon())],
    };
}
