using System.Collections;
using System.Numerics;

namespace Dunmere;

// What keeps him alive, and what brings him back.
public sealed partial class Player
{
    public enum ResurrectRestoreLevel
    {
        Hp50_Shield0, Hp75_Shield0, Hp100_Shield0, Hp100_Shield25, Hp100_Shield50, Hp100_Shield75, Hp100_Shield100,
    }

    private const int SecondWindBaseChance = 20;

    private bool _secondWindUsed;
    private Vector2 _posDeath;
    private double _safeUntil;
    private Routine? _safety;

    public ResurrectRestoreLevel resurrectRestoreLevel = ResurrectRestoreLevel.Hp100_Shield0;

    public void ApplyGodModeState() => SetInvulnerable(false);

    /// <summary>A developer who can't die stays so whatever is asked for.</summary>
    public void SetInvulnerable(bool value)
    {
        if (_health is null) return;
        _health.IsInvulnerable = value || DebugTraceFlags.GodMode;
        if (invincibleField is not null) invincibleField.Active = _health.IsInvulnerable;
    }

    /// <summary>Makes him invincible for as long as his skills say; false when he is not there to profit from it.</summary>
    public bool TryInvincible()
    {
        if (!CanAct) return false;
        SetInvulnerable(true);
        InvincibleFeedbacks?.Play(Object.WorldPosition);
        StaySafeFor(Math.Max(0.05f, DataManager.GetSkillV2ActiveTotals().invincibleDurationSeconds));
        return true;
    }

    /// <summary>Of two protections the one that lasts longer counts: the end of the first must not end the second.</summary>
    private void StaySafeFor(float seconds)
    {
        if (Clock.Time + seconds <= _safeUntil) return;
        _safeUntil = Clock.Time + seconds;
        StopRoutine(_safety);
        _safety = StartRoutine(EndInvulnerability(seconds));
    }

    private IEnumerator EndInvulnerability(float seconds)
    {
        yield return Wait.Seconds(seconds);
        SetInvulnerable(false);
        VulnerableFeedbacks?.Play(Object.WorldPosition);
    }

    /// <summary>Once in a battle a perk may keep him alive at the last moment.</summary>
    public bool TrySecondWind(FighterHealth health)
    {
        if (_secondWindUsed || DataManager.instance is not { } rules) return false;
        var effect = rules.GetPrestigeEffectValue(PrestigePerkEffectKey.SurviveFatalHitRestoreHp);
        if (effect <= 0) return false;
        var chance = (PrestigeManager.Instance.Alive()?.settings?.secondWindBaseChancePercent ?? SecondWindBaseChance)
            + Math.Max(rules.secondWindChanceBonus, 0);
        if (Chance.Range(0, 100) >= Math.Clamp(chance, 0, 100)) return false;
        _secondWindUsed = true;
        health.Current = Math.Max(1, SingleMath.Round((float)effect * health.Maximum / 100));
        health.CurrentShield = Math.Min(health.CurrentShield, health.MaximumShield);
        health.UpdateHealthBar(false);
        RewardedPlate.ShowPerk(PrestigePerkEffectKey.SurviveFatalHitRestoreHp);
        AddResurrectFeedbacks?.Play(Object.WorldPosition);
        health.IsInvulnerable = true;
        StaySafeFor(1);
        return true;
    }

    /// <summary>He has died: remembers where, and drops what he was doing.</summary>
    public void Lose()
    {
        _posDeath = Object.WorldPosition;
        _shots.Clear();
        StopRoutine(_regeneration);
    }

    /// <summary>Stands up where he fell. His object is active again by now.</summary>
    public void Resurrect()
    {
        var facing = _patrol is { Direction.X: < 1 } ? Facing.Left : Facing.Right;
        if (_health is null) return;
        ApplyResurrectRestore();
        _brain?.Reset();
        _looks?.Tint(null);
        _character?.Respawn(_posDeath, facing);
        if (_character?.Animator is { } animator)
        {
            animator.Speed = 1;
            animator.Rebind();
        }
        if (_patrol is not null)
        {
            _patrol.Direction = new Vector2(facing == Facing.Right ? 1 : -1, 0);
            _movement?.Move(_patrol.Direction.X);
        }
        AddResurrectFeedbacks?.Play(Object.WorldPosition);
        RefreshStatsPreservingCurrentVitals();
        SetInvulnerable(true);
        StaySafeFor(0.2f);
    }

    private void ApplyResurrectRestore()
    {
        var (life, guard) = resurrectRestoreLevel switch
        {
            ResurrectRestoreLevel.Hp50_Shield0 => (0.5f, 0f),
            ResurrectRestoreLevel.Hp75_Shield0 => (0.75f, 0),
            ResurrectRestoreLevel.Hp100_Shield25 => (1, 0.25f),
            ResurrectRestoreLevel.Hp100_Shield50 => (1, 0.5f),
            ResurrectRestoreLevel.Hp100_Shield75 => (1, 0.75f),
            ResurrectRestoreLevel.Hp100_Shield100 => (1, 1),
            _ => (1, 0),
        };
        _health!.Initial = _health.Maximum = _health.Current = SingleMath.Round(life * health);
        _health.InitialShield = _health.MaximumShield = _health.CurrentShield = SingleMath.Round(guard * shield);
        _health.UpdateHealthBar(false);
    }
}
