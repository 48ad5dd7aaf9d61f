/*
 * Tests the shop that sells gear directly: which offers GetVisibleOffers shows, and how
 * ClaimPendingPurchase delivers one. A purchase is first written into DirectGearOfferShopState, so
 * it survives a failure or a restart until its gear is on the board. A sold place stays empty for
 * an hour or five battles, and a daily limit applies on top. The tuning document can change or
 * hide what is sold, and a bad one gives way to built-in tiers.
 */
using static Dunmere.DirectGearOfferShopService;

namespace Dunmere.Tests;

public sealed class GearShopTests : OfferTest
{
    /// <summary>
    /// Step 8 matters below, where a document with a min_step of 9 hides the shop. Progress is
    /// stored before Start so that the economy begins with it.
    /// </summary>
    public GearShopTests()
    {
        Stored(("FirstTime", 1), ("Step", 8), ("Level", 10));
        Start();
    }

    /// <summary>As the store does: the purchase is noted, and then it is granted.</summary>
    private static bool Buy(LootItemData offer, string receipt = "receipt")
    {
        var state = DirectGearOfferShopState.Load();
        (state.pendingOfferId, state.pendingPurchaseName) = (offer.gearOffer!.id, offer.gearOffer.purchaseName);
        state.Save();
        return ClaimPendingPurchase(offer.gearOffer.purchaseName, receipt);
    }

    [Fact]
    public void Three_pieces_are_for_sale_and_the_middle_one_is_a_bow()
    {
        var offers = GetVisibleOffers();
        Assert.Equal(["gear_offer", "gear_offer_2", "gear_offer_3"], offers.Select(offer => offer.gearOffer!.purchaseName));
        Assert.Equal(LootItemType.Bow, offers[1].gearType);
        // Asking twice must give the same ids; otherwise an order could point to an offer that no
        // longer exists.
        Assert.Equal(offers.Select(offer => offer.gearOffer!.id), GetVisibleOffers().Select(offer => offer.gearOffer!.id));
        Assert.Equal(["Instant Power Boost", "Instant Power Boost III"], new[] { null, offers[2] }.Select(GetTierDisplayName));
    }

    [Fact]
    public void Bought_gear_lies_on_the_board_once_and_its_place_fills_again_after_an_hour_or_five_battles()
    {
        var offer = GetVisibleOffers()[0];
        Assert.True(Buy(offer));
        Assert.Equal((1, false), (Prefs.GetInt("receipt"), HasPendingPurchase));
        // Delivering the same offer again reports success without adding a second piece, so a
        // repeated delivery does no harm.
        Assert.True(Economy.DeliverDirectPaidGearOffer(offer, offer.gearOffer!.id));
        var gear = Assert.Single(Economy.chest);
        Assert.Equal((LootItemKind.Gear, offer.amount, true), (gear.kind, gear.amount, gear.prestigeCarryEligible));

        Assert.Equal(2, GetVisibleOffers().Count);
        Wall.Advance(TimeSpan.FromMinutes(60));
        Assert.Equal(3, GetVisibleOffers().Count);

        Assert.True(Buy(GetVisibleOffers()[0]));
        // No time passes here, so the five battles alone fill the place.
        Stored(("GearOfferBattleCount", 5));
        Assert.Equal(3, GetVisibleOffers().Count);
    }

    [Fact]
    public void A_place_that_was_emptied_while_the_clock_ran_fast_fills_an_hour_after_it_was_set_right()
    {
        Wall.Advance(TimeSpan.FromDays(3650));
        Assert.True(Buy(GetVisibleOffers()[0]));
        Wall.Advance(TimeSpan.FromDays(-3650));
        // The place was emptied at a time that now lies some ten years ahead. It must still count
        // as empty, yet wait only one hour from here.
        Assert.Equal(2, GetVisibleOffers().Count);
        Wall.Advance(TimeSpan.FromMinutes(60));
        Assert.Equal(3, GetVisibleOffers().Count);
    }

    [Fact]
    public void Three_purchases_a_day_are_the_most()
    {
        // The list is copied so that buying cannot disturb the walk through it.
        foreach (var offer in GetVisibleOffers().ToList()) Assert.True(Buy(offer));
        Wall.Advance(TimeSpan.FromHours(11));
        // The hour for refilling has long passed, so only the daily limit keeps the shop empty.
        // One hour later the day has changed.
        Assert.Empty(GetVisibleOffers());
        Wall.Advance(TimeSpan.FromHours(1));
        Assert.Equal(3, GetVisibleOffers().Count);
    }

    [Fact]
    public void An_order_that_cannot_be_delivered_stays_pending()
    {
        var offer = GetVisibleOffers()[0];
        // With nothing pending there is nothing to claim, which gives false and no exception.
        Assert.False(ClaimPendingPurchase("gear_offer", null));
        Economy.Object.Destroy();
        Frames(1);
        // Without an economy the claim throws, and the order must not be cleared before that.
        // After Start the same order is claimed, even without a receipt.
        Assert.Throws<InvalidOperationException>(() => Buy(offer));
        Assert.True(HasPendingPurchase);
        Start();
        Assert.True(ClaimPendingPurchase("gear_offer", null));
        Assert.Single(Economy.chest);
    }

    [Theory]
    [InlineData("""{"tiers":[{""", "[DirectGearOfferShop] Invalid direct_gear_offer_config_json: ")]
    [InlineData("""{"tiers":[]}""", "[DirectGearOfferShop] Using local defaults: tiers are missing")]
    public void A_bad_document_is_told_once_and_the_games_own_gear_is_sold(string document, string warning)
    {
        Tuning.direct_gear_offer_config_json = document;
        // The first call gives the warning; the second one shows that it is not repeated.
        GetVisibleOffers();
        Assert.Equal(3, GetVisibleOffers().Count);
        Assert.StartsWith(warning, Assert.Single(Lines, line => line.Level == LogLevel.Warning).Message);
    }

    /// <summary>
    /// A document that hides the shop gives 0, while a faulty one falls back to the three built-in
    /// pieces. Switching off works even without tiers, segments ignore case, and a disabled tier is
    /// merely skipped. One tier that cannot be used rejects the whole document.
    /// </summary>
    [Theory]
    [InlineData("""{"enabled":false}""", 0)]
    [InlineData("""{"allowed_segments":["high_payer"],"tiers":[{}]}""", 0)]
    [InlineData("""{"allowed_segments":["NON_payer"],"tiers":[{}]}""", 1)]
    [InlineData("""{"tiers":[{},{"enabled":false,"id":"b","purchase_name":"b"}]}""", 1)]
    [InlineData("""{"tiers":[{},{"id":"b"}]}""", 3)]
    [InlineData("""{"tiers":[{"sword_weight":0,"bow_weight":0}]}""", 3)]
    [InlineData("""{"min_step":9,"tiers":[{}]}""", 0)]
    public void A_document_says_who_sees_what(string document, int count)
    {
        Tuning.direct_gear_offer_config_json = document;
        Assert.Equal(count, GetVisibleOffers().Count);
    }
}
