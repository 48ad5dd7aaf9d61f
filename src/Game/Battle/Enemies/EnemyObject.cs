using System.Numerics;

namespace Dunmere;

/// <summary>What all enemies have in common.</summary>
internal static class EnemyObject
{
    /// <param name="rig">The figure, from assets/rigs.</param>
    /// <param name="size">Width and height of the body, in units.</param>
    /// <param name="arms">Weapons, each as an object of its own; the first one is in hand.</param>
    public static SceneObject Create(string rig, Vector2 size, float speed, Brain brain, params SceneObject[] arms)
    {
        var o = Base(rig, size, new Enemy { longRange = arms[0].Get<ProjectileWeapon>() is not null });
        o.Components.Add(new HorizontalMovement { Speed = speed });
        o.Components.Add(new Body());
        o.Components.Add(new HoldsHisGround());
        o.Components.Add(new WeaponHandler { Current = arms[0].Get<Weapon>() });
        o.Components.Add(brain);
        foreach (var arm in arms) o.Children.Add(arm);
        return o;
    }

    /// <summary>A thing that stands in the way and has to be beaten down.</summary>
    public static SceneObject Obstacle(string rig, Vector2 size)
    {
        var o = Base(rig, size, new Enemy { obstacle = true });
        // A body is passed through; without one it would be ground.
        o.Components.Add(new Body { Gravity = 0 });
        o.Get<FighterHealth>()!.KnockbackDistance = 0;
        return o;
    }

    private static SceneObject Base(string rig, Vector2 size, Enemy enemy)
    {
        var bar = new HealthBar { Size = new Vector2(Math.Clamp(size.X * 72, 120, 240), 20) };
        SceneObject fire = FighterEffects.Fire(size), ice = FighterEffects.Ice(size);
        (enemy.burn, enemy.ice) = (fire, ice);
        if (Medals.Of(rig) is { } face) enemy.eliteIconOverride = enemy.bossIconOverride = new Sprite(rig, face);
        enemy.IceFeedbacks = new Feedbacks
        {
            new SoundFeedback(Sounds.Freeze),
            new FlareFeedback(FighterArt.Shard, FlareKind.Coin, size.Y / 2, count: 5),
        };
        return new SceneObject(rig)
        {
            Components =
            {
                new Collider { Offset = new Vector2(0, size.Y / 2), Size = size },
                new Character { InitialFacing = Facing.Left, DrawnFacing = Facing.Left },
                new FighterHealth
                {
                    Bar = bar, CritFeedbacks = new CritQuestEvent(),
                    LeechDamageFeedbacks = new FlareFeedback(FighterArt.Heart, FlareKind.Coin, size.Y / 2, count: 3),
                },
                enemy,
                new HitFeel { Coins = 5 },
                new RemoteDisabler(),
            },
            Children =
            {
                new SceneObject("Shadow") { Components = { new GroundShadow(size.X) } },
                new SceneObject("Model") { Components = { new RenderGroup(), new CharacterRig(rig) } },
                fire,
                ice,
                new SceneObject("HealthBar") { Position = new Vector2(0, size.Y + 0.7f), Components = { bar } },
            },
        };
    }
}
