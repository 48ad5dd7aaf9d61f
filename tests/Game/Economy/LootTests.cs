/*
 * Checks how gear is rolled: its slot, magic, quality, power and extra, and the level it is made
 * for. Tests store the hero's progress, adjust the drop settings and call GenerateChest or the
 * static helpers of DataManager. Where the order of rolls matters, they compare Drawn, the list of
 * ranges asked for, with the expected one. Integer ranges such as 0..15 exclude their upper end,
 * and "f" stands for a fraction.
 */
namespace Dunmere.Tests;

public sealed class LootTests : EconomyTest
{
    /// <summary>
    /// With no weight on "none" and 1 on base values, the draw for the extra is 0..1 and ends in a
    /// base value.
    /// </summary>
    private static readonly DropRewardSettings.ExtraSettings OnlyValues = new() { noneWeight = 0, baseValueWeight = 1 };

    /// <summary>
    /// Reads the settings anew at each use, so it needs dropRewardSettings to be set; the last test
    /// here sets them to null and must not touch it.
    /// </summary>
    private DropRewardSettings.RewardSettings Drops => Economy.dropRewardSettings!.dropReward;

    [Fact]
    public void A_drop_draws_slot_magic_quality_power_extra_in_this_order()
    {
        // At level 10 the hero's attack would be 63.
        Stored(("Level", 10), ("FoundBow", 1));
        (Drops.noneWeight, Drops.swordWeight, Drops.shieldWeight, Drops.armorWeight, Drops.bowWeight) = (5, 4, 3, 2, 1);
        Drops.magicChance = 0.2f;
        Drops.qualities = [new() { multiplier = 0.5f, weight = 2 }, new() { multiplier = 1.5f, weight = 1 }];
        Drops.extra = new() { noneWeight = 1, baseCoefWeight = 1, secondaryCoefWeight = 1, baseValueWeight = 1 };
        // The first range, 0..15, includes the weight of 5 for no drop, and 14 lies beyond it. The
        // slot is then drawn from the remaining 10, where 0 is the sword. 0.1 is below the magic
        // chance of 0.2, and 2 is past the first quality's weight of 2, which leaves the
        // multiplier 1.5.
        Draws(14, 0, /* magic */ 0.1, /* quality */ 2, /* power */ 110, /* extra */ 3, 0.6, 20);

        Economy.GenerateChest(0, 0, false);

        // 1.1 and 1.2 times 63 are 69 and 75; 1.5 times these are 103.5 and 112.5, and halves go to the even neighbour.
        Assert.Equal(["0..15", "0..10", "f", "0..3", "104..112", "0..4", "f", "11..29"], Drawn);
        var item = Assert.Single(Economy.chest);
        // The value is 11_000_000 plus the power, and rarity 3 marks magic gear.
        Assert.Equal((LootItemType.Sword, 110, 11_000_110, 3), (item.gearType, item.amount, item.value, item.rarity));
        Assert.Equal(("hp_val", 20f), (item.extra!.key, item.extra.value));
        Assert.Single(Logic.GetChestItems());
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(1, 4)]
    public void Without_any_weight_the_last_slot_comes_out(int foundBow, int slot)
    {
        Stored(("Level", 5), ("FoundBow", foundBow));
        Chance.Source = new SeededChance(1);
        Economy.GenerateChest(0, 0, false);
        // Slots count from one and gear types from zero: slot 4 is type 3. Having found the bow
        // moves the last slot from 3 to 4.
        Assert.Equal((LootItemType)(slot - 1), Economy.chest[0].gearType);
    }

    [Fact]
    public void A_fixed_power_replaces_the_rolled_one_but_not_its_magic()
    {
        Stored(("Level", 3));
        Drops.magicChance = 0.5f;
        Drops.extra = OnlyValues;
        // The first argument of GenerateChest names the slot, so no slot is drawn. Power is still
        // rolled, here 15, and then replaced by 10; leaving out that roll would shift the numbers
        // after it.
        Draws(0.4, 15, 0, 0.4, 2);
        Economy.GenerateChest(1, 10, false);
        Assert.Equal((10, 3, "def_val"), (Economy.chest[0].amount, Economy.chest[0].rarity, Economy.chest[0].extra!.key));
        Assert.Equal(["f", "15..16", "0..1", "f", "1..3"], Drawn);
    }

