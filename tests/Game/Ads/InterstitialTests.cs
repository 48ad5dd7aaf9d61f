/*
 * Interstitials are shown or skipped according to state that the tests set first: the step, the
 * rebirths, the no-ads flag and the time that has passed. StillBattle prepares a frozen battle and
 * LeaveVictory takes it through the win menu, after which a test looks for a shown ad or for the
 * hub. Other tests call ContinueAfterInterstitial directly with a transition. The last two check
 * the banner, which reserves room at the bottom and must give it back when it goes.
 */
using Dunmere.Tests.Battle;

namespace Dunmere.Tests;

/// <summary>The ads that nobody asks for: between a battle and the hub, and below the battle.</summary>
public sealed class InterstitialTests : RunningBattleTest
{
    /// <summary>
    /// Time passes in frames of half a second, so 61 seconds take about 122 frames rather than some
    /// 3000. The short frame is put back before the button is pressed, and three steps then let the
    /// ad or the way home begin.
    /// </summary>
    private static HeadlessHost LeaveVictory(HeadlessHost game, double secondsBefore)
    {
        Menus.winMenu!.Show();
        game.FrameSeconds = 0.5;
        game.Wait(secondsBefore).FrameSeconds = 0.02;
        ((WinMenu)Menus.winMenu).BT_Restart();
        return game.Step(3);
    }

    /// <summary>
    /// The step is set before the battle starts. Frozen characters keep the fight undecided while a
    /// test lets a minute or more go by.
    /// </summary>
    private static HeadlessHost StillBattle(int step)
    {
        Logic.Step = step;
        var game = Fight();
        foreach (var character in Character.All) character.Freeze();
        return game;
    }

    /// <summary>
    /// Each refused case differs from a granted one in a single value: 30 seconds instead of 61,
    /// step 10 instead of 11, or the no-ads flag. One rebirth makes step 10 enough.
    /// </summary>
    [Theory]
    [InlineData(11, 61, false, 0, true)]
    [InlineData(11, 30, false, 0, false)]
    [InlineData(10, 61, false, 0, false)]
    [InlineData(10, 61, false, 1, true)]
    [InlineData(11, 61, true, 0, false)]
    public void The_way_home_leads_past_an_ad_when_one_is_due(int step, int seconds, bool noAds, int rebirths, bool isDue)
    {
        var game = StillBattle(step);
        (Logic.Ads, Logic.PrestigeLevel) = (noAds, rebirths);
        LeaveVictory(game, seconds);
        Assert.Equal(isDue, AdWatching.ShownAd is not null);
        if (isDue)
        {
            game.Wait(1).Picture("ad-interstitial");
            // One second in, the close button can't be tapped yet, so WatchAd has to sit the ad
            // out.
            Assert.False(Interface.CanTap(Interface.Find(TestAd.CloseButton)!));
            game.WatchAd();
        }
        game.Until(() => IsInHub, 5);
        Assert.Equal(isDue ? 1 : 0, Logic.AdsInterCount);
    }

    [Fact]
    public void The_other_transitions_lead_into_the_battle_and_to_the_hub()
    {
        var game = StartGameInHub().UntilAdIsLoaded();
        DunmereAdActions.Instance!.ContinueAfterInterstitial(DunmereAdActions.Transition.Next, "test");
        game.Until(() => Menus.gameMenu.onScene && !Menus.shutter.Object.Active, what: "The battle");
        DunmereAdActions.Instance.ContinueAfterInterstitial(DunmereAdActions.Transition.Exit, "test");
        game.Until(() => IsInHub, what: "The hub");
        Assert.None(Errors);
    }

    [Fact]
    public void A_watched_reward_buys_three_minutes_more_of_peace()
    {
        var game = StillBattle(20);
        DunmereAdActions.Instance!.RequestReward("levelUp", "MainMenu");
        // After the reward 230 seconds pass and the way home is still free; an ad in between would
        // keep the hub from appearing within 5 seconds. Ten seconds later the next transition does
        // show one.
        LeaveVictory(game.WatchAd(), 230).Until(() => IsInHub, 5);

        game.Wait(10);
        DunmereAdActions.Instance.ContinueAfterInterstitial(DunmereAdActions.Transition.Empty, "test");
        game.OpenAd();
    }

