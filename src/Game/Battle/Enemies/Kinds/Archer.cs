using System.Numerics;

namespace Dunmere;

/// <summary>The thin one with the big hat and the bow: stays on his tower and shoots as far as he sees.</summary>
public static class Archer
{
    public static EnemyKind Kind { get; } = new("archer")
    {
        Size = new Vector2(1.5f, 3),
        Speed = 2,
        Mind = () => Minds.Shooter(sight: 14),
        Arms = () => [Arms.Launcher("Bow", Bow())],
    };

    private static ProjectileWeapon Bow() => new()
    {
        Projectile = () => Shots.Create("EnemyArrow", FighterArt.Arrow, height: 0.3f, new Projectile { Speed = 15, Seconds = 1.8f }),
        Muzzle = new Vector2(0.9f, 1.7f),
        UseFeedbacks = new SoundFeedback(Sounds.ArrowShot),
    };
}