    [Theory]
    [InlineData(LootItemType.Sword, 1, false, 6, 8)]
    [InlineData(LootItemType.Armor, 100, true, 5583, 6091)]
    [InlineData(LootItemType.Bow, 10, false, 88, 132)]
    [InlineData(LootItemType.Bow, 10, true, 132, 177)]
    public void Gear_fits_the_stat_of_its_level(LootItemType type, int level, bool magic, int low, int high)
    {
        // Magic gear starts where plain gear ends: a bow of level 10 has 88 to 132, and a magic
        // one 132 to 177.
        DataManager.GetBaseRange(level, type, out var min, out var max, magic);
        Assert.Equal((low, high), (min, max));
    }

    [Fact]
    public void Replayed_stages_give_gear_of_their_own_level()
    {
        Stored(("Level", 30), ("LevelItemActive", 3), ("LevelItemAvailable", 9));
        Economy.stageLootLevelSettings = new()
        {
            ranges = [new() { stage = 1, minLevel = 1, maxLevel = 3 }, new() { stage = 4, minLevel = 8, maxLevel = 40 }],
        };
        // LevelItemActive counts from zero, so 3 is stage 4 with levels 8 to 40. The 12 is taken
        // as it is, while 35 is held down to the hero's level of 30.
        Draws(12, 35);
        Assert.Equal([12, 30], new[] { Economy.GetLootGenerationLevel(), Economy.GetLootGenerationLevel() });
        Assert.Equal(["8..41", "8..41"], Drawn);
        // On the newest stage the hero's own level counts and the ranges are left aside.
        Logic.LevelItemActive = 9;
        Assert.Equal(30, Economy.GetLootGenerationLevel());
    }

    [Fact]
    public void Secondary_extras_suit_their_type()
    {
        var settings = new DropRewardSettings.ExtraSettings
        {
            critWeight = 2, leechWeight = 3, burnWeight = 4, healWeight = 5, secondaryCoefMin = 3.04f, secondaryCoefMax = 2,
        };
        // Swords choose among crit, leech and burn (2 + 3 + 4 = 9), armor has heal alone (5), and
        // bows have crit and burn (6). The limits stand the wrong way round and are swapped:
        // halfway from 2 to 3.04 is 2.52, rounded to 2.5.
        Draws(2, 0.5, 4, 0, 5, 0.999);
        // The array makes the query run once; the two assertions below would otherwise draw again.
        var extras = new[]
        {
            LootItemType.Sword, LootItemType.Armor, LootItemType.Bow,
        }.Select(type => DataManager.BuildSecondaryCoefExtra(type, settings)!)
            .ToArray();
        Assert.Equal(["leech_coef", "heal_coef", "burn_coef"], extras.Select(extra => extra.key));
        Assert.Equal([2.5f, 2, 3], extras.Select(extra => extra.value));
        Assert.Equal(["0..9", "f", "0..5", "f", "0..6", "f"], Drawn);
        settings.healWeight = 0;
        Assert.Null(DataManager.BuildSecondaryCoefExtra(LootItemType.Shield, settings));
    }

    /// <summary>
    /// From 2000 on, two arrows carry 60 percent of the power each, and from 8000 on three carry
    /// half each. Fractions are cut: 60 percent of 7999 is 4799.4, so 4799.
    /// </summary>
    [Theory]
    [InlineData(1999, 1999, 1)]
    [InlineData(2000, 1200, 2)]
    [InlineData(2500, 1500, 2)]
    [InlineData(7999, 4799, 2)]
    [InlineData(8000, 4000, 3)]
    public void Strong_bows_shoot_more_arrows(int power, int each, int arrows) =>
        Assert.Equal((each, arrows), DataManager.GetBowPower(power));

    [Fact]
    public void The_first_bow_is_worn_at_once()
    {
        Stored(("Level", 5));
        Chance.Source = new SeededChance(3);
        Assert.True(Economy.GenerateAndEquipFirstBow(125));
        // A power of 125 is below the step to a second arrow. The bow goes straight to its slot,
        // so the chest stays empty.
        Assert.Equal((125, 1, 44_000_125, 0), (Logic.Bow, Logic.Arrow, Logic.Slot4, Economy.chest.Count));
    }

    [Fact]
    public void Without_settings_nothing_drops()
    {
        Economy.dropRewardSettings = null;
        Economy.GenerateChest(0, 0, false);
        Assert.Empty(Economy.chest);
    }
}
