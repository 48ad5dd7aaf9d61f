/*
 * Checks that copied weights decide which gear is offered, with bows held back until
 * Logic.FoundBow is set, and that a replaced board cell survives a reload.
 */
namespace Dunmere.Tests;

public sealed class BoardAndWeightTests : OfferTest
{
    [Fact]
    public void A_channel_offers_by_the_weights_that_it_was_given_but_no_bow_before_the_first_is_found()
    {
        var channel = new GearOfferChannelConfig();
        // Only the bow has a weight, so while it is held back the pick is null.
        DataManager.CopyGearOfferTypeWeights(new GearOfferChannelConfig { sword_weight = 0, armor_weight = 0, bow_weight = 5 }, channel);
        Assert.Null(DataManager.PickGearOfferType(channel));
        Logic.FoundBow = true;
        Assert.Equal(LootItemType.Bow, DataManager.PickGearOfferType(channel));
    }

    [Fact]
    public void A_replaced_cell_is_saved_and_a_place_beyond_the_board_changes_nothing()
    {
        Economy.AddChest(Coins(5));
        var shield = Economy.CreateChestValue(2, 40, false, null);
        // The board holds one item, so index 1 is just past its end.
        Economy.ReplaceChestValue(1, shield);
        Assert.Equal(LootItemKind.Coins, Assert.Single(Economy.chest).kind);
        Economy.ReplaceChestValue(0, shield);
        Start();
        Assert.Equal((LootItemType.Shield, 40), (Assert.Single(Economy.chest).gearType, Economy.chest[0].amount));
    }
}
