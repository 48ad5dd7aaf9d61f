/*
 * Checks the arithmetic of rolls on a small made-up catalogue. Draws supplies the random numbers
 * in advance and Drawn records the ranges that were asked for, so each expected item follows from
 * a known sequence. The order of draws is thus part of what is tested: one draw more or less
 * inside a roll shifts those behind it.
 */
namespace Dunmere.Tests;

public sealed class GlamourRollTests : CollectionTest
{
    /// <summary>
    /// The first draw picks the rarity, where 6 and 7 lie on two sides of a border. The second
    /// decides between new and owned at 0.5, and the third is the index of the item. Stage 4
    /// unlocks a further rarity and widens the range from 10 to 15. With 199 coins one roll at 100
    /// succeeds and the next returns null.
    /// </summary>
    [Theory]
    [InlineData(3, new[] { 6, 0.49, 1 }, "0..10", "pot")]
    [InlineData(3, new[] { 6, 0.5, 0 }, "0..10", "hair")]
    [InlineData(3, new[] { 7, 0.9, 0 }, "0..10", "cloak")]
    [InlineData(4, new[] { 7, 0.0, 0 }, "0..15", "wings")]
    public void A_roll_draws_a_rarity_that_is_unlocked_then_new_or_owned_then_the_item(int stage, double[] draws, string odds, string item)
    {
        (Logic.MaxStageReached, Logic.Coins) = (stage, 199);
        Load();
        Draws(draws);
        Assert.Equal(item, GlamourSystem.TryRollCoins()!.item!.id);
        Assert.Equal(odds, Drawn[0]);
        Assert.Null(GlamourSystem.TryRollCoins());
        Assert.Equal(99, Logic.Coins);
        Assert.Single(Quests, "cosmetic_spend_coins 100");
    }

    /// <summary>
    /// Two causes of an empty roll: no rarity has a weight, or no item is left that could drop.
    /// </summary>
    [Fact]
    public void No_price_is_taken_for_a_roll_that_can_give_nothing()
    {
        (Logic.Coins, Logic.Crystals) = (500, 500);
        Config.coinsDrop.rarityWeights.Clear();
        Load();
        Assert.Null(GlamourSystem.TryRollCoins());
        Config.items.RemoveAll(item => item.tier == 1);
        Load();
        Assert.Null(GlamourSystem.TryRollCrystals());
        Assert.Equal((500, 500), (Logic.Coins, Logic.Crystals));
    }

    [Fact]
    public void Perks_bend_the_odds_and_the_price()
    {
        // Each chest takes three draws, which is why the second range stands at Drawn[3]. The 29
        // belongs to the crystal roll and lies just below the 30 percent for a free one. Halves go
        // to the even number: 3.5 and 4.5 both become 4, and 1.5 becomes 2.
        Draws(0, 0, 0, 0, 0, 0, 29, 0, 0, 0);
        Load(Perk(PrestigePerkEffectKey.GlamourHallCommonReduced, 50));
        GlamourSystem.RollBossChest(GlamourChestType.Vintage);
        Load(Perk(PrestigePerkEffectKey.ElementalChestRareChanceBonus, 50));
        GlamourSystem.RollElementalChest(ElementalChestType.Demonic);
        // Common 7 becomes 4 beside Epic 3; Epic 3 and Legendary 1 become 4 and 2.
        Assert.Equal(("0..7", "0..6"), (Drawn[0], Drawn[3]));

        Logic.Crystals = 30;
        Load(Perk(PrestigePerkEffectKey.GlamourHallCraftNoCrystalChance, 30));
        Assert.NotNull(GlamourSystem.TryRollCrystals());
        Assert.Equal(30, Logic.Crystals);
    }

    /// <summary>
    /// For coins the chance rises evenly: 60 lies midway between 30 and 90, as 0.6 does between 0.2
    /// and 1. Crystals get there with 0.6 times as many rolls, 36 instead of 60.
    /// </summary>
    [Theory]
    [InlineData(30, false, 0.2)]
    [InlineData(60, false, 0.6)]
    [InlineData(90, false, 1)]
    [InlineData(36, true, 0.6)]
    [InlineData(54, true, 1)]
    public void The_chance_to_catch_up_grows_and_sooner_for_crystals(int rolls, bool isCrystal, double chance) =>
        Assert.Equal(chance, GlamourSystem.GetCollectionCatchupChance(new(), rolls, isCrystal), 0.0001);

    [Theory]
    [InlineData("wig pot cloak", 90, "crown")]
    [InlineData("wig pot cloak", 29, "cloak")]
    [InlineData("wig cloak", 90, "cloak")]
    [InlineData("wig cloak crown", 90, "cloak")]
    public void A_nearly_complete_collection_is_steered_to_a_missing_item_that_is_no_worse(string owned, int dryRolls, string item)
    {
        Logic.SaveGlamourData(new() { coinRollsSinceNewItem = dryRolls, crystalRollsSinceNewItem = 5 });
        Load();
        foreach (var id in owned.Split(' ')) Drop(id);
        Draws(9, 0, 0, 0);
        var result = GlamourSystem.RollCoins()!;
        var save = Logic.GetGlamourData()!;
        Assert.Equal((item, item == "crown"), (result.item!.id, result.collectionCatchupApplied));
        // A new item sets the counter of its own currency to 0, any other raises it by one, for
        // example from 29 to 30. The counter for crystals stays at 5.
        Assert.Equal((result.isNew ? 0 : dryRolls + 1, 5), (save.coinRollsSinceNewItem, save.crystalRollsSinceNewItem));
    }

    [Fact]
    public void The_jackpot_comes_at_its_drawn_count_at_the_latest_and_chests_do_not_count()
    {
        Config.crystalJackpot = new() { enabled = true, minRolls = 2, maxRolls = 3, startAfter = 1 };
        Load();
        double[] epic = [0, 0, 0];
        // The first crystal roll draws the limit 2 and misses with 0.031, the chest takes no
        // jackpot draw, and the next roll misses with 0.051. The third is then forced without a
        // chance draw and draws the new limit 3. The last one hits early with 0.029.
        Draws([2, 0.031, .. epic, .. epic, 0.051, .. epic, 0, 0, 3, 0.029, 0, 0, 2]);
        GlamourDropResult?[] drops =
        [
            GlamourSystem.RollCrystals(),
            GlamourSystem.RollBossChest(GlamourChestType.Crystal),
            GlamourSystem.RollCrystals(),
            GlamourSystem.RollCrystals(),
            GlamourSystem.RollCrystals(),
        ];
        Assert.Equal(["cloak", "cloak", "cloak", "crown", "crown"], drops.Select(drop => drop!.item!.id));
    }
}
