using System.Numerics;

namespace Dunmere;

/// <summary>The tinker of the foundry: stays behind the others, mends them with his bellows, and puffs sparks at the hero.</summary>
public static class Imp
{
    public static EnemyKind Kind { get; } = new("imp")
    {
        Size = new Vector2(1.7f, 2.8f),
        Speed = 3,
        Mind = () => Minds.Shooter(sight: 6),
        Arms = () => [Arms.Launcher("Bellows", new() { Projectile = Spark, Muzzle = new(1.2f, 1), WindUp = 0.07f })],
        Finish = imp => imp.Add(new Mender()),
    };

    private static SceneObject Spark() => Shots.Create("Spark", ArtLibrary.Get("imp#shot"), height: 0.5f, new Projectile
    {
        Speed = 13,
        Seconds = 0.6f,
        HitFeedbacks = Shots.Splinters(FighterArt.Spark, size: 0.5f),
    });
}
