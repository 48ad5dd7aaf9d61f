using System.Numerics;

namespace Dunmere;

/// <summary>The stone bat on a tower: the only one who aims, so it spits down at the hero long before he can get at it.</summary>
public static class Gargoyle
{
    public static EnemyKind Kind { get; } = new("gargoyle", () =>
    {
        var o = EnemyObject.Create("gargoyle", new Vector2(2, 2.9f), speed: 0,
            new Brain
            {
                States =
                {
                    new BrainState("Wait") { Changes = { { new Near(18), "Spit" } } },
                    new BrainState("Spit")
                    {
                        Actions = { new LookAtPlayer(), new Aim(Arrows.EmberSpeed), new UseWeapon() },
                        Changes = { { new Near(20), null, "Wait" } },
                    },
                },
            },
            new SceneObject("Mouth")
            {
                Components =
                {
                    new ProjectileWeapon
                    {
                        Projectile = Arrows.Ember, Muzzle = new Vector2(1.1f, 1.5f), UseFeedbacks = new SoundFeedback(Sounds.FireBreath),
                    },
                },
            });
        o.Get<FighterHealth>()!.KnockbackDistance = 0;
        return o;
    });
}
