using System.Numerics;

namespace Dunmere;

/// <summary>The thin one with the big hat and the bow: stays on his tower and shoots as far as he sees.</summary>
public static class Archer
{
    public static EnemyKind Kind { get; } = new("archer", () => EnemyObject.Create("archer", new Vector2(1.5f, 3), speed: 2,
        Minds.Shooter(sight: 14),
        new SceneObject("Bow")
        {
            Components =
            {
                new ProjectileWeapon
                {
                    Projectile = Arrows.OfEnemy, Muzzle = new Vector2(0.9f, 1.7f), UseFeedbacks = new SoundFeedback(Sounds.ArrowShot),
                },
            },
        }));
}
