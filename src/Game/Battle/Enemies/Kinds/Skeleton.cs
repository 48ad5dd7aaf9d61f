using System.Numerics;

namespace Dunmere;

/// <summary>Rattles up faster than any goblin, and hacks with a notched sword.</summary>
public static class Skeleton
{
    public static EnemyKind Kind { get; } = new("skeleton")
    {
        Size = new Vector2(1.7f, 3.2f),
        Body = BodySound.Wood,
        Speed = 4.6f,
        Medal = new Portrait(0x9657EE, Middle: new(260, 212), Across: 270, "jaw", "head", "face"),
        Mind = () => Minds.Fighter(sight: 12, reach: 1.9f),
        Arms = () => [Arms.Blade(reach: 3.8f, height: 3, new MeleeWeapon { WindUp = 0.15f })],
    };
}
