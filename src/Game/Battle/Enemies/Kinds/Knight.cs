using System.Numerics;

namespace Dunmere;

/// <summary>The empty armour: pushes the hero away with its shield, and has the longer reach when he comes back.</summary>
public static class Knight
{
    public static EnemyKind Kind { get; } = new("knight")
    {
        Size = new Vector2(3.6f, 6.2f),
        Voice = 1.1f,
        Body = BodySound.Metal,
        Speed = 2.4f,
        Medal = new Portrait(0x9657EE, Middle: new(292, 132), Across: 290, "plume", "head", "face"),
        Mind = () => Minds.Champion(
            sight: 12,
            new("Lance", Reach: 3, Seconds: 1.5f),
            new("Shield", Reach: 3, Seconds: 1.1f),
            new("Lance", Reach: 3, Seconds: 2.8f) { Blows = 4 }),
        Arms = () =>
        [
            Arms.Blade(reach: 5.8f, height: 4, new MeleeWeapon { UseFeedbacks = new PunchFeedback(reach: 4, above: 2.4f) }, "Lance"),
            Arms.Body(new Vector2(4.2f, 4), new BodyAttack { Move = new Ram(speed: 13, shove: 4), Motion = "Ram", WindUp = 0 }, "Shield"),
        ],
    };
}
