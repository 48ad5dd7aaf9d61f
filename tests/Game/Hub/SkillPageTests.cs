/*
 * Checks the skill page from three sides: what tiles and popup say, what activating and raising a
 * skill costs, and how the stored skills are read and written. Tests that need stored skills or
 * points set them before Open, because the game loads them as it starts. Afterwards they tap the
 * page or call SkillPopupMenu directly and compare Logic with the stored state. Activation takes
 * skill points and gives them back, while levels are paid for in coins and stay.
 */
namespace Dunmere.Tests;

/// <summary>Skills cost points while they are active, and their levels cost money.</summary>
public sealed class SkillPageTests : LootTest
{
    private const string StateKey = "SkillV2State";

    [Theory]
    [InlineData(0, "<sprite=2>+20%", "Attack")]
    [InlineData(1, "Freeze", "once for 2 s")]
    public void A_tile_says_what_its_skill_gives_while_it_is_still_closed(int skill, string effect, string description)
    {
        Open([]);
        Tap("hub_skills");
        var tile = Hub.skillSlots!.skills[skill].Tile;
        Assert.False(tile.IsOpen);
        // The first set must be contained in the second, so the tile may carry further labels.
        Assert.Superset(new HashSet<string> { effect, description },
            tile.AllWidgets<Label>(includeInactive: false).Select(label => label.Text).ToHashSet());
    }

    [Fact]
    public void A_tile_has_no_empty_line_where_its_skill_only_makes_a_spell_longer()
    {
        Open([]);
        Tap("hub_skills");
        // Compares names in the order of the skills, so a further tile without a foot would fail
        // as well.
        Assert.Equal(["Skill18", "Skill24"],
            Hub.skillSlots!.skills.Select(skill => skill.Tile).Where(tile => !tile.HasFoot).Select(tile => tile.Name));
    }

    /// <summary>How long such a spell lasts in the end, all active skills decide together.</summary>
    [Theory]
    [InlineData(1, "once for 2 s", "2 times for 2 s")]
    [InlineData(4, "once", "2 times")]
    [InlineData(18, "+3 s", "+4 s")]
    [InlineData(24, "+3 s", "+4 s")]
    [InlineData(35, "once", "2 times")]
    public void A_skill_says_what_it_adds_to_a_spell(int skill, string now, string next)
    {
        // Enough points for the popup to treat the skill as one within reach.
        Logic.SkillPointsTotal = 20;
        Open([]);
        Tap("hub_skills");
        ((Scroll)Interface.Find("SkillBoard")!).Center(Hub.skillSlots!.skills[skill].Tile, 0);
        // Gives the board time to come to rest, so that the tap meets the tile where it is drawn.
        Frames(25);
        Press(skill);
        var words = ((Widget)Menus.skillPopupMenu!.Object).AllWidgets<Label>(includeInactive: false).Select(label => label.Text).ToList();
        Assert.Superset(new HashSet<string> { $"Lv. 1: {now}", $"Lv. 2: {next}" }, words.ToHashSet());
    }

    [Fact]
    public void A_skill_that_was_learnt_before_the_start_has_golden_dots()
    {
        Logic.SkillPointsTotal = 1;
        // Version and state have to be stored before Open, which reads them on starting.
        SlotPrefs.SetInt("SkillSchemaVersion", 2);
        SlotPrefs.SetString(StateKey,
            """{"schemaVersion":2,"skills":[{"id":"legacy_skill_0","level":1,"unlockedInRun":true,"activeInRun":true}]}""");
        Open([]);
        Tap("hub_skills");
        // One dot is lit for the stored level, and none for the skill beside it that has no entry.
        Assert.Equal([1, 0], Hub.skillSlots!.skills.Take(2).Select(skill => skill.Tile.AllWidgets<Pips>().Single().Lit));
    }

    [Fact]
    public void A_skill_is_learnt_raised_and_given_back()
    {
        Logic.SkillPointsTotal = Logic.SkillPoints = 1;
        Open([]);
        Tap("hub_skills");
        // A single point is enough for either of the first two skills but does not open the third.
        Assert.Equal([true, true, false], UpgraderMenu.instance!.skillSlots!.skills.Take(3).Select(skill => skill.Tile.CanActivate));

        Press(0);
        Tap("ToggleSkill");
        Assert.Equal((0, 20), (Logic.SkillPoints, DataManager.GetSkillV2ActiveTotals().atkPercent));
        // The point is spent, so a second skill is refused even though its tile could be activated
        // before.
        Assert.False(SkillPopupMenu.TryToggleSkillActive(1));
        Assert.Equal(1, Hub.skillSlots!.CalculateUsedSkillPointsFromV2());

        // Its second level waits for the money, and the third for the first rebirth as well.
        Logic.Coins = 29;
        // 29 coins fall short of the second level's price.
        Assert.False(SkillPopupMenu.TryUpgradeSkill(0));
        Assert.True(SkillPopupMenu.TryGetDefinitionByLegacyIndex(0, out var skill));
        var levels = skill.levels.Take(3).ToList();
        // Exactly the prices of levels two and three, with 10 coins to spare. The first level is
        // skipped because it was paid for with a point.
        Logic.Coins = levels.Skip(1).Sum(next => next.upgradeCostCoins) + 10;
        Assert.True(SkillPopupMenu.TryUpgradeSkill(0));
        // The coins are there, so this refusal comes from the missing rebirth.
        Assert.False(SkillPopupMenu.TryUpgradeSkill(0));
        Logic.PrestigeLevel = 1;
        Assert.True(SkillPopupMenu.TryUpgradeSkill(0));
        // The effects of the levels add up; the third does not replace the first two.
        Assert.Equal((10, levels.Sum(reached => reached.effects[0].value)), (Logic.Coins, DataManager.GetSkillV2ActiveTotals().atkPercent));

        Press(0);
        Tap("ToggleSkill");
        Assert.Equal((1, 0), (Logic.SkillPoints, DataManager.GetSkillV2ActiveTotals().atkPercent));
        // What was paid for stays.
        Assert.True(SkillPopupMenu.TryGetEntryForLegacyIndex(0, out var level, out _, out var isActive));
        // Giving the point back ends the effect but keeps all three levels.
        Assert.Equal((3, false), (level, isActive));
    }

