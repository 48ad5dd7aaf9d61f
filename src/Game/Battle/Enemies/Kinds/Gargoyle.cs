using System.Numerics;

namespace Dunmere;

/// <summary>The stone bat on a tower: the only one who aims, so it spits down at the hero long before he can get at it.</summary>
public static class Gargoyle
{
    private const float EmberSpeed = 14;

    public static EnemyKind Kind { get; } = new("gargoyle")
    {
        Size = new Vector2(2, 2.9f),
        Body = BodySound.Metal,
        Mind = Mind,
        Arms = () => [Arms.Launcher("Mouth", Mouth())],
    };

    private static Brain Mind() => new()
    {
        States =
        {
            new BrainState("Wait") { Changes = { { new Near(18), "Spit" } } },
            new BrainState("Spit")
            {
                Actions = { new LookAtPlayer(), new Aim(EmberSpeed), new UseWeapon() },
                Changes = { { new Near(20), null, "Wait" } },
            },
        },
    };

    private static ProjectileWeapon Mouth() => new()
    {
        Projectile = Ember,
        Muzzle = new Vector2(1.1f, 1.5f),
        UseFeedbacks = new SoundFeedback(Sounds.FireBreath),
    };

    private static SceneObject Ember() => Shots.Create("Ember", FighterArt.Ember, height: 0.6f, new Projectile
    {
        Speed = EmberSpeed,
        Seconds = 1.1f,
        PassesGround = true,
        HitFeedbacks = Shots.Splinters(FighterArt.Flame, size: 0.5f),
    });
}
