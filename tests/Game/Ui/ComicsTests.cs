/*
 * Tells the opening story to a new player and checks how it is shown, hurried, interrupted and
 * left. StartGame stops at the story, Shown counts its pictures, and BT_Skip leads on to the hub.
 * Leaving it sets Logic.FirstTime, but not while a cloud load is running, because that could still
 * bring older progress. Further tests cover the story told again from the hub, a screen with a
 * notch, missing pictures and the length of the texts.
 */
namespace Dunmere.Tests;

/// <summary>The story that a new player sees before his first hub.</summary>
public sealed class ComicsTests : GameTest
{
    /// <summary>
    /// Counts the active children of "comics". The whole story is 4.
    /// </summary>
    private static int Shown => Menus.comicsMenu!.Object.FindDeep("comics")!.Children.Count(c => c.Active);

    [Fact]
    public void The_pictures_come_one_after_the_other_and_then_the_way_to_the_hub()
    {
        var game = StartGame();
        Assert.True(Menus.comicsMenu!.onScene);
        // The third picture must not follow at once, so after 0.7 seconds there are still two and
        // no button to leave.
        game.Until(() => Shown == 2).Wait(0.7);
        Assert.Equal(2, Shown);
        Assert.Null(Interface.Find("BT_Skip"));
        game.Until(() => Shown == 4).Wait(2).Picture("comic").Tap("BT_Skip").Until(() => IsInHub);
        // Despite its name this is true once the story is over; false means that it is still to be
        // told.
        Assert.True(Logic.FirstTime);
        Assert.False(Menus.comicsMenu.onScene);
        Assert.Equal(0, Assets.HandlesOf("comics-atlas"));
        Assert.None(Errors);
    }

    [Fact]
    public void A_tap_shows_the_whole_story_but_it_stands_for_a_moment()
    {
        var game = StartGame();
        Input.PointerDown(new(5, 5));
        game.Step();
        Assert.Equal(4, Shown);
        // The button is tapped at once, but the story has to stand for at least a second before it
        // goes.
        var start = Clock.RealTime;
        game.Tap("BT_Skip").Until(() => Logic.FirstTime);
        Assert.InRange(Clock.RealTime - start, 1, 2.5);
        game.Until(() => IsInHub);
    }

    [Fact]
    public void Who_would_rather_stay_hears_the_story_to_its_end()
    {
        var game = StartGame();
        Input.KeyDown(Key.Escape);
        // The tap on quit_no must not also count as a tap on the story, which would show all 4
        // pictures at once.
        game.Wait(0.4).Tap("quit_no").Wait(0.1);
        Assert.False(Menus.quitMenu.onScene);
        Assert.InRange(Shown, 1, 3);
    }

    [Fact]
    public void A_click_on_the_story_told_again_does_nothing_in_the_hub_below()
    {
        var game = StartGameInHub().Wait(1);
        // Found before the story covers it, so that the click lands exactly where Play lies below.
        // The click completes the story from 2 pictures to 4, and no shutter means no battle was
        // started.
        var play = Interface.Find("Play")!;
        game.Tap("SideMenu").Tap("side_comics").Until(() => Shown == 2);
        game.Click(play, times: 1).Wait(0.5);
        Assert.Equal((4, false), (Shown, Menus.shutter.Object.Active));
    }

    [Theory]
    [InlineData(0.1)]
    [InlineData(3)]
    public void The_story_waits_for_the_cloud_under_a_cover_that_goes_again(double seconds)
    {
        var game = StartGame().Until(() => Shown == 4).Wait(1);
        // While the load runs, the cover stays and FirstTime isn't set, after a short wait as
        // after a long one. The report that it finished lets the story go on, even with nothing
        // applied.
        SocialManager.instance!.NotifyCloudLoadStarted();
        game.Tap("BT_Skip").Wait(seconds);
        Assert.True(Menus.shutter.Object.Active && !Logic.FirstTime);
        SocialManager.instance.NotifyCloudLoadFinished(applied: false);
        game.Until(() => IsInHub);
    }

    [Fact]
    public void A_new_game_can_begin_after_a_save_came_from_the_cloud()
    {
        var game = StartGameInHub();
        // A save from the cloud can say that the story is still due, so the reload has to show it
        // again.
        Logic.FirstTime = false;
        SocialManager.instance!.NotifyCloudLoadFinished(applied: true);
        Menus.Reload();
        game.Until(() => Interface.Find("BT_Skip") is not null).Tap("BT_Skip").Until(() => IsInHub);
    }

    [Fact]
    public void A_notch_covers_nothing_of_the_story()
    {
        var game = new HeadlessHost(2400, 1080);
        Screen.Report(2400, 1080, safeArea: new SkiaSharp.SKRectI(160, 0, 2400, 1040));
        Phone.StartGame();
        game.Until(() => MenuManager.IsFirstInteractiveReady).Until(() => Interface.Find("BT_Skip") is not null)
            .Wait(2).Picture("comic-notch");
        var page = (Widget)Menus.comicsMenu!.Object.FindDeep("comics")!;
        // The left edge is the middle less half the scaled width. A middle of 700 and a width of
        // 1000 at scale 1 give 200, which is clear of the notch's 160.
        Assert.True(page.Middle.X - page.RectSize.Width * page.Scale.X / 2 >= 160);
    }

    [Fact]
    public void Without_its_pictures_the_story_still_leads_on()
    {
        // Set before the start, because the pictures are asked for on the way to the story.
        Assets.Fault = address => address == "comics-atlas" ? AssetFault.Fail : AssetFault.None;
        StartGame().Tap("BT_Skip").Until(() => IsInHub);
        Assert.Contains("[ComicsMenu] Failed to load every comic frame from comics-atlas.", Errors);
    }

    [Theory, InEveryLanguage(1440, 1080)]
    [InlineData("HI", 2400, 1080)]
    [InlineData("RU", 1920, 1080)]
    [InlineData("ES", 1920, 1080)]
    public void The_story_fits_every_window_in_every_language(string language, int width, int height)
    {
        var game = StartGame(width, height);
        // The language changes while the story is open, so its texts have to follow and still fit.
        DunmereLanguagePresentation.Instance!.RequestLanguage(language);
        game.Until(() => Interface.Find("BT_Skip") is not null).Wait(2).Picture($"comic-{language}");
        Assert.All(((Widget)Menus.comicsMenu!.Object).AllWidgets<Label>(), text => Assert.True(text.FittedSize >= 26, text.Text));
    }
}
