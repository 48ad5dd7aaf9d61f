/*
 * Sets up a champion with one blade and one launcher, each used by two attacks. Mind opens and
 * closes its list with Coins and has Key in the middle; Arms builds both under those names, and
 * the method Coins makes the shot.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>The king's treasurer. He beats with the key of the vault, and when he must, he throws money.</summary>
public static class Miser
{
    /// <summary>
    /// As each arm serves two attacks, its wind-up and feedbacks hold for both; what differs
    /// between the two, such as Blows or HopsBack, belongs in Mind.
    /// </summary>
    public static EnemyKind Kind { get; } = new("miser")
    {
        Size = new Vector2(4.2f, 6.2f),
        Voice = 1.18f,
        Speed = 3.6f,
        Medal = new Portrait(0x63C552, Middle: new(258, 150), Across: 310, "head", "face"),
        Mind = () => Minds.Champion(
            sight: 12,
            new("Coins", Reach: 11, Seconds: 1),
            new("Key", Reach: 2.6f, Seconds: 2) { Blows = 2 },
            new("Key", Reach: 2.6f, Seconds: 1.4f),
            new("Coins", Reach: 11, Seconds: 1.2f) { HopsBack = 4 }),
        Arms = () =>
        [
            Arms.Blade(reach: 6.4f, height: 5, new MeleeWeapon { WindUp = 0.15f, UseFeedbacks = new SlamFeedback(4.8f) }, "Key"),
            Arms.Launcher("Coins", new() { Projectile = Coins, Muzzle = new(1.6f, 2.4f), WindUp = 0.22f }),
        ],
    };

    /// <summary>
    /// Flies 17.6 units (16 times 1.1), which still covers a throw from the full reach of 11 after
    /// the hop back of 4.
    /// </summary>
    private static SceneObject Coins() => Shots.Create("Coins", ArtLibrary.Get("miser#shot"), height: 0.8f, new Projectile
    {
        Speed = 16,
        Seconds = 1.1f,
        HitFeedbacks = Shots.Splinters(FighterArt.Spark, size: 0.5f),
    });
}
