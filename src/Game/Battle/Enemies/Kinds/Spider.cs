/*
 * Sets up a champion who closes in with a body pounce, fights with the Leg blade and shoots from a
 * distance. Mind lists one attack for each of the three arms and names them as Arms does; Shard
 * makes what the Shards launcher fires.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>The queen of the mine: pounces, stabs with her foreleg, and backs off to shake crystals at the hero.</summary>
public static class Spider
{
    /// <summary>
    /// Shards leave from 4.2 up at 16 degrees down, so a straight one reaches level ground some
    /// 14.6 units ahead of the muzzle. That leaves room for the reach of 10 and the hop back of 4;
    /// a steeper angle would drop them short.
    /// </summary>
    public static EnemyKind Kind { get; } = new("spider")
    {
        Size = new Vector2(5.6f, 5.4f),
        Voice = 1.24f,
        Speed = 5,
        Medal = new Portrait(0x9657EE, Middle: new(172, 310), Across: 290, "head", "face"),
        Mind = () => Minds.Champion(
            sight: 12,
            new("Pounce", Reach: 8, Seconds: 1.6f),
            new("Leg", Reach: 2.2f, Seconds: 2.4f) { Blows = 4 },
            new("Shards", Reach: 10, Seconds: 1.2f) { HopsBack = 4 }),
        Arms = () =>
        [
            Arms.Blade(reach: 6.4f, height: 4, new MeleeWeapon { WindUp = 0.14f, UseFeedbacks = new PunchFeedback(4.8f, 2) }, "Leg"),
            Arms.Body(new Vector2(6.4f, 4), Leap.Pounce(height: 3), "Pounce"),
            Arms.Launcher("Shards", new() { Projectile = Shard, Muzzle = new(1, 4.2f), Angle = -16, WindUp = 0.2f }),
        ],
    };

    /// <summary>
    /// Its 17.6 units (16 times 1.1) outlast the slanting way to the ground, about 15.2.
    /// </summary>
    private static SceneObject Shard() => Shots.Create("Shard", ArtLibrary.Get("spider#shot"), height: 0.7f, new Projectile
    {
        Speed = 16,
        Seconds = 1.1f,
        HitFeedbacks = Shots.Splinters(FighterArt.Shard, size: 0.5f),
    });
}