    /// <summary>
    /// Upgrade 1 takes the first factor, and upgrades beyond the list take its last. Halves go to
    /// the even number: 25 * 1.5 = 37.5 becomes 38, and 5 * 0.5 = 2.5 becomes 2. Factors for
    /// crystals leave coins alone, and one negative factor discards the whole list, so the price
    /// stays 25.
    /// </summary>
    [Theory]
    [InlineData("""{"coins_by_upgrade":[1.5]}""", 25, 1, 38, null)]
    [InlineData("""{"coins_by_upgrade":[1,0.5]}""", 5, 4, 2, null)]
    [InlineData("""{"crystals_by_upgrade":[3]}""", 25, 1, 25, null)]
    [InlineData("""{"coins_by_upgrade":[2,-1]}""", 25, 1, 25, "[SkillUpgradePrice] Remote JSON invalid.")]
    [InlineData("twice as much", 25, 1, 25, "[SkillUpgradePrice] Failed to parse remote JSON: ")]
    public void Remote_factors_change_a_price_unless_they_are_unsound(string json, int price, int upgrade, int expected, string? warning)
    {
        Open([]);
        DunmereRemoteTuning.instance!.skill_upgrade_price_config_json = json;
        var level = new SkillLevelDefinition { upgradeCostCoins = price };
        // Asked twice, because a broken configuration must give the same price again but be
        // reported a single time.
        Assert.Equal([expected, expected], [SkillPopupMenu.GetUpgradeCost(level, upgrade), SkillPopupMenu.GetUpgradeCost(level, upgrade)]);
        Assert.Equal(warning is null ? 0 : 1,
            Lines.Count(line => line.Message.StartsWith(warning ?? "[SkillUpgradePrice]", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_point_that_arrives_on_the_open_page_opens_its_tiles()
    {
        Open([]);
        Tap("hub_skills");
        // The page is already open, so its tiles have to notice the new point without being built
        // again.
        DataManager.AddSkillPoint(false);
        Tap("Skill1");
        Assert.True(Interface.CanTap(Interface.Find("ToggleSkill")!));
    }

    [Fact]
    public void What_is_refused_leaves_no_trace_in_the_stored_skills()
    {
        Logic.SkillPointsTotal = 1;
        Open([]);
        // The skill has not been unlocked yet. The refused attempt must not store an entry for it,
        // as the list below shows.
        Assert.False(SkillPopupMenu.TryToggleSkillActive(0));
        Assert.True(SkillPopupMenu.TryUnlockSkill(1));
        Assert.Equal(["legacy_skill_1"], SkillPopupMenu.LoadState()!.skills.Select(entry => entry.id));
    }

    [Fact]
    public void Damaged_and_double_entries_become_one_skill()
    {
        SlotPrefs.SetString(StateKey, """
            {"schemaVersion":2,"skills":[
              {"id":"legacy_skill_0","level":2,"unlockedInRun":true,"activeInRun":false},
              null, {"id":"","level":1}, {"id":"legacy_skill_1","level":0},
              {"id":"legacy_skill_0","level":1,"unlockedInRun":true,"activeInRun":true},
              {"id":"legacy_skill_2","level":1,"unlockedInRun":false,"activeInRun":true}]}
            """);
        Logic.SkillPointsTotal = 2;
        Open([]);
        // The doubled skill keeps its higher level from one entry and its activity from the other.
        // Entries that are null, nameless or at level 0 disappear, and a skill that was never
        // unlocked loses its activity.
        Assert.Equal([("legacy_skill_0", 2, true), ("legacy_skill_2", 1, false)],
            SkillPopupMenu.LoadState()!.skills.Select(entry => (entry.id, entry.level, entry.activeInRun)));
        Assert.Equal(1, SkillPopupMenu.CalculateUsedActivationSkillPointsFromV2State());
    }

    [Fact]
    public void The_reward_for_kills_is_paid_once_when_nothing_else_is_shown()
    {
        Logic.SetTutorialHand(TutorialHand.WearHand, 1);
        var game = Open([]);
        // While this reservation is held, the reward falls due but may not be shown or paid.
        using (MenuPresentationGate.Reserve("test", MenuPresentationGate.Priority.SystemRequired))
        {
            for (var kills = 0; kills < Economy.GetSkillPointKillRequired(); kills++) Economy.RecordSkillPointKill();
            game.Wait(3);
            Assert.Equal(0, Logic.SkillPoints);
        }
        game.Wait(3);
        // Payment also sets the count of kills back to 0, which is why the wait that follows
        // brings no second point.
        Assert.Equal((1, 0), (Logic.SkillPoints, Logic.SkillPointKillCount));
        game.Wait(3);
        Assert.Equal(1, Logic.SkillPoints);
    }

    private static void Press(int skill)
    {
        Interface.Tap(UpgraderMenu.instance!.skillSlots!.skills[skill].Tile);
        // Gives the popup time to open before the next tap or reading.
        Frames(25);
    }
}
