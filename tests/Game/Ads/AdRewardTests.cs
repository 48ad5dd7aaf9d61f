/*
 * Each test opens the hub, asks DunmereAdActions for a reward by its key and lets a test ad run,
 * then checks three sides of the result: the game state in Logic and Economy, the analytics
 * payloads in Events and the raised keys in Seen. Watch is the short way for a reward that is
 * requested directly; tests that start from a chest slot tap the offer and its ad button instead.
 * The last tests cover what surrounds the reward: failing grants, scene reloads, ads that have not
 * started, the test panel and the gateway of the web platform.
 */
using vendrel.crazygames;

namespace Dunmere.Tests;

/// <summary>What a watched ad pays in the hub.</summary>
public sealed class AdRewardTests : LootTest
{
    private static DunmereAdActions Ads => DunmereAdActions.Instance!;

    /// <summary>
    /// The context is read when this is called, so it matches the recorded event only while stage,
    /// level, steps and prestige are the same as when the ad paid.
    /// </summary>
    private static string Watched(string location, string name, string type, string target) =>
        $"ad_type=rewarded;location={location};placement={name};reward_type={type};reward_target={target};"
            + DunmereAnalyticsEvents.Context;

    /// <summary>
    /// The ad must be loaded before the request, or the request would be refused and the first
    /// assertion would fail. The host comes back after the ad has run to its end and was closed, so
    /// the reward is already granted.
    /// </summary>
    private static HeadlessHost Watch(HeadlessHost game, string reward)
    {
        game.UntilAdIsLoaded();
        Assert.True(Ads.RequestReward(reward, "test"));
        return game.WatchAd();
    }

    [Theory]
    [InlineData("levelUp", "level_up")]
    [InlineData("getSkill", "skill_point")]
    [InlineData("getChest", "chest")]
    [InlineData("doubleDamage", "attack_booster")]
    [InlineData("doubleHP", "health_booster")]
    [InlineData("xpBoost", "xp_booster")]
    public void A_speed_up_ends_the_wait_of_its_own_booster(string booster, string target)
    {
        var game = Open([]);
        QuestEventBus.OnEvent += raised => Seen.Add(raised.eventKey);
        // Half a minute is still to run, so a timer at or below zero afterwards can only come from
        // the reward.
        Logic.SetTimer(booster, 30);
        Watch(game, booster);
        Assert.True(Logic.GetTimer(booster) <= TimeSpan.Zero);
        Assert.False(RewardedSpeedupLimiter.IsRewardedAvailable(booster));
        Assert.EndsWith($"ability_id={booster};action=speedup;source=ads;", Events["ability_action"][^1], StringComparison.Ordinal);
        Assert.Equal([Watched("upgradeMenu", booster, "speedup", target)], Events["AdWatch"]);
        // The handler collects each quest event that is raised, so the list is narrowed to the ad
        // keys before their order is compared.
        Assert.Equal(["ads_watch_rewarded", "ads_watch_rewarded_speedup"],
            Seen.Where(key => key.StartsWith("ads_", StringComparison.Ordinal)));
        // A chest speed-up leaves RewardedCount at 0 where the other boosters raise it to 1, while
        // AdsRewardedCount goes up by one in all six cases.
        Assert.Equal((booster == "getChest" ? 0 : 1, 1), (Logic.RewardedCount, Logic.AdsRewardedCount));
        Assert.Equal(1, AnalyticsSegmentationService.GetEffectiveRewardedAds30d());
    }

    [Fact]
    public void The_same_speed_up_for_crystals_is_no_watched_ad()
    {
        Open([]);
        DunmereRewardActions.XPBoost();
        Assert.EndsWith("source=crystals;", Events["ability_action"][^1], StringComparison.Ordinal);
        Assert.Equal(0, AnalyticsSegmentationService.GetEffectiveRewardedAds30d());
        // Paying with crystals starts the timer kept under the key with the "_ads" suffix, though
        // no ad was seen.
        Assert.True(Logic.GetTimer("xpBoost_ads") > TimeSpan.Zero);
    }

    [Fact]
    public void An_offer_of_gear_stays_locked_until_its_ad_is_watched_to_the_end()
    {
        var game = Open([GearOffer(LootItemType.Armor, 260, "rewarded")]);
        // One second is too short to earn the reward, so closing here must leave the item in its
        // slot as a locked offer.
        game.Tap("Loot0").Wait(0.5).OpenAd("ButtonAds").Wait(1).CloseAd().Wait(0.5);
        Assert.Equal(LootItemKind.LockedGearOffer, Economy.chest[0].kind);

        // The same slot is opened again, which shows that the early close used up nothing.
        game.Tap("Loot0").Wait(0.5).WatchAd("ButtonAds");
        Assert.Equal(LootItemKind.Gear, Logic.GetChestItems()[0].kind);
        Assert.Equal([Watched("gearOffer", "gearOffer", "rewarded", "gearOffer")], Events["AdWatch"]);
        Assert.Single(Events["gear_offer_claimed"]);
    }

