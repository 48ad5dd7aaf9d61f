/*
 * Answers whether a wait may be shortened by an ad or by crystals, and records that it was. Ads
 * and crystals are counted apart, under names built from the gift, with caps and window lengths
 * read from the remote tuning. A caller checks the Is method before it offers or grants, and the
 * matching Record method adds to the counter which that check reads.
 */
namespace Dunmere;

/// <summary>How often a wait may be cut short, by an ad or by crystals, within a window of hours. A cap of 0 is none.</summary>
public static class RewardedSpeedupLimiter
{
    private const double ResetHoursWithoutTuning = 24;

    /// <summary>
    /// InstantBooster.Count sets the timer of this name after a use, which is what holds back the
    /// ad for a while.
    /// </summary>
    public static string CooldownTimerName(string gift) => gift + "_ads";
    public static string DailyCounterName(string gift) => "rewarded_speedup_" + gift;
    public static string CrystalDailyCounterName(string gift) => "coin_speedup_" + gift;

    public static bool IsRewardedAvailable(string gift) =>
        Logic.GetTimer(CooldownTimerName(gift)) == TimeSpan.Zero
        && !Logic.IsIntervalCounterReached(DailyCounterName(gift), GetCap(gift), GetRewardedResetHours(gift));

    /// <summary>
    /// Unlike the check for ads, this one doesn't look at the lock timer; TimerButton tests that
    /// itself.
    /// </summary>
    public static bool IsCrystalsAvailable(string gift) =>
        !Logic.IsIntervalCounterReached(CrystalDailyCounterName(gift), GetCrystalCap(gift), GetCrystalResetHours(gift));

    /// <summary>
    /// The name and the window must be those that IsRewardedAvailable passes, or the check would
    /// read a different count from the one raised here.
    /// </summary>
    public static void RecordRewardedUsed(string gift) =>
        Logic.IncrementIntervalCounter(DailyCounterName(gift), GetRewardedResetHours(gift));
    public static void RecordCrystalUsed(string gift) =>
        Logic.IncrementIntervalCounter(CrystalDailyCounterName(gift), GetCrystalResetHours(gift));

    /// <summary>
    /// Without tuning, or for a gift that isn't listed, the cap is 0.
    /// </summary>
    public static int GetCap(string gift) => DunmereRemoteTuning.instance is not { } tuning ? 0 : gift switch
    {
        "levelUp" => tuning.booster_levelUp_ads_cap,
        "getSkill" => tuning.booster_getSkill_ads_cap,
        "getChest" => tuning.booster_getChest_ads_cap,
        "doubleDamage" => tuning.booster_doubleDamage_ads_cap,
        "doubleHP" => tuning.booster_doubleHP_ads_cap,
        "xpBoost" => tuning.booster_xp_ads_cap,
        "generateMagic" => tuning.generateMagic_ads_cap,
        "resurrect" => tuning.resurrect_ads_cap,
        _ => 0,
    };

    public static int GetCrystalCap(string gift) => DunmereRemoteTuning.instance is not { } tuning ? 0 : gift switch
    {
        "levelUp" => tuning.booster_levelUp_coins_cap,
        "getSkill" => tuning.booster_getSkill_coins_cap,
        "getChest" => tuning.booster_getChest_coins_cap,
        "doubleDamage" => tuning.booster_doubleDamage_crystals_cap,
        "doubleHP" => tuning.booster_doubleHP_crystals_cap,
        "xpBoost" => tuning.booster_xp_crystals_cap,
        "resurrect" => tuning.resurrect_crystals_cap,
        _ => 0,
    };

    /// <summary>
    /// Resurrecting has a window of its own; the other gifts share one. Without tuning both kinds
    /// fall back to 24 hours.
    /// </summary>
    public static double GetRewardedResetHours(string gift) => DunmereRemoteTuning.instance is not { } tuning ? ResetHoursWithoutTuning
        : gift == "resurrect" ? tuning.resurrect_ads_cap_reset_hours : tuning.booster_ads_cap_reset_hours;

    public static double GetCrystalResetHours(string gift) => DunmereRemoteTuning.instance is not { } tuning ? ResetHoursWithoutTuning
        : gift == "resurrect" ? tuning.resurrect_crystals_cap_reset_hours : tuning.booster_crystals_cap_reset_hours;
}
