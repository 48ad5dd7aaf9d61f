/*
 * Covers the quest system: progress and claims, daily and weekly resets, the stored record, the
 * draw of sets and the debug tools. Most tests place a QuestManager, raise events on the static
 * QuestEventBus and read the manager's lists. Placing a second manager stands for a restart,
 * because the two share nothing but the preferences. The clock begins at noon UTC on Monday 5
 * January 2026, and the dates and ticks below are reckoned from there.
 */
using System.Globalization;

namespace Dunmere.Tests.Retention;

public sealed class QuestTests : RetentionTest
{
    private const string Key = "QuestSystem.Save::slot_default";

    /// <summary>
    /// Builds new quest objects at each call, so that progress seen in a second manager can only
    /// come from the stored record. Quests a and w both count "kill", with 10 and 50 needed, and b
    /// needs one "loot".
    /// </summary>
    private static QuestManager Manager() => new()
    {
        dailySet = Set("day", Task("a", amount: 10), Task("b", "loot")),
        weeklySet = Set("week", Task("w", amount: 50, type: QuestType.Weekly)),
    };

    private static string Ids(IEnumerable<QuestState> states) => string.Join(' ', states.Select(state => state.questId));

    [Fact]
    public void Events_finish_quests_and_each_reward_is_paid_once_also_after_a_restart()
    {
        var quests = Place(Manager());
        quests.OnQuestProgressed += state => Seen.Add($"{state.questId} {state.progress[0].currentAmount}");
        quests.OnQuestCompleted += state => Seen.Add($"{state.questId} done");
        quests.OnSetCompleted += type => Seen.Add($"{type} done");
        QuestEventBus.Raise("kill", 8);
        Assert.False(quests.ClaimQuest("a"));
        QuestEventBus.Raise("kill", 5);
        Assert.False(quests.ClaimSetReward(QuestType.Daily));
        QuestEventBus.Raise("loot", 1);
        QuestEventBus.Raise("loot", 1);
        // Progress stops at the amount needed: 8 and 5 kills bring a to 10, while w goes on to 13.
        // The second "loot" finds b finished and is not reported.
        Assert.Equal(["a 8", "w 8", "a 10", "a done", "w 13", "b 1", "b done", "Daily done"], Seen);
        Assert.True(quests.ClaimQuest("a") && quests.ClaimSetReward(QuestType.Daily));

        quests = Place(Manager());
        // Each call must return false for the next to be made, so reaching z, and its warning,
        // proves that both repeated claims were refused.
        Assert.False(quests.ClaimQuest("a") || quests.ClaimSetReward(QuestType.Daily) || quests.ClaimQuest("z"));
        Assert.True(quests.ClaimQuest("b"));
        Assert.Equal((20, 3), (Logic.CoinsEarnedQuests, Logic.Crystals));
        Assert.Equal(["[QuestSystem] Quest not found: z"], Warnings);
    }

    /// <summary>
    /// Days change at midnight UTC and weeks on Monday: 22 January is a Thursday, so the next
    /// weekly reset is the 26th. The last case sets the clock back to Sunday 4 January, which also
    /// resets both sets.
    /// </summary>
    [Theory]
    [InlineData("2026-01-05 23:59:59", "", "01-06", "01-12")]
    [InlineData("2026-01-06 00:00:00", "Daily", "01-07", "01-12")]
    [InlineData("2026-01-11 23:59:59", "Daily", "01-12", "01-12")]
    [InlineData("2026-01-12 00:00:00", "Daily Weekly", "01-13", "01-19")]
    [InlineData("2026-01-22 09:00:00", "Daily Weekly", "01-23", "01-26")]
    [InlineData("2026-01-04 12:00:00", "Daily Weekly", "01-05", "01-05")]
    public void Another_day_or_week_brings_fresh_quests_also_while_the_game_stands_still(string now, string reset, string day, string week)
    {
        var quests = Place(Manager());
        quests.OnSetReset += type => Seen.Add($"{type}");
        QuestEventBus.Raise("kill", 50);
        QuestEventBus.Raise("loot", 1);
        quests.ClaimSetReward(QuestType.Daily);
        quests.ClaimSetReward(QuestType.Weekly);
        // With the game's own time stopped, only the clock can bring about the reset.
        Clock.TimeScale = 0;
        Time.Set(DateTime.Parse(now, CultureInfo.InvariantCulture));
        Pass(default);
        Assert.Equal(reset, string.Join(' ', Seen));
        foreach (var type in new[] { QuestType.Daily, QuestType.Weekly })
        {
            // A set that was not reset must still be complete and claimed, and one that was reset
            // must be neither.
            var isKept = !Seen.Contains($"{type}");
            Assert.Equal((isKept, isKept), (quests.IsSetComplete(type), quests.IsSetRewardClaimed(type)));
        }
        Assert.Equal($"{day} {week}", $"{quests.GetNextDailyResetTimeUtc():MM-dd} {quests.GetNextWeeklyResetTimeUtc():MM-dd}");
    }