    [Fact]
    public void A_boss_chest_is_made_better()
    {
        var chest = new GlamourChestPayload { id = "boss", upgradeAvailable = true, crystalPrice = 4 };
        Open([new() { kind = LootItemKind.GlamourChest, glamourChest = chest }]).Tap("Loot0").Wait(0.5).WatchAd("UpgradeAds");
        Assert.Equal(GlamourChestType.Crystal, Economy.chest[0].glamourChest!.type);
        Assert.Equal([Watched("glamourChestOffer", "glamourChest", "glamour", "crystal_chest")], Events["AdWatch"]);
    }

    [Fact]
    public void The_cauldron_brews_four_potions_and_then_rests()
    {
        Watch(Open([]), "generateMagic");
        Assert.Equal(4, Economy.magic.Count);
        Assert.True(Logic.GetTimer("generateMagic") > TimeSpan.Zero);
    }

    [Fact]
    public void A_grant_that_throws_is_not_counted_and_the_game_goes_on()
    {
        var game = Open([]);
        // The leading null shows that the search by key steps over empty entries. With the list
        // replaced, "coinsFree" is no longer known and is refused with an error, while "broken" is
        // found and throws only once its ad has been watched.
        Ads.rewardedActions = [null, new("broken", () => throw new InvalidOperationException("broken"), null)];
        Assert.False(Ads.RequestReward("coinsFree", "test"));
        Watch(game, "broken").Tap("Play");
        Assert.Equal(["Unknown DM reward action: coinsFree", "broken"], Errors);
        // After the exception the count is still 0, the clock runs at full speed and the
        // processing flag is down; a flag left up would outlast this reward.
        Assert.Equal((0, 1, false), (Logic.AdsRewardedCount, Clock.TimeScale, DunmereAdActions.IsProcessingRewardedGift));
        Assert.Equal("rewarded_callback_failed", Prefs.GetString("stability.last.ad_op"));
    }

    [Fact]
    public void An_ad_outlives_a_reload_of_the_scene_and_the_new_scene_gets_the_next()
    {
        var game = Open([]);
        var first = Ads;
        Ads.RequestReward("generateMagic", "test");
        game.OpenAd();
        Scenes.Load(GameScene.Name);
        game.WatchAd().Until(() => IsInHub).UntilAdIsLoaded();
        // The reload happens while the ad is open, yet the same instance carries on and its reward
        // still lands: four potions, as without a reload.
        Assert.Equal((first, 4), (Ads, Economy.magic.Count));

        Ads.RequestReward("levelUp", "test");
        // A request that is under way already blocks the hub's buttons, before the ad has been
        // closed.
        Assert.False(Interface.CanTap(Interface.Find("Play")!));
        game.WatchAd().Tap("Play");
        Assert.None(Errors);
    }

    [Fact]
    public void Before_the_ads_have_started_a_request_is_refused_and_a_transition_goes_on()
    {
        // The service is bare and never loads an ad here. A refused request therefore runs the
        // second callback of the reward, "no gift", and a transition runs its own callback at once
        // instead of waiting.
        var actions = new DunmereAdActions
        {
            adsService = new(), settings = new(), next = () => Seen.Add("next"),
            rewardedActions = [new("gift", () => Seen.Add("gift"), () => Seen.Add("no gift"))],
        };
        Open(new SceneObject("Ads") { Components = { actions.adsService, actions } });
        Assert.False(actions.RequestReward("gift", "test"));
        actions.ContinueAfterInterstitial(DunmereAdActions.Transition.Next, "test");
        Assert.Equal(["no gift", "next"], Seen);
    }

    [Fact]
    public void The_panel_opens_by_its_key_and_chooses_what_becomes_of_one_ad()
    {
        var game = Open([]);
        Input.KeyDown(StandInPanel.Shortcut);
        game.Wait(0.5).Tap("panel_ad_display_error").Picture("ad-panel").Tap("ButtonClose");
        Ads.RequestReward("levelUp", "test");
        game.Wait(0.5);
        // The chosen display error has ended the ad by now: nothing is on screen and the actions
        // are free again. The choice holds for one ad, so the next request can be watched
        // normally.
        Assert.Equal((null, false), (AdWatching.ShownAd, Ads.IsBusy));
        Watch(game, "levelUp");
    }

    [Fact]
    public void A_web_game_takes_only_its_own_gateway_with_it()
    {
        var gateway = System.Reflection.DispatchProxy.Create<ICrazyGamesGateway, Nobody>();
        SceneObject live = new() { Components = { new DunmereWebPlatformComposition { gateway = gateway } } };
        SceneObject copy = new() { Components = { new DunmereWebPlatformComposition() } };
        Open(live, copy);
        // The copy goes first and has no gateway of its own, so the registry must still hold the
        // one from the live composition. Only when its owner is destroyed does the entry become
        // null.
        copy.Destroy();
        Frames(1);
        Assert.Same(gateway, CrazyGamesGatewayRegistry.Current);
        live.Destroy();
        Frames(1);
        Assert.Null(CrazyGamesGatewayRegistry.Current);
    }

    /// <summary>
    /// DispatchProxy builds a type derived from this class at run time, so it must not be sealed
    /// and needs a constructor without parameters. Calls on the gateway end in Invoke, which
    /// answers null.
    /// </summary>
    public class Nobody : System.Reflection.DispatchProxy
    {
        protected override object? Invoke(System.Reflection.MethodInfo? targetMethod, object?[]? args) => null;
    }
}
