using System.Numerics;

namespace Dunmere;

/// <summary>Travels below the sand, where nothing hurts it, and comes up to bite. Ice keeps it above.</summary>
public static class Worm
{
    public static EnemyKind Kind { get; } = new("worm")
    {
        Size = new Vector2(2, 3.8f),
        Speed = 4,
        Medal = new Portrait(0xFF8A2B, Middle: new(214, 206), Across: 300, "jaw", "head", "face"),
        Mind = () => Minds.Burrower(sight: 13, reach: 2),
        Arms = () => [Arms.Blade(reach: 4.2f, height: 3.4f, new MeleeWeapon())],
    };
}
