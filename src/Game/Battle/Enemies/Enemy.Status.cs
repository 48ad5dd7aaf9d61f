/*
 * Runs what tints or halts him: fire, ice and the flash of a hit. AddXP starts the flash on each
 * call and, on his first, tries the fire through StartFeatures; a tap starts the ice. Burn and
 * C_UnFrozen are routines that wait out their time, while OnFrame picks the colour during a flash.
 * Both the ice routine and AddLoot may end the ice, and _isFrozen tells whether that is still to
 * be done.
 */
using System.Collections;
using SkiaSharp;

namespace Dunmere;

// Fire, ice and the flash of a hit.
public sealed partial class Enemy
{
    private const float BurnDurationSeconds = 2, BurnTickSeconds = 0.2f, BlinkSeconds = 0.1f;

    /// <summary>Nobody burns on this stage, counted from 0.</summary>
    private const int StageWithoutFire = 5;

    /// <summary>
    /// A negative _blinksSince means that no flash is running.
    /// </summary>
    private double _burnsUntil, _blinksSince = -1;
    private Routine? _burning;
    private bool _isFrozen;
    private float _animatorSpeed = 1;

    /// <summary>
    /// Asks whether he has a gate at all, not whether it is still locked, so an opened gate keeps
    /// the fire off too.
    /// </summary>
    private bool CannotBurn => immuneToBurn || gate.requirePrestigeGate;

    /// <summary>The first blow sets him on fire, when the hero's weapon can do that.</summary>
    private void StartFeatures()
    {
        if (!(DataManager.BurnTotal > 0) || Logic.LevelItemActive == StageWithoutFire) return;
        if (CannotBurn)
        {
            if (burn is not null) burn.Active = false;
            return;
        }
        _burnsUntil = Clock.Time + BurnDurationSeconds;
        if (burn is not null) burn.Active = true;
        _burning ??= StartRoutine(Burn());
    }

    /// <summary>
    /// Two seconds in steps of 0.2 make about ten ticks. With a maximum of 1000 and a BurnTotal of
    /// 5, each takes 1000 / 500 * 5 = 10. Immunity is asked again before each wait, so a later
    /// override ends the fire.
    /// </summary>
    private IEnumerator Burn()
    {
        while (!CannotBurn && _health is not null && Clock.Time < _burnsUntil)
        {
            yield return Wait.Seconds(BurnTickSeconds);
            _health.DamageByFire(CombatStatMath.TruncateClamped(_health.Maximum / 500f * DataManager.BurnTotal, 0), null, 0, 0, default);
        }
        if (burn is not null) burn.Active = false;
        _burning = null;
    }

    protected override void OnPointerDown() => Tap();

    /// <summary>The player has tapped him: ice, as long as there are charges.</summary>
    public void Tap()
    {
        if (obstacle || _isFrozen || _character is not { IsAlive: true } || GameMenu.Current is not { countFrozen: > 0 } screen) return;
        screen.BT_Frozen();
        _character.Freeze();
        if (_brain is not null) _brain.IsActive = false;
        if (_character.Animator is { } animator)
        {
            // Has to be read before the speed is set to 0, as UnFrozen gives this value back.
            _animatorSpeed = animator.Speed;
            animator.Speed = 0;
        }
        if (_weapons?.Current is { } weapon) weapon.Object.Active = false;
        SetColor(frozenColor);
        if (ice is not null) ice.Active = true;
        IceFeedbacks?.Play(Object.WorldPosition);
        StartRoutine(C_UnFrozen());
    }

    private IEnumerator C_UnFrozen()
    {
        _isFrozen = true;
        yield return Wait.Seconds(Math.Max(0.05f, DataManager.GetSkillV2ActiveTotals().frozenDurationSeconds));
        // While a dialog holds the hero, nobody wakes up to strike him.
        while (Targets.Player is { Condition: ConditionState.Frozen }) yield return null;
        // He may have died in the meantime, and then AddLoot has thawed him already.
        if (_isFrozen) UnFrozen();
    }

    /// <summary>
    /// Undoes Tap step by step; whatever Tap switches off must be switched on again here.
    /// </summary>
    private void UnFrozen()
    {
        if (obstacle) return;
        _isFrozen = false;
        if (_brain is not null) _brain.IsActive = true;
        _character?.Unfreeze();
        if (_weapons?.Current is { } weapon) weapon.Object.Active = true;
        if (_character?.Animator is { } animator) animator.Speed = _animatorSpeed;
        ResetColor();
        if (ice is null) return;
        ice.Active = false;
        SoundManager.Play(Sounds.Unfreeze, at: Object.WorldPosition);
    }

    /// <summary>Three flashes of the hit colour. A new blow begins them anew.</summary>
    private void Blink() => _blinksSince = Clock.Time;

    /// <summary>
    /// Phases 0, 2 and 4 show the hit colour, those between the frozen or plain look: 0.25 seconds
    /// after the blow it is phase 2. The first frame from phase 5 on ends the flash and still
    /// restores the colour; after that the tint is left alone.
    /// </summary>
    protected override void OnFrame()
    {
        if (_blinksSince < 0) return;
        var phase = (int)((Clock.Time - _blinksSince) / BlinkSeconds);
        if (phase >= 5) _blinksSince = -1;
        if (phase % 2 == 0 && phase < 5 && hitColor != Tints.None) SetColor(hitColor);
        else if (_isFrozen) SetColor(frozenColor);
        else ResetColor();
    }
}
