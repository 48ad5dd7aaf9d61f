using System.Numerics;

namespace Dunmere;

/// <summary>The snail with the gun on its back: its balls go high up and fall on whoever has come close.</summary>
public static class Mortar
{
    public static EnemyKind Kind { get; } = new("mortar", () => EnemyObject.Create("mortar", new Vector2(2.6f, 2.3f), speed: 0.8f,
        Minds.Fighter(sight: 15, reach: 10),
        new SceneObject("Gun")
        {
            Components =
            {
                new ProjectileWeapon
                {
                    Projectile = Arrows.Ball, Muzzle = new Vector2(0.4f, 2.9f), Angle = 76, WindUp = 0.05f,
                    UseFeedbacks = new SoundFeedback(Sounds.Thud),
                },
            },
        }));
}