    /// <summary>
    /// The text is compared whole, so a renamed or reordered field fails here before it makes
    /// stored records unreadable. An amount of 0 is stored as 1. The reset ticks are midnight of 5
    /// January, and startedAtTicks is twelve hours later.
    /// </summary>
    [Fact]
    public void The_record_keeps_its_stored_form()
    {
        Place(new QuestManager { dailySet = Set("day", Task("a", amount: 0)) });
        Assert.Equal("""
            {"dailyQuests":[{"questId":"a","questType":0,"progress":[{"eventKey":"kill","currentAmount":0,"requiredAmount":1}],
            "isCompleted":false,"isClaimed":false,"startedAtTicks":639032112000000000}],"weeklyQuests":[],
            "currentDailySetId":"day","currentWeeklySetId":"","usedDailySetIds":[],"usedWeeklySetIds":[],
            "lastDailyResetTicks":639031680000000000,"lastWeeklyResetTicks":639031680000000000,
            "dailySetRewardClaimed":false,"weeklySetRewardClaimed":false}
            """.ReplaceLineEndings(""), Prefs.GetString(Key));
    }

    /// <summary>
    /// Text that is no JSON is replaced by fresh quests, with a warning and a copy under
    /// ".damaged". Impossible reset times lead to an ordinary reset without a warning. In the last
    /// record the day is current, so it is kept, but the null and the repeated x are dropped.
    /// </summary>
    [Theory]
    [InlineData("""{"dailyQuests":[{""", "a b", 1, true)]
    [InlineData("""{"lastDailyResetTicks":-7,"lastWeeklyResetTicks":9000000000000000000,"dailyQuests":[{"questId":"x"}]}""",
        "a b", 0, false)]
    [InlineData("""{"lastDailyResetTicks":639031680000000000,"dailyQuests":[null,{"questId":"x","progress":[null]},{"questId":"x"}]}""",
        "x", 1, false)]
    public void A_bad_record_stops_no_quest(string stored, string ids, int warnings, bool isKeptAside)
    {
        Prefs.SetString(Key, stored);
        // The first manager repairs and saves, and the one placed below must read back a sound
        // record.
        Place(Manager());
        QuestEventBus.Raise("kill", 1);
        Assert.Equal(ids, Ids(Place(Manager()).DailyQuests));
        Assert.Equal(warnings, Warnings.Length);
        Assert.Equal(isKeptAside ? stored : "", Prefs.GetString(Key + ".damaged"));
        Assert.None(Errors);
    }

    [Fact]
    public void The_record_of_an_older_version_goes_to_the_first_slot_that_asks_and_to_no_other()
    {
        Prefs.SetString("QuestSystem.Save", """{"lastDailyResetTicks":639031680000000000,"dailyQuests":[{"questId":"old"}]}""");
        // Asking with both flags false neither returns the old record nor uses it up, as the
        // manager of the same slot still receives it afterwards.
        Assert.Equal("", PreferenceQuestPersistence.GetSaveRawForSlot("new", null, false, false));
        Logic.progressSlot = "new";
        Assert.Equal("old", Ids(Place(Manager()).DailyQuests));
        Logic.progressSlot = "";
        Assert.Equal("a b", Ids(Place(Manager()).DailyQuests));
    }

