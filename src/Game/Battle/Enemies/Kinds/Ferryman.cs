/*
 * Sets up a champion with two arms and no shot: a body ram named Skiff and a blade named Oar. Mind
 * lists one Skiff attack and two with the Oar, the last of six blows, and Arms builds both under
 * those names.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>The catfish who rows the dead over the marsh. He rams with his skiff, and threshes with his oar.</summary>
public static class Ferryman
{
    /// <summary>
    /// Mind and Arms run anew at each call, while Size, Speed and Medal are shared through this one
    /// object.
    /// </summary>
    public static EnemyKind Kind { get; } = new("ferryman")
    {
        Size = new Vector2(4.8f, 6.2f),
        Voice = 0.94f,
        Speed = 3.4f,
        Medal = new Portrait(0x3FB8B0, Middle: new(246, 160), Across: 310, "head", "face", "whiskers"),
        Mind = () => Minds.Champion(
            sight: 12,
            new("Skiff", Reach: 4, Seconds: 1.1f),
            new("Oar", Reach: 2.6f, Seconds: 1.5f),
            new("Oar", Reach: 2.6f, Seconds: 3) { Blows = 6 }),
        Arms = () =>
        [
            Arms.Blade(reach: 6.4f, height: 5, new MeleeWeapon { WindUp = 0.15f, UseFeedbacks = Splash() }, "Oar"),
            Arms.Body(new Vector2(5.4f, 3), new BodyAttack { Move = new Ram(speed: 15, shove: 6), Motion = "Ram", WindUp = 0 }, "Skiff"),
        ],
    };

    /// <summary>
    /// Joins two feedbacks into one value for UseFeedbacks, and makes a new group for each oar.
    /// </summary>
    private static Feedbacks Splash() => new() { new SlamFeedback(reach: 4.8f), new SoundFeedback(Sounds.Splash) };
}
