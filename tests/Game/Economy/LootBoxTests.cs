/*
 * Checks what the economy pays out as coins, loot boxes, greed runs and elemental chests. A test
 * sets up a stage, perks or reward weights, queues random numbers through Draws or installs a
 * seeded source, calls the economy and then reads Economy.chest. Queued numbers are used up in
 * sequence, so a change in how often or in what order the economy draws can break a test even
 * where the payout rule is unchanged.
 */
namespace Dunmere.Tests;

public sealed class LootBoxTests : EconomyTest
{
    /// <summary>
    /// Replaces the loot levels with a single one, so the values given here hold for the current
    /// stage. A second call drops the earlier weights.
    /// </summary>
    private void Stage(int coins, float multiplier = 1, int lootboxWeight = 0, int magicWeight = 0, int bossCoins = 0) =>
        Economy.lootLevelSettings = new()
        {
            levels = [new()
            {
                coinAmount = coins, coinMultiplier = multiplier, lootboxWeight = lootboxWeight,
                magicLootboxWeight = magicWeight, bossCoinBonus = bossCoins,
            }],
        };

    [Fact]
    public void A_stage_pays_its_coins_give_or_take()
    {
        Stage(10, 1.5f);
        // The 0 goes to the call with true, which takes two draws. Both amounts are 10 x 85 / 100
        // = 8.5, cut to 8: the multiplier of 1.5 counts for loot box coins, not for these.
        Draws(0, 85, 85, 115);
        Assert.Equal((8, 8), (Economy.GetCoinLootAmountForCurrentStage(true), Economy.GetCoinLootAmountForCurrentStage(false)));
        // 15 x 115 / 100 is 17 without its fraction.
        Assert.Equal(17, Economy.GetLootboxCoinAmountForCurrentStage(false));
        Economy.prestigePerkDatabase = Perk(PrestigePerkEffectKey.EnemiesDropMoreGold, 50);
        // The perk adds half, so the draw that paid 8 before now pays 12.
        Draws(85);
        Assert.Equal(12, Economy.GetCoinLootAmountForCurrentStage(false));
    }

    [Fact]
    public void One_coin_is_lost_when_it_is_split()
    {
        Stage(1);
        // Three numbers serve one call, and the first decides on the split: 29 splits the coin,
        // whose half is cut to 0, so no item is laid; 30 leaves it whole.
        Draws(29, 0, 100, 30, 0, 100);
        Economy.AddCoinLootForCurrentStage();
        Assert.Empty(Economy.chest);
        Economy.AddCoinLootForCurrentStage();
        Assert.Equal((1, 51_000_001), (Economy.chest[0].amount, Economy.chest[0].value));
    }

    [Fact]
    public void Stages_without_loot_boxes_have_no_magic_ones_either()
    {
        // The magic weight counts for nothing while the loot box weight is 0.
        Stage(1, magicWeight: 50);
        Assert.False(Economy.ShouldDropMagicLootboxCurrentStage());
        Stage(1, lootboxWeight: 25, magicWeight: 50);
        // Finding nothing weighs 100 next to the container's own weight, hence the ranges up to
        // 125 and 150. A draw below the container's weight wins: 24 does, 25 does not, and 49 is
        // just under 50.
        Draws(24, 25, 49);
        Assert.Equal([true, false, true], new[]
        {
            Economy.ShouldDropLootContainerCurrentStage(), Economy.ShouldDropLootContainerCurrentStage(),
            Economy.ShouldDropMagicLootboxCurrentStage(),
        });
        Assert.Equal(["0..125", "0..125", "0..150"], Drawn);
    }

    [Fact]
    public void A_loot_box_gives_way_to_what_was_in_it()
    {
        Stage(100);
        Economy.dropRewardSettings!.lootboxReward = new() { coinsWeight = 1, crystalsWeight = 1, swordWeight = 1, magicChance = 0 };
        Stored(("Level", 10));
        Economy.AddLootContainer(3, false);
        Economy.AddLootContainer(8, true);
        // Kind 2 falls to the sword, the third weight of 1, and 0.5 is not below a magic chance of
        // 0, so the gear is plain. The second box draws 90 coins and is opened as magic, which
        // pays half as much again: 135.
        Draws(/* coins */ 100, /* kind */ 2, 1, 0, /* magic */ 0.5, 50, /* no extra */ 0, /* coins */ 90, 0);
        Economy.OpenLootContainerAt(0, false);
        // A reward takes the place of its box, so the second box still lies at index 1.
        Economy.OpenLootContainerAt(1, true);
        // There is no third item, and an index past the end leaves the chest as it is.
        Economy.OpenLootContainerAt(2, true);
        Assert.Equal([(LootItemKind.Gear, 50, 0), (LootItemKind.Coins, 135, -1)],
            Economy.chest.Select(item => (item.kind, item.amount, item.rarity)));
    }

    [Fact]
    public void Crystals_that_a_box_does_not_have_become_gear()
    {
        Economy.dropRewardSettings!.lootboxReward = new() { crystalsWeight = 1 };
        // The sword's weight sits in the settings for drops, apart from those of the box, which
        // name no gear here.
        Economy.dropRewardSettings.dropReward = new() { swordWeight = 1 };
        Economy.AddLootContainer(0, false);
        Chance.Source = new SeededChance(4);
        Economy.OpenLootContainerAt(0, false);
        Assert.Equal(LootItemKind.Gear, Assert.Single(Economy.chest).kind);
    }

