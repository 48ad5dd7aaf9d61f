/*
 * Tests the question for a rating from its appearance after a win or a new stage to the store
 * page, the mail or the delay. Asked opens it through the side menu, the test taps stars and the
 * send button, and the browser hook notes the link in Seen. StayAway then imitates the visit,
 * whose length decides between thanks and nothing. The hook returns true for an opened link, and
 * one test replaces it to refuse.
 */
using Dunmere.Tests.Battle;

namespace Dunmere.Tests.Retention;

public sealed class RatingTests : RunningBattleTest
{
    /// <summary>
    /// The version comes from the constructor. Spaces, commas and line breaks are percent-encoded,
    /// since the whole letter is part of an address.
    /// </summary>
    private const string Mail = "mailto:feedback@example.com?subject=Feedback%20about%20the%20game%20Dunmere%20v.1.2.3%20android"
        + "&body=Hello%20%2C%0D%0AI%20have%20comments%20about%20your%20game%3A";

    public RatingTests()
    {
        (Logic.Step, Logic.LevelItemAvailable, Platform.Version) = (1, 2, "1.2.3");
        Browser.Show = address =>
        {
            Seen.Add(address);
            return true;
        };
    }

    private static HeadlessHost Asked()
    {
        Logic.PrestigeUnlockTutorialShown = 1;
        var game = StartGameInHub().Wait(1);
        CloseAll();
        return game.Tap("SideMenu").Wait(0.4).Tap("side_rate").Wait(0.5);
    }

    private static void CloseAll()
    {
        // The copy is needed because hiding a popup may change the collection that is being walked
        // through.
        foreach (var popup in Scenes.FindAll<PopupMenu>().ToArray()) popup.Hide();
    }