    [Theory]
    [InlineData(AdOutcome.NoFill)]
    [InlineData(AdOutcome.DisplayError)]
    [InlineData(AdOutcome.SlowLoad)]
    public void An_interstitial_that_fails_holds_nobody_up_and_the_next_one_comes(AdOutcome outcome)
    {
        var game = StillBattle(20);
        TestAdNetwork.Current.Next = outcome;
        // Reaching the hub within 5 seconds shows that the failure blocks nothing. The further
        // wait lets even the slow load finish, so that the second transition finds an ad ready.
        LeaveVictory(game, 61).Until(() => IsInHub, 5).Wait(TestAdNetwork.SlowLoadSeconds);
        Assert.Equal(0, Logic.AdsInterCount);
        DunmereAdActions.Instance!.ContinueAfterInterstitial(DunmereAdActions.Transition.Empty, "test");
        game.OpenAd();
    }

    [Fact]
    public void An_ad_after_a_defeat_lies_over_the_cover()
    {
        var game = StillBattle(20).Wait(61);
        // The minute has passed before the deadly blow, so the ad is due at the moment of the
        // defeat.
        Hurt(100000);
        game.WatchAd().Until(() => IsInHub, 5);
        Assert.Equal(1, Logic.AdsInterCount);
    }

    [Fact]
    public void Nothing_lies_under_the_banner_and_it_goes_with_the_battle()
    {
        (Logic.Step, Logic.LevelItemAvailable) = (5, 1);
        CarryBow(9);
        var game = StartGameInHub(1280, 720).Until(AbilityConfigService.IsUtilityConfigReady);
        DunmereRemoteTuning.instance!.ADS_Banner_Active = true;
        Play(game).Picture("ad-banner");
        var top = Interface.Find("BannerStrip")!.Rect.Top;
        var buttons = ((Widget)Hud.Object).AllWidgets<Pressable>(includeInactive: false).ToArray();
        Assert.NotEmpty(buttons);
        // Y grows downwards, so the lower edge of a button is its middle plus half its height. A
        // button with its middle at 600 and a height of 80 ends at 640, and the strip must not
        // begin above that.
        Assert.All(buttons, button => Assert.True(button.Middle.Y + button.RectSize.Height / 2 <= top, button.Name));

        game.Tap("ExitBattle").Until(() => IsInHub);
        Assert.Equal((false, 0), (Shows("BannerStrip"), Interface.ReservedBelow));

        Play(game);
        Assert.True(Shows("BannerStrip"));
        // A finished cloud load also leads out of the battle, by another way than the exit button,
        // and must clear the banner and its reserved room too.
        SocialManager.instance!.NotifyCloudLoadFinished(applied: true);
        game.Until(() => IsInHub).Step();
        Assert.Equal((false, 0), (Shows("BannerStrip"), Interface.ReservedBelow));
    }

    [Fact]
    public void Single_widgets_can_follow_the_banner()
    {
        var ground = new Widget { Components = { new AdsBannerField { oldY = 4 } } };
        var middle = new Widget { Components = { new AdsBannerFixer { center = true } } };
        var roof = new Widget { Components = { new AdsBannerFixer { topX = true, local = true } } };
        var game = StartGameInHub().UntilAdIsLoaded();
        Scenes.Active!.Add(new Canvas { Children = { ground, middle, roof } });
        DunmereAdActions.Instance!.Service.ShowBanner("test");
        game.Step(2);
        // With the banner up, the centred widget moves by 25, half of the 50 by which the one at
        // the top moves. After hiding, the ground returns to its oldY of 4 and the middle to 0.
        Assert.Equal((-65, 25), (ground.Margin.Bottom, middle.Offset.Y));
        Assert.Equal(50, roof.Margin.Top);
        DunmereAdActions.Instance.HideBanner();
        game.Step(2);
        Assert.Equal((4, 0), (ground.Margin.Bottom, middle.Offset.Y));
    }
}
