/*
 * Samples the real economy to see that its offers are worth their price. At six hero levels it
 * rolls coin forging, the free boost, the board's paid tiers and the shop's tiers, and Worths
 * divides each power by what the hero's level gives for that type of gear. Beats then compares
 * whole samples, since single rolls vary too much to be judged alone. A failure usually means that
 * shipped numbers have drifted apart, not that a method is broken.
 */
namespace Dunmere.Tests;

/// <summary>What each way to better gear is worth beside the others, with the shipped numbers.</summary>
public sealed class GearScaleTests : GameTest
{
    private const int Rolls = 200;

    [Fact]
    public void The_free_boost_beats_half_of_what_coins_forge_money_nineteen_of_twenty_and_more_money_never_buys_less()
    {
        using var game = StartGameInHub();
        var (economy, board) = (DataManager.instance!, DataManager.instance!.GetResolvedGearOfferConfig());
        var shop = Json.Read<DirectGearOfferShopConfig>(DunmereRemoteTuning.instance!.direct_gear_offer_config_json)!.tiers!;
        Logic.FoundBow = true;
        // As strong as a power of the reborn can make the forge.
        var steel = PrestigeManager.Instance!.Database!.perks!.Single(perk => perk!.EffectKey == PrestigePerkEffectKey.ForgeStrongerStats)!;
        // The perk is set to its highest level before anything is rolled, so offers are measured
        // against the strongest forging.
        Logic.SetPrestigePerkLevel(steel.ID, steel.MaxLevel);
        foreach (var level in new[] { 8, 14, 25, 35, 49, 60 })
        {
            Logic.Level = level;
            var forged = Worths(() => economy.CreateGamblerLootItem(economy.dropRewardSettings!.coinsReward, out _));
            var boosts = Worths(() => economy.CreateLockedGearOffer("rewarded", board.rewarded, "", 0, null));
            Beats("The free boost", 0.5, forged, boosts);
            // Nobody is that far on the first stages.
            foreach (var tier in board.paid!.tiers!.Where(tier => level <= 25 || tier!.max_world > 7))
            {
                var offers = Worths(() => economy.CreateLockedGearOffer("paid", board.paid, "", 0, tier));
                Beats($"On the board, {tier!.purchase_name}", 0.95, forged, offers);
                Assert.True(offers.Average() > boosts.Average(), $"Level {level}: {tier.purchase_name} is no better than the free boost.");
            }

            // Sorting by purchase name stands for sorting by price, so names have to rise with the
            // price in ordinal order. The bow goes to the middle tier of the document's own order.
            var sold = shop.OrderBy(tier => tier!.purchase_name, StringComparer.Ordinal)
                .Select(tier => Worths(() => economy.CreateDirectPaidGearOffer(tier, forceBow: tier == shop[shop.Count / 2]))).ToList();
            foreach (var (cheaper, dearer) in sold.Zip(sold.Skip(1)))
            {
                Beats("What costs more in the shop", 0.95, forged, dearer);
                // The samples may not overlap at all: the weakest dearer piece must exceed the
                // strongest cheaper one.
                Assert.True(dearer.Min() > cheaper.Max(), $"Level {level}: {dearer.Min()} for more money, {cheaper.Max()} for less");
            }

            void Beats(string what, double least, double[] rolls, double[] offers)
            {
                // The share of all 200 × 200 pairs in which the offer is strictly stronger; a tie
                // counts for the forge. If offers beat 150 of 200 rolls on average, the share is
                // 0.75.
                var share = offers.Average(offer => rolls.Average(roll => offer > roll ? 1.0 : 0));
                Assert.True(share >= least, $"Level {level}: {what} beats {share:0%} of what coins forge.");
            }
        }
    }

    /// <summary>Powers, as multiples of what the hero's level gives.</summary>
    private static double[] Worths(Func<LootItemData?> roll) =>
        [.. Enumerable.Range(0, Rolls).Select(_ => roll()!).Select(item => (double)item.amount / Given(item.gearType))];

    /// <summary>
    /// Swords, shields, armor and bows grow on different scales, so raw powers could not be
    /// compared. Any type not named here is measured as a bow.
    /// </summary>
    private static int Given(LootItemType type) => type switch
    {
        LootItemType.Sword => Logic.GetConcreteATK(Logic.Level),
        LootItemType.Shield => Logic.GetConcreteDEF(Logic.Level),
        LootItemType.Armor => Logic.GetConcreteHP(Logic.Level),
        _ => Logic.GetConcreteBOW(Logic.Level),
    };
}
