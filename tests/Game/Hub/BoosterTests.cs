using Dunmere.Tests.Battle;

namespace Dunmere.Tests;

/// <summary>The boosters and the cauldron's strong brew, used and hurried by pointer.</summary>
public sealed class BoosterTests : RunningBattleTest
{
    public BoosterTests()
    {
        (Logic.HP, Logic.ATK, Logic.Crystals, Logic.Step, Logic.Rated) = (5000, 500, 100, 20, true);
        Logic.FoundBooster_1 = Logic.FoundBooster_2 = Logic.FoundBooster_3 = Logic.FoundBooster_4 = Logic.FoundBooster_5 = true;
        Logic.SetTutorial(16, 1);
    }

    [Fact]
    public void A_counted_rune_lasts_its_battles_and_then_rests_until_it_is_hurried()
    {
        var game = OpenPage().Tap("doubleDamage use").Wait(0.5).Tap("RewardOk");
        Assert.Equal(2, Logic.DoubleDamageCount);
        Assert.EndsWith("ability_id=doubleDamage;action=activate;source=direct;", Events["ability_action"].Single());
        for (var battle = 0; battle < 2; battle++)
        {
            Play(game);
            Assert.True(Boosters.IsDoubleDamageActive);
            Menus.UnloadLevel();
            game.Until(() => IsInHub).Wait(1);
        }
        Assert.False(Boosters.IsDoubleDamageActive);
        game.Tap("hub_boosters").Wait(2).Tap("doubleDamage hurry").Wait(0.6).Picture("speedup");
        TextFit.Check(Menus.speedupMenu!);
        Assert.False(Shows("SpeedupCrystals"));
        game.WatchAd("speedup_ad").Wait(0.6);
        Assert.True(Shows("doubleDamage use"));
        Assert.Single(Events["ability_action"], payload => payload.Contains("speedup_offer_shown"));
    }

    [Fact]
    public void A_timed_rune_starts_its_cooldown_with_its_time_and_ends_by_the_clock()
    {
        var game = OpenPage();
        Economy.useTimerDoubleHP = true;
        game.Tap("doubleHP use").Wait(0.5).Tap("RewardOk").Tap("hub_hero");
        Assert.Equal((2, 52), (Minutes("doubleHP_active"), Minutes("doubleHP")));
        game.Time.Advance(TimeSpan.FromMinutes(3));
        game.Wait(0.6).Tap("hub_boosters").Step(2);
        Assert.False(Boosters.IsDoubleHPActive);
        Assert.StartsWith("00:48:5", TextOf("doubleHP wait"));
    }

    [Fact]
    public void Crystals_climb_their_ladder_within_a_day_and_the_first_ad_is_a_gift()
    {
        var game = OpenPage();
        Assert.Equal([0, 5, 6, 4], [Hurry("ad", 0), Hurry("crystals", 0), Hurry("crystals", 0), Hurry("crystals", 1)]);

        int Hurry(string way, int daysLater)
        {
            game.Time.Advance(TimeSpan.FromDays(daysLater));
            game.Wait(0.6).Tap("getChest use").Wait(0.5).Tap("RewardOk").Wait(0.6);
            Assert.False(Shows($"getChest {way}"), "A use locks the speed-up for a while.");
            game.Time.Advance(TimeSpan.FromMinutes(4));
            var before = Logic.Crystals;
            game.Wait(0.6).Tap($"getChest {way}");
            Assert.Equal(BoosterState.Ready, Booster.GetChest.State);
            return before - Logic.Crystals;
        }
    }

    [Fact]
    public void A_wait_that_has_just_ended_costs_nothing()
    {
        var game = OpenPage();
        Logic.SetTimer("getChest", 10);
        game.Wait(0.6).Time.Advance(TimeSpan.FromMinutes(11));
        Hub.FindBoosterTimerButton("getChest")!.BT_SpeedUpCoins();
        Assert.Equal(100, Logic.Crystals);
    }

    [Theory]
    [InlineData("EN", 1920)]
    [InlineData("RU", 1440)]
    public void Every_state_has_room_for_its_words(string language, int width)
    {
        (Logic.DoubleDamageCount, Logic.FoundBooster_2) = (2, language == "RU");
        var game = OpenPage(width);
        Logic.SetTimer("doubleHP", 20);
        Logic.SetTimer("getChest", 60);
        DunmereLanguagePresentation.Instance!.RequestLanguage(language);
        game.Wait(2).Picture($"boosters-{language}");
        TextFit.Check(Hub);
        Assert.True(Boosters.IsDoubleDamageActive, "What is left of a rune is in force after a restart.");
    }

    [Fact]
    public void A_strong_brew_comes_for_an_ad_and_for_crystals_when_the_ads_are_used_up()
    {
        Logic.MagicPot = 2;
        var game = StartGameInHub().Until(AbilityConfigService.IsUtilityConfigReady).Wait(1).Picture("cauldron");
        game.Tap("StrongBrew").Wait(0.5).Picture("strong-brew").WatchAd("MagicAd").Wait(0.6);
        Assert.Equal((4, 2, 15), (Economy.magic.Count, Logic.MagicPot, Minutes("generateMagic")));
        Assert.False(Interface.Find("StrongBrew")!.Interactable);

        for (var i = 0; i < 2; i++) RewardedSpeedupLimiter.RecordRewardedUsed("generateMagic");
        game.Tap("Potion1").Time.Advance(TimeSpan.FromMinutes(16));
        game.Wait(0.6).Tap("StrongBrew").Wait(0.5).Tap("MagicCrystals");
        Assert.Equal((4, 96, 5), (Economy.magic.Count, Logic.Crystals, GenerateMagicPopup.GetCrystalCost()));
    }

    [Fact]
    public void Nothing_is_charged_when_nobody_can_grant()
    {
        var game = OpenPage();
        for (var i = 0; i < 3; i++) RewardedSpeedupLimiter.RecordRewardedUsed("generateMagic");
        Logic.SetTimer("getChest", 10);
        DunmereAdActions.Instance!.Destroy();
        game.Wait(0.6).Tap("getChest crystals").Tap("hub_hero").Step().Tap("StrongBrew").Wait(0.5).Tap("MagicCrystals");
        Assert.Equal(100, Logic.Crystals);
    }

    private static int Minutes(string timer) => (int)Math.Round(Logic.GetTimer(timer).TotalMinutes);

    private static HeadlessHost OpenPage(int width = 1920) =>
        StartGameInHub(width).Until(AbilityConfigService.IsUtilityConfigReady).Wait(1).Tap("hub_boosters").Step(2);
}
