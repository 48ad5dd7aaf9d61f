/*
 * Follows a rebirth through the hub: its introduction, the confirmation, the animation, the
 * rebuilt scene and the board on which feathers buy perks. OpenBoard is the short way in for tests
 * that need a player after his first rebirth, while the journey tests go through the battle or the
 * confirmation. The tests drive real menus through a HeadlessHost and read the outcome from Logic.
 * WatchedDisk stands in for the preference store where it matters what is saved and when.
 */
using Dunmere.Tests.Battle;

namespace Dunmere.Tests;

/// <summary>From the first chance of a rebirth to the perks that it buys.</summary>
public sealed class RebirthJourneyTests : RunningBattleTest
{
    public RebirthJourneyTests()
    {
        Logic.Rated = true;
        Logic.FoundBooster_1 = Logic.FoundBooster_2 = Logic.FoundBooster_3 = Logic.FoundBooster_4 = Logic.FoundBooster_5 = true;
        // Marks these lessons as done, so that their introductions do not cover the screens that
        // the tests tap.
        for (var lesson = 11; lesson <= 18; lesson++) Logic.SetTutorial(lesson, 1);
    }

    /// <summary>
    /// Looked up at each use, because a rebirth builds the scene anew and a kept reference would
    /// belong to the old one.
    /// </summary>
    private static PrestigeManager Perks => PrestigeManager.Instance!;

    /// <summary>
    /// Returns with the board open and its perks loaded. Level, balance and flag are written before
    /// the game starts, so that it starts from them.
    /// </summary>
    private static HeadlessHost OpenBoard(int feathers, int width = 1920, int height = 1080)
    {
        (Logic.PrestigeLevel, Logic.PrestigeCurrency) = (1, feathers);
        SlotPrefs.SetFlag("prestigeBudgetRepairAppliedV2", true);
        var game = StartGameInHub(width, height).Wait(1);
        // The first rebirth has opened the hall.
        Menus.glamourHallMenu!.Hide();
        // The wait for a perk is needed because the contents of the board are loaded as a scene of
        // their own and come later than the menu.
        return game.Step().Tap("Rebirth").Until(() => Shows("gold")).Step(2);
    }

    [Fact]
    public void Seven_stages_lead_to_a_rebirth_whose_reward_buys_a_perk()
    {
        (Logic.HP, Logic.ATK, Logic.Level, Logic.Coins, Logic.LevelItemAvailable, Logic.LevelItemActive) = (5000, 500, 6, 70, 6, 6);
        // The hero stands at index 6, so the victory below finishes the seventh stage.
        Logic.FoundDungeon = true;
        var game = Fight();
        WinAndReturn(game).Until(() => Menus.prestigeUnlockTutorialMenu!.onScene, limit: 5, "The introduction");
        game.Wait(0.5).Picture("rebirth-introduction").Tap("ok").Wait(0.3).Picture("rebirth-board-first");
        // Nothing is owned yet and 14 feathers would come from a rebirth: seven stages at 2
        // feathers each.
        Assert.Equal("0/14", TextOf("PerkBalance"));
        game.Tap("PerksClose").Wait(0.3).Picture("rebirth-hub");
        Assert.Equal(("0/14", "<sprite=8>"), (TextOf("RebirthBalance"), TextOf("RebirthMark")));

        var quests = new List<string>();
        QuestEventBus.OnEvent += raised => quests.Add(raised.eventKey);
        game.Tap("Rebirth").Wait(0.3).Tap("PerkAction").Wait(0.5).Picture("rebirth-confirm").Tap("RebirthConfirm");
        for (var i = 0; i < 6; i++) game.Wait(0.25).Picture($"rebirth-blaze-{i}");
        // The first wait sees the old scene go. Without it, the second could be satisfied before
        // the rebirth has rebuilt anything.
        game.Until(() => !MenuManager.IsFirstInteractiveReady).Until(() => Shows("stats") && !Menus.shutter.Object.Active).Wait(0.3);
        // The feathers are paid in full, while the hero's level and stage are back at their
        // beginnings.
        Assert.Equal((1, 14, 1, 0), (Logic.PrestigeLevel, Logic.PrestigeCurrency, Logic.Level, Logic.LevelItemAvailable));
        Assert.Equal(["prestige_level=1;best_stage_before=8;stage_id_before=8;"], Events["rebirth_applied"]);
        Assert.Single(Events.Names, name => name == "has_made_rebirth");

        game.Tap("stats").Step(2).Tap("PerkAction").Wait(0.2).Picture("rebirth-bought");
        // TrueForAll also holds for an empty list, so perks without requirements are counted along
        // with those that ask for "stats" alone. The mark in the hub has to show the same number.
        var open = Perks.Database!.perks.Count(perk => perk.Requires.TrueForAll(id => id == "stats"));
        game.Tap("PerksClose").Wait(2);
        Assert.Equal((1, "13", $"{open}"), (Logic.GetPrestigePerkLevel("stats"), TextOf("RebirthBalance"), TextOf("RebirthMark")));
        // Other quest events may be raised on the way; of those about prestige, exactly these two
        // may come, in this order.
        Assert.Equal(["prestige_rebirth", "prestige_buy_perk"], quests.Where(key => key.StartsWith("prestige", StringComparison.Ordinal)));
        Assert.False(Menus.prestigeMenu!.onScene);
        Assert.None(Errors);
    }

