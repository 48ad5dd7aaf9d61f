/*
 * Sets tuning, progress and clock directly and asks the offer rules for their verdict: scores on
 * the return to the menu, fatigue, cooldown and daily limit, and which overlapping products are
 * still shown. The bare calls go to the two services that are imported statically. Their marks of
 * shown offers lie in the preferences, so time and earlier offers are staged by recording an offer
 * and moving the clock.
 */
using static Dunmere.MonetizationEntitlementService;
using static Dunmere.OfferDecisionService;

namespace Dunmere.Tests;

/// <summary>Scores, limits and ownership, without a screen.</summary>
public sealed class OfferRulesTests : OfferTest
{
    /// <summary>
    /// Sums such as 83 + 7 and 84 - 3 show a score and what the document's modifier for that moment
    /// adds to it.
    /// </summary>
    [Theory]
    [InlineData(OfferEntryContext.AfterDefeatAfterAdResurrect, 0, 500, false, 67, 65, 22)]
    [InlineData(OfferEntryContext.AfterDefeat, 0, 500, true, 83 + 7, 65, 22)]
    [InlineData(OfferEntryContext.AfterWin, 1, 0, false, 7, 63, 56)]
    [InlineData(OfferEntryContext.AfterDefeatAfterCrystalResurrect, 2, 500, false, 21, 41, 84 - 3)]
    public void Scores_follow_the_player_and_the_moment(
        OfferEntryContext context, int purchases, int purse, bool hadInterstitial, int noAds, int combo, int extra)
    {
        Tuning.promo_return_config_json =
            """{"return":{"context_modifiers":{"had_interstitial":{"noads":7,"extra":9},"after_defeat_crystal_resurrect":{"extra":-3}}}}""";
        (Logic.Coins, Logic.Crystals, Logic.FoundBooster_1, Logic.FoundBooster_4) = (purse, purse, true, true);
        for (var i = 0; i < purchases; i++) AnalyticsSegmentationService.RegisterPurchase("COINS_1", 1.99f, "USD");
        // The combo becomes a candidate only when booster 5 is found besides 1 and 4.
        Assert.DoesNotContain(BuildReturnToMenuCandidates(context, hadInterstitial), offer => offer.key == "promo_combo");
        Logic.FoundBooster_5 = true;
        Assert.Equal([noAds, combo, extra], BuildReturnToMenuCandidates(context, hadInterstitial).Select(offer => offer.score));
    }

    /// <summary>
    /// One promo just shown costs 25, one with a coin offer after it only 15, and four promos cost
    /// 60, which is less than four times 25.
    /// </summary>
    [Theory, InlineData("", 0), InlineData("promo_a", 25), InlineData("promo_a coin_1",
        15), InlineData("promo_a promo_b promo_c promo_d", 60)]
    public void What_was_shown_lately_tires(string shown, int penalty)
    {
        foreach (var key in shown.Split(' ')) RecordOfferShown(OfferFlow.Main, key);
        Assert.Equal(penalty, GetOfferCategoryFatiguePenalty(OfferFlow.Main, "promo_noads"));
    }

    /// <summary>
    /// A negative cooldown counts as 0, and a value of the wrong type leaves the default of 3. A
    /// document without "return" gives 0 minutes, while no document at all gives 30.
    /// </summary>
    [Theory]
    [InlineData("", 30, 3)]
    [InlineData("""{"return":{"max_per_day":0}}""", 30, 0)]
    [InlineData("""{"return":{"cooldown_minutes":-4}}""", 0, 3)]
    [InlineData("""{"other":{"cooldown_minutes":9}}""", 0, 3)]
    [InlineData("""{"return":{"max_per_day":"many"}}""", 30, 3)]
    public void A_document_changes_only_the_limits_that_it_names(string document, int minutes, int perDay)
    {
        Tuning.promo_return_config_json = document;
        Assert.Equal((minutes, perDay), (GetFlowCooldownMinutes(OfferFlow.Main), GetFlowMaxOffersPerDay(OfferFlow.Main)));
    }

    [Fact]
    public void Three_offers_a_day_come_half_an_hour_apart()
    {
        var clock = (ManualClock)Clock.Wall;
        clock.Set(new DateTime(2036, 3, 1));
        // Leaves a mark from ten years ahead, as when a clock is set back. It must not lock offers
        // until then: the check at 20:30 refuses, and half an hour later an offer is allowed.
        RecordOfferShown(OfferFlow.Main, "promo_noads");
        clock.Set(new DateTime(2026, 3, 1, 20, 30, 0));
        Assert.False(CanShowOfferNow(OfferFlow.Main));
        clock.Set(new DateTime(2026, 3, 1, 21, 0, 0));
        var times = new List<string>();
        for (var step = 0; step < 20; step++, clock.Advance(TimeSpan.FromMinutes(10)))
        {
            if (!CanShowOfferNow(OfferFlow.Main)) continue;
            RecordOfferShown(OfferFlow.Main, "promo_noads");
            times.Add($"{Clock.UtcNow:HHmm}");
        }
        // The steps run from 21:00 to 00:10. The third offer uses up the day, so 22:30 brings
        // none, and the next comes with the new UTC day.
        Assert.Equal(["2100", "2130", "2200", "0000"], times);
        RecordLastOfferKey("promo_noads");
        ResetDebugState();
        Assert.DoesNotContain(Prefs.Store.Entries.Keys, key => key.StartsWith("offers.", StringComparison.Ordinal));
    }

    /// <summary>
    /// In the last two rows the same is owned and the shop shows the same, but only the v2 combo
    /// for promos makes the combo family count as owned.
    /// </summary>
    [Theory]
    [InlineData("", "", "noads noads2 iap3", "")]
    [InlineData("", "Ads", "noads iap3_2", "noads")]
    [InlineData("", "Ads IapNoAds2", "noads2 iap3_2", "noads")]
    [InlineData("", "Ads Iap1 Iap2 Iap3", "noads iap3", "noads combo")]
    [InlineData("{}", "", "noads iap3", "")]
    [InlineData("""{"shop":{"noads_variant":"V2","combo_variant":"v2"}}""", "", "noads2 iap3_2", "")]
    [InlineData("""{"promo":{"promo_noads_variant":"v2"},"eligibility":{}}""", "Ads Iap1 Iap2", "noads iap3_2", "")]
    [InlineData("""{"promo":{"promo_combo_variant":"v2"}}""", "Ads Iap1 Iap2", "noads iap3_2", "noads combo")]
    public void Overlapping_products_are_shown_by_what_is_owned(string document, string flags, string shown, string families)
    {
        Tuning.iap_offer_config_json = document;
        foreach (var flag in flags.Split(' ')) Prefs.SetInt(flag, 1);
        // The flags were written past Logic, whose cached values could otherwise be read.
        Logic.ResetRuntimeCaches();
        Assert.Equal(shown, string.Join(' ', new[] { "noads", "noads2", "iap3", "iap3_2" }.Where(ShouldShowStoreOffer)));
        Assert.Equal(families, string.Join(' ', new[] { "noads", "combo" }.Where(family => OwnsOfferFamily(family, forPromo: true))));
        Assert.Equal(document.Length == 0, TryGetNoAdsV2Bonus(out _, out _));
    }
}
