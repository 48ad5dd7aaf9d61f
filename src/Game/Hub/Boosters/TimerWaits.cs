namespace Dunmere;

/// <summary>
/// How long each timer can have been set for. One that has more left was set while the clock ran fast, and counts as set now: else
/// the player would wait until the day on which he tried another date.
/// </summary>
internal static class TimerWaits
{
    /// <summary>All timers that the game sets.</summary>
    public static IEnumerable<string> Names =>
    [
        .. Booster.All.SelectMany(static booster => (string[])[booster.Name, Ads(booster.Name)]),
        .. Booster.All.OfType<LastingBooster>().Select(static rune => rune.ActiveTimer),
        Ads("resurrect"), GenerateMagicPopup.Gift, "rateMenu", RateMenu.PutOffTimer, "arena", GreedTotemTrigger.GreedTimerKey,
        "coinsFree_ads", "crystalsFree_ads",
        .. SaveState.SlotState.DayRewardKeys,
    ];

    /// <summary>
    /// Does nothing before the remote values are there, which tell most of the waits, nor while a mistake in a file may hide how long
    /// a rune was to last.
    /// </summary>
    public static void Check()
    {
        if (AssetFiles.Mistakes.Count > 0) return;
        if (DunmereRemoteTuning.instance is not { RemoteConfigReady: true } tuning || DataManager.instance is not { } rules) return;
        foreach (var (timer, minutes) in OfBoosters(rules).Concat(Others(tuning, rules)))
            if (Logic.GetTimer(timer).TotalMinutes > minutes) Logic.SetTimer(timer, minutes);
    }

    private static IEnumerable<(string Timer, double Minutes)> OfBoosters(DataManager rules)
    {
        foreach (var booster in Booster.All)
        {
            var use = 0.0;
            if (booster is LastingBooster rune) yield return (rune.ActiveTimer, use = rune.MinutesOfUse(rules));
            yield return (booster.Name, booster.RestMinutes(use));
        }
    }

    private static IEnumerable<(string Timer, double Minutes)> Others(DunmereRemoteTuning tuning, DataManager rules) =>
    [
        (Ads("levelUp"), tuning.booster_levelUp_ads_timer),
        (Ads("getSkill"), tuning.booster_getSkill_ads_timer),
        (Ads("getChest"), tuning.booster_getChest_ads_timer),
        (Ads("doubleDamage"), tuning.booster_doubleDamage_ads_timer),
        (Ads("doubleHP"), tuning.booster_doubleHP_ads_timer),
        (Ads("xpBoost"), tuning.booster_xp_ads_timer),
        (Ads("resurrect"), tuning.resurrect_ads_timer),
        (GenerateMagicPopup.Gift, tuning.magic_timer),
        ("rateMenu", tuning.RateMenu_Delay),
        (RateMenu.PutOffTimer, tuning.RateMenu_Delay),
        ("arena", rules.GetArenaCooldownMinutes()),
        (GreedTotemTrigger.GreedTimerKey, GreedTotemTrigger.CooldownMinutes),
        CoinShopAdsHelper.Claims.Wait,
        CrystalShopAdsHelper.Claims.Wait,
    ];

    private static string Ads(string gift) => RewardedSpeedupLimiter.CooldownTimerName(gift);
}
