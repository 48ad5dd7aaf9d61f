/*
 * Covers glamour chests from the boss or set that gives them to their upgrade with crystals or an
 * ad. A granted chest lies on the board and is saved, and whether it can be upgraded is drawn
 * once, when it is granted. Granting needs the hall to be found but works without the glamour
 * config, whereas opening a chest needs the config. Upgrades remember how they were paid for, so
 * that a repeated reward can be told from a second payment.
 */
namespace Dunmere.Tests;

public sealed class GlamourChestTests : OfferTest
{
    /// <summary>
    /// The hall has to be found and the config set before a boss can leave a chest with the usual
    /// weights.
    /// </summary>
    public GlamourChestTests()
    {
        Logic.FoundComode = true;
        Start(economy => economy.glamourConfig = new GlamourHallConfig());
    }

    /// <summary>
    /// The draw runs from 0 to 99, and 85 is the first that allows an upgrade, which leaves fifteen
    /// numbers.
    /// </summary>
    [Theory]
    [InlineData(84, false)]
    [InlineData(85, true)]
    public void Fifteen_of_a_hundred_boss_chests_can_be_made_better(int roll, bool canUpgrade)
    {
        Draws(roll);
        Assert.True(Economy.TryGrantBossGlamourChest(4));
        Assert.Equal(["0..100"], Drawn);
        Assert.Equal(canUpgrade, DataManager.IsUpgradeableVintageGlamourChest(Economy.chest[0]));
        // Starting again proves that the answer is saved with the chest and not drawn anew.
        Assert.Equal(canUpgrade,
            Start(economy => economy.glamourConfig = new GlamourHallConfig()).CanUpgradeGlamourChestWithCrystals(Economy.chest[0]));
    }

    [Fact]
    public void No_boss_leaves_a_chest_before_the_hall_is_found()
    {
        Logic.FoundComode = false;
        Assert.False(Economy.TryGrantBossGlamourChest(4));
        Logic.FoundComode = true;
        (Economy.glamourConfig!.bossChests.vintageWeight, Economy.glamourConfig.bossChests.crystalWeight) = (0, 0);
        Assert.False(Economy.TryGrantBossGlamourChest(4));
    }

    [Fact]
    public void A_boss_leaves_his_chest_also_while_the_collection_cannot_be_read()
    {
        var economy = Start(economy => economy.glamourConfig = null);
        Assert.True(economy.TryGrantBossGlamourChest(4));
        // The chest must stay on the board when it cannot be opened, or the player would lose it.
        Assert.False(economy.ClaimGlamourChestAt(0, GlamourChestType.Vintage, ""));
        Assert.Equal(LootItemKind.GlamourChest, Assert.Single(Logic.GetChestItems()).kind);
    }

    [Fact]
    public void Crystals_make_a_chest_better_once()
    {
        // A draw of 99 makes the chest one that can be upgraded.
        Draws(99);
        Economy.TryGrantBossGlamourChest(4);
        Logic.Crystals = 3;
        Assert.False(Economy.UpgradeGlamourChestWithCrystals(0));
        Logic.Crystals = 6;
        Assert.True(Economy.UpgradeGlamourChestWithCrystals(0));
        Assert.False(Economy.UpgradeGlamourChestWithCrystals(0));
        // The price is 4: three crystals were too few, and six leave 2. The refused second try
        // costs nothing.
        Assert.Equal((2, 4), (Logic.Crystals, Logic.CrystalsSpentGlamour));
        Assert.Equal(GlamourChestType.Crystal, Logic.GetChestItems()[0].glamourChest!.type);
        // A reward that arrives twice is no failure, another way to pay for the same chest is.
        Assert.Equal((true, false), (Economy.UpgradeGlamourChestAt(0, "crystals"), Economy.UpgradeGlamourChestAt(0, "ads")));
    }

    [Fact]
    public void An_ad_that_ends_after_its_chest_is_gone_is_forgotten()
    {
        Stored(("GlamourChestPendingRewardedId", "gone"));
        Economy.ClaimPendingRewardedGlamourChestUpgrade();
        Assert.False(Prefs.Has("GlamourChestPendingRewardedId"));
    }

    [Fact]
    public void A_set_lays_each_of_its_chests_once()
    {
        Assert.True(Economy.AddCollectionSetRewardChests(" knights ", 1, 2, GlamourChestType.Crystal));
        Assert.False(Economy.AddCollectionSetRewardChests(" knights ", 1, 2, GlamourChestType.Crystal));
        // The set's name is trimmed before it enters the id. The chest numbered 1 comes before 0,
        // because a later chest is laid in front.
        Assert.Equal(["glamour_set_knights_1_1_crystal", "glamour_set_knights_1_0_crystal"],
            Economy.chest.Select(item => item.glamourChest!.id));
    }
}
