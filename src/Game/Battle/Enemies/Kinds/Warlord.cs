using System.Numerics;

namespace Dunmere;

/// <summary>The horned lord at the end of the road: strikes with his fists, rages, leaps, and sends a wave through the ground.</summary>
public static class Warlord
{
    public static EnemyKind Kind { get; } = new("warlord")
    {
        Rig = "boss",
        Size = new Vector2(4.8f, 6.4f),
        Voice = 0.86f,
        Speed = 2.8f,
        Medal = new Portrait(0xF0475C, Middle: new(316, 270), Across: 552, "jaw", "head", "face"),
        Mind = () => Minds.Champion(
            sight: 12,
            new("Fists", Reach: 2.4f, Seconds: 1.6f),
            new("Fists", Reach: 2.4f, Seconds: 3) { Blows = 7 },
            new("Leap", Reach: 9, Seconds: 1.7f) { HopsBack = 4 },
            new("Wave", Reach: 10, Seconds: 1.7f)),
        Arms = () =>
        [
            Arms.Blade(reach: 5.8f, height: 5, new MeleeWeapon { WindUp = 0.12f, UseFeedbacks = new SlamFeedback(4) }, "Fists"),
            Arms.Body(new Vector2(6, 4), Leap.Pounce(height: 3.6f), "Leap"),
            Arms.Launcher("Wave", Shots.AlongGround("Wave", FighterArt.Wave, windUp: 0.12f)),
        ],
    };
}
