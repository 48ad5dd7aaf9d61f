using System.Numerics;

namespace Dunmere;

/// <summary>Lies among the chests as one of them, and has the first bite at whoever comes within reach.</summary>
public static class Mimic
{
    public static EnemyKind Kind { get; } = new("mimic")
    {
        Size = new Vector2(2.4f, 2.3f),
        Body = BodySound.Wood,
        Speed = 4,
        Medal = new Portrait(0x9657EE, Middle: new(266, 384), Across: 270, "torso", "head", "face"),
        Mind = Minds.Lurker,
        Arms = () => [Arms.Blade(reach: 5, height: 2.8f, new MeleeWeapon(), "Lid")],
    };
}
