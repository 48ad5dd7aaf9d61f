using System.Numerics;

namespace Dunmere;

/// <summary>The hooded ghost with the lantern: floats over ditches and water, and swings its light at the hero.</summary>
public static class Wisp
{
    public static EnemyKind Kind { get; } = new("wisp")
    {
        Size = new Vector2(1.7f, 3),
        Speed = 2.6f,
        Flies = true,
        Mind = () => Minds.Fighter(sight: 12, reach: 1.8f),
        Arms = () => [Arms.Blade(reach: 3.3f, height: 3, new MeleeWeapon { WindUp = 0.14f })],
    };
}
