/*
 * Checks how settings objects turn a stage, level or distance into an amount, a price, an icon or
 * a multiplier. Each test fills one by hand and asks it directly; the only outside state set here
 * is Logic.PrestigeLevel and Chance.Source. The expected numbers mostly pin the edges, where a
 * lookup beyond a table ends at one of its entries instead of failing.
 */
namespace Dunmere.Tests;

public sealed class SettingsTests : StateTest
{
    private static LootLevelSettings.LevelRule Rule(int level, int coins) => new() { level = level, coinAmount = coins };

    [Theory]
    [InlineData(7, 5, new[] { 1, 5, 10 })]
    [InlineData(10, 10, new[] { 1, 5, 10 })]
    [InlineData(3, 1, new[] { 5, 1 })]
    [InlineData(7, 3, new[] { 1, 5, 3 })]
    [InlineData(0, 1, new[] { 1, 5 })]
    public void A_stage_follows_its_own_rule_or_the_last_listed_below_it(int stage, int rule, int[] listed)
    {
        // Each rule pays its own level in coins, so the amount names the rule that was picked.
        // List order decides, not size: stage 7 with 1, 5, 3 gets 3. Stage 0 lies below both its
        // rules and still gets 1.
        var settings = new LootLevelSettings { levels = [.. listed.Select(level => Rule(level, level))] };
        Assert.Equal(rule, settings.GetCoinAmount(stage, false, false));
    }

    [Fact]
    public void An_override_holds_until_the_first_rebirth()
    {
        var settings = new LootLevelSettings
        {
            levels = [new() { level = 4, coinAmount = 7, coinMultiplier = 1.5f, lootboxWeight = 9, coinChance = 0 }],
            firstPrestigeOverrides = [new() { level = 4, coinAmount = 50 }],
        };
        Assert.Equal((50, 9, 0),
            (settings.GetCoinAmount(4, false, false), settings.GetLootboxWeight(4), settings.GetCoinAmount(4, true, true)));
        // The override fits stage 4 alone, while the normal rule for 4 also serves stage 5.
        Assert.Equal(7, settings.GetCoinAmount(5, false, false));
        Logic.PrestigeLevel = 1;
        // 10.5 goes to the even neighbour.
        Assert.Equal(10, settings.GetCoinAmount(4, false, true));
    }

    [Fact]
    public void Level_ups_cost_more_tier_by_tier()
    {
        var settings = new LevelUpUpgradeSettings
        {
            tiers = [new() { maxLevel = 10, maxPrice = 100 }, new() { maxLevel = 20, maxPrice = 300 }],
        };
        Assert.Equal(0, settings.GetCostForLevel(10));
        settings.mode = LevelUpMode.Coins;
        // Within a tier the price climbs evenly from where the tier before ended: level 5 costs
        // 100 × 4/9 = 44, level 12 costs 100 + 200 × 1/9 = 122.
        Assert.Equal([0, 44, 100, 100, 122, 300, 300], new[] { 1, 5, 10, 11, 12, 20, 25 }.Select(settings.GetCostForLevel));
    }

    /// <summary>
    /// The last value checked is a negative price in the table, which comes out as 0.
    /// </summary>
    [Fact]
    public void Prices_past_the_table_stay_at_its_end() =>
        Assert.Equal([100, 100, 300, 0], new[] { -1, 0, 7 }.Select(new DropRewardSettings { coinsCosts = [100, 200, 300] }.GetCoinsCost)
            .Append(new DropRewardSettings { crystalsCosts = [-4] }.GetCrystalsCost(0)));

    [Theory]
    [InlineData(9, 2, 4)]
    [InlineData(3, 2, 4)]
    [InlineData(-1, 2, 4)]
    public void Levels_outside_all_icon_ranges_take_the_nearest_end(int level, int low, int high)
    {
        var ranges = new LootIconRanges { bow = new() { ranges = [new() { maxLevel = 5, minIcon = low, maxIcon = 99 }] } };
        Chance.Source = new ScriptedChance(high);
        Assert.True(ranges.TryPickIndex(LootItemType.Bow, level, high, out var index));
        Assert.Equal(high, index);
        Assert.False(ranges.TryPickIndex(LootItemType.Sword, level, high, out _));
    }

    [Fact]
    public void Replays_give_less_the_further_back_they_lie()
    {
        var settings = new ReplayXpPenaltySettings();
        settings.EnsureDefaults();
        Assert.Equal([1, 0.9f, 0.5f, 0.1f, 0.1f], new[] { 0, 1, 2, 3, 9 }.Select(settings.GetMultiplier));
        settings.minXpReplayMultiplier = 0.6f;
        // The raised minimum lifts 0.1 to 0.6 for experience only; the multiplier for skill point
        // kills stays at 0.5.
        Assert.Equal((0.6f, 0.5f, 1),
            (settings.GetMultiplier(3), settings.GetSkillPointKillMultiplier(3), settings.GetSkillPointKillMultiplier(0)));
        settings.rules = [new(1, 0.9f), new(3, 0.2f)];
        // A distance without a rule takes the nearest one before it, so 2 uses the rule for 1.
        Assert.Equal(0.9f, settings.GetMultiplier(2));
    }
}
