/*
 * Pins down how the forge rolls an item, when a crystal roll becomes a jackpot, and which counters
 * move. Draws scripts the random numbers and Drawn lists the ranges that were asked for, so the
 * order of draws is part of what is tested. The intro and jackpot counters live in Prefs and carry
 * over from one roll to the next, which is why tests store them first.
 */
namespace Dunmere.Tests;

public sealed class ForgeTests : EconomyTest
{
    private DropRewardSettings Settings => Economy.dropRewardSettings!;

    /// <summary>
    /// Sets the profile as the economy's crystalsReward and returns that same object. With a single
    /// weight for swords and none for extras, only power is left to vary; magicChance is either
    /// certain or impossible.
    /// </summary>
    private DropRewardSettings.RewardSettings Swords(bool magic = false) => Settings.crystalsReward = new()
    {
        swordWeight = 1,
        magicChance = magic ? 1 : 0,
        extra = new() { noneWeight = 1 },
    };

    [Fact]
    public void A_first_crystal_roll_is_the_better_of_two()
    {
        Stored(("Level", 10));
        var profile = Swords();
        // Two whole rolls of five draws each: the first gives 50, the second 60, and 60 is kept.
        // Both together raise the intro counter by one.
        Draws(0, 0, /* magic */ 0.5, 50, 0, /* again */ 0, 0, 0.5, 60, 0);
        var item = Economy.CreateGamblerLootItem(profile, out _)!;
        Assert.Equal((60, 1), (item.amount, Prefs.GetInt("CrystalIntroRollCount")));
        Assert.Equal(["0..1", "0..1", "f", "47..63", "0..1", "0..1", "0..1", "f", "47..63", "0..1"], Drawn);

        // At a count of 3 the intro is over, so five draws are enough and 50 stands.
        Stored(("CrystalIntroRollCount", 3));
        Draws(0, 0, 0.5, 50, 0);
        Assert.Equal(50, Economy.CreateGamblerLootItem(profile, out _)!.amount);
        // Coin rolls move nothing.
        Settings.coinsReward = new() { swordWeight = 1 };
        Chance.Source = new SeededChance(1);
        Economy.CreateGamblerLootItem(Settings.coinsReward, out _);
        Assert.Equal((3, 0), (Prefs.GetInt("CrystalIntroRollCount"), DataManager.GetCrystalJackpotCount()));
    }

    /// <summary>
    /// Each pair of draws brackets a chance: about 0.03 up to 9 misses, 0.05 from 10 and 0.25 from
    /// 20. The target of 30 stays out of reach, so the draw alone decides.
    /// </summary>
    [Theory]
    [InlineData(0, 0.029, true)]
    [InlineData(9, 0.031, false)]
    [InlineData(10, 0.049, true)]
    [InlineData(10, 0.051, false)]
    [InlineData(20, 0.249, true)]
    [InlineData(29, 0.251, false)]
    public void The_jackpot_grows_with_each_miss(int misses, double draw, bool hit)
    {
        Stored(("CrystalJackpotCount", misses), ("CrystalJackpotTarget", 30));
        Draws(draw);
        Assert.Equal(hit, Economy.ShouldTriggerCrystalJackpot(new() { enabled = true }));
    }

    [Fact]
    public void A_jackpot_is_certain_in_the_end_and_starts_anew()
    {
        Stored(("CrystalJackpotCount", 30), ("CrystalJackpotTarget", 40), ("CrystalIntroRollCount", 3), ("Level", 10));
        Settings.crystalJackpot = new() { enabled = true };
        // The stored target lies outside of the bounds: it is drawn anew, and reached.
        Draws(30, /* slot */ 0, 0, /* power */ 70, /* extra */ 0, 0.5, /* next target */ 22);
        var item = Economy.CreateGamblerLootItem(Swords(), out var magic)!;
        Assert.Equal(["20..36", "0..1", "0..1", "69..75", "0..3", "f", "20..36"], Drawn);
        Assert.Equal((4, "crit_coef", true), (item.rarity, item.extra!.key, magic));
        Assert.Equal((0, 22), (DataManager.GetCrystalJackpotCount(), Prefs.GetInt("CrystalJackpotTarget")));
    }

    [Fact]
    public void A_perk_makes_forge_items_stronger()
    {
        Economy.prestigePerkDatabase = Perk(PrestigePerkEffectKey.ForgeStrongerStats, 10);
        var sword = Gear(LootItemType.Sword, 55, extra: "hp_coef", value: 1.2f);
        Economy.ApplyPrestigeForgeBonus(sword);
        // Ten percent more makes 55 into 60.5, which ends as 60, and 1.2 into 1.32. The value has
        // to follow the amount: 11,000,000 + 60.
        Assert.Equal((60, 11_000_060, 1.32f), (sword.amount, sword.value, sword.extra!.value));
    }

    [Fact]
    public void A_roll_of_nothing_moves_no_counter()
    {
        Settings.crystalJackpot = new() { enabled = true };
        Settings.crystalsReward = new() { noneWeight = 1 };
        Chance.Source = new SeededChance(1);
        Assert.Null(Economy.CreateGamblerLootItem(Settings.crystalsReward, out _));
        Assert.Equal((0, 0), (DataManager.GetCrystalJackpotCount(), Prefs.GetInt("CrystalIntroRollCount")));
        Assert.False(Economy.GrantGamblerRewardsToList(Settings.crystalsReward, [], 4));
    }
}
