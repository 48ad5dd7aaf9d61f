/*
 * Follows board offers through their life: CreateLockedGearOffer draws them,
 * RecordCampaignBattleCompleted lays them down by a count of battles, and they end by being
 * claimed, dismissed or removed. Claims by ad or purchase need a pending id in Prefs first, which
 * the claim then looks up on the board; crystals pay at once by index. A claim changes the offer
 * in its place, so indexes stay valid afterwards. The tests compare Economy.chest with the saved
 * items from Logic, and move time by hand through Wall.
 */
namespace Dunmere.Tests;

public sealed class GearOfferTests : OfferTest
{
    [Fact]
    public void An_offer_draws_bonus_type_power_extra_rarity_id_in_this_order()
    {
        Stored(("Level", 10));
        Economy.dropRewardSettings!.dropReward.extra = new() { baseCoefMin = 2, baseCoefMax = 4 };
        // The scripted numbers are used up strictly in this order, so a draw that is added or
        // moved in the economy shifts all that follow it. The first one, 3, is the level bonus:
        // hero level 10 becomes a target level of 13.
        Draws(3, /* sword first */ 0, /* power */ 116, /* no extra */ 50, /* then one */ 0, 0.9, 0.5, /* rarity */ 0.05, 4321);

        var offer = Economy.CreateLockedGearOffer("rewarded", Economy.GetResolvedGearOfferConfig().rewarded, "", 0, null)!;

        // A hero of level 13 would have 99 points of attack. Magic gives 108 to 118 of power, an offer the upper part of it.
        Assert.Equal(["3..4", "0..2", "114..119", "0..100", "0..2", "f", "f", "f", "1000..9999"], Drawn);
        Assert.Equal((LootItemKind.LockedGearOffer, 116, 11_000_116), (offer.kind, offer.amount, offer.value));
        Assert.Equal(13, offer.gearOffer!.targetLootLevel);
        // The id joins source, clock ticks and the last draw, which keeps apart two offers made in
        // the same tick unless that draw is equal too.
        Assert.Equal($"rewarded_{Clock.UtcNow.Ticks}_4321", offer.gearOffer.id);
        Assert.Equal(Clock.UnixSeconds + 3600, offer.gearOffer.expiresAtUnix);
    }

    [Fact]
    public void Paid_gear_is_strong_and_gives_percents()
    {
        Stored(("Level", 40));
        // Flat extras get five times the weight of percents here, so their absence from 200 offers
        // shows that paid offers pass over that weight.
        Economy.dropRewardSettings!.dropReward.extra = new() { noneWeight = 0, baseValueWeight = 5, secondaryCoefWeight = 1 };
        var paid = Economy.GetResolvedGearOfferConfig().paid!;
        for (var i = 0; i < 200; i++)
        {
            var offer = Economy.CreateLockedGearOffer("paid", paid, "", 0, paid.tiers[0])!;
            DataManager.GetBaseRange(offer.gearOffer!.targetLootLevel, offer.gearType, out var min, out var max, true);
            // Power has to lie in the upper 18 percent of the magic range for the offer's own
            // target level, not for the hero's level.
            Assert.InRange(offer.amount, min + (max - min) * 0.82, max);
            Assert.InRange(offer.rarity, 2, 5);
            Assert.DoesNotContain(offer.extra!.key, new[] { "hp_val", "def_val" });
        }
    }

    [Fact]
    public void Offers_come_by_the_count_of_battles_and_one_at_a_time()
    {
        Stored(("Level", 5));
        var offers = new List<string>();
        for (var battle = 1; battle <= 11; battle++)
        {
            Economy.RecordCampaignBattleCompleted();
            if (Economy.chest.Count > 0) offers.Add($"{battle} {Economy.chest[0].gearOffer!.source}");
            // The board is emptied after each battle, because an offer still lying there would
            // hold back the next one.
            Economy.chest.Clear();
        }
        // Paid offers after 3 battles, one for each rebirth; others after 5, 10 and so on.
        Assert.Equal(["3 paid", "5 rewarded", "10 rewarded"], offers);

        // Eleven battles are behind the hero by now, so the second paid offer comes at the
        // fourteenth. It is left lying, and twenty more battles add nothing beside it.
        Logic.PrestigeLevel = 1;
        Economy.BeginPaidGearOfferScheduleForPrestige();
        for (var battle = 0; battle < 3; battle++) Economy.RecordCampaignBattleCompleted();
        Assert.Equal("paid", Economy.chest[0].gearOffer!.source);
        for (var battle = 0; battle < 20; battle++) Economy.RecordCampaignBattleCompleted();
        Assert.Single(Economy.chest);
    }

    /// <summary>
    /// The last argument asks for a fallback. World 8 is past the tiers and gives null without it,
    /// but tier_3 with it; worlds that have a tier give the same answer either way.
    /// </summary>
    [Theory]
    [InlineData(1, "tier_1")]
    [InlineData(5, "tier_2")]
    [InlineData(8, null)]
    public void Each_world_has_its_price(int world, string? tier)
    {
        var paid = Economy.GetResolvedGearOfferConfig().paid!;
        Assert.Equal(tier, DataManager.ResolvePaidGearOfferTier(paid, world, false)?.id);
        Assert.Equal(tier ?? "tier_3", DataManager.ResolvePaidGearOfferTier(paid, world, true)!.id);
    }

