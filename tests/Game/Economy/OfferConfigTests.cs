/*
 * Checks how the remote document for gear offers is read, completed and, when it breaks a rule,
 * replaced by the built-in offers. Each test writes the JSON into Tuning and then asks the economy
 * for the resolved configuration. The crystal price tells which source won: 7 comes from the
 * document and 30 from the game.
 */
namespace Dunmere.Tests;

public sealed class OfferConfigTests : OfferTest
{
    // A document holds as a whole or not at all; the game's own offers cost 30 crystals.
    [Theory]
    [InlineData("", 30)]
    [InlineData(" {} ", 30)]
    [InlineData("""{"rewarded":{"crystal_price":7""", 30)]
    [InlineData("""{"rewarded":{"crystal_price":7}}""", 7)]
    [InlineData("""{"rewarded":{"crystal_price":7},"paid":{"enabled":true}}""", 30)]
    [InlineData("""{"rewarded":{"crystal_price":7},"paid":{"enabled":true,"tiers":[{"id":"a","min_world":1,"max_world":3},{"id":"b","min_world":3,"max_world":5}]}}""", 30)]
    [InlineData("""{"rewarded":{"crystal_price":7},"paid":{"enabled":true,"tiers":[{"id":"a","min_world":3,"max_world":5},{"id":"b","min_world":1,"max_world":2}]}}""", 7)]
    [InlineData("""{"rewarded":{"crystal_price":7},"paid":{"enabled":true,"tiers":[{"id":"a"},{"id":" A ","min_world":3,"max_world":3}]}}""", 30)]
    [InlineData("""{"rewarded":{"crystal_price":7},"paid":{"enabled":true,"tiers":[{"id":"a","purchase_name":"","crystal_price":0}]}}""",
        30)]
    [InlineData("""{"rewarded":{"crystal_price":7},"paid":{"enabled":true,"tiers":[null]}}""", 30)]
    public void A_document_replaces_the_games_own_offers_or_leaves_them_alone(string document, int price)
    {
        // Tiers that spoil the whole document are worlds 1-3 next to 3-5, since both ends count
        // and world 3 is in both, a null entry, and one with neither a purchase name nor a price.
        // Enabling paid offers without tiers does so too.
        Tuning.progression_offer_config_json = document;
        var config = Economy.GetResolvedGearOfferConfig();
        Assert.Equal(price, config.rewarded!.crystal_price);
        // An unchanged document is not resolved again; the same object comes back.
        Assert.Same(config, Economy.GetResolvedGearOfferConfig());
        // One case lists worlds 3-5 before 1-2, so tiers must come out sorted by their first
        // world.
        Assert.Equal(config.paid!.tiers.OrderBy(tier => tier.min_world), config.paid.tiers);
    }

    [Fact]
    public void Older_names_of_gear_types_and_missing_stages_are_filled_in()
    {
        Tuning.progression_offer_config_json =
            """{"rewarded":{"allow_bow":true,"sword":false,"bow_weight":4,"allow_shield":true},"feature_unlocks":{"arena_unlock_stage":9,"quests_unlock_stage":-7}}""";
        var config = Economy.GetResolvedGearOfferConfig();
        var gear = config.rewarded!;
        // A weight outranks the older flag, so the bow has 4. A flag alone gives 1 or 0, and
        // armor, which is not mentioned, gets 1.
        Assert.Equal((0, 1, 1, 4), (gear.sword_weight, gear.shield_weight, gear.armor_weight, gear.bow_weight));
        var unlocks = config.feature_unlocks!;
        // Negative stages become -1, and the missing one takes its default of 3.
        Assert.Equal((9, -1, 3), (unlocks.arena_unlock_stage, unlocks.quests_unlock_stage, unlocks.prestige_button_unlock_stage));
    }
}