    [Fact]
    public void A_greed_run_ends_in_one_box_of_coins()
    {
        Economy.prestigePerkDatabase = Perk(PrestigePerkEffectKey.UnlockGreedTotem, 7);
        DataManager.RuntimeGreedActive = true;
        // With no coins collected yet the run does not end, so later kills can still add to it.
        Economy.TryGrantGreedLootbox();
        Assert.True(DataManager.RuntimeGreedActive);
        Economy.AddGreedCoinsForKill();
        Economy.AddGreedCoinsForKill();
        Economy.TryGrantGreedLootbox();
        Economy.AddGreedCoinsForKill();
        // The 9 is the number of the greed box, not its contents. The kill after the run's end
        // added nothing, so the pot stays at 0.
        Assert.Equal((9, 0), (Assert.Single(Economy.chest).amount, DataManager.RuntimeGreedCoins));
        // Two kills at 7 coins make 14. Opening as magic does not raise this, and the stored sum
        // drops to 0, so it cannot be paid twice.
        Economy.OpenLootContainerAt(0, true);
        Assert.Equal((LootItemKind.Coins, 14, 0), (Economy.chest[0].kind, Economy.chest[0].amount, Logic.GreedLootCoins));

        Economy.AddLootContainer(9, true);
        // Box 9 without stored coins vanishes when opened; the one item left is the 14 coins from
        // before.
        Economy.OpenLootContainerAt(1, true);
        Assert.Single(Economy.chest);
    }

    [Fact]
    public void Greed_runs_whose_box_was_not_opened_add_up_in_it_and_a_rebirth_takes_both()
    {
        // The second run finds the first box unopened and adds to its sum instead of laying
        // another box: 700 + 50 = 750.
        foreach (var pot in new[] { 700, 50 }) EndGreedRun(pot);
        Assert.Single(Economy.chest);
        Economy.OpenLootContainerAt(0, false);
        Assert.Equal((LootItemKind.Coins, 750), (Economy.chest[0].kind, Economy.chest[0].amount));

        EndGreedRun(30);
        // After these two calls neither the unopened box with its 30 coins nor the 750 paid out
        // earlier is left.
        Logic.ResetForPrestige(incrementPrestigeLevel: true);
        Economy.ClearPrestigeInventory();
        Assert.Equal((0, 0), (Economy.chest.Count, Logic.GreedLootCoins));

        void EndGreedRun(int pot)
        {
            (DataManager.RuntimeGreedActive, DataManager.RuntimeGreedCoins) = (true, pot);
            Economy.TryGrantGreedLootbox();
        }
    }

    [Fact]
    public void No_drawn_box_is_the_empty_one_of_the_greed_totem()
    {
        Chance.Source = new SeededChance(4);
        // A -1 asks for a drawn box. Two hundred draws from a fixed seed bring up 0 to 8, while 9
        // stays reserved for greed coins.
        for (var box = 0; box < 200; box++) Economy.AddLootContainer(-1, isMagic: box % 2 == 0);
        Assert.Equal(Enumerable.Range(0, 9), Economy.chest.Select(box => box.amount).Distinct().Order());
    }

    [Fact]
    public void A_strong_enemy_has_one_chance_to_leave_an_elemental_chest()
    {
        Economy.prestigePerkDatabase = Perk(PrestigePerkEffectKey.ElementalChestSpawnChance, 20);
        Economy.glamourConfig = new()
        {
            elementalChestWeights = [new() { weight = -3 }, new() { type = ElementalChestType.Demonic, weight = 4 }],
        };
        // A draw of 20 just misses the chance of 20 percent and 19 meets it; 3 is the last number
        // of a total weight of 4, as the negative weight counts for 0. The repeated Boss_1 and the
        // ordinary Boss_2 draw nothing, so three numbers serve four calls.
        Draws(20, 19, 3);
        Assert.False(Economy.TrySpawnElementalChestFromPrestige(true, false, "Boss_1"));
        Assert.False(Economy.TrySpawnElementalChestFromPrestige(true, false, "Boss_1"));
        Assert.False(Economy.TrySpawnElementalChestFromPrestige(false, false, "Boss_2"));
        Assert.True(Economy.TrySpawnElementalChestFromPrestige(false, true, "Elite_2"));
        // The failed try for Boss_1 left its key as well, which makes two; Boss_2 left none.
        Assert.Equal(((int)ElementalChestType.Demonic, 2), (Economy.chest[0].amount, Logic.GetElementalChestKeys().Count));
        Economy.OpenLootContainerAt(0, false);
        Assert.Empty(Economy.chest);
    }

    [Fact]
    public void Support_in_a_box_comes_out_as_it_was_packed()
    {
        Economy.debugSupportLootLogs = true;
        LootItemData Box(SupportLootRewardData? reward) =>
            new() { kind = LootItemKind.LootContainer, value = 52_000_000, supportLoot = new() { id = "help", reward = reward } };
        Economy.AddChest(Box(SupportLootRewardData.FromLootItem(Gear(LootItemType.Shield, 40))));
        // This reward has no amount, so it counts as 0 coins, which the economy refuses and logs.
        Economy.AddChest(Box(new() { kind = LootItemKind.Coins }));
        Economy.OpenLootContainerAt(0, false);
        Assert.Equal((LootItemType.Shield, 40), (Economy.chest[0].gearType, Economy.chest[0].amount));
        Chance.Source = new SeededChance(4);
        Economy.OpenLootContainerAt(1, false);
        Assert.Contains(Lines,
            line => line.Message.EndsWith(";support_id=help;nested=kind=Coins,amount=0,value=0;detail=invalid_coin_amount",
                StringComparison.Ordinal));
    }
}