    [Fact]
    public void Offers_that_are_over_go_except_one_that_is_being_paid_for()
    {
        // The clock will stand exactly on this second when the offers are checked, and that
        // already counts as expired.
        var soon = Clock.UnixSeconds + 60;
        LayOffer("rewarded", id: "stays");
        LayOffer("rewarded", id: "runs out", expires: soon);
        LayOffer("rewarded", id: "is paid for", expires: soon);
        // An expiry a year away is further off than an offer can last, so the offer goes although
        // its time has not come.
        LayOffer("rewarded", id: "made while the clock ran fast", expires: soon + 365 * 86_400);
        LayOffer("paid", id: "too weak", power: 5);
        // The sword in use has the same power of 5 as the last offer, and an offer that is merely
        // equal is removed as too weak.
        Economy.equippedItems[0] = Gear(LootItemType.Sword, 5);
        Stored(("GearOfferPendingRewardedId", "is paid for"));
        Wall.Advance(TimeSpan.FromMinutes(1));

        Assert.True(Economy.RemoveInactiveLockedGearOffers());
        Assert.Equal(["stays", "is paid for"], Economy.chest.Select(item => item.gearOffer!.id));
        Assert.Equal(2, Logic.GetChestItems().Count);

        Economy.ClaimPendingRewardedGearOffer();
        // Gear won by an ad may not be carried through a rebirth, unlike gear bought with crystals
        // or money in the tests below.
        Assert.Equal((LootItemKind.Gear, false), (Economy.chest[1].kind, Economy.chest[1].prestigeCarryEligible));
        Assert.False(Prefs.Has("GearOfferPendingRewardedId"));
        Assert.Equal((20260305, 1), (Prefs.GetInt("GearOfferRewardedClaimDailyDay"), Prefs.GetInt("GearOfferRewardedClaimDailyCount")));
    }

    [Fact]
    public void An_ad_that_the_end_of_the_game_has_cut_short_holds_no_offer_for_ever()
    {
        LayOffer("rewarded", id: "watched", expires: Clock.UnixSeconds + 60);
        // The board has to be saved before Start, which reads it from storage. The pending id
        // protects an expired offer while the game runs, but no longer after a start.
        Logic.SaveChestItems(Economy.chest);
        Stored(("GearOfferPendingRewardedId", "watched"));
        Wall.Advance(TimeSpan.FromMinutes(1));
        Start();
        Assert.Empty(Economy.chest);
    }

    [Fact]
    public void Crystals_buy_an_offer_three_times_a_day()
    {
        Stored(("Crystals", 239));
        for (var i = 0; i < 5; i++) LayOffer("paid", id: $"{i}", price: 60);
        // 239 crystals pay for three offers at 60 and leave 59, with 180 noted as spent.
        Assert.Equal([true, true, true, false, false], Enumerable.Range(0, 5).Select(Economy.ClaimLockedGearOfferWithCrystals));
        Assert.Equal((59, 180), (Logic.Crystals, Logic.CrystalsSpentGearOffer));

        Wall.Advance(TimeSpan.FromDays(1));
        // A new day alone is not enough, since 59 crystals do not cover 60. Exactly 60 do, and
        // leave 0.
        Assert.False(Economy.ClaimLockedGearOfferWithCrystals(3));
        Logic.Crystals = 60;
        Assert.True(Economy.ClaimLockedGearOfferWithCrystals(3));
        Assert.Equal(0, Logic.Crystals);
        Assert.True(Economy.chest[3].prestigeCarryEligible);
    }

    [Fact]
    public void A_purchase_delivers_the_offer_it_was_made_for()
    {
        LayOffer("paid", purchase: "gear_offer_2");
        Stored(("GearOfferPendingPaidId", "offer"));
        // Another product's name may neither claim nor cancel the pending offer. The receipt must
        // stay unwritten, as it marks a purchase as delivered.
        Assert.False(Economy.ClaimPendingPaidGearOffer("gear_offer", "receipt"));
        Assert.False(Economy.CancelPendingPaidGearOffer("gear_offer"));
        Assert.False(Prefs.Has("receipt"));

        Assert.True(Economy.ClaimPendingPaidGearOffer("gear_offer_2", "receipt"));
        Assert.Equal(1, Prefs.GetInt("receipt"));
        // What was saved must be plain gear without an offer. The pattern accepts a missing offer
        // as well as one with an empty id.
        Assert.True(Assert.Single(
            Logic.GetChestItems()) is { kind: LootItemKind.Gear, prestigeCarryEligible: true, gearOffer: null or { id: "" } });
        Assert.False(Economy.ClaimPendingPaidGearOffer("gear_offer_2", "receipt"));
    }

    [Fact]
    public void A_currency_offer_becomes_a_pile_or_is_sent_away()
    {
        LootItemData Offer(string id, string currency) => Lay(new LootItemData
        {
            kind = LootItemKind.RewardedCurrencyOffer,
            rewardedCurrencyOffer = new() { id = id, currency = currency, amount = 40 },
        });
        Offer("a", "crystals");
        Offer("b", "coins");
        Stored(("RewardedCurrencyOfferPendingId", "a"), ("GearOfferBattleCount", 10));

        Economy.ClaimPendingRewardedCurrencyOffer();
        var pile = Economy.chest[0];
        // The value is rebuilt from the base for crystals: 53,000,000 + 40.
        Assert.Equal((LootItemKind.Crystals, 40, 53_000_040, "rewarded_board"), (pile.kind, pile.amount, pile.value, pile.currencySource));
        Assert.False(Prefs.Has("RewardedCurrencyOfferPendingId"));

        // Index 0 holds the claimed pile, which is no longer an offer and cannot be dismissed.
        // Dismissing index 1 at battle 10 puts the next currency offer off until battle 13.
        Assert.False(Economy.DismissRewardedCurrencyOffer(0));
        Assert.True(Economy.DismissRewardedCurrencyOffer(1));
        Assert.Equal(13, Prefs.GetInt("RewardedCurrencyOfferNextBattle"));
        Assert.Single(Logic.GetChestItems());
    }
}