    [Fact]
    public void Whatever_reaches_the_disk_during_a_rebirth_is_the_old_life_or_the_new_one()
    {
        var disk = new WatchedDisk();
        Prefs.Store = disk;
        // The new store is empty, so it needs the values of a first start before the game can run
        // on it.
        MenuManager.GiveFirstValues();
        (Logic.LevelItemAvailable, Logic.PrestigeUnlockTutorialShown) = (8, 1);
        var game = StartGameInHub().Wait(1);
        // The sword belongs to the old life, so a save that mixes both lives can be recognised by
        // it.
        Economy.EquipFromGamblerItem(Gear(LootItemType.Sword, 50));
        // Drops what was saved while the test was being prepared.
        disk.Lives.Clear();
        Menus.rebirthMenu!.Show();
        var confirmation = (PrestigeConfirmMenu)Menus.rebirthMenu;
        GameLoop.RunOnFrame(confirmation.BT_Confirm);
        game.Step(2);
        // Distinct leaves one entry if each save during the rebirth held the same state: feathers
        // paid, stage and sword gone, and the board due to open. A save halfway through would add
        // a second entry.
        Assert.Equal([(1, 16, 0, false, 1)], disk.Lives.Distinct());

        // A second confirmation must neither count another rebirth nor pay again.
        confirmation.BT_Confirm();
        Assert.Equal((1, 16), (Logic.PrestigeLevel, Logic.PrestigeCurrency));
    }

    [Fact]
    public void The_last_stage_pays_like_every_other()
    {
        StartGameInHub();
        (Logic.LevelItemAvailable, Logic.GameOver) = (StageFiles.Count - 1, true);
        // The index of the last stage is one less than the number of stages, and GameOver makes up
        // for it: of ten stages the index is 9, but ten are paid.
        Assert.Equal(StageFiles.Count * PrestigeManager.RewardPerStage, PrestigeManager.RebirthReward);
    }

    [Fact]
    public void A_rebirth_that_the_disk_refuses_is_saved_whole_once_it_can_be()
    {
        var disk = new WatchedDisk();
        // Carries over what the constructor and the base have already stored, before the watched
        // store takes its place.
        foreach (var (key, entry) in Prefs.Store.Entries) disk.Set(key, entry);
        Prefs.Store = disk;
        (Logic.LevelItemAvailable, Logic.PrestigeUnlockTutorialShown) = (8, 1);
        Logic.FoundDungeon = true;
        var game = StartGameInHub().Wait(1);
        Menus.rebirthMenu!.Show();
        game.Wait(0.5);
        disk.Lives.Clear();
        // From here each attempt to save fails, yet the rebirth has to go on in memory up to the
        // open board.
        disk.IsFull = true;
        game.Tap("RebirthConfirm").Until(() => Shows("gold") && !Menus.shutter.Object.Active);
        Assert.Equal((true, 1), (disk.IsFailing, Logic.PrestigeLevel));

        disk.IsFull = false;
        // Waits one second longer than the interval of automatic saving, so that at least one new
        // attempt falls into it.
        game.Wait(PreferenceStore.AutoSaveSeconds + 1);
        // The last value is 0, unlike in the test of the undisturbed disk, because the board has
        // already opened by the time the first save succeeds.
        Assert.Equal([(1, 16, 0, false, 0)], disk.Lives.Distinct());
    }

