using System.Numerics;

namespace Dunmere;

/// <summary>The old oak who rules the wood. He sends his roots through the ground, and drums on whoever has got past them.</summary>
public static class Stump
{
    public static EnemyKind Kind { get; } = new("stump")
    {
        Size = new Vector2(4.2f, 6.4f),
        Voice = 0.8f,
        Body = BodySound.Wood,
        Speed = 1.8f,
        Medal = new Portrait(0xFFB81F, Middle: new(232, 262), Across: 280, "head", "face"),
        Mind = () => Minds.Champion(
            sight: 12,
            new("Roots", Reach: 10, Seconds: 1.2f),
            new("Boughs", Reach: 2, Seconds: 1.6f),
            new("Boughs", Reach: 2, Seconds: 3.2f) { Blows = 6 }),
        Arms = () =>
        [
            Arms.Blade(reach: 5.4f, height: 5, new MeleeWeapon { WindUp = 0.17f, UseFeedbacks = new SlamFeedback(3.8f) }, "Boughs"),
            Arms.Launcher("Roots", Shots.AlongGround("Roots", ArtLibrary.Get("stump#shot"), windUp: 0.17f)),
        ],
    };
}
