/*
 * Sets up a champion who fights both from afar and close by. Mind lists four attacks over three
 * arms, since Gavel comes twice; Arms builds them under the names that Mind asks for, and Quill
 * makes the shots for Quills.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>The owl who hears the cases of limbo: quills from afar, a swoop, and then he calls for order.</summary>
public static class Judge
{
    /// <summary>
    /// Swoop comes with a hop back of 4, which opens a gap between the gavel's reach of 2.4 and a
    /// pounce that may start from 9.
    /// </summary>
    public static EnemyKind Kind { get; } = new("judge")
    {
        Size = new Vector2(4.2f, 6.2f),
        Voice = 1.14f,
        Speed = 2.8f,
        Medal = new Portrait(0x2E97F2, Middle: new(274, 156), Across: 350, "head", "face"),
        Mind = () => Minds.Champion(
            sight: 12,
            new("Quills", Reach: 11, Seconds: 1),
            new("Gavel", Reach: 2.4f, Seconds: 2.6f) { Blows = 5 },
            new("Swoop", Reach: 9, Seconds: 1.7f) { HopsBack = 4 },
            new("Gavel", Reach: 2.4f, Seconds: 1.5f)),
        Arms = () =>
        [
            Arms.Blade(reach: 6, height: 5, new MeleeWeapon { WindUp = 0.15f, UseFeedbacks = new SlamFeedback(4.6f) }, "Gavel"),
            Arms.Launcher("Quills", new() { Projectile = Quill, Muzzle = new(1.8f, 2.4f), WindUp = 0.26f }),
            Arms.Body(new Vector2(5.4f, 4), Leap.Pounce(height: 4.2f), "Swoop"),
        ],
    };

    /// <summary>
    /// Flies 16 times 1.1, or 17.6 units. Keep that product above the 11 from which Quills is used,
    /// or a quill ends before it arrives.
    /// </summary>
    private static SceneObject Quill() => Shots.Create("Quill", ArtLibrary.Get("judge#shot"), height: 0.6f, new Projectile
    {
        Speed = 16,
        Seconds = 1.1f,
        HitFeedbacks = Shots.Splinters(FighterArt.Spark, size: 0.5f),
    });
}