    [Fact]
    public void An_animation_that_ends_by_its_own_events_completes_once_and_hides_when_told()
    {
        var game = StartGameInHub().Wait(1);
        var animation = (RebirthAnimationMenu)Menus.rebirthAnimationMenu!;
        (animation.closeDelaySeconds, animation.hideAfterComplete) = (0, false);
        animation.ShowAndPlay(() => Seen.Add("completed"));
        game.Wait(3);
        // Three seconds pass without completion, since the animation waits for its own event and
        // not for a clock.
        Assert.Empty(Seen);
        animation.A_Complete();
        // The repeated event must not call back a second time.
        animation.A_Complete();
        game.Wait(1);
        Assert.Equal(["completed"], Seen);
        Assert.True(animation.onScene);
        animation.A_Hide();
        Assert.False(Shows("RebirthBlaze"));
    }

    [Fact]
    public void The_bar_swells_when_it_blinks_and_comes_to_rest()
    {
        var game = OpenBoard(feathers: 1).Tap("PerksClose").Step(2);
        var bar = PrestigeTopBar.instance!;
        bar.BlinkPrestige();
        game.Wait(0.05);
        Assert.True(bar.Object.Scale.X > 1);
        game.Wait(0.5);
        // The comparison is exact, so the movement has to finish at 1 and not merely near it.
        Assert.Equal(1, bar.Object.Scale.X);
    }

    [Fact]
    public void The_whole_tree_can_be_bought_by_pointer_and_feeds_every_effect()
    {
        var game = OpenBoard(feathers: 500);
        // The feathers would suffice, but the perk's requirements are not met yet, so nothing may
        // be taken.
        Perks.TryUpgrade("greed");
        Assert.Equal(500, Logic.PrestigeCurrency);
        for (var bought = 0; Perks.HasAffordablePerk(); bought++)
        {
            // Keeps the loop from running on without end if a perk should stay available after all
            // its levels are bought.
            Assert.True(bought < Perks.buttons.Count);
            // Buying a perk opens others, so the next one is looked up afresh in each round.
            var perk = Perks.buttons.First(button => button.PerkState == PrestigePerkState.Available).perkData!;
            game.Tap(perk.ID).Step(2);
            for (var level = 0; level < perk.MaxLevel; level++)
            {
                game.Tap("PerkAction").Step(2);
                if (bought == 7 && level == 1) game.Wait(0.6).Picture("rebirth-board-half");
            }
            Assert.Equal("FULLY LEARNED", TextOf("PerkAction"));
        }
        // Leaves out the two lowest values of the enumeration; each of the others must be fed by
        // at least one perk.
        Assert.All(Enum.GetValues<PrestigePerkEffectKey>()[2..], key => Assert.True(Economy.GetPrestigeEffectValue(key) > 0, $"{key}"));
        Assert.Equal(500 - Economy.GetCurrentPrestigeSpentAmount(), Logic.PrestigeCurrency);
        // Economy keeps its own copy of this value, which has to agree with the one worked out
        // from the perks.
        Assert.Equal(Economy.GetPrestigeEffectValue(PrestigePerkEffectKey.SecondWindChanceBonus), Economy.secondWindChanceBonus);
    }

    [Fact]
    public void A_perk_is_refused_one_below_its_price_and_sold_at_it()
    {
        // The first level costs 1 of the 2 feathers, which leaves 1 against a price of 2 for the
        // second.
        var game = OpenBoard(feathers: 2).Tap("gold").Step(2).Tap("PerkAction").Step(2);
        Perks.TryUpgradeSelected();
        Assert.Equal((1, 1, "<sprite=0> 2"), (Logic.GetPrestigePerkLevel("gold"), Logic.PrestigeCurrency, TextOf("PerkAction")));
        Logic.PrestigeCurrency = 2;
        Perks.TryUpgradeSelected();
        Assert.Equal((2, 0), (Logic.GetPrestigePerkLevel("gold"), Logic.PrestigeCurrency));
        // The perk is still selected, so another tap on it takes the panel's button away.
        game.Tap("gold").Step(2);
        Assert.False(Shows("PerkAction"));
    }

