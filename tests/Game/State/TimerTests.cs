/*
 * Moves a wall clock by hand to check what Logic does with time: timers, daily and interval
 * counters, falling prices and booster time, along with the measuring of time away. The state lies
 * in the preferences, and Logic caches what it reads. Tests therefore seed it with Stored, or call
 * ResetRuntimeCaches to act out a restart, before they move the clock and read again.
 */
using System.Globalization;

namespace Dunmere.Tests;

public sealed class TimerTests : StateTest
{
    [Theory]
    [InlineData("en-US")]
    [InlineData("de-DE")]
    [InlineData("ja-JP")]
    public void A_timer_runs_down_and_survives_a_restart_in_the_player_s_culture(string culture)
    {
        var before = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo(culture);
        try
        {
            Logic.SetTimer("rest", 5);
            // The end is stored as text in the player's culture, 12:05 for a timer of 5 minutes,
            // and must be read back by the same rules. The three cultures order day, month and
            // year differently.
            Assert.Equal(new DateTime(2026, 3, 5, 12, 5, 0).ToString("G"), Prefs.GetString("rest"));
            Logic.ResetRuntimeCaches();
            Wall.Advance(TimeSpan.FromMinutes(2));
            Assert.Equal(TimeSpan.FromMinutes(3), Logic.GetTimer("rest"));
            Wall.Advance(TimeSpan.FromMinutes(4));
            // Six minutes into a timer of five, the rest is zero and not minus one.
            Assert.Equal(TimeSpan.Zero, Logic.GetTimer("rest"));
        }
        finally
        {
            // The culture outlives the method unless it is put back, and would change how later
            // code on this thread writes dates.
            CultureInfo.CurrentCulture = before;
        }
    }

    [Fact]
    public void Cleared_and_unreadable_timers_have_run_out()
    {
        Stored(("odd", "half past never"));
        Logic.SetTimer("rest", 5);
        Logic.ClearTimer("rest");
        Assert.Equal((TimeSpan.Zero, TimeSpan.Zero), (Logic.GetTimer("rest"), Logic.GetTimer("odd")));
        // Reads the bad text a second time, to show that it is warned about once.
        Assert.Equal(TimeSpan.Zero, Logic.GetTimer("odd"));
        Assert.Single(Lines, line => line.Level == LogLevel.Warning);
    }

    [Fact]
    public void Daily_counters_start_again_each_utc_day()
    {
        // The day is stored as year, month and day in one number, here yesterday, so the 3 no
        // longer counts. The second counter has no day: its 2 is taken as today's.
        Stored(("ads_dailyCounterDay", 20260304), ("ads_dailyCounterCount", 3), ("old_dailyCounterCount", 2));
        Assert.Equal((0, 1, 2), (Logic.GetDailyCounter("ads"), Logic.IncrementDailyCounter("ads"), Logic.GetDailyCounter("old")));
        // With a count of 1, a limit of 1 is reached but a limit of 0 is not.
        Assert.Equal((false, true), (Logic.IsDailyCounterReached("ads", 0), Logic.IsDailyCounterReached("ads", 1)));
        // Noon plus 12 hours is exactly midnight, the first moment of the next UTC day.
        Wall.Advance(TimeSpan.FromHours(12));
        Assert.Equal((0, 0), (Logic.GetDailyCounter("ads"), Logic.GetDailyCounter("old")));
    }

    [Fact]
    public void Interval_counters_start_again_after_their_hours()
    {
        Assert.Equal(1, Logic.IncrementIntervalCounter("ads", 24));
        Wall.Advance(TimeSpan.FromHours(23));
        Assert.Equal(2, Logic.IncrementIntervalCounter("ads", 24));
        // 25 hours after the first increment but 2 after the second: the interval runs from the
        // first, and later increments don't extend it.
        Wall.Advance(TimeSpan.FromHours(2));
        Assert.Equal((0, false), (Logic.GetIntervalCounter("ads", 24), Logic.IsIntervalCounterReached("ads", 1, 24)));
    }

