/*
 * Sets up a champion with a blade, a pounce and a wave along the ground. Mind lists four attacks,
 * of which the first two share Anvil, and Arms builds the three arms under the names used there.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>The king's armourer, who hammers with the anvil itself and sends its shock through the floor.</summary>
public static class Smith
{
    /// <summary>
    /// Wave needs no shot method here, because Shots.AlongGround returns the whole weapon. The
    /// "Leap" in quotes is only the arm's name, while Leap.Pounce makes the attack.
    /// </summary>
    public static EnemyKind Kind { get; } = new("smith")
    {
        Size = new Vector2(4.4f, 6.4f),
        Voice = 0.83f,
        Speed = 2,
        Medal = new Portrait(0x3FB8B0, Middle: new(272, 156), Across: 290, "beard", "head", "face"),
        Mind = () => Minds.Champion(
            sight: 12,
            new("Anvil", Reach: 2.4f, Seconds: 1.6f),
            new("Anvil", Reach: 2.4f, Seconds: 2.4f) { Blows = 4 },
            new("Leap", Reach: 9, Seconds: 1.7f) { HopsBack = 3 },
            new("Wave", Reach: 10, Seconds: 1.4f)),
        Arms = () =>
        [
            Arms.Blade(reach: 6.2f, height: 5, new MeleeWeapon { WindUp = 0.15f, UseFeedbacks = new SlamFeedback(4.6f) }, "Anvil"),
            Arms.Body(new Vector2(5.6f, 4), Leap.Pounce(height: 2.6f), "Leap"),
            Arms.Launcher("Wave", Shots.AlongGround("Wave", FighterArt.Wave, windUp: 0.15f)),
        ],
    };
}
