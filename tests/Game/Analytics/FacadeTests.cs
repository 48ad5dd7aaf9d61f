/*
 * The facade is called directly, and the name and payload of what it sends are compared as text in
 * Events. The constructor gives each test the same hero and stage in Logic, which the facade adds
 * to its payloads as context. The tests pin down the order of the fields, the fallbacks and the
 * limits of the buckets, so a changed field name or order shows up here.
 */
using System.Globalization;

namespace Dunmere.Tests;

public sealed class FacadeTests : GameTest
{
    private const string Hero = "hero_level=12;step_total=37;prestige_level=2;";

    /// <summary>
    /// The active level item counts from 0 and the stage from 1, so the 4 set here appears as
    /// stage_id=5 in the payloads below.
    /// </summary>
    public FacadeTests() => (Logic.LevelItemActive, Logic.Level, Logic.Step, Logic.PrestigeLevel) = (4, 12, 37, 2);

    /// <summary>
    /// For Arena and Level the number is the stage. For any other name, such as Bridge, it is the
    /// progression, and the stage is then the current one, 5.
    /// </summary>
    [Theory]
    [InlineData("Arena", "stage_id=9;", "type=arena;action=complete;stage_id=9;progression_id=;")]
    [InlineData("Level", "stage_id=9;", "type=level;action=complete;stage_id=9;progression_id=;")]
    [InlineData("Bridge", "progression_id=9;", "type=level;action=complete;stage_id=5;progression_id=9;")]
    public void Progress_is_told_in_the_old_and_in_the_unified_form(string name, string legacy, string unified)
    {
        DunmereAnalyticsEvents.ProgressionEventComplete(name, "9");
        Assert.Equal([("Complete_" + name, legacy + Hero), ("Progression_Level", unified + Hero)], Events.All);
    }

    [Fact]
    public void Spending_never_tells_of_less_than_nothing()
    {
        Open();
        // Spending 50 out of 30 keeps the amount but stops the balance at 0, and a spend of -5
        // counts as 0 and leaves 30. Without a place of its own the event takes the current one,
        // Test.
        DunmereAnalyticsEvents.TrackCoinsSpend("forge", 50, 30);
        DunmereAnalyticsEvents.TrackCrystalsSpend("skill", -5, 30, "ice", "popup");
        Assert.Equal([$"reason=forge;amount=50;balance_before=30;balance_after=0;stage_id=5;{Hero}location=Test;"], Events["CoinSpend"]);
        Assert.Equal(
            [$"reason=skill;amount=0;balance_before=30;balance_after=30;stage_id=5;{Hero}location=popup;target=ice;"],
            Events["CrystalSpend"]);
    }

    [Fact]
    public void A_rebirth_is_told_with_the_life_that_has_ended()
    {
        // Level 31 and step 80 are the values passed in, not the 12 and 37 that Logic holds,
        // because the rebirth has already replaced them when this is sent. Without a purchase the
        // days since the last one are -1.
        DunmereAnalyticsEvents.SendRebirthProfileSnapshot(31, 12, 80, 2, 3, 13);
        var payload = Assert.Single(Events["rebirth_profile_snapshot"]);
        Assert.Contains(
            ";days_since_last_purchase=-1;hero_level_before=31;stage_id_before=12;step_total_before=80;best_stage_before=13;"
            + "prestige_level_before=2;prestige_level_after=3;arena_stage_id=1;", payload);
        Assert.EndsWith(";ads_rewarded_30d=0;rewarded_count=0;ad_active_user=0;reason=rebirth;", payload);
    }

    /// <summary>
    /// The upper end belongs to its bucket: 30 minutes are still half an hour and 31 already fall
    /// under one hour, while 181 lie beyond the last bucket.
    /// </summary>
    [Theory]
    [InlineData(30, "hours_0.5")]
    [InlineData(31, "hours_1")]
    [InlineData(180, "hours_3")]
    [InlineData(181, "hours_3+")]
    public void Only_the_first_bosses_are_milestones(int minutes, string bucket)
    {
        (Logic.Time, Logic.AdsInterCount, Logic.AdsRewardedCount) = (minutes * 60, 10, 30);
        // Bosses 0 and 7 lie outside the milestones and send nothing, so only the event of boss 6
        // remains.
        foreach (var boss in (int[])[0, 6, 7]) DunmereAnalyticsEvents.AcquisitionBossMilestone(boss);
        Assert.Equal(
            [("Boss_6", $"boss_name=Boss_6;boss_time_passed={bucket};boss_interads_count=less_20;boss_rewardedads_count=more_30;")],
            Events.All);
    }

    [Fact]
    public void Numbers_below_zero_are_written_alike_on_every_system()
    {
        var before = CultureInfo.CurrentCulture;
        // Swedish may write the minus as another character than the plain hyphen, which would turn
        // -1 into a text that no reader of the payload expects.
        CultureInfo.CurrentCulture = new CultureInfo("sv-SE");
        try
        {
            Assert.Contains("gear_rarity=-1;equipment_slot=-1;", DataManager.BuildPaidGearPrestigePayload(new LootItemData(), -1));
        }
        finally
        {
            // The culture belongs to the thread, so it is put back even after a failure, or later
            // tests there would run in Swedish.
            CultureInfo.CurrentCulture = before;
        }
    }
}
