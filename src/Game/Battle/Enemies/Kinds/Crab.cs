/*
 * Defines a champion as one shared EnemyKind, whose Mind and Arms are functions that build new
 * parts at each call. The mind picks its arms by name: Claw for both close attacks, Mouth for the
 * shot that Bubbles makes.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>The lord of the lake: snips, hops out of reach, and blows bubbles while the wet hero plods after it.</summary>
public static class Crab
{
    /// <summary>
    /// "Claw" and "Mouth" must be spelled alike in Mind and Arms, as the name is what ties an
    /// attack to its arm.
    /// </summary>
    public static EnemyKind Kind { get; } = new("crab")
    {
        Size = new Vector2(6, 4.6f),
        Voice = 1.3f,
        Speed = 5,
        Medal = new Portrait(0x3FB8E8, Middle: new(308, 304), Across: 320, "head", "face", "torso"),
        Mind = () => Minds.Champion(
            sight: 11,
            new("Claw", Reach: 2, Seconds: 2.6f),
            new("Claw", Reach: 2, Seconds: 2.6f) { Blows = 4 },
            new("Mouth", Reach: 9, Seconds: 1) { HopsBack = 3.5f }),
        Arms = () =>
        [
            Arms.Blade(reach: 6.2f, height: 4, new MeleeWeapon { UseFeedbacks = new PunchFeedback(reach: 4.6f, above: 2.4f) }, "Claw"),
            Arms.Launcher("Mouth", new() { Projectile = Bubbles, Muzzle = new(1, 2.3f), UseFeedbacks = new SoundFeedback(Sounds.Splash) }),
        ],
    };

    /// <summary>
    /// Flies 8 times 1.6, or 12.8 units, just enough for Mouth's reach of 9 plus the hop back of
    /// 3.5.
    /// </summary>
    private static SceneObject Bubbles() => Shots.Create("Bubble", ArtLibrary.Get("crab#shot"), height: 1, new Projectile
    {
        Speed = 8,
        Seconds = 1.6f,
        HitFeedbacks = Shots.Splinters(FighterArt.Drop, size: 1),
    });
}
