/*
 * Fall brings the hero down in a battle that allows a revive, and each test then takes one way out
 * of the lose menu: free, by a watched ad, by an ad closed early or with no ad at all. Clock and
 * sound are the shared state to watch, because menu and ad stop the one and mute the other, and
 * both must be running again at the end. The last test measures the texts of the ads and of the
 * panel in many languages and window sizes.
 */
using Dunmere.Tests.Battle;

namespace Dunmere.Tests;

/// <summary>A rewarded advertisement in the middle of a battle, and all that can go wrong with it.</summary>
public sealed class ReviveAdTests : RunningBattleTest
{
    private static bool IsSilent => SoundManager.IsMuted(SoundTrack.Master);

    /// <summary>
    /// The revive is allowed before the blow falls, since the defeat depends on it. The second of
    /// waiting gives the lose menu time to come up.
    /// </summary>
    private static HeadlessHost Fall(int width = 1920, int height = 1080)
    {
        var game = Fight(width, height);
        ClearTheRoad();
        Universe.instance!.canResurrect = true;
        Hurt(100000);
        return game.Wait(1);
    }

    [Fact]
    public void A_free_revive_uses_up_no_ad()
    {
        var game = Fall();
        DunmereRewardActions.ResurrectFree();
        game.Until(() => HeroHealth.Current > 0 && Clock.TimeScale == 1, 5, "The revive");
        Assert.EndsWith("action=use;source=free;", Assert.Single(Events["ability_action"]), StringComparison.Ordinal);
        // The limiter is left untouched by the free way, so the revive by ad is still on offer.
        Assert.True(RewardedSpeedupLimiter.IsRewardedAvailable("resurrect"));
    }

    [Fact]
    public void The_hero_comes_back_behind_the_ad_and_runs_on_only_when_it_is_closed()
    {
        var game = Fall().Picture("ad-defeat").OpenAd("ResurrectAds").Wait(2).Picture("ad-rewarded");
        // Game time and position are taken while the ad is open and compared later: the clock must
        // not move at all, however long the ad runs.
        var (time, place) = (Clock.Time, Hero.Object.WorldPosition.X);
        Assert.True(IsSilent);
        Assert.Empty(Events["AdWatch"]);

        // Eight seconds after opening, the reward is earned and reported and the lose menu has
        // gone, but the ad still covers the game, so time stands and the sound stays off.
        game.Wait(6).Picture("ad-rewarded-earned");
        Assert.Equal((time, true, false), (Clock.Time, IsSilent, Menus.loseMenu.onScene));
        // Only one ad can be under way, so a second request is refused until this one is closed.
        Assert.False(DunmereAdActions.Instance!.RequestReward("coinsFree", "shopMenu"));
        const string context = "stage_id=1;hero_level=1;step_total=0;prestige_level=0;";
        Assert.Equal([context + "ability_type=resurrect;ability_id=resurrect;action=use;source=ads;"], Events["ability_action"]);
        Assert.Equal(
            ["ad_type=rewarded;location=loseMenu;placement=resurrect;reward_type=resurrect;reward_target=resurrect;" + context],
            Events["AdWatch"]);

        game.CloseAd().Wait(1.2);
        Assert.Equal((1, false), (Clock.TimeScale, IsSilent));
        Assert.True(Hero.Object.WorldPosition.X > place + 1);
        Assert.False(RewardedSpeedupLimiter.IsRewardedAvailable("resurrect"));
        Assert.Contains(EventLog.Lines, line => line is { Channel: "bytebrew", Name: "ad" } && line.Parameters.Contains("\"loseMenu\""));
    }

    [Fact]
    public void An_ad_that_is_closed_early_pays_nothing_and_may_be_asked_for_again()
    {
        // It is one also for who has bought the game free of those that come unasked.
        Logic.Ads = true;
        var game = Fall();
        Assert.StartsWith("<sprite=0> ", TextOf("ResurrectAds"), StringComparison.Ordinal);
        // Just short of the reward, Escape closes the ad. Nothing is counted, the sound is back,
        // and the clock stays at 0 because the lose menu is still open.
        game.OpenAd("ResurrectAds").Wait(4.8);
        Input.KeyDown(Key.Escape);
        game.Wait(0.5);
        Assert.Null(AdWatching.ShownAd);
        Assert.Equal((0, true, false), (Logic.AdsRewardedCount, Menus.loseMenu.onScene, IsSilent));
        Assert.Equal(0, Clock.TimeScale);

        // The same button works again, and this time the count goes from 0 to 1.
        game.WatchAd("ResurrectAds");
        Assert.Equal((1, false), (Logic.AdsRewardedCount, Menus.loseMenu.onScene));
    }

    [Theory]
    [InlineData(AdOutcome.NoFill, "ad_load_failed")]
    [InlineData(AdOutcome.SlowLoad, "ad_not_ready")]
    [InlineData(AdOutcome.DisplayError, "ad_failed")]
    public void Without_an_ad_the_countdown_begins_anew_and_the_next_ad_is_loaded(AdOutcome outcome, string told)
    {
        var game = Fall();
        TestAdNetwork.Current.Next = outcome;
        // A plain tap is used because no ad will open to be waited for. With no revive the
        // countdown runs out and the hero goes home within 8 seconds.
        game.Tap("ResurrectAds").Until(() => IsInHub, 8);
        Assert.Contains(EventLog.Lines, line => line.Name == told);
        Assert.Equal((0, 1, false), (Logic.AdsRewardedCount, Clock.TimeScale, IsSilent));
        // After a missing fill or a display error the next ad is already loaded on arrival in the
        // hub; only the slow one is still on its way.
        Assert.Equal(outcome != AdOutcome.SlowLoad, DunmereAdActions.Instance!.adsService!.IsRewardedReady);
        game.UntilAdIsLoaded();
        Assert.None(Errors);
    }

    [Theory, InEveryLanguage(1440, 1080)]
    [InlineData("DE", 1280, 720)]
    [InlineData("RU", 900, 900)]
    public void Every_text_of_the_ads_and_of_the_panel_has_room(string language, int width, int height)
    {
        var game = StartGameInHub(width, height);
        DunmereLanguagePresentation.Instance!.RequestLanguage(language);
        game.Wait(2);
        // Three ads are taken in a row, each measured and kept as a picture of its own. Waiting
        // for the next load at the end of a round keeps the following request from being refused.
        for (var product = 0; product < 3; product++)
        {
            DunmereAdActions.Instance!.RequestReward("levelUp", "MainMenu");
            game.OpenAd().Wait(1).Picture($"ad-{language}-{product}");
            TextFit.Check(AdWatching.ShownAd!);
            game.CloseAd().UntilAdIsLoaded();
        }
        DunmereAdActions.Instance!.ShowDebugger();
        game.Wait(0.5).Picture($"ad-panel-{language}");
        TextFit.Check(Interface.Find(nameof(StandInPanel))!);
    }
}
