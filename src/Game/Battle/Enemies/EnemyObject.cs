using System.Numerics;

namespace Dunmere;

/// <summary>What all enemies have in common.</summary>
internal static class EnemyObject
{
    /// <summary>Any higher, a giant's health would hide behind the way that the battle screen shows.</summary>
    private const float HighestBar = 7.5f;

    public static SceneObject Create(EnemyKind kind)
    {
        var arms = kind.Arms();
        var o = Figure(kind,
            new Enemy { obstacle = kind.Mind is null, longRange = arms.FirstOrDefault()?.Get<ProjectileWeapon>() is not null });
        if (kind.Speed == 0) o.Get<FighterHealth>()!.KnockbackDistance = 0;
        if (kind.Mind is null)
        {
            // A body is passed through; without one it would be ground.
            o.Components.Add(new Body { Gravity = 0 });
        }
        else
        {
            o.Components.Add(new HorizontalMovement { Speed = kind.Speed });
            o.Components.Add(kind.Flies ? new Body { Gravity = 0 } : new Body());
            o.Components.Add(new WeaponHandler { Current = arms[0].Get<Weapon>() });
            o.Components.Add(kind.Mind());
            o.Components.Add(new Tell());
            o.Components.Add(new Elite());
            o.Components.Add(new Master(kind));
            o.Children.Add(arms);
        }
        // After the brain, whose wish to go on it may overrule.
        o.Components.Add(new KeepsDistance { IsRooted = kind.Speed == 0 });
        kind.Finish?.Invoke(o);
        return o;
    }

    private static SceneObject Figure(EnemyKind kind, Enemy enemy)
    {
        var (size, rig) = (kind.Size, new CharacterRig(kind.Rig));
        var barHeight = MathF.Min(MathF.Max(size.Y, rig.Size.Y) + 0.5f, HighestBar);
        var bar = new HealthBar { Size = new Vector2(Math.Clamp(size.X * 72, 120, 200), 20) };
        var health = new FighterHealth
        {
            Bar = bar,
            CritFeedbacks = new CritQuestEvent(),
            LeechDamageFeedbacks = new FlareFeedback(FighterArt.Heart, FlareKind.Splinter, size.Y / 2, count: 3),
        };
        enemy.burn = FighterEffects.Fire(rig.Size);
        enemy.ice = FighterEffects.Ice(rig);
        // The one flash of a blow is that of his figure; a red tint on top would turn green skin to mud.
        enemy.hitColor = Tints.None;
        if (kind.MedalAs(EnemyRank.Elite) is { } small) enemy.eliteIconOverride = new Sprite(kind.Id, small);
        if (kind.MedalAs(EnemyRank.Boss) is { } great) enemy.bossIconOverride = new Sprite(kind.Id, great);
        enemy.IceFeedbacks = new Feedbacks
        {
            new SoundFeedback(Sounds.Freeze),
            new FlareFeedback(FighterArt.Shard, FlareKind.Splinter, size.Y / 2, count: 8),
        };
        return new SceneObject(kind.Rig)
        {
            Components =
            {
                new Collider { Offset = new Vector2(0, size.Y / 2), Size = size },
                new Character { InitialFacing = Facing.Left, DrawnFacing = Facing.Left },
                health,
                enemy,
                new HitFeel { Coins = 4, Body = kind.Body, Voice = kind.Voice },
                new RemoteDisabler(),
            },
            Children =
            {
                new SceneObject("Shadow") { Components = { new GroundShadow(size.X) } },
                new SceneObject("Model") { Components = { new RenderGroup(), rig, new Dressed() } },
                enemy.burn,
                enemy.ice,
                new SceneObject("HealthBar") { Position = new Vector2(0, barHeight), Components = { bar } },
            },
        };
    }
}
