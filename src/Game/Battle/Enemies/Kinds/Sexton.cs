using System.Numerics;

namespace Dunmere;

/// <summary>The pumpkin who digs the graves. His spade sends headstones through the ground, and then he digs for the hero.</summary>
public static class Sexton
{
    public static EnemyKind Kind { get; } = new("sexton")
    {
        Size = new Vector2(4, 6.2f),
        Voice = 1.04f,
        Speed = 2.2f,
        Medal = new Portrait(0x2E97F2, Middle: new(236, 170), Across: 340, "head", "hat", "face"),
        Mind = () => Minds.Champion(
            sight: 12,
            new("Headstone", Reach: 10, Seconds: 1.2f),
            new("Spade", Reach: 2.6f, Seconds: 3) { Blows = 6 },
            new("Spade", Reach: 2.6f, Seconds: 1.6f),
            new("Headstone", Reach: 10, Seconds: 1.2f) { HopsBack = 3.5f }),
        Arms = () =>
        [
            Arms.Blade(reach: 6.2f, height: 5, new MeleeWeapon { WindUp = 0.15f, UseFeedbacks = new SlamFeedback(4.8f) }, "Spade"),
            Arms.Launcher("Headstone", Shots.AlongGround("Headstone", ArtLibrary.Get("sexton#shot"), windUp: 0.15f)),
        ],
    };
}
