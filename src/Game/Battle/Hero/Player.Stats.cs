using System.Collections;

namespace Dunmere;

// His numbers: from the player's state and the boosters into the components that fight with them.
public sealed partial class Player
{
    private const float BoosterFactorWithoutTuning = 1.5f;

    private bool _preserveCurrentOnUpdate;

    public int health { get; private set; }
    public int shield { get; private set; }
    public int attack { get; private set; }

    public float doubleATKBooster { get; private set; } = 1;
    public float doubleHealthBooster { get; private set; } = 1;

    /// <summary>Takes over his present numbers after the next physics step, with full health and shield.</summary>
    public void ManualUpdate() => StartRoutine(UpdateAtk());

    /// <summary>The same in the middle of a fight: what he has lost stays lost.</summary>
    public void RefreshStatsPreservingCurrentVitals()
    {
        _preserveCurrentOnUpdate = true;
        ManualUpdate();
    }

    private void ComputeStats()
    {
        CheckBoosters();
        var (hp, atk, def) = DataManager.ComputeFinalStats();
        health = (int)(doubleHealthBooster * hp);
        shield = (int)(doubleHealthBooster * def);
        attack = (int)(doubleATKBooster * atk);
    }

    private void CheckBoosters()
    {
        var tuning = DunmereRemoteTuning.instance;
        doubleATKBooster = Factor(Boosters.IsDoubleDamageActive, tuning?.BoosterDoubleAtkMultiplier, Logic.Iap1);
        doubleHealthBooster = Factor(Boosters.IsDoubleHPActive, tuning?.BoosterDoubleHpMultiplier, Logic.Iap2);

        static float Factor(bool isOn, float? multiplier, bool isBought) =>
            !isOn
                ? 1
                : (multiplier ?? BoosterFactorWithoutTuning) * (DataManager.instance?.GetBoosterPowerPrestigeMultiplier(isBought) ?? 1);
    }

    private IEnumerator UpdateAtk()
    {
        yield return Wait.PhysicsStep;
        ComputeStats();
        if (_health is not null)
        {
            _health.Initial = _health.Maximum = health;
            _health.InitialShield = _health.MaximumShield = shield;
            _health.Current = _preserveCurrentOnUpdate ? Math.Min(_health.Current, health) : health;
            _health.CurrentShield = _preserveCurrentOnUpdate ? Math.Min(_health.CurrentShield, shield) : shield;
            _preserveCurrentOnUpdate = false;
            _health.UpdateHealthBar(false);
        }
        if (_weapons?.Current is MeleeWeapon { Area: { } blade }) blade.Damage = attack;
    }
}
