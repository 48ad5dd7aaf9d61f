using System.Numerics;

namespace Dunmere;

/// <summary>The helmeted boar-man with the spiked ball: slow, until he loses his temper.</summary>
public static class Brute
{
    public static EnemyKind Kind { get; } = new("brute")
    {
        Rig = "elite",
        Size = new Vector2(2.4f, 4),
        Speed = 2.2f,
        Medal = new Portrait(0x3FB8B0, Middle: new(208, 200), Across: 370, "head", "face", "helmet"),
        Mind = () => Minds.Champion(sight: 12, new("Ball", Reach: 2, Seconds: 2.2f) { Blows = 3 }, new("Ball", Reach: 2, Seconds: 2.4f)),
        Arms = () => [Arms.Blade(reach: 4.2f, height: 3.6f, new MeleeWeapon { WindUp = 0.12f }, "Ball")],
    };
}
