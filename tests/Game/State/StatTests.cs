/*
 * Pins the number series behind levels, cauldron and upgrades, the reading of odd stored values,
 * and the rounding and display of numbers. Most tests seed the store through Stored, which also
 * empties Logic's caches, and then read Logic. The series keep their place in the store, so the
 * order of calls is part of each expectation.
 */
namespace Dunmere.Tests;

public sealed class StatTests : StateTest
{
    /// <summary>
    /// Calls next one after another, and each call may move the stored series on.
    /// </summary>
    private static int[] Series(int count, Func<int> next) => [.. Enumerable.Range(0, count).Select(_ => next())];

    [Fact]
    public void Each_level_costs_more_than_the_last()
    {
        Stored(("XParrN", 1), ("XParrOld", 5));
        // False reads the present cost and moves nothing; true steps on. The gaps grow by 3: 8 to
        // 14 is 6, 14 to 23 is 9, 23 to 35 is 12.
        Assert.Equal(8, Logic.GetNextXP(false));
        Assert.Equal([14, 23, 35, 50, 68, 89, 113, 140], Series(8, () => Logic.GetNextXP(true)));
    }

    [Fact]
    public void The_cauldron_has_two_series_of_its_own()
    {
        Stored(("MAgicarrOld", 25), ("MAgicarrOldPoint", 5));
        // The elements are evaluated from left to right, so the present value is read before the
        // steps begin.
        Assert.Equal([25, 27, 31, 37, 45, 55, 67], [Logic.GetNextMagic(false), .. Series(6, () => Logic.GetNextMagic(true))]);
        Assert.Equal([5, 5, 5, 5, 5, 6, 7, 8, 9, 10, 12, 14, 16],
            [Logic.GetNextMagicPoint(false), .. Series(12, () => Logic.GetNextMagicPoint(true))]);
    }

    [Fact]
    public void Upgrades_follow_the_series_that_loot_is_sized_by()
    {
        Stored(("HP", 25), ("ATK", 8), ("DEF", 6));
        Assert.Equal([28, 31, 35, 40, 46, 53], Series(6, () => Logic.HP = Logic.GetNextHP()));
        // Starts at 2 because the stored attack of 8 is the series' value at 1. Each result is
        // stored back, as the next upgrade is worked out from it.
        for (var n = 2; n < 60; n++)
        {
            Assert.Equal(Logic.GetConcreteATK(n), Logic.ATK = Logic.GetNextATK());
            Assert.Equal(Logic.GetConcreteDEF(n), Logic.DEF = Logic.GetNextDEF());
        }
        Assert.Equal([9, 8, 11, 63, 5059], new[] { 0, 1, 2, 10, 100 }.Select(Logic.GetConcreteATK));
        Assert.Equal([12, 21, 30, 177, 15165], new[] { 1, 2, 3, 10, 100 }.Select(Logic.GetConcreteBOW));
    }

    [Fact]
    public void Odd_values_of_old_saves_are_read_by_their_own_rules()
    {
        Stored(("skill_7", 2), ("arenaNumber", -2), ("arenaCycleTier", -7), ("DailyReward", 31), ("tutorialReward_2", 2));
        // A 2 counts as true for a skill but not for a tutorial reward. A tier of -7 and a daily
        // reward of 31 fall back to 1, while the arena number keeps its -2.
        Assert.Equal((true, -2, 1, 1, false),
            (Logic.GetSkill(7), Logic.ArenaNumber, Logic.ArenaCycleTier, Logic.DailyReward, Logic.HasTutorialReward(2)));
        Assert.Equal((2f, 1, -1), (Logic.FrozenDurationSeconds, Logic.ArenaNumber = 1, Logic.BowIconIndex));
        Logic.FrozenDurationSeconds = -1;
        Assert.Equal(0, Logic.FrozenDurationSeconds);
    }

    [Fact]
    public void The_best_stage_only_rises()
    {
        Stored(("LevelItemAvailable", 7), ("MaxStageReached", 5));
        // Has to come first: reading LevelItemAvailable below lifts the stored 5 to 7.
        Assert.Equal(5, Logic.MaxStageReached);
        Assert.Equal((7, 7), (Logic.LevelItemAvailable, Logic.MaxStageReached));
        Logic.LevelItemAvailable = 3;
        Assert.Equal(7, Logic.MaxStageReached);
    }

    /// <summary>
    /// Rounding takes halves to the even neighbour, so 2.5 gives 2 and 3.5 gives 4. NaN becomes the
    /// minimum, and 3e9 stops at the largest int.
    /// </summary>
    [Theory]
    [InlineData(2.5, 0, 2, 2, 3)]
    [InlineData(3.5, 0, 4, 3, 4)]
    [InlineData(0.4, 1, 1, 1, 1)]
    [InlineData(double.NaN, 1, 1, 1, 1)]
    [InlineData(3e9, 0, int.MaxValue, int.MaxValue, int.MaxValue)]
    [InlineData(-0.7, -5, -1, 0, 0)]
    public void Stats_become_whole_numbers_within_bounds(double value, int minimum, int rounded, int cut, int raised) =>
        Assert.Equal((rounded, cut, raised), (CombatStatMath.RoundClamped(value, minimum),
            CombatStatMath.TruncateClamped(value, minimum), CombatStatMath.CeilClamped(value, minimum)));

    /// <summary>
    /// The unit is chosen before rounding, so 999.5 shows as 1000 without a K. Past the last unit
    /// the number itself grows.
    /// </summary>
    [Theory]
    [InlineData(-4, "0")]
    [InlineData(2.5, "2")]
    [InlineData(999, "999")]
    [InlineData(999.5, "1000")]
    [InlineData(1000, "1.00K")]
    [InlineData(1500, "1.50K")]
    [InlineData(2_500_000, "2.50M")]
    [InlineData(1e48, "1000.00Qtt")]
    public void Large_numbers_are_shown_short(double amount, string text) =>
        Assert.Equal(text, vendrel.Tools.ConvertCoins(amount));
}
