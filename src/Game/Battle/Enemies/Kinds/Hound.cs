/*
 * Sets up a champion with an arm for each distance: Howl is used from up to 11, Rush from 4, Teeth
 * from 2. Mind lists the attacks and names the arm for each, Arms builds the arms under the same
 * names, and Ball makes what Howl fires.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>The watchdog of the citadel: the upper head spits lightning, the lower one bites, and both run the hero down.</summary>
public static class Hound
{
    /// <summary>
    /// Two attacks share Teeth, so a change to that blade alters both. Howl's muzzle sits 4.4 up
    /// and points 20 degrees down, so a straight shot over level ground comes down about 12 units
    /// ahead of it (4.4 / tan 20).
    /// </summary>
    public static EnemyKind Kind { get; } = new("hound")
    {
        Size = new Vector2(5.6f, 5.2f),
        Voice = 0.97f,
        Speed = 5.5f,
        Medal = new Portrait(0x2E97F2, Middle: new(116, 284), Across: 260, "head", "face"),
        Mind = () => Minds.Champion(
            sight: 12,
            new("Howl", Reach: 11, Seconds: 1),
            new("Rush", Reach: 4, Seconds: 1),
            new("Teeth", Reach: 2, Seconds: 2.6f) { Blows = 5 },
            new("Teeth", Reach: 2, Seconds: 1.4f)),
        Arms = () =>
        [
            Arms.Blade(reach: 6.2f, height: 5, new MeleeWeapon { WindUp = 0.13f, UseFeedbacks = new PunchFeedback(4.6f, 2.6f) }, "Teeth"),
            Arms.Body(new Vector2(6.2f, 4), new BodyAttack { Move = new Ram(speed: 17, shove: 7), Motion = "Ram", WindUp = 0 }, "Rush"),
            Arms.Launcher("Howl", new() { Projectile = Ball, Muzzle = new(2.4f, 4.4f), Angle = -20, WindUp = 0.22f }),
        ],
    };

    /// <summary>
    /// Could fly 17 times 1.1, or 18.7 units, so on level ground it gets down to the floor before
    /// its time is up.
    /// </summary>
    private static SceneObject Ball() => Shots.Create("Ball", ArtLibrary.Get("hound#shot"), height: 1, new Projectile
    {
        Speed = 17,
        Seconds = 1.1f,
        HitFeedbacks = Shots.Splinters(FighterArt.Spark, size: 0.5f),
    });
}
