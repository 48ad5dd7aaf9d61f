/*
 * Draws a warning for an enemy whose rank isn't Normal; on others it switches itself off before
 * the sign is built. Each frame a readiness share, the brain's gathering first and else the
 * weapon's, goes to the DangerSign on a child object. The sign's Alarm then places the SignSpot
 * beside it, so both vanish together.
 */
namespace Dunmere;

/// <summary>Shows the attacks of an elite or a master before they come: the ground between him and the hero turns red.</summary>
public sealed class Tell : Component
{
    private const float Farthest = 9, BeyondHero = 1.2f;

    private readonly SignSpot _spot = new();
    private DangerSign _sign = null!;
    private Character _me = null!;
    private Brain _brain = null!;

    protected override void OnStart()
    {
        Enabled = Get<Enemy>() is { rank: not EnemyRank.Normal };
        if (!Enabled) return;
        (_me, _brain) = (Get<Character>()!, Get<Brain>()!);
        _sign = new DangerSign(_me.Model!.Get<CharacterRig>()!.Size);
        Object.Children.Add(new SceneObject("Danger") { Components = { _sign, _spot } });
    }

    protected override void OnFrame()
    {
        var gathers = Gather.ShareOf(_brain);
        var share = gathers ?? _brain.Weapons?.Current?.Readiness;
        if (share is null || _me.Condition != ConditionState.Normal || Targets.Player is not { } hero)
        {
            _sign.Hide();
            _spot.Cover(null);
            return;
        }
        // With the hero 4 units away the ground is marked for 5.2; from 7.8 units on it stays at
        // 9.
        var way = MathF.Min(Farthest, MathF.Abs(hero.Box.Middle.X - _me.Box.Middle.X) + BeyondHero);
        _sign.Show(_me.Side * way / Object.Scale.X, share.Value, isGrave: gathers is not null);
        _sign.InvitesIce = GameMenu.Current is { countFrozen: > 0 } && !Mender.Protects(_me);
        _spot.Cover(_sign.Alarm);
    }
}
