/*
 * Drives the hub through a headless game and checks what a player sees and hears there: tab
 * clicks, text that fits, a change of language, layout in a tall window, the spoil question, the
 * fade, and the stage list. Each test writes its progress into the shared Logic state first, since
 * the hub is opened on top of it, and then taps widgets by name and lets time pass before it
 * looks. LateCareer supplies a far advanced game where long numbers are wanted. Ear stands in for
 * the click feedback, so that sounds can be counted.
 */
using System.Text.RegularExpressions;

namespace Dunmere.Tests;

/// <summary>The pages and popups of a seasoned hero's hub, in narrow and wide windows.</summary>
public sealed class HubPagesTests : LootTest
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so this runs before every one of them and
    /// ahead of the game's start.
    /// </summary>
    public HubPagesTests()
    {
        // So far into the campaign the dungeon would introduce itself.
        Logic.FoundDungeon = true;
        Logic.SetTutorial(UpgraderMenu.GetFeatureUnlockTutorialId(FeatureUnlockPresentationId.Dungeon), 1);
    }

    [Fact]
    public void Each_tab_clicks_once_when_it_is_pressed_and_never_when_the_game_opens_it()
    {
        var game = Open([]);
        var clicks = new Ear();
        Economy.soundClickFeedback = clicks;
        foreach (var tab in (string[])["hub_skills", "hub_boosters", "hub_stages", "hub_hero"])
        {
            game.Tap(tab).Wait(0.5);
            // A page passes under the name of its tab, such as hub_skills_page, or as BoosterPage
            // or LootPage.
            Assert.True(Shows($"{tab}_page") || Shows("BoosterPage") || Shows("LootPage"), tab);
            // Take empties the counter, so each tab starts from zero; the tab is part of the pair
            // only to be named when the comparison fails.
            Assert.Equal((tab, 1), (tab, clicks.Take()));
        }
        Hub.BT_Tab2(mute: true);
        Assert.Equal(0, clicks.Take());

        Menus.BT_Quests();
        // Throws away what opening the quests has clicked, so that the 2 below comes from the two
        // taps alone.
        clicks.Take();
        game.Wait(0.5).Tap("quests_weekly").Wait(0.5).Tap("quests_daily");
        Assert.Equal(2, clicks.Take());
    }

    [Theory, InEveryLanguage(1440)]
    [InlineData("EN", 1920)]
    [InlineData("DE", 2400)]
    public void No_text_runs_out_of_its_place(string language, int width)
    {
        LateCareer.Begin();
        (Logic.XP, Logic.PrestigeUnlockTutorialShown) = (999_999, 1);
        (Logic.SkillPoints, Logic.SkillPointsTotal, Logic.LevelItemAvailable, Logic.LevelItemActive) = (2, 5, 11, 11);
        (Logic.UpgradeRankHP, Logic.UpgradeRankATK) = (3, 2);
        // After a rebirth the glamour hall would introduce itself.
        Logic.FoundComode = true;
        Logic.SetTutorial(UpgraderMenu.GetFeatureUnlockTutorialId(FeatureUnlockPresentationId.Glamour), 1);
        var game = Open([], [Gear(LootItemType.Sword, 96_000), Gear(LootItemType.Armor, 100_000)], width);
        foreach (var skill in (int[])[0, 4]) SkillPopupMenu.TryToggleSkillActive(skill);
        // Set after both skills are toggled, so that exactly one point is left whatever the
        // toggles did to the two from above.
        Logic.SkillPoints = 1;
        DunmereLanguagePresentation.Instance!.RequestLanguage(language);
        game.Wait(1);

        // The order matters: ButtonClose clears each popup before the next tap. The first LevelUp
        // opens with HP and ATK at ranks 3 and 2; from the second tap on they stand at 3 and 0.
        foreach (var button in (string[])
        [
            "LevelUp", "ButtonClose", "LevelUp", "ButtonClose",
            "hub_boosters", "hub_stages", "hub_skills", "Skill4", "ButtonClose", "Skill5",
        ])
        {
            game.Tap(button).Wait(0.5).Picture($"hub pages/{language} {width} {button}");
            TextFit.Check(Hub);
            TextFit.Check(Menus.skillPopupMenu!);
            // The second time, the locked card waits for both others.
            Logic.UpgradeRankATK = 0;
        }
        Assert.None(Errors);
    }

    [Theory]
    [InlineData("hub_hero")]
    [InlineData("hub_skills")]
    [InlineData("hub_boosters")]
    [InlineData("hub_stages")]
    public void Another_language_reaches_every_word_of_the_open_page_at_once(string tab)
    {
        LateCareer.Begin();
        (Logic.SkillPointsTotal, Logic.LevelItemAvailable, Logic.PrestigeUnlockTutorialShown) = (2, 11, 1);
        // After a rebirth the glamour hall would introduce itself.
        Logic.FoundComode = true;
        Logic.SetTutorial(UpgraderMenu.GetFeatureUnlockTutorialId(FeatureUnlockPresentationId.Glamour), 1);
        var game = Open([Gear(LootItemType.Sword, 150)]);
        // The hub opens on the hero's tab, so that one needs no tap.
        if (tab != "hub_hero") game.Tap(tab);
        game.Wait(0.5);
        DunmereLanguagePresentation.Instance!.RequestLanguage("DE");
        game.Wait(1);
        var now = Words();
        Assert.Contains("2.345/2.367", now);
        // A comma before three digits is English.
        Assert.DoesNotContain(now, text => Regex.IsMatch(text, @"\d,\d{3}"));
        // Leaving the tab and coming back makes the page show itself again in German. If the words
        // then differ from those read before, the change of language had missed a label that was
        // already open.
        game.Tap(tab == "hub_hero" ? "hub_stages" : "hub_hero").Wait(0.3).Tap(tab).Wait(0.5);
        Assert.Equal(Words(), now);

        // Takes the visible labels only, in the order of the widget tree; the comparison above
        // depends on that order too.
        static string[] Words() =>
            [.. ((Widget)Hub.Object).AllWidgets<Label>(includeInactive: false).Where(label => label.ActiveInHierarchy).Select(l => l.Text)];
    }

    [Fact]
    public void The_values_stay_beside_the_hero_in_a_window_taller_than_wide()
    {
        var game = StartGameInHub();
        game.Resize(540, 960);
        game.Wait(1).Picture("hub pages/tall");
        var hero = Interface.Find("Hero")!;
        // The middle of each visible value may lie at most half the hero's height above or below
        // his own: with a hero 200 high, at most 100 away.
        foreach (var value in ((Widget)UpgraderMenu.instance!.Object).AllWidgets<HeroValue>().Where(value => value.ActiveInHierarchy))
            Assert.InRange(Math.Abs(hero.Middle.Y - value.Middle.Y), 0, hero.RectSize.Height / 2);
    }

    [Fact]
    public void Gear_that_is_kept_after_the_question_stays_on_the_board()
    {
        var game = Open([Gear(LootItemType.Sword, 150)], [Gear(LootItemType.Sword, 100)]);
        Interface.Tap(Board.chest[0].SpoilButton);
        game.Wait(0.5).Picture("hub pages/spoil question");
        // After the answer to keep, the menu's spoil action is called directly as well. With the
        // question settled it must neither take the sword nor pay magic, hence one item and 0
        // magic.
        Tap("spoil_confirm_keep");
        ((SpoilConfirmMenu)MenuManager.instance!.spoilConfirmMenu!).BT_Spoil();
        Assert.Equal((1, 0), (Economy.chest.Count, Logic.Magic));
    }

    [Fact]
    public void A_hub_that_has_faded_out_is_hidden_and_comes_back_whole()
    {
        var game = StartGameInHub().Wait(1);
        var hub = UpgraderMenu.instance!;
        hub.Close();
        game.Step();
        // One step after Close the hub is still on scene, because it fades first; the flag falls
        // only when the fade is over.
        Assert.True(hub.onScene);
        game.Until(() => !hub.onScene, limit: 1);
        hub.Show();
        // The fade has lowered the opacity, so Show has to restore it or the hub would come back
        // invisible.
        Assert.Equal(1, ((Widget)hub.Object).Opacity);
    }

    [Theory]
    [InlineData(false, 17)]
    [InlineData(true, 18)]
    public void A_stage_has_its_star_when_it_is_won_and_the_last_one_too(bool hasBeatenTheKing, int stars)
    {
        (Logic.LevelItemAvailable, Logic.PrestigeUnlockTutorialShown, Logic.GameOver) = (17, 1, hasBeatenTheKing);
        Open([]);
        Tap("hub_stages");
        // Stages count from 0, so with 17 available the stages 0 to 16 are won and make 17 stars.
        // The eighteenth has no successor to unlock, and only GameOver tells that it is won.
        Assert.Equal(stars, Hub.itemSlots!.items.Count(stage => stage.Find("Won") is { Active: true }));
    }

    [Fact]
    public void Only_a_stage_that_has_been_reached_can_be_chosen()
    {
        Logic.PrestigeUnlockTutorialShown = 1;
        Logic.LevelItemAvailable = 4;
        Open([]);
        Tap("hub_stages");
        Tap("Stage3");
        // Names and text count from 1 but Logic from 0: Stage3 is index 2. With index 4 available
        // Stage5 is the farthest open one, and Stage6, index 5, must refuse the tap.
        Assert.Equal((2, "Stage: 3/18"), (Logic.LevelItemActive, UpgraderMenu.instance!.itemSlots!.stageText.Text));
        Assert.False(Interface.CanTap(Interface.Find("Stage6")!));
    }

    /// <summary>Hears the click of the interface.</summary>
    private sealed class Ear : Feedback
    {
        private int _heard;

        /// <summary>How often it was heard since the last question.</summary>
        public int Take()
        {
            var heard = _heard;
            _heard = 0;
            return heard;
        }

        protected override void Show(System.Numerics.Vector2 at, float intensity) => _heard++;
    }
}
