namespace Dunmere.Tests.Retention;

public sealed class DailyTrackTests : RetentionTest
{
    private const string Key = "DailyRewardSystem.Save";

    private static DailyRewardManager Manager() => new() { track = new() { initialPool = Days(1, 2, 3), loopPool = Days(7) } };

    /// <summary>What the free lane pays now.</summary>
    private static int Claim(DailyRewardManager daily)
    {
        var before = Logic.Coins;
        daily.ClaimFree();
        return Logic.Coins - before;
    }

    [Theory]
    [InlineData(0, 7, "loopPool is empty")]
    [InlineData(1, int.MaxValue, "poolCycleLength is more than")]
    public void A_track_that_would_end_or_fill_the_memory_is_refused_by_its_field(int days, int cycle, string complaint)
    {
        var track = new DailyRewardTrack { loopPool = Days([.. Enumerable.Repeat(5, days)]), poolCycleLength = cycle };
        Assert.StartsWith("assets/settings/daily_rewards.json: " + complaint, Assert.Throws<InvalidDataException>(track.Check).Message);
    }

    [Theory]
    [InlineData(true, false, 0, "1 2 7 8 9 7 8 9")]
    [InlineData(true, true, 4, "1 2 8 9 7 9 7 8")]
    [InlineData(false, false, 0, "1 2 2 2 2 2 2 2")]
    public void The_first_days_come_once_and_then_the_loop(bool loops, bool shuffles, int length, string paid)
    {
        var track = new DailyRewardTrack
        {
            initialPool = Days(1, 2), loopPool = Days(7, 8, 9), loop = loops, shuffleOnLoop = shuffles, poolCycleLength = length,
        };
        var chance = new ScriptedChance(0, 0, 0, 0, 0, 0, 0, 0);
        for (var day = 0; day < 8; day++, Time.Advance(Hours(24)))
        {
            var daily = Place(new DailyRewardManager { track = track, random = chance });
            Seen.Add($"{Claim(daily) + Claim(daily)}");
        }
        Assert.Equal(paid, string.Join(' ', Seen));
    }

    [Fact]
    public void A_week_away_costs_only_the_day_that_was_left_lying()
    {
        var daily = Place(Manager());
        Pass(Hours(7 * 24));
        Pass(Hours(1));
        Assert.Equal((1, Hours(11)), (daily.GetCurrentDayIndex(), daily.GetTimeToNextReset()));
        Assert.False(daily.ClaimFree(0) || daily.ClaimFree(2));
        daily.allowClaimPastFree = true;
        Assert.True(daily.ClaimFree(0));
        Assert.Equal(2, Claim(daily));
    }

    [Fact]
    public void A_claim_in_the_first_seconds_of_a_day_is_for_that_day()
    {
        var daily = Place(Manager());
        daily.ClaimFree();
        Assert.False(daily.ClaimPremium());
        daily.UnlockPremium();
        Time.Advance(Hours(12));
        Assert.True(daily.ClaimPremium());
        Assert.Equal((201, 2), (Logic.CoinsEarnedDaily, Claim(daily)));
    }

    [Fact]
    public void A_rolling_track_counts_from_the_last_claim()
    {
        var daily = Manager();
        (daily.useRollingInterval, daily.rewardHandlerComponent) = (true, new DailyRewardDebugHandler());
        Place(daily).UnlockPremium();
        Pass(Hours(100));
        Assert.Equal((0, TimeSpan.Zero), (daily.GetCurrentDayIndex(), daily.GetTimeToNextReset()));
        daily.ClaimFree();
        Pass(Hours(8));
        daily.ClaimPremium();
        Pass(Hours(23));
        Assert.Equal((0, Hours(1)), (daily.GetCurrentDayIndex(), daily.GetTimeToNextReset()));
        Pass(Hours(1));
        Assert.Equal((1, 0), (daily.GetCurrentDayIndex(), Logic.Coins));
        Assert.Contains(Lines, line => line.Message == "[DailyReward] Grant: SoftCurrency 100 ()");
    }

    [Theory]
    [InlineData("{\"currentDayIndex\":", 1, 1)]
    [InlineData("""{"currentDayIndex":99,"activePoolIndices":[0,5],"activeFromInitial":[true,true],"initialCursor":3}""", 3, 0)]
    [InlineData("""{"currentDayIndex":-4,"activePoolIndices":[0],"initialCursor":-1,"dayStates":[null],"lastClaimDateTicks":-9}""", 1, 0)]
    public void A_bad_record_is_mended_or_replaced(string stored, int pays, int warnings)
    {
        Prefs.SetString(Key, stored);
        Place(Manager());
        Assert.Equal((pays, warnings), (Claim(Place(Manager())), Warnings.Length));
        Assert.Equal(warnings > 0 ? stored : "", Prefs.GetString(Key + ".damaged"));
    }

    [Theory]
    [InlineData("""{"currentDayIndex":1,"lastClaimDateTicks":9}""", """{"currentDayIndex":2}""", true)]
    [InlineData("""{"lastClaimDateTicks":9}""", """{"lastClaimDateTicks":8,"premiumUnlocked":true}""", false)]
    [InlineData("""{"dayStates":[{}]}""", """{"premiumUnlocked":true}""", true)]
    [InlineData("""{"trackId":"first"}""", """{"trackId":"second"}""", false)]
    [InlineData("{", "{}", true)]
    public void Of_the_records_that_slots_once_had_the_furthest_is_adopted_once(string first, string second, bool takesSecond)
    {
        Prefs.SetString(Key + "::slot_default", first);
        Prefs.SetString(Key + "::slot_new2", second);
        var persistence = new PreferenceDailyRewardPersistence(null);
        persistence.Load();
        Assert.Equal(takesSecond ? second : first, Prefs.GetString(Key));
        persistence.Clear();
        Assert.Null(persistence.Load());
    }

    [Theory]
    [InlineData(2, 0, "collected")]
    [InlineData(3, 0, "active fx")]
    [InlineData(3, 90, "active 01:30:00")]
    [InlineData(12, 0, "locker")]
    public void A_cell_of_the_old_calendar_shows_where_the_player_stands(int number, int minutes, string shown)
    {
        Logic.DailyReward = 3;
        Logic.SetTimer("day3reward", minutes);
        var cell = new DPDay
        {
            collected = new("collected"), active = new("active"), fx = new("fx"), locker = new("locker"), timer = new(),
        };
        Open(new SceneObject($"Day {number}") { Components = { cell } });
        SceneObject[] parts = [cell.collected, cell.active, cell.fx, cell.locker, cell.timer];
        Assert.Equal(shown, string.Join(' ', parts.Where(part => part.Active).Select(part => (part as Label)?.Text ?? part.Name)));
    }
}
