using System.Collections;
using System.Numerics;

namespace Dunmere;

/// <summary>
/// Makes every blow felt: both fighters stand still for a moment, the victim is squashed and flashes, a star, a number and
/// a tremble of the picture tell how hard it was. Changes nothing in the fight.
/// </summary>
public sealed class HitFeel : Component
{
    private const float Stop = 0.05f, StrongStop = 0.09f, FadesOut = 0.22f;

    private FighterHealth _health = null!;
    private CharacterRig? _rig;
    private Character? _character;

    /// <summary>The numbers over his head; a remote flag may switch them off.</summary>
    public bool ShowsNumbers = true;

    public SoundClip HitSound = Sounds.SwordHit, DeathSound = Sounds.EnemyDeathSmall;

    /// <summary>Coins that burst out of him at his death. They are only to be looked at.</summary>
    public int Coins;

    protected override void OnCreated()
    {
        _health = Get<FighterHealth>()!;
        _character = Get<Character>();
        _rig = RigOf(_character);
    }

    protected override void OnEnabled()
    {
        if (_rig is not null) _rig.Opacity = 1;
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
        var hit = taken.Hit;
        var middle = _character?.Box.Middle ?? Object.WorldPosition;
        var blocked = _health.LastHealthDamage == 0;
        var isShot = hit.Instigator.Exists() && hit.Instigator.Get<Projectile>() is not null;
        if (hit.IsTick) SoundManager.Play(Sounds.BurnTick, at: middle);
        else
        {
            var stop = hit.IsStrong ? StrongStop : Stop;
            _rig?.Hold(stop);
            _rig?.ShowBlow();
            // Who strikes with his own hand stops as well; an arrow's archer stands too far away to feel it.
            if (hit.Instigator.Exists() && !isShot) RigOf(hit.Instigator.GetInParents<Character>())?.Hold(stop);
            Camera.Main?.Shake(hit.IsStrong ? 8 : 4, 0.12f);
            SoundManager.Play(hit.IsStrong ? Sounds.CritHit
                : blocked ? Sounds.ShieldBlock
                : isShot && !_health.isPlayer ? Sounds.ArrowHit
                : HitSound,
                at: middle);
        }
        if (Flares.Current is not { } flares) return;
        var side = hit.Direction.X == 0 ? 0 : -MathF.Sign(hit.Direction.X);
        var edge = _character?.Box.Size.X / 2 ?? 0;
        if (!hit.IsTick)
            flares.Show(FlareArt.Star, FlareKind.Star, middle + new Vector2(side * edge * 0.7f, 0.1f), hit.IsStrong ? 1.35f : 1);
        if (!ShowsNumbers) return;
        var numbers = _health.isPlayer ? blocked ? NumberArt.Blocked : NumberArt.Taken
            : hit.IsStrong ? NumberArt.Critical
            : NumberArt.Dealt;
        var above = (_health.Bar?.Object.WorldPosition.Y ?? _character?.Box.Top ?? middle.Y) + 0.65f;
        flares.Show(numbers[hit.Damage], FlareKind.Number, new Vector2(middle.X, above), hit.IsTick ? 0.7f : 1);
    }

    private void ShowDeath()
    {
        var middle = _character?.Box.Middle ?? Object.WorldPosition;
        // The fall of a master is the high point of a stage.
        var weight = Get<Enemy>()?.rank switch { EnemyRank.Boss => 3, EnemyRank.Elite => 2, _ => 1 };
        SoundManager.Play(weight > 1 ? Sounds.EnemyDeathBig : DeathSound, at: middle);
        if (weight > 1) Camera.Main?.Shake(5 * weight, 0.15f * weight);
        if (!_health.isPlayer && _health.Bar is { } bar) bar.Object.Active = false;
        if (_rig is not null && Object.ActiveInHierarchy) StartRoutine(Fade());
        if (Flares.Current is not { } flares) return;
        var feet = new Vector2(middle.X, _character?.Box.Bottom ?? middle.Y);
        for (var i = 0; i < 5; i++)
            flares.Show(FlareArt.Dust, FlareKind.Dust, feet + new Vector2(0, 0.3f), 0.9f + 0.5f * weight, delay: 0.25f);
        if (Coins == 0) return;
        SoundManager.Play(Sounds.CoinsBurst, at: middle);
        for (var i = 0; i < Coins * weight * weight; i++)
            flares.Show(FlareArt.Coin, FlareKind.Coin, feet + new Vector2(i % (2 * weight - 1) - weight + 2, 0.4f), delay: i * 0.008f);
    }

    private IEnumerator Fade()
    {
        yield return Wait.Seconds(MathF.Max(0, (_character?.VanishDelay ?? FadesOut) - FadesOut));
        for (var left = FadesOut; left > 0; left -= Clock.DeltaTime)
        {
            _rig!.Opacity = left / FadesOut;
            yield return null;
        }
    }

    private static CharacterRig? RigOf(Character? character) => character?.Model?.GetInChildren<CharacterRig>();
}
