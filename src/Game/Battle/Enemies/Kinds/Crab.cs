using System.Numerics;

namespace Dunmere;

/// <summary>The lord of the lake: snips, hops out of reach, and blows bubbles while the wet hero plods after it.</summary>
public static class Crab
{
    public static EnemyKind Kind { get; } = new("crab", () => EnemyObject.Create("crab", new Vector2(3.4f, 3.2f), speed: 5,
        Minds.Champion(sight: 11, new("Claw", Reach: 2, Seconds: 3), new("Mouth", Reach: 9, Seconds: 1) { HopsBack = 4.5f }),
        Arms.Blade(reach: 4.3f, height: 3, new MeleeWeapon(), "Claw"),
        new SceneObject("Mouth")
        {
            Components =
            {
                new ProjectileWeapon
                {
                    Projectile = Arrows.Bubble, Muzzle = new Vector2(0.6f, 1.5f), UseFeedbacks = new SoundFeedback(Sounds.Splash),
                },
            },
        }));
}
