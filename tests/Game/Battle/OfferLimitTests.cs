/*
 * Checks the limits on rewarded offers, when crystals are offered beside an ad, and how prices are
 * read from the configuration. One tuning component is opened in the constructor and shared by the
 * whole class. Each test changes its fields and then asks the static services, which have to take
 * up the new values.
 */
namespace Dunmere.Tests.Battle;

/// <summary>How often, by which way and for how much the hero may be brought back or a wait cut short.</summary>
public sealed class OfferLimitTests : GameTest
{
    private readonly DunmereRemoteTuning _tuning = new();

    public OfferLimitTests() => Open(new SceneObject("Tuning") { Components = { _tuning } });

    /// <summary>
    /// A window of 24 hours is still shut after 23 and open again after 25. A window of 0 does not
    /// reopen even after 9000 hours.
    /// </summary>
    [Theory]
    [InlineData(24, 23, false)]
    [InlineData(24, 25, true)]
    [InlineData(0, 9000, false)]
    public void A_cap_holds_until_its_window_is_over(int window, int hoursLater, bool isOffered)
    {
        using var game = new HeadlessHost();
        (_tuning.resurrect_ads_cap, _tuning.resurrect_ads_cap_reset_hours, _tuning.resurrect_crystals_cap) = (2, window, 1);
        RewardedSpeedupLimiter.RecordRewardedUsed("resurrect");
        // The cap is 2, so one use leaves the offer open and the second closes it. Crystals have a
        // cap of their own, which these uses do not touch.
        Assert.True(RewardedSpeedupLimiter.IsRewardedAvailable("resurrect"));
        RewardedSpeedupLimiter.RecordRewardedUsed("resurrect");
        game.Time.Advance(TimeSpan.FromHours(hoursLater));
        Assert.Equal((isOffered, true),
            (RewardedSpeedupLimiter.IsRewardedAvailable("resurrect"), RewardedSpeedupLimiter.IsCrystalsAvailable("resurrect")));
    }

    /// <summary>
    /// The player here counts as one who has not paid, so the entry for payers has no effect, and
    /// "both" is not a word that the service accepts.
    /// </summary>
    [Theory]
    [InlineData("resurrect", "", false)]
    [InlineData("levelUp", "", true)]
    [InlineData("resurrect", """{ "resurrect": { "non_payer": "SHOW_BOTH" } }""", true)]
    [InlineData("resurrect", """{ "resurrect": { "non_payer": "both", "payer": "show_both" } }""", false)]
    [InlineData("resurrect", """{ "resurrect": null }""", false)]
    public void Crystals_stand_beside_an_ad_only_where_the_document_or_the_ability_says_so(string ability, string document, bool isBeside)
    {
        _tuning.ability_config_json = document;
        Assert.Equal(isBeside, AbilityConfigService.ShouldShowCrystals(ability, adsAvailable: true, crystalsAvailable: true));
        // Whatever the document says, crystals are offered when they are the only way left, and
        // not when they are unavailable.
        Assert.True(AbilityConfigService.ShouldShowCrystals(ability, adsAvailable: false, crystalsAvailable: true));
        Assert.False(AbilityConfigService.ShouldShowCrystals(ability, adsAvailable: false, crystalsAvailable: false));
    }

    [Fact]
    public void A_broken_document_is_told_once_and_the_next_one_counts()
    {
        _tuning.ability_config_json = "{ broken";
        // Both methods are called, since the second is skipped only if the first succeeds. Two
        // attempts at the broken text may log just one line.
        Assert.False(AbilityConfigService.TryGetPrice("resurrect", 0, out _) || AbilityConfigService.TryGetPriceCount("resurrect", out _));
        Assert.Single(Lines, line => line.Message.StartsWith("[AbilityConfigService] Failed to parse", StringComparison.Ordinal));

        _tuning.ability_config_json = """{ "resurrect": { "prices": [10, -5] }, "xpBoost": { "prices": null } }""";
        // Index 7 lies beyond the two prices, so the last one, -5, is used and raised to 0. The
        // tuple is evaluated from left to right, so price is filled before it is read.
        Assert.Equal((true, 0), (AbilityConfigService.TryGetPrice("resurrect", 7, out var price), price));
        Assert.False(AbilityConfigService.TryGetPriceCount("xpBoost", out _));
    }
}