    /// <summary>
    /// The second of two levels is read halfway along the curve, where the factor is the middle
    /// one. 2 * 1.25 = 2.5 becomes 2, and 5 * 1.5 = 7.5 becomes 8.
    /// </summary>
    [Theory]
    [InlineData(1.25f, 2, 2)]
    [InlineData(1.5f, 5, 8)]
    public void A_price_from_a_curve_rounds_halves_to_even(float middle, int baseCost, int price) => Assert.Equal(price,
        new PrestigePerkSO { MaxLevel = 2, BaseCost = baseCost, CostCurve = [new(0, middle - 1), new(1, middle + 1)] }.GetCostForLevel(1));

    [Fact]
    public void The_board_comes_back_where_it_was_left_however_fast_it_is_opened_and_closed()
    {
        var game = OpenBoard(feathers: 3, width: 1440).Picture("rebirth-board-narrow");
        var (board, scroll) = (Menus.prestigeMenu!, (Scroll)Interface.Find("PerkBoard")!);
        scroll.HorizontalPosition = 1;
        // The board is closed and reopened within one frame, then given 0, 1, 2 and 3 frames, so
        // the next closing meets the loading at different points.
        for (var frames = 0; frames < 4; frames++)
        {
            board.Hide();
            board.Show();
            game.Step(frames);
        }
        game.Until(() => Shows("gold"));
        // As many buttons as perks means that no interrupted loading has left a second set behind.
        Assert.Equal((1, Perks.Database!.perks.Count), (scroll.HorizontalPosition, Perks.buttons.Count));
        board.Hide();
        game.Step(3);
        // Closing also has to unload the contents, which is allowed to take a few frames.
        Assert.Null(Scenes.Get(PrestigeMenu.ContentScenePath));
        Assert.None(Errors);
    }

    [Theory, InEveryLanguage]
    public void Every_perk_has_room_for_its_words(string language)
    {
        var game = OpenBoard(feathers: 2_345, width: 1280, height: 720);
        // The board is closed while the language changes and opened once the fonts are ready, so
        // that its words are measured in their final form.
        Menus.prestigeMenu!.Hide();
        DunmereLanguagePresentation.Instance!.RequestLanguage(language);
        Logic.LevelItemAvailable = 8;
        game.Until(() => LocalizationFontRuntime.IsPreparedForLanguage(language));
        Menus.prestigeMenu.Show();
        game.Until(() => Shows("gold"));
        foreach (var perk in Perks.Database!.perks)
        {
            Perks.SelectPerk(perk.ID);
            // The panel needs a frame to lay out the words of the newly chosen perk before they
            // are measured.
            game.Step();
            TextFit.Check(Menus.prestigeMenu);
            var panel = ((Widget)Menus.prestigeMenu.Object).AllWidgets<PrestigePerkTooltip>().Single();
            Assert.True(End(Interface.Find("PerkAction")!) < End(panel), $"The words of '{perk.ID}' push the button out of its panel.");
            if (perk.ID == "boosters_long") game.Picture($"rebirth-board-{language}");
        }

        // The lower edge of a widget: a middle at 300 and a height of 80 give 340.
        static float End(Widget widget) => widget.Middle.Y + widget.RectSize.Height / 2;
    }

    [Fact]
    public void A_quest_leads_to_the_board_over_the_list_of_quests()
    {
        var game = OpenBoard(feathers: 1).Tap("PerksClose").Step(3);
        Menus.questsMenu!.Show();
        // The list of quests is still open here, so the tap on a perk below succeeds only if the
        // board lies over it.
        Assert.True(((QuestMenu)Menus.questsMenu).NavigateToQuestTarget(new Quest { goAction = QuestGoAction.OpenPrestigeMenu }));
        game.Wait(0.5).Tap("gold").Step(2);
        Assert.Equal("Golden Touch", TextOf("PerkTitle"));
    }

