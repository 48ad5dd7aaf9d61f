/*
 * Sets up a champion with three arms: a launcher for Venom, a blade for Sting and a body ram for
 * Claws. Mind lists four attacks, two of them with Sting, and finds the arm for each by its name
 * in Arms. The method Venom makes what the launcher fires.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>The buried king of the wastes: venom from afar, a charge, and a hail of stings.</summary>
public static class Scorpion
{
    /// <summary>
    /// Venom leaves from 5 up, above the hero's head, and so has to point down: at 22 degrees a
    /// straight shot reaches level ground about 12 units ahead of the muzzle (5 / tan 22), a little
    /// beyond the reach of 11.
    /// </summary>
    public static EnemyKind Kind { get; } = new("scorpion")
    {
        Size = new Vector2(5.8f, 5),
        Voice = 1.07f,
        Speed = 4,
        Medal = new Portrait(0xF0475C, Middle: new(222, 306), Across: 260, "head", "face"),
        Mind = () => Minds.Champion(
            sight: 12,
            new("Venom", Reach: 11, Seconds: 1),
            new("Sting", Reach: 2, Seconds: 1.5f),
            new("Sting", Reach: 2, Seconds: 2.6f) { Blows = 5 },
            new("Claws", Reach: 3, Seconds: 1)),
        Arms = () =>
        [
            Arms.Blade(reach: 6.4f, height: 5, new MeleeWeapon { WindUp = 0.14f, UseFeedbacks = new PunchFeedback(4.6f, 2.4f) }, "Sting"),
            Arms.Body(new Vector2(6.4f, 3), new BodyAttack { Move = new Ram(speed: 16, shove: 7), Motion = "Ram", WindUp = 0 }, "Claws"),
            Arms.Launcher("Venom", new() { Projectile = Venom, Muzzle = new(1, 5), Angle = -22, WindUp = 0.19f }),
        ],
    };

    /// <summary>
    /// Its 16.5 units of flight (15 times 1.1) are more than the 13.4 or so of the slanting way
    /// down to level ground.
    /// </summary>
    private static SceneObject Venom() => Shots.Create("Venom", ArtLibrary.Get("scorpion#shot"), height: 0.8f, new Projectile
    {
        Speed = 15,
        Seconds = 1.1f,
        HitFeedbacks = Shots.Splinters(FighterArt.Drop, size: 0.5f),
    });
}
