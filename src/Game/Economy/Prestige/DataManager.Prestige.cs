/*
 * Turns perk effect values into the numbers the economy uses: booster strength, counted booster
 * uses, and prices. The instance methods read the current effect and mostly pass it to static
 * calculations that take plain numbers. Counted boosters share one path, CountModeUses, which
 * reads the stored carry; only ConsumeCountModeBoosterUses writes it back. Timed, counted and
 * permanent boosters each treat the longer-lasting perk differently.
 */
namespace Dunmere;

/// <summary>What perks change in the economy.</summary>
public sealed partial class DataManager
{
    private const float CountModeBoosterDurationConversion = 0.6f;
    private const int DoubleDamageCountModeCap = 4;
    private const int DoubleHPCountModeCap = 6;
    private const int XPBoostCountModeCap = 6;

    /// <summary>1 plus the percentage of a perk effect.</summary>
    public float GetPrestigeMultiplier(PrestigePerkEffectKey key) => 1 + Math.Max(0, GetPrestigeEffectValue(key)) / 100f;

    /// <summary>Boosters bought for good cannot last longer, so a share of that perk makes them stronger.</summary>
    public int GetPermanentBoosterDurationPowerBonusPercent() =>
        CalculatePermanentBoosterDurationPowerBonusPercent(GetPrestigeEffectValue(PrestigePerkEffectKey.BoostersLastLonger));

    /// <summary>
    /// With the fallback values of 20 and 30, a duration bonus of 50 gives 10 percent power, and
    /// 200 would give 40 but stops at 30.
    /// </summary>
    public static int CalculatePermanentBoosterDurationPowerBonusPercent(int durationBonus)
    {
        if (durationBonus < 1) return 0;
        var settings = PrestigeManager.Instance.Alive()?.settings;
        var share = Math.Max(settings?.permanentBoosterDurationToPowerPercent ?? 20, 0);
        var cap = Math.Max(settings?.permanentBoosterDurationPowerCapPercent ?? 30, 0);
        return Math.Clamp(SingleMath.Round(durationBonus * share / 100f), 0, cap);
    }

    public int GetCountModeBoostersLastLongerPercent() =>
        CalculateCountModeBoostersLastLongerPercent(GetPrestigeEffectValue(PrestigePerkEffectKey.BoostersLastLonger));

    /// <summary>
    /// Counted boosters get 0.6 of the timed bonus: 50 percent becomes 30.
    /// </summary>
    public static int CalculateCountModeBoostersLastLongerPercent(int timedPercent) =>
        timedPercent <= 0 ? 0 : SingleMath.Round(timedPercent * CountModeBoosterDurationConversion);

    /// <summary>
    /// A booster without its own cap is held to its base uses, so the perk adds none.
    /// </summary>
    public static int GetCountModeBoosterCap(string boosterName, int baseUses) => boosterName switch
    {
        "doubleDamage" => DoubleDamageCountModeCap,
        "doubleHP" => DoubleHPCountModeCap,
        "xpBoost" => XPBoostCountModeCap,
        _ => Math.Max(baseUses, 0),
    };

    /// <summary>Whole uses of a counted booster; the fraction that is left over is carried to the next start.</summary>
    public static int CalculateCountModeBoosterUses(int baseUses, int maxUses, int bonusPercent, float carry, out float nextCarry,
        out float rawUses, out int unclampedUses)
    {
        baseUses = Math.Max(baseUses, 0);
        // The cap never falls below the base: 5 base uses with a cap of 4 still give 5.
        var cap = Math.Max(maxUses, baseUses);
        // With 2 base uses, 30 percent and no carry this is 2.6: 2 uses and 0.6 carried. The next
        // start has 3.2: 3 uses and 0.2 carried.
        rawUses = SingleMath.Clamp01(carry) + (1 + Math.Max(bonusPercent, 0) / 100f) * baseUses;
        unclampedUses = (int)MathF.Floor(rawUses);
        // Beyond the cap the fraction is dropped along with the surplus uses, so nothing builds up
        // that could not be used.
        nextCarry = unclampedUses <= cap ? SingleMath.Clamp01(rawUses - unclampedUses) : 0;
        return Math.Clamp(unclampedUses, baseUses, cap);
    }

    /// <summary>How many uses the next start of a counted booster would give.</summary>
    public int GetCountModeBoosterUses(string boosterName, int baseUses) => CountModeUses(boosterName, baseUses, out _);

    /// <summary>The same for a start that happens: the left-over fraction is stored.</summary>
    public int ConsumeCountModeBoosterUses(string boosterName, int baseUses)
    {
        // Call it once for each start, since each call moves the carry on; a display should use
        // GetCountModeBoosterUses, which stores nothing.
        var uses = CountModeUses(boosterName, baseUses, out var nextCarry);
        Logic.SetBoosterCountCarry(boosterName, nextCarry);
        return uses;
    }

    /// <summary>
    /// The two bonuses multiply: 20 percent stronger and 10 percent from duration give 1.2 * 1.1 =
    /// 1.32.
    /// </summary>
    public float GetBoosterPowerPrestigeMultiplier(bool hasPermanentBooster)
    {
        var multiplier = GetPrestigeMultiplier(PrestigePerkEffectKey.BoostersStronger);
        return hasPermanentBooster ? multiplier * (1 + GetPermanentBoosterDurationPowerBonusPercent() / 100f) : multiplier;
    }

    /// <summary>
    /// The effect is an amount of coins, not a percentage: 100 with an effect of 30 costs 70, and
    /// the price stops at 0.
    /// </summary>
    public int GetPrestigeGlamourCoinsCost(int baseCost) =>
        Math.Max(baseCost - GetPrestigeEffectValue(PrestigePerkEffectKey.VintageChestCostsLess), 0);

    /// <summary>
    /// Here the effect is a percentage: 25 lowers 200 to 150, and 100 or more makes it free.
    /// </summary>
    public int GetPrestigeForgeCoinsCost(int baseCost)
    {
        var effect = GetPrestigeEffectValue(PrestigePerkEffectKey.ForgeCostsLessGold);
        return Math.Max(effect <= 0 ? baseCost : SingleMath.Round(SingleMath.Clamp01(1 - effect / 100f) * baseCost), 0);
    }

    public void SyncPrestigeEffectsToLogic()
    {
        Logic.PrestigeStartStagePercent = 0;
        // A copy taken at this call, not a live read of the perk; a negative effect counts as 0.
        secondWindChanceBonus = Math.Max(GetPrestigeEffectValue(PrestigePerkEffectKey.SecondWindChanceBonus), 0);
        if (prestigeDebug && prestigePerkDatabase is not null) Log.Info(prestigePerkDatabase.BuildDebugSummary());
    }

    private int CountModeUses(string boosterName, int baseUses, out float nextCarry) =>
        CalculateCountModeBoosterUses(baseUses, GetCountModeBoosterCap(boosterName, baseUses), GetCountModeBoostersLastLongerPercent(),
            Logic.GetBoosterCountCarry(boosterName), out nextCarry, out _, out _);
}