    /// <summary>
    /// The half second after the return gives the game frames in which to notice how long the
    /// player was gone.
    /// </summary>
    private static void StayAway(HeadlessHost game, double seconds)
    {
        AppState.SetFocus(false);
        game.Wait(seconds);
        AppState.SetFocus(true);
        game.Wait(0.5);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void The_first_win_of_a_stage_beyond_the_first_brings_the_question(int stage, bool asks)
    {
        (Logic.LevelItemAvailable, Logic.LevelItemActive, Logic.Step) = (stage, stage, 20);
        Logic.FoundBooster_1 = Logic.FoundBooster_3 = Logic.FoundBooster_4 = Logic.FoundBooster_5 = true;
        // Lessons and other notices are marked as done, so that nothing else stands in front of
        // the question.
        for (var lesson = 11; lesson <= 18; lesson++) Logic.SetTutorial(lesson, 1);
        Logic.PrestigeUnlockTutorialShown = 1;
        Logic.Ads = true;
        var game = Fight();
        SkipToFinish();
        game.Until(() => Menus.winMenu!.onScene).Wait(1.2).Tap("WinContinue").Until(() => IsInHub).Wait(1.5);
        Assert.Equal(asks, Shows("Star 5"));
    }

    /// <summary>
    /// Four stars or more lead to the store and three to a mail. Six seconds away count as a
    /// rating, and three do not.
    /// </summary>
    [Theory]
    [InlineData(5, 6, "good", "https://example.com/dunmere/review", true)]
    [InlineData(4, 6, "good", "https://example.com/dunmere/review", true)]
    [InlineData(3, 6, "bad", Mail, true)]
    [InlineData(5, 3, "good", "https://example.com/dunmere/review", false)]
    public void Stars_lead_to_the_store_or_a_mail_and_who_stays_there_is_thanked(int stars, int away,
        string value, string link, bool isRated)
    {
        var game = Asked().Picture("rate");
        Assert.False(Shows("rate_send"));
        game.Tap($"Star {stars}").Wait(1).Picture($"rate-{value}").Tap("rate_send");
        Assert.Equal([link], Seen);
        Assert.Equal([$"value={value};hero_level=1;step_total=1;"], Events["rate"]);
        StayAway(game, away);
        Assert.Equal((isRated, isRated, false), (Logic.Rated, Menus.thanksMenu!.onScene, Menus.rateMenu!.onScene));
        // They are his when he is told: the game may be closed before he takes them.
        Assert.Equal(isRated ? 10 : 0, Logic.Crystals);
        if (isRated) game.Tap("ButtonClose");
        Assert.Equal(isRated ? 10 : 0, Logic.Crystals);

        AppState.SetFocus(false);
        Assert.False(AppState.IsPaused);
    }

    [Fact]
    public void A_link_that_did_not_open_rates_nothing()
    {
        Browser.Show = _ => false;
        var game = Asked().Tap("Star 5").Wait(1).Tap("rate_send");
        AppState.SetPaused(true);
        game.Wait(6);
        AppState.SetPaused(false);
        Assert.False(Logic.Rated);
        Assert.Empty(Events["rate"]);
    }

    /// <summary>
    /// With 0 the second tap comes while the first choice is still taking effect, and with 1 after
    /// it. Both must end with the mail for two stars.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void The_last_choice_of_stars_counts(double seconds)
    {
        Asked().Tap("Star 5").Wait(seconds).Tap("Star 2").Until(() => Shows("rate_send")).Tap("rate_send");
        Assert.Equal([Mail], Seen);
    }

    [Fact]
    public void An_answer_counts_once_and_not_after_the_player_has_put_the_question_off()
    {
        var game = Asked().Tap("Star 5").Wait(1);
        game.DoubleClick(Interface.Find("rate_send")!);
        Assert.Equal((1, 1), (Seen.Count, Events["rate"].Length));
        // The link has been opened by now, but putting the question off cancels the thanks that
        // six seconds away would otherwise bring.
        game.Wait(1).Tap("rate_later");
        StayAway(game, 6);
        Assert.False(Logic.Rated);
    }

    [Fact]
    public void Escape_puts_the_question_off_and_asks_no_other()
    {
        var game = Asked();
        // The timer is cleared first, so the full delay found below can only have been set by the
        // Escape key.
        Logic.SetTimer("rateMenu", 0);
        Input.KeyDown(Key.Escape);
        game.Step(3);
        Assert.Equal((false, false), (Menus.rateMenu!.onScene, Menus.quitMenu.onScene));
        Assert.Equal(DunmereRemoteTuning.instance!.RateMenu_Delay, Logic.GetTimer("rateMenu").TotalMinutes, tolerance: 0.1);
        Assert.Null(Scenes.Get("RateContent"));
    }

    [Fact]
    public void A_new_stage_brings_the_question_but_who_has_put_it_off_is_let_be_until_its_time_is_up()
    {
        Logic.PrestigeUnlockTutorialShown = 1;
        var game = StartGameInHub();
        Assert.True(IsAskedAfterNewStage());
        game.Tap("ButtonClose");
        Assert.False(IsAskedAfterNewStage());

        // Keeping the store across the reset imitates a restart with the same disk, which shows
        // that the delay is saved and not just held in memory.
        var disk = Prefs.Store;
        GameLoop.Reset();
        Prefs.Store = disk;
        game = StartGameInHub();
        Assert.False(IsAskedAfterNewStage());
        game.Time.Advance(TimeSpan.FromMinutes(DunmereRemoteTuning.instance!.RateMenu_Delay));
        Assert.True(IsAskedAfterNewStage());

        // Uses the variable game itself, so after the restart it works on the new game.
        bool IsAskedAfterNewStage()
        {
            Hub.Hide();
            Menus.goodEvent = true;
            Hub.Show();
            game.Wait(1);
            return Menus.rateMenu!.onScene;
        }
    }

    /// <summary>
    /// The frames between hiding and showing decide how far the closing has come. At each point
    /// exactly one content must remain.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void It_can_be_opened_again_at_any_moment_of_its_coming_and_going(int frames)
    {
        var game = StartGameInHub();
        var prompt = (RateMenu)Menus.rateMenu!;
        prompt.Show();
        prompt.Hide();
        game.Step(frames);
        prompt.Show();
        game.Step(4);
        Assert.Single(Scenes.FindAll<RateMenuContent>());
        Run(prompt.StarAniamator());
        Run(prompt.Reward());
        Assert.True(Logic.Rated);
        Assert.None(Errors);
    }
}