    [Fact]
    public void The_draw_is_the_one_that_every_device_makes()
    {
        var generator = new SubtractiveGenerator(42);
        Assert.Equal([668, 140, 125, 522, 168], Enumerable.Range(0, 5).Select(_ => generator.Next(0, 1000)));
        // The smallest int is among the seeds because it has no positive counterpart. Both
        // generators advance with each draw, so one difference would carry on into the later ones.
        foreach (var seed in new[] { 0, 7, 161_803_399, int.MaxValue - 1, int.MinValue })
        {
            IChanceSource ours = new SubtractiveGenerator(seed), reference = new SeededChance(seed);
            for (var draw = 2; draw < 200; draw++) Assert.Equal(reference.Next(0, draw), ours.Next(0, draw));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_day_of_a_fortnight_repeats_and_looks_are_asked_for_only_once_they_are_found(bool hasHall)
    {
        Logic.FoundComode = hasHall;
        var quests = Place(QuestManager.Authored()!);
        // The time passes in the loop's last part, after the list is noted, so the first entry is
        // the day of the start.
        for (var day = 0; day < 34; day++, Pass(Hours(24))) Seen.Add(Ids(quests.DailyQuests));
        Assert.Distinct(Seen.Take(14));
        Assert.Equal(hasHall, Seen.Exists(ids => ids.Contains("daily_new_look")));
        // Each day's list must equal one authored set as a whole, in its order, and not a mixture
        // of several.
        var sets = QuestCatalog.Authored()!.dailySets.ConvertAll(set => string.Join(' ', set.questIds));
        Assert.All(Seen, ids => Assert.Contains(ids, sets));
    }

    [Fact]
    public void A_quest_for_more_looks_than_are_left_is_held_back()
    {
        Logic.FoundComode = true;
        StartGameInHub();
        // The number left is read from the running game, so the limit is tested at its edge:
        // asking for exactly that many is allowed, and one more is blocked.
        var left = GlamourSystem.GetMissingUnlockedItemCount(GlamourSlotType.Cape);
        Assert.False(GlamourQuests.IsBlocked(Task("Cosmetic_a", "cosmetic_unlock_cloak", left)));
        Assert.True(GlamourQuests.IsBlocked(Task("Cosmetic_b", "cosmetic_unlock_cloak", left + 1)));
    }

    [Fact]
    public void While_the_collection_cannot_be_read_nobody_is_asked_for_what_he_may_have()
    {
        Logic.FoundComode = true;
        // The added character makes the catalogue unreadable. How many looks are missing is then
        // unknown, so a quest to unlock one is blocked, while one to equip a look is not.
        BrokenAssetTests.Spoil(GlamourCatalog.File, text => text + "?");
        StartGameInHub(640, 360);
        Assert.True(GlamourQuests.IsBlocked(Task("cosmetic_a", "cosmetic_unlock_any")));
        Assert.False(GlamourQuests.IsBlocked(Task("cosmetic_b", "cosmetic_equip")));
    }

    [Fact]
    public void When_every_set_is_blocked_single_quests_are_drawn()
    {
        // FoundComode is not set here, so cosmetic quests are blocked and the only set falls away.
        // From the pool the null and the cosmetic entry are skipped, and the reward is the pool's
        // own.
        var quests = Place(new QuestManager
        {
            dailySetPool = new() { sets = [Set("looks", Task("cosmetic_hat"))] },
            dailyPool = new() { quests = [Task("a"), null, Task("cosmetic_cape"), Task("b")], completionRewards = [Pay(77)] },
        });
        Assert.Equal(["a", "b"], quests.DailyQuests.Select(state => state.questId).Order());
        Assert.Equal(77, quests.GetCompletionRewards(QuestType.Daily)![0]!.amount);
    }

    [Fact]
    public void A_list_that_is_shorter_than_its_set_is_topped_up_with_quests_that_pay_the_same()
    {
        var (active, hard) = (Set("active", Task("a")), Task("hard"));
        hard.difficulty = 3;
        Place(new QuestManager { dailySetPool = new() { sets = [active] } });
        // The stored list has one quest, while its set now has four. Of the other set, rich pays a
        // different sum and the cosmetic and weekly ones do not qualify. Hard comes after even,
        // although it stands earlier in its set.
        active.quests.AddRange(Task("b"), Task("c"), Task("d"));
        var other = Set("other", Task("rich", coins: 99), hard, Task("cosmetic"), Task("weekly", type: QuestType.Weekly), Task("even"));
        Assert.Equal("a even hard", Ids(Place(new QuestManager { dailySetPool = new() { sets = [other, active] } }).DailyQuests));
    }

    [Theory]
    [InlineData("b", "quests[1] needs a questId of its own")]
    [InlineData("renamed", "dailySets[0] names 'a'")]
    public void A_mistake_in_the_catalogue_names_its_place(string firstId, string mistake)
    {
        var catalog = new QuestCatalog
        {
            quests = [Task("a", "fight_battle"), Task("b", "fight_battle")], dailySets = [new() { setId = "day", questIds = ["a", "b"] }],
        };
        // Passing once before the change shows that the message below comes from the new id alone:
        // "b" repeats the second quest, and "renamed" leaves the set naming an unknown one.
        catalog.Check();
        catalog.quests[0].questId = firstId;
        Assert.Contains(mistake, Assert.Throws<InvalidDataException>(catalog.Check).Message);
    }

    [Fact]
    public void A_tester_moves_a_shared_clock_once_and_it_keeps_its_time()
    {
        var clock = new SimulatedTimeProvider { persistState = true, autoTick = false };
        var (quests, daily) = (Manager(), new DailyRewardManager { track = new() { loopPool = Days(1, 2, 3) } });
        quests.timeProviderComponent = daily.timeProviderComponent = clock;
        var list = new QuestMenuDebug { dailyText = new() };
        var controls = new QuestDebugTimeControls { questManager = quests, dailyRewardManager = daily, hoursStep = 0 };
        Open(new SceneObject("Tools") { Components = { quests, daily, clock, list, controls } });
        QuestEventBus.Raise("loot", 1);
        list.ClaimAllCompleted();
        Assert.Equal("a | progress [kill: 0/10]\nb | done (claimed) [loot: 1/1]\n[In progress]", list.dailyText.Text);

        controls.DebugAdvanceSimulatedDay();
        controls.DebugAdvanceSimulatedHour();
        Assert.Equal((false, 1), (quests.DailyQuests[1].isCompleted, daily.GetCurrentDayIndex()));
        // Two managers share the clock, yet the day is added once: 24 hours and then one more,
        // although hoursStep is 0. A new provider reads the same time from the stored state.
        Assert.Equal(Clock.UtcNow.AddHours(25), Place(new SimulatedTimeProvider { persistState = true, autoTick = false }).UtcNow);
    }
}