    [Theory]
    [InlineData("yesterday")]
    [InlineData("NaN")]
    public void A_damaged_interval_start_counts_as_never_started(string start)
    {
        Stored(("ads_intervalCounterTs", start), ("ads_intervalCounterCount", 5));
        // Gives 1 and not 6, since the old count goes with its start. A good start is written too,
        // so the next call gives 2 without another warning.
        Assert.Equal(1, Logic.IncrementIntervalCounter("ads", 24));
        Assert.Equal(2, Logic.IncrementIntervalCounter("ads", 24));
        Assert.Single(Lines, line => line.Level == LogLevel.Warning);
    }

    [Fact]
    public void Prices_fall_one_step_on_each_day_of_play()
    {
        Stored(("PriceLevelCurrent", 3), ("PriceMagicCurrent", 0), ("PriceGamblerCurrent", 3));
        Logic.ApplyDailyPriceDecay();
        // The second call on the same day changes nothing, a price level of 0 stays 0, and the
        // gambler's price is not part of this.
        Logic.ApplyDailyPriceDecay();
        Assert.Equal((2, 0, 3), (Logic.PriceLevelCurrent, Logic.PriceMagicCurrent, Logic.PriceGamblerCurrent));
        // Seven days away still cost one step, from 2 to 1, not seven.
        Wall.Advance(TimeSpan.FromDays(7));
        Logic.ApplyDailyPriceDecay();
        Assert.Equal(1, Logic.PriceLevelCurrent);
    }

    [Fact]
    public void A_high_booster_count_in_any_slot_once_meant_a_purchase()
    {
        // A count of 5 in this slot is taken as a purchase and becomes 10, stored under
        // newDoubleDamageCount; a count of 4 is not.
        Stored(("new2DoubleDamageCount", 5), ("DoubleHPCount", 4));
        Logic.MigrateLegacyPermanentBoosterCounts();
        Assert.Equal((true, false, 10, 4), (Logic.Iap1, Logic.Iap2, Logic.DoubleDamageCount, Logic.DoubleHPCount));
        Assert.Equal(10, Prefs.GetInt("newDoubleDamageCount"));
        // Now 9 would be high enough, but the migration has already run and doesn't judge again.
        Stored(("DoubleHPCount", 9));
        Logic.MigrateLegacyPermanentBoosterCounts();
        Assert.False(Logic.Iap2);
    }

    [Fact]
    public void Boosters_can_be_moved_ahead_of_the_clock()
    {
        Logic.AddBoosterTimeOffset(90);
        // A negative offset is ignored: 90 remains, not 85, and it outlasts the cache reset
        // because it is stored.
        Logic.AddBoosterTimeOffset(-5);
        Logic.ResetRuntimeCaches();
        Assert.Equal(Clock.Now.AddSeconds(90), Logic.GetBoosterNow());
    }

    [Fact]
    public void The_time_away_is_told_from_both_formats()
    {
        var then = Clock.UtcNow;
        var text = DunmereLifecycleTimestamp.Serialize(then);
        Assert.Equal("2026-03-05T12:00:00.0000000Z", text);
        Assert.True(DunmereLifecycleTimestamp.TryGetElapsedSeconds(text, then.AddHours(1), out var seconds));
        Assert.Equal(3600, seconds);
        // The older format is local time in the current culture. A moment before the stored one
        // still succeeds and gives negative seconds, so callers must expect them.
        Assert.True(DunmereLifecycleTimestamp.TryGetElapsedSeconds(then.ToLocalTime().ToString("G"), then.AddMinutes(-1), out seconds));
        Assert.Equal(-60, seconds);
        Assert.False(DunmereLifecycleTimestamp.TryGetElapsedSeconds("soon", then, out _));
    }

    [Fact]
    public void An_interval_that_began_in_the_future_begins_now()
    {
        Logic.IncrementIntervalCounter("ads", 24);
        // The start now lies ten years ahead. The count of 1 is kept but its start moves to the
        // present, so 25 hours later it has run out instead of lasting for years.
        Wall.Advance(TimeSpan.FromDays(-3650));
        Assert.Equal(1, Logic.GetIntervalCounter("ads", 24));
        Wall.Advance(TimeSpan.FromHours(25));
        Assert.Equal(0, Logic.GetIntervalCounter("ads", 24));
    }
}
