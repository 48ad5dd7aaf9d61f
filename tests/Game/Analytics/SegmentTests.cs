/*
 * Checks how purchases and watched ads become a player's segment and the analytics snapshot that
 * reports it. The tests register them with the static segmentation service, move the wall clock
 * where age matters, and read the outcome back through Segment or Told. Stored data and Logic
 * values must be in place before the call that reads them.
 */
using static Dunmere.AnalyticsSegmentationService;

namespace Dunmere.Tests;

public sealed class SegmentTests : StateTest
{
    private static string Segment => GetEffectiveMonetizationProfileSnapshot().segmentV1;

    private static string Told(params string[] keys)
    {
        var payload = new DunmereAnalyticsSchema.Payload(BuildSnapshotPayload("test"));
        return string.Join(' ', keys.Select(key => payload[key]));
    }

    /// <summary>
    /// Both number and money count: five purchases of 1 dollar make a core_payer with 5 dollars in
    /// total, while two of 5 dollars stay light_payer with 10.
    /// </summary>
    [Theory]
    [InlineData("COMBO", 0, 1, "non_payer")]
    [InlineData("COMBO", 1, 5, "combo_only")]
    [InlineData("no_ads", 1, 5, "no_ads_only")]
    [InlineData("NO_ADS_V2", 1, 5, "light_payer")]
    [InlineData("COMBO", 2, 5, "light_payer")]
    [InlineData("CRYSTALS_1", 5, 1, "core_payer")]
    [InlineData("COMBO", 1, 20, "core_payer")]
    [InlineData("COMBO", 1, 30, "high_payer")]
    public void Purchases_decide_the_segment(string product, int count, float dollars, string segment)
    {
        for (var i = 0; i < count; i++) RegisterPurchase(product, dollars, "usd");
        Assert.Equal(segment, Segment);
    }

    [Fact]
    public void What_was_spent_counts_as_recent_for_thirty_days()
    {
        RegisterPurchase("CRYSTALS", 30.129f, "USD");
        // Yen raise the count to 2 but add nothing to the dollars, which stay at 30.129 and are
        // told as 30.13.
        RegisterPurchase("unknown", 500, "JPY");
        Wall.Advance(TimeSpan.FromDays(29));
        Assert.Equal("high_payer 2 30.13 1 29",
            Told("segment_v1", "purchase_count_total", "purchase_usd_30d", "crystal_pack_count_total", "days_since_last_purchase"));
        Wall.Advance(TimeSpan.FromDays(1));
        Assert.Equal("core_payer 30.13 0", Told("segment_v1", "purchase_usd_total", "purchase_usd_30d"));
        // Of a clock that ran fast.
        RegisterPurchase("CRYSTALS", 5, "USD");
        // Now the 5 dollars lie a day ahead of the clock and do not count. The 30.13 is 29 days
        // old again, yet does not come back.
        Wall.Advance(TimeSpan.FromDays(-1));
        Assert.Equal("0", Told("purchase_usd_30d"));
    }

    [Fact]
    public void The_twentieth_ad_sends_one_snapshot_of_the_live_profile()
    {
        for (var i = 0; i < 3; i++) CycleDebugPayerOverride();
        Assert.Equal(("Seg: Payer", true), (GetDebugPayerOverrideLabel(), IsCurrentPlayerPayerForUi()));
        (Logic.Level, Logic.Coins, Logic.LevelItemAvailable, Logic.AdsInterCount, Logic.AdsRewardedCount) = (7, 40, 3, 2, 9);
        for (var i = 0; i < 21; i++) DunmereAnalyticsEvents.RegisterRewardedAdAction();
        // The snapshot leaves at ad 20, as rewarded_ads_30d tells, and the 21st sends no other.
        // The forced payer label does not reach it: segment_v1 stays non_payer.
        Assert.Equal(
            "segment_v1=non_payer;purchase_count_total=0;purchase_usd_total=0;purchase_usd_30d=0;crystal_pack_count_total=0;"
                + "no_ads_bought=0;"
            + "no_ads_v2_bought=0;combo_bought=0;combo_v2_bought=0;perm_xp_bought=0;active_noads_variant=v1;active_combo_variant=v1;"
            + "days_since_last_purchase=-1;hero_level=7;stage_id=1;best_stage_reached=4;prestige_level=0;arena_stage_id=1;coins_balance=40;"
            + "coins_earned_total=40;coins_spent_total=0;crystals_balance=0;crystals_earned_total=0;crystals_spent_total=0;"
            + "ads_inter_total=2;"
            + "ads_rewarded_total=9;ads_total=11;rewarded_ads_30d=20;rewarded_count=0;ad_active_user=1;reason=ad_active_threshold;",
            Assert.Single(Events["player_segment_snapshot"]));
    }

    /// <summary>
    /// Of the third collection only the last item survives: 2 stored plus the ad just watched make
    /// 3. A warning comes only for the text that cannot be parsed.
    /// </summary>
    [Theory]
    [InlineData("{broken", 1, 1)]
    [InlineData("""{"items":null}""", 1, 0)]
    [InlineData("""{"items":[null,{"day":"soon","value":9},{"day":"20260304","value":-4},{"day":"20260305","value":2}]}""", 3, 0)]
    public void A_damaged_collection_stops_nothing(string stored, float ads, int warnings)
    {
        Stored(("analytics.rewarded_ads_daily", stored));
        RegisterRewardedAdAction();
        Assert.Equal(ads, GetEffectiveRewardedAds30d());
        Assert.Equal(warnings, Lines.Count(line => line.Level == LogLevel.Warning));
    }

    [Fact]
    public void What_a_player_owned_before_is_counted_once_and_a_bundle_as_one()
    {
        (Logic.Iap3, Logic.Ads, Logic.Iap1) = (true, true, true);
        // Three flags become one purchase, dated today. Once done, the backfill refuses to run
        // again, even after another flag is set.
        Assert.True(TryBackfillPayerData());
        Assert.Equal("1 1 1 0 0",
            Told("purchase_count_total", "combo_bought", "no_ads_bought", "perm_xp_bought", "days_since_last_purchase"));
        Assert.NotEqual("0", Told("purchase_usd_30d"));
        Logic.IapCombo2 = true;
        Assert.False(TryBackfillPayerData());
    }
}
