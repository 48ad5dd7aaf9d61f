/*
 * Writes the stored profile and the current game state into the text that analytics events carry.
 * Both public builders put Purchases first, then their own progress values, then Activity and the
 * reason. Purchases and Activity read Prefs and Logic at the moment of the call, so the caller
 * decides which state is told. The debug override is not consulted for the segment or the counts.
 */
namespace Dunmere;

/// <summary>The profile as events tell it: always the live one.</summary>
public static partial class AnalyticsSegmentationService
{
    private const int SecondsADay = 86400;

    /// <summary>
    /// Gives -1 when the stored stamp is empty, unreadable or not positive, which tells "no known
    /// purchase" from "today". Whole days only: 90000 seconds give 1. A stamp ahead of the clock
    /// gives 0.
    /// </summary>
    private static long DaysSinceLastPurchase =>
        long.TryParse(Prefs.GetString(LastPurchase), CultureInfo.InvariantCulture, out var then) && then > 0
            ? Math.Max(0, Clock.UnixSeconds - then) / SecondsADay
            : -1;

    /// <summary>
    /// Stages are counted from 0 in Logic and from 1 in the payload, so LevelItemActive 4 is sent
    /// as stage 5. The best stage is the highest of the three counters plus one: 3, 5 and 4 give 6.
    /// </summary>
    public static string BuildSnapshotPayload(string reason) => new PayloadText
    {
        Purchases(),
        { "hero_level", Logic.Level },
        { "stage_id", Math.Max(1, Logic.LevelItemActive + 1) },
        { "best_stage_reached", new[] { 0, Logic.LevelItemActive, Logic.LevelItemAvailable, Logic.MaxStageReached }.Max() + 1 },
        { "prestige_level", Logic.PrestigeLevel },
        Activity("rewarded_ads_30d"),
        { "reason", reason },
    };

    /// <summary>
    /// Values from before the rebirth must be handed in, because the rest is read when this is
    /// called. The prestige level after is never told as lower than the one before: 2 before and 0
    /// after gives 2.
    /// </summary>
    public static string BuildRebirthSnapshotPayload(
        int heroLevelBefore, int stageIdBefore, int stepTotalBefore, int prestigeLevelBefore,
            int prestigeLevelAfter, int bestStageBefore) =>
        new PayloadText
        {
            Purchases(),
            { "hero_level_before", Math.Max(1, heroLevelBefore) },
            { "stage_id_before", Math.Max(1, stageIdBefore) },
            { "step_total_before", Math.Max(0, stepTotalBefore) },
            { "best_stage_before", Math.Max(1, bestStageBefore) },
            { "prestige_level_before", Math.Max(0, prestigeLevelBefore) },
            { "prestige_level_after", Math.Max(prestigeLevelAfter, prestigeLevelBefore) },
            Activity("ads_rewarded_30d"),
            { "reason", "rebirth" },
        };

    private static string Purchases() => new PayloadText
    {
        { "segment_v1", LiveSegment },
        { "purchase_count_total", Prefs.GetInt(PurchaseCount) },
        { "purchase_usd_total", Prefs.GetFloat(UsdTotal) },
        { "purchase_usd_30d", Usd30d },
        { "crystal_pack_count_total", Prefs.GetInt(CrystalPacks) },
        { "no_ads_bought", Prefs.GetInt(NoAdsBought) },
        { "no_ads_v2_bought", Prefs.GetInt(NoAdsV2Bought) },
        { "combo_bought", Prefs.GetInt(ComboBought) },
        { "combo_v2_bought", Prefs.GetInt(ComboV2Bought) },
        { "perm_xp_bought", Prefs.GetInt(PermXpBought) },
        { "active_noads_variant", NameOf(MonetizationEntitlementService.GetShopNoAdsVariant()) },
        { "active_combo_variant", NameOf(MonetizationEntitlementService.GetShopComboVariant()) },
        { "days_since_last_purchase", DaysSinceLastPurchase },
    };

    /// <summary>
    /// Anything other than V2 is told as "v1".
    /// </summary>
    private static string NameOf(MonetizationOfferVariant variant) => variant == MonetizationOfferVariant.V2 ? "v2" : "v1";

    /// <summary>
    /// The two events send the same 30-day count under different names, so the caller passes the
    /// key.
    /// </summary>
    private static string Activity(string rewardedKey)
    {
        // Rewarded30d is read once, so that the count and ad_active_user agree and the daily
        // collection is loaded only once. The cast to long below keeps the sum of two large
        // counters from overflowing an int.
        var (interstitials, rewarded, recent) = (Math.Max(0, Logic.AdsInterCount), Math.Max(0, Logic.AdsRewardedCount), Rewarded30d);
        return new PayloadText
        {
            { "arena_stage_id", Math.Max(1, Logic.ArenaNumber) },
            { "coins_balance", Math.Max(0, Logic.Coins) },
            { "coins_earned_total", Math.Max(0, Logic.CoinsEarnedTotal) },
            { "coins_spent_total", Math.Max(0, Logic.CoinsSpentTotal) },
            { "crystals_balance", Math.Max(0, Logic.Crystals) },
            { "crystals_earned_total", Math.Max(0, Logic.CrystalsEarnedTotal) },
            { "crystals_spent_total", Math.Max(0, Logic.CrystalsSpentTotal) },
            { "ads_inter_total", interstitials },
            { "ads_rewarded_total", rewarded },
            { "ads_total", (long)interstitials + rewarded },
            { rewardedKey, recent },
            { "rewarded_count", Math.Max(0, Logic.RewardedCount) },
            { "ad_active_user", recent >= AdActiveFrom },
        };
    }
}
