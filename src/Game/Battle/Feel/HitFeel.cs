using System.Numerics;

namespace Dunmere;

/// <summary>
/// Makes every blow felt: both fighters stand still for a moment, the victim flashes and reels, and a star, a number and a
/// tremble of the picture tell how hard it was. Changes nothing in the fight.
/// </summary>
public sealed class HitFeel : Component
{
    private const float HighestNumber = 6.4f;

    /// <summary>A blow that does less of its damage has met a gate.</summary>
    private const float LeastShare = 0.1f;

    private FighterHealth _health = null!;
    private Character _character = null!;
    private CharacterRig _rig = null!;

    /// <summary>The numbers over his head; a remote flag may switch them off.</summary>
    public bool ShowsNumbers = true;

    public BodySound Body = BodySound.Flesh;

    /// <summary>How high he sounds; 2 is an octave above the usual one.</summary>
    public float Voice = 1;

    /// <summary>Coins that burst out of him at his death. They are only to be looked at.</summary>
    public int Coins;

    protected override void OnCreated()
    {
        (_health, _character) = (Get<FighterHealth>()!, Get<Character>()!);
        _rig = RigOf(_character)!;
    }

    protected override void OnEnabled()
    {
        Falls.Undo(_rig);
        if (_health.Bar is { } bar) bar.Object.Active = true;
        _health.DamageTaken += Show;
        _health.Died += ShowDeath;
    }

    protected override void OnDisabled()
    {
        _health.DamageTaken -= Show;
        _health.Died -= ShowDeath;
    }

    private void Show(DamageTaken taken)
    {
        var (hit, box) = (taken.Hit, _character.Box);
        var isBlocked = _health.LastHealthDamage == 0;
        var overBar = new Vector2(box.Middle.X, (_health.Bar?.Object.WorldPosition.Y ?? box.Top) + 0.7f);
        // Over a giant's head a number would be far from the blow, and close to the screen's edge.
        if (overBar.Y > box.Bottom + HighestNumber)
            overBar = new Vector2(box.Middle.X + _character.Side * box.Size.X * 0.6f, box.Bottom + HighestNumber);
        if (hit.IsTick)
        {
            SoundManager.Play(Sounds.BurnTick, at: box.Middle);
            if (ShowsNumbers) HitNumbers.Count(NumberArt.Burnt, hit.Damage, overBar, this);
            return;
        }
        var instigator = hit.Instigator.Exists() ? hit.Instigator : null;
        var isShot = instigator?.Get<Projectile>() is not null;
        // Who strikes with his own hand stops as well; an arrow's archer stands too far away to feel it.
        Blows.Show(_rig, box, MathF.Sign(hit.Direction.X), hit.IsStrong, isShot ? null : RigOf(instigator?.GetInParents<Character>()));
        if (IsLostOnGate(hit, out var lost))
        {
            SoundManager.Play(Sounds.Thud, at: box.Middle);
            Flares.Current?.Show(Icons.Get("lock").Art, FlareKind.Number, overBar, 0.9f);
            return;
        }
        var plain = isShot && !_health.isPlayer ? Sounds.ArrowHit : Body.Hit;
        // A blow on a giant sounds a little deeper, yet it is the same sword.
        SoundManager.Play(hit.IsStrong ? Sounds.CritHit : isBlocked ? Sounds.ShieldBlock : plain, pitch: (2 + Voice) / 3, at: box.Middle);
        if (!ShowsNumbers) return;
        var own = isBlocked ? NumberArt.Blocked : NumberArt.Taken;
        HitNumbers.Show(_health.isPlayer ? own : hit.IsStrong ? NumberArt.Critical : NumberArt.Dealt, lost, overBar);
    }

    /// <summary>From behind a locked gate he loses less with each blow, and soon nothing.</summary>
    private bool IsLostOnGate(in Hit hit, out int lost)
    {
        lost = hit.Damage;
        if (Get<Enemy>() is not { IsPrestigeGateLocked: true }) return false;
        lost = _health.LastHealthBeforeDamage - _health.Current;
        return lost < hit.Damage * LeastShare;
    }

    private void ShowDeath()
    {
        var rank = Get<Enemy>()?.rank;
        SoundManager.Play(rank == EnemyRank.Boss ? Sounds.EnemyDeathBig : Body.Fall, pitch: Voice, at: _character.Box.Middle);
        if (_health.isPlayer)
        {
            Camera.Main?.Shake(10, 0.3f);
            return;
        }
        if (_health.Bar is { } bar) bar.Object.Active = false;
        if (!Object.ActiveInHierarchy) return;
        var side = _health.LastDamageDirection.X is not 0 and var blow ? MathF.Sign(blow) : -_character.Side;
        var coins = rank == EnemyRank.Elite ? Coins * 3 : Coins;
        StartRoutine(rank switch
        {
            EnemyRank.Boss => Falls.Slowly(_rig, Coins * 8),
            _ when _health.KnockbackDistance == 0 => Falls.Crumbling(_rig, _character.VanishDelay, coins / 2),
            _ => Falls.Thrown(_rig, side, coins),
        });
    }

    private static CharacterRig? RigOf(Character? character) => character?.Model?.GetInChildren<CharacterRig>();
}
