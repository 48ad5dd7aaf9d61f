/*
 * Describes one enemy as data: Kind pairs a fighter's mind with a launcher, and both are given as
 * functions that build them when called. He chases to 6.8 (0.85 of his reach), may fight from 8,
 * and comes closer again beyond 8.5.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>The wind-up soldier: marches into range and pops corks at the hero.</summary>
public static class Tinman
{
    public static EnemyKind Kind { get; } = new("tinman")
    {
        Size = new Vector2(1.7f, 3.4f),
        Body = BodySound.Metal,
        Speed = 2,
        Medal = new Portrait(0x3FB8B0, Middle: new(256, 196), Across: 270, "head", "face"),
        Mind = () => Minds.Fighter(sight: 14, reach: 8),
        Arms = () => [Arms.Launcher("Popgun", Popgun())],
    };

    private static ProjectileWeapon Popgun() => new()
    {
        Projectile = Cork,
        Muzzle = new Vector2(1.2f, 1.5f),
        WindUp = 0.03f,
        UseFeedbacks = new SoundFeedback(Sounds.Thud),
    };

    /// <summary>
    /// Speed times Seconds gives a flight of 14, well past the 8.5 at which he stops fighting.
    /// </summary>
    private static SceneObject Cork() => Shots.Create("Cork", ArtLibrary.Get("tinman#shot"), height: 0.5f, new Projectile
    {
        Speed = 14,
        Seconds = 1,
        HitFeedbacks = Shots.Splinters(FighterArt.Spark, size: 0.5f),
    });
}