    [Fact]
    public void A_tap_cuts_the_animation_short_and_the_game_is_built_anew_once()
    {
        (Logic.LevelItemAvailable, Logic.PrestigeUnlockTutorialShown) = (8, 1);
        var game = StartGameInHub().Wait(1);
        // Menus will name the new scene's menus after the rebirth, so the old ones are kept to see
        // them destroyed.
        var old = Menus;
        Menus.rebirthMenu!.Show();
        game.Wait(0.5).Tap("RebirthConfirm").Wait(1).Tap("RebirthBlaze").Until(() => old.IsDestroyed, limit: 1.5, "The new scene");
        // The further four seconds leave time for the animation's regular end, which must not
        // rebuild the game a second time.
        game.Until(() => Shows("gold")).Wait(4);
        Assert.True(Menus.prestigeMenu!.onScene);
        Assert.None(Errors);
    }

    [Fact]
    public void The_bar_and_its_badge_follow_new_remote_values()
    {
        Logic.LevelItemAvailable = 8;
        var game = OpenBoard(feathers: 0).Tap("PerksClose").Step(2);
        Assert.Equal(("0/16", true), (TextOf("RebirthBalance"), Shows("RebirthMark")));
        // Moves the unlocking to stage 12, which a hero at 8 has not reached, so the expected
        // reward and the mark must vanish from the bar.
        DunmereRemoteConfigComposition.Apply(
            new() { progression_offer_config_json = """{ "feature_unlocks": { "prestige_button_unlock_stage": 12 } }""" });
        game.Step();
        Assert.Equal(("0", false), (TextOf("RebirthBalance"), Shows("RebirthMark")));
    }

    [Fact]
    public void A_board_that_cannot_be_loaded_closes_and_opens_the_next_time()
    {
        var game = OpenBoard(feathers: 1).Tap("PerksClose").Step(3);
        // Replaces the board's contents with a scene that lacks the required root, so that loading
        // fails.
        Scenes.Define(PrestigeMenu.ContentScenePath, scene => scene.Add(new SceneObject("Stranger")));
        game.Tap("Rebirth").Wait(0.5);
        Assert.False(Menus.prestigeMenu!.onScene);
        Assert.Contains("Prestige content requires one inactive PrestigeMenuContent root.", Assert.Single(Errors));
        // Puts the proper contents back. The menu must then load them instead of holding on to the
        // failure.
        new PrestigeSubsystem().Install();
        game.Tap("Rebirth").Until(() => Shows("gold"));
    }

    [Fact]
    public void A_layout_carries_the_places_to_another_board_whose_lines_can_be_drawn_anew()
    {
        OpenBoard(feathers: 0);
        var drawer = Scenes.Find<PrestigeConnectionDrawer>()!;
        var shipped = new PrestigeBoardBuilder(drawer.buttonsRoot!);
        shipped.SaveLayout();
        var board = new Widget();
        var copy = new PrestigeBoardBuilder(board) { perkDatabase = Perks.Database, layout = shipped.layout };
        copy.Generate();
        // The layout moves buttons that exist already, so it has to come after Generate.
        copy.LoadLayout();
        Assert.Equal(Perks.buttons.Select(button => button.Centre), board.AllWidgets<PrestigePerkButton>().Select(button => button.Centre));

        drawer.ClearLines();
        // The cleared lines are gone after a frame, not at once.
        Frames(1);
        Assert.Empty(drawer.linesRoot!.AllWidgets<PrestigeLine>());
        drawer.Rebuild();
        // One line is drawn for each requirement, so a perk with two of them adds two.
        Assert.Equal(Perks.Database!.perks.Sum(perk => perk.Requires.Count), drawer.linesRoot.AllWidgets<PrestigeLine>().Count());
    }

    private sealed class WatchedDisk : PreferenceStore
    {
        public List<(int Rebirths, int Feathers, int Stage, bool HasSword, int OpensBoard)> Lives { get; } = [];
        public bool IsFull { get; set; }

        /// <summary>
        /// Notes the state of the running game at the moment of saving, not the entries that are
        /// written. A refused save leaves no note, so Lives holds successful ones alone.
        /// </summary>
        protected override bool Persist()
        {
            if (IsFull) return false;
            // Before the game has started there is no DataManager, and the null then counts as
            // having no sword.
            var hasSword = DataManager.instance?.GetClothes((int)LootItemType.Sword) is not null;
            Lives.Add((Logic.PrestigeLevel, Logic.PrestigeCurrency, Logic.LevelItemAvailable, hasSword, Logic.OpenPrestigeAfterReload));
            return true;
        }
    }
}
