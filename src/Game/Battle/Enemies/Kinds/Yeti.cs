using System.Numerics;

namespace Dunmere;

/// <summary>
/// The master of the summit. He greets the hero with a snowball, pounds him with both fists, and bumps him off with his
/// belly to have room for the next one.
/// </summary>
public static class Yeti
{
    public static EnemyKind Kind { get; } = new("yeti", () => EnemyObject.Create("yeti", new Vector2(3.4f, 5.2f), speed: 3,
        Minds.Champion(sight: 12, new("Throw", Reach: 12, Seconds: 1), new("Fists", Reach: 2.1f, Seconds: 3.2f),
            new("Belly", Reach: 3, Seconds: 1)),
        Arms.Blade(reach: 4.6f, height: 5,
            new MeleeWeapon { WindUp = 0.17f, UseFeedbacks = new Feedbacks { new ShakeFeedback(8, 0.2f), Snowball.Spray } }, "Fists"),
        Arms.Body(new Vector2(4, 4), new BodyAttack { Move = new Ram(speed: 14, shove: 8.5f), Motion = "Ram", WindUp = 0 }, "Belly"),
        new SceneObject("Throw")
        {
            Components = { new ProjectileWeapon { Projectile = Arrows.Snow, Muzzle = new Vector2(1.6f, 4), Angle = -14, WindUp = 0.55f } },
        }));
}
