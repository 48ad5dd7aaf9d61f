/*
 * Uses the boosters and the strong brew by pointer and checks the waits, prices, ads and
 * introductions around them. Time is moved by hand: game.Time.Advance jumps the clock, while Wait
 * runs the game so that cards and popups can catch up. A speed-up is paid with a free first gift,
 * an ad or crystals, and the limiter's records and the timers in the save decide which of these is
 * offered. Tests set those records directly to reach a state without playing up to it.
 */
using System.Globalization;
using System.Numerics;
using Dunmere.Tests.Battle;
using static Dunmere.Tests.AdWatching;

namespace Dunmere.Tests;

/// <summary>The boosters and the cauldron's strong brew, used and hurried by pointer.</summary>
public sealed class BoosterTests : RunningBattleTest
{
    /// <summary>
    /// The tests count from these 100 crystals: a first speed-up for 4 leaves 96.
    /// </summary>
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
        // The rune is still in force during the second battle and ends with it, so a check right
        // after the start of a battle sees it active both times.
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
        // An ad is the sole offer here, and watching it makes the rune usable at once.
        Assert.False(Shows("SpeedupCrystals"));
        game.WatchAd("speedup_ad").Wait(0.6);
        Assert.True(Shows("doubleDamage use"));
        Assert.Single(Events["ability_action"], payload => payload.Contains("speedup_offer_shown"));
    }

    [Theory]
    [InlineData("levelUp"), InlineData("getSkill"), InlineData("getChest")]
    [InlineData("doubleDamage"), InlineData("doubleHP"), InlineData("xpBoost")]
    public void Each_card_asks_for_the_ad_that_ends_its_own_wait(string name)
    {
        Logic.XP = 100;
        foreach (var booster in Booster.All) Logic.SetTimer(booster.Name, 30);
        // Marks the free first speed-up as used, since otherwise the button would end the wait
        // without an ad.
        Logic.SetTimerFirstTime(name);
        var game = OpenPage().Wait(0.6);
        // Lasting boosters are hurried in a popup, the others directly on their card.
        if (Booster.Named(name) is LastingBooster) game.Tap($"{name} hurry").Wait(0.6).WatchAd("speedup_ad");
        else game.WatchAd($"{name} ad");
        // With all of them waiting, the one that is ready afterwards shows that the reward reached
        // the right booster and no other.
        Assert.Equal([name], Booster.All.Where(booster => booster.State == BoosterState.Ready).Select(booster => booster.Name));
        Assert.EndsWith($"ability_id={name};action=speedup;source=ads;", Events["ability_action"][^1]);
        Assert.Contains($";placement={name};reward_type=speedup;", Assert.Single(Events["AdWatch"]));
    }

    [Fact]
    public void A_level_at_once_waits_for_its_experience_and_is_used_up_by_the_choice_alone()
    {
        var game = OpenPage().Picture("booster-without-experience");
        Assert.False(Shows("levelUp use"));
        Assert.DoesNotContain(Booster.All, booster => booster == Booster.LevelUp && booster.State == BoosterState.Ready);

        // The card needs enough experience for the next level as a condition, yet the level it
        // gives does not spend it.
        Logic.XP = Logic.GetNextXP(false) + 1;
        game.Wait(0.6).Tap("levelUp use").Tap("ButtonClose");
        // Closing the choice uses nothing up: the booster stays ready and no event is logged. The
        // wait of 30 minutes starts with the choice of a stat.
        Assert.Equal(BoosterState.Ready, Booster.LevelUp.State);
        Assert.Empty(Events["ability_action"]);
        var (level, experience) = (Logic.Level, Logic.XP);
        game.Tap("levelUp use").Tap("ChooseATK");
        Assert.Equal((level + 1, experience, 30), (Logic.Level, Logic.XP, Minutes("levelUp")));
        Assert.EndsWith("ability_id=levelUp;action=activate;source=direct;", Events["ability_action"].First());
    }

    [Fact]
    public void A_level_at_once_that_was_only_looked_at_pays_for_no_other_level()
    {
        var game = OpenPage();
        Logic.XP = Logic.GetNextXP(false) + 1;
        Hub.ManualUpdate();
        // Opens the choice through the booster, leaves it, and then gains a level the ordinary
        // way. That level must cost its experience, which leaves 1, and must not start the
        // booster's wait.
        game.Wait(0.6).Tap("levelUp use").Tap("ButtonClose").Tap("hub_hero").Wait(0.5).Tap("LevelUp").Wait(0.5).Tap("ChooseATK");
        Assert.Equal((2, 1, TimeSpan.Zero), (Logic.Level, Logic.XP, Logic.GetTimer("levelUp")));
    }

    [Fact]
    public void A_timed_rune_starts_its_cooldown_with_its_time_and_ends_by_the_clock()
    {
        var game = OpenPage();
        Economy.useTimerDoubleHP = true;
        var rest = (int)DunmereRemoteTuning.instance!.booster_doubleHP_cooldown;
        game.Tap("doubleHP use").Wait(0.5).Tap("RewardOk").Tap("hub_hero");
        // The wait includes the two minutes for which the rune works, so it starts at rest + 2.
        Assert.Equal((2, rest + 2), (Minutes("doubleHP_active"), Minutes("doubleHP")));
        game.Time.Advance(TimeSpan.FromMinutes(3));
        game.Wait(0.6).Tap("hub_boosters").Step(2);
        Assert.False(Boosters.IsDoubleHPActive);
        // Three minutes later rest - 1 minutes are left, less the few seconds that were played.
        // The clock therefore shows rest - 2 minutes and fifty-odd seconds.
        Assert.StartsWith($"00:{rest - 2}:5", TextOf("doubleHP wait"));
    }

    [Fact]
    public void Crystals_climb_their_ladder_within_a_day_and_the_first_ad_is_a_gift()
    {
        var game = OpenPage();
        // The ladder within a day is 4, 5, 6. The free gift costs nothing but takes the first
        // step, so crystals begin at 5, and the next day starts at 4 again.
        Assert.Equal([0, 5, 6, 4], [Hurry("ad", 0), Hurry("crystals", 0), Hurry("crystals", 0), Hurry("crystals", 1)]);

        int Hurry(string way, int daysLater)
        {
            game.Time.Advance(TimeSpan.FromDays(daysLater));
            game.Wait(0.6).Tap("getChest use").Wait(0.5).Tap("RewardOk").Wait(0.6);
            Assert.False(Shows($"getChest {way}"), "A use locks the speed-up for a while.");
            // Passes the short lock that follows each use, while the longer wait of the booster
            // itself is still running.
            game.Time.Advance(TimeSpan.FromMinutes(4));
            var before = Logic.Crystals;
            game.Wait(0.6).Tap($"getChest {way}");
            Assert.Equal(BoosterState.Ready, Booster.GetChest.State);
            return before - Logic.Crystals;
        }
    }

    /// <summary>The card and the popup are half a second behind.</summary>
    [Theory]
    [InlineData("getChest", "getChest crystals")]
    [InlineData("getChest", "getChest ad", true)]
    [InlineData("getChest", "getChest ad", false)]
    [InlineData("doubleHP", "speedup_ad")]
    [InlineData("doubleHP", "SpeedupCrystals")]
    public void A_wait_that_has_just_ended_costs_nothing(string name, string button, bool hadItsGift = true)
    {
        // Without the gift marked as used, the ad button stands for the free speed-up, and the
        // last check then wants that gift to be still there.
        if (hadItsGift) Logic.SetTimerFirstTime(name);
        var game = OpenPage();
        // Offers ad and crystals side by side, so that whichever button a case names can be seen.
        DunmereRemoteTuning.instance!.ability_config_json =
            $$"""{ "{{name}}": { "prices": [5], "non_payer": "show_both" } }""";
        Logic.SetTimer(name, 10);
        game.Wait(0.6).UntilAdIsLoaded();
        if (name == "doubleHP") game.Tap("doubleHP hurry").Wait(0.5);
        Assert.True(Shows(button));
        // Eleven minutes end the wait of ten. The tap follows without a step in between, so it
        // hits a button that still belongs to the old state. It may then take neither crystals nor
        // the gift, and may not start the lock.
        game.Time.Advance(TimeSpan.FromMinutes(11));
        Interface.Tap(button);
        game.Wait(1);
        Assert.Null(ShownAd);
        Assert.Equal((100, hadItsGift, TimeSpan.Zero),
            (Logic.Crystals, Logic.GetTimerFirstTime(name), Logic.GetTimer(RewardedSpeedupLimiter.CooldownTimerName(name))));
    }

    /// <summary>
    /// One booster is marked as not found except in Russian, so the cards are measured in both
    /// conditions.
    /// </summary>
    [Theory, InEveryLanguage(1440)]
    [InlineData("EN", 1920)]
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
        // The brew gives four potions without touching the charges in the pot, which stay at 2,
        // and starts a wait of 15 minutes.
        Assert.Equal((4, 2, 15), (Economy.magic.Count, Logic.MagicPot, Minutes("generateMagic")));
        Assert.False(Interface.Find("StrongBrew")!.Interactable);

        // With the ad just watched these make three, after which crystals are the way to pay.
        for (var i = 0; i < 2; i++) RewardedSpeedupLimiter.RecordRewardedUsed("generateMagic");
        // Two things block the next brew: the paid batch, until one potion is drunk, and the wait,
        // which 16 minutes end. The price then goes from 4 to 5.
        game.Tap("Potion1").Time.Advance(TimeSpan.FromMinutes(16));
        game.Wait(0.6).Tap("StrongBrew").Wait(0.5).Tap("MagicCrystals");
        Assert.Equal((4, 96, 5), (Economy.magic.Count, Logic.Crystals, GenerateMagicPopup.GetCrystalCost()));
    }

    [Fact]
    public void Potions_that_were_paid_for_are_drunk_before_others_are_brewed()
    {
        (Logic.MagicPot, Logic.Magic) = (1, 1000);
        for (var i = 0; i < 3; i++) RewardedSpeedupLimiter.RecordRewardedUsed("generateMagic");
        var game = StartGameInHub().Until(AbilityConfigService.IsUtilityConfigReady).Wait(1);
        game.Tap("Brew").Wait(0.5);
        Assert.True(Shows("Brew"), "An ordinary batch may be replaced.");
        game.Tap("StrongBrew").Wait(0.5).Tap("MagicCrystals").Wait(1).Picture("cauldron-strong");
        int[] paid = [.. Logic.GetMagic()];
        Assert.Equal((4, false, 96), (paid.Length, Shows("Brew"), Logic.Crystals));

        // Removes the wait, so that the untouched paid batch is what still blocks both buttons.
        // That must hold after a restart too.
        Logic.ClearTimer("generateMagic");
        game = StartGameInHub().Until(AbilityConfigService.IsUtilityConfigReady).Wait(1);
        Assert.Equal(paid, Logic.GetMagic());
        Assert.Equal((false, false), (Shows("Brew"), Interface.Find("StrongBrew")!.Interactable));
        // One potion drunk is enough to free both buttons. The ordinary batch that follows may be
        // replaced again, as at the beginning.
        game.Tap("Potion2").Wait(0.6);
        Assert.Equal((true, true), (Shows("Brew"), Interface.Find("StrongBrew")!.Interactable));
        game.Tap("Brew").Wait(0.5);
        Assert.True(Shows("Brew"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Waits_from_a_day_that_never_came_begin_anew_when_the_clock_is_set_right(bool isHubOpen)
    {
        var game = StartGameInHub().Wait(6);
        var (waits, gift) = (new[] { "getChest", "doubleHP", "generateMagic", "arena", "coinsFree_ads" }, DailyRewardManager.instance!);
        // The waits and the claim are stored from a clock ten years ahead. Once it is set back,
        // they would last ten years if nobody corrected them.
        game.Time.Set(Clock.Now.AddYears(10));
        foreach (var wait in waits) Logic.SetTimer(wait, 10);
        Assert.True(gift.ClaimFree());
        // With the hub open the focus is lost here and comes back below, which prompts the
        // correction. In the other case the focus never changes, and showing the hub again has to
        // do it.
        AppState.SetFocus(!isHubOpen);
        game.Time.Set(Clock.Now.AddYears(-10));
        AppState.SetFocus(true);
        if (!isHubOpen)
        {
            Hub.Hide();
            Hub.Show();
        }
        // The waits must neither be over nor reach beyond a day.
        Assert.All(waits, wait => Assert.InRange(Logic.GetTimer(wait).TotalHours, 0.01, 24));
        // The first call takes the corrected day as its start, and the second, a day later, makes
        // the gift claimable.
        gift.ApplyResetIfNeeded();
        game.Time.Set(Clock.Now.AddDays(1));
        gift.ApplyResetIfNeeded();
        Assert.True(gift.IsClaimableFree());
    }

    [Fact]
    public void Nothing_is_charged_when_nobody_can_grant()
    {
        var game = OpenPage();
        for (var i = 0; i < 3; i++) RewardedSpeedupLimiter.RecordRewardedUsed("generateMagic");
        Logic.SetTimer("getChest", 10);
        // Takes away the object that grants rewards. Both taps on crystals must then leave the
        // purse alone, because payment without a grant would be a loss.
        DunmereAdActions.Instance!.Destroy();
        game.Wait(0.6).Tap("getChest crystals").Tap("hub_hero").Step().Tap("StrongBrew").Wait(0.5).Tap("MagicCrystals");
        Assert.Equal(100, Logic.Crystals);
    }

    [Fact]
    public void A_booster_that_is_picked_up_in_a_stage_introduces_itself_once_and_can_be_used()
    {
        (Logic.FoundBooster_2, Logic.PrestigeUnlockTutorialShown, Logic.LevelItemAvailable, Logic.LevelItemActive) = (false, 1, 8, 8);
        Logic.FoundDungeon = true;
        Logic.SetTutorial(18, 1);
        var game = Fight();
        // The enemies are switched off, so that the hero reaches the find without a fight. He is
        // put 4 units before it and walks into it by himself.
        foreach (var enemy in Scenes.FindAll<Enemy>().ToArray()) enemy.Object.Active = false;
        Hero.Object.WorldPosition = Scenes.Find<BoosterFoundZone>()!.Object.WorldPosition - new Vector2(4, 0);
        game.Until(() => DataManager.IsFeatureUnlockPresentationPending(FeatureUnlockPresentationId.BoosterSkill), limit: 5, "The find");
        Menus.UnloadLevel();
        game.Until(() => IsInHub && Shows("ok"), what: "The introduction").Wait(0.5).Tap("ok").Wait(1);
        var points = Logic.SkillPointsTotal;
        game.Tap("hub_boosters").Step(2).Tap("getSkill use").Wait(0.5);
        Assert.Equal(points + 1, Logic.SkillPointsTotal);

        Play(game);
        // Once found, the booster no longer lies in the stage, and the hub does not introduce it
        // again.
        Assert.Null(Scenes.Find<BoosterFoundZone>());
        Menus.UnloadLevel();
        game.Until(() => IsInHub).Wait(2);
        Assert.False(Shows("ok"));
    }

    [Fact]
    public void The_schedule_introduces_each_of_its_boosters_once()
    {
        Logic.FoundBooster_1 = Logic.FoundBooster_3 = Logic.FoundBooster_4 = Logic.FoundBooster_5 = false;
        Logic.Step = 500;
        var game = StartGameInHub();
        var introduced = new List<vendrel.Menu>();
        // Six visits for four boosters leave two in which a repeated introduction would show up.
        for (var visit = 0; visit < 6; visit++)
        {
            game.Until(() => IsInHub).Wait(2);
            // Single throws if two menus lie open beside the hub, so introductions must also come
            // one at a time.
            if (Shows("ok")) introduced.Add(Scenes.FindAll<vendrel.Menu>().Single(menu => menu.onScene && menu != Hub));
            if (Shows("ok")) game.Tap("ok").Wait(0.5);
            Play(game);
            Menus.UnloadLevel();
        }
        Assert.Equal((4, 4), (introduced.Count, introduced.Distinct().Count()));
        Assert.Equal([true, true, true, true], [Logic.FoundBooster_1, Logic.FoundBooster_3, Logic.FoundBooster_4, Logic.FoundBooster_5]);
    }

    [Fact]
    public void Waits_and_prices_outlast_a_restart_and_the_day_ends_only_the_prices()
    {
        Logic.SetTimerFirstTime("getChest");
        Logic.IncrementDailyCounter("booster_price_daily_getChest");
        var game = OpenPage();
        // Thirty hours are written as text, and the caches are dropped so that it is read back.
        // The card shows the part below a day, 05:59, and after one more day six hours are still
        // left. The price meanwhile falls from 5 to 4, which leaves 96.
        SlotPrefs.SetString("getChest", Clock.Now.AddHours(30).ToString(CultureInfo.CurrentCulture));
        Logic.ResetRuntimeCaches();
        game.Wait(0.6);
        Assert.Equal(("05:59", 5), (TextOf("getChest wait")[..5], Hub.FindBoosterTimerButton("getChest")!.CrystalsCount()));
        game.Time.Advance(TimeSpan.FromDays(1));
        game.Wait(0.6).Tap("getChest crystals");
        Assert.Equal((96, BoosterState.Ready), (Logic.Crystals, Booster.GetChest.State));
    }

    [Fact]
    public void A_rebirth_ends_the_runes_but_neither_a_wait_nor_a_purchase()
    {
        (Logic.IapXp, Logic.LevelItemAvailable, Logic.PrestigeUnlockTutorialShown, Logic.FoundComode) = (true, 8, 1, true);
        for (var lesson = 11; lesson <= 18; lesson++) Logic.SetTutorial(lesson, 1);
        var game = OpenPage().Tap("doubleDamage use").Wait(0.5).Tap("RewardOk").Tap("getChest use").Wait(0.5).Tap("RewardOk");
        Menus.rebirthMenu!.Show();
        // Waits first for the flag to fall and then for it to rise. Right after the tap it is
        // still set from before, so a single wait would end at once.
        game.Wait(0.5).Tap("RebirthConfirm").Until(() => !MenuManager.IsFirstInteractiveReady);
        game.Until(() => MenuManager.IsFirstInteractiveReady && IsInHub).Wait(1);
        // The rune ends with the rebirth, while the purchased experience boost remains held and
        // active. The wait for the chest keeps its 240 minutes.
        Assert.Equal((false, true), (Boosters.IsDoubleDamageActive, Boosters.IsXpBoostActive));
        Assert.Equal((BoosterState.Ready, BoosterState.Held, 240),
            (Booster.DoubleDamage.State, Booster.XpBoost.State, Minutes("getChest")));
        Assert.None(Errors);
    }

    [Theory]
    [InlineData("soon")]
    [InlineData("31/31/2026 25:61:00")]
    public void A_damaged_timer_counts_as_over(string text)
    {
        // Text that is no date must count as a wait that is over. The skill has a valid wait of
        // its own with a damaged companion timer, and it can still be hurried.
        foreach (var timer in new[] { "getChest", "getSkill_ads", "generateMagic" }) SlotPrefs.SetString(timer, text);
        Logic.SetTimer("getSkill", 10);
        var game = OpenPage().Tap("getSkill crystals").Tap("getChest use").Wait(0.5).Tap("RewardOk").Tap("hub_hero").Step(2);
        Assert.Equal((BoosterState.Ready, 240), (Booster.GetSkill.State, Minutes("getChest")));
        game.Tap("StrongBrew").Wait(0.5).WatchAd("MagicAd");
        Assert.Equal(4, Economy.magic.Count);
    }

    /// <summary>
    /// A document that is broken or lacks usable prices leads to the configured 6. A negative price
    /// becomes 0, and a valid 9 is taken as it is.
    /// </summary>
    [Theory]
    [InlineData("""{ "doubleHP": { "prices": [9""", 6)]
    [InlineData("""{ "doubleHP": { "prices": "nine" } }""", 6)]
    [InlineData("""{ "doubleHP": { "prices": null, "non_payer": null } }""", 6)]
    [InlineData("""{ "doubleHP": null }""", 6)]
    [InlineData("""{ "doubleHP": { "prices": [-5] } }""", 0)]
    [InlineData("""{ "doubleHP": { "prices": [9] } }""", 9)]
    public void Whatever_the_price_document_says_the_price_shown_is_taken_and_the_wait_ends(string document, int price)
    {
        var game = OpenPage();
        DunmereRemoteTuning.instance!.ability_config_json = document;
        Economy.boosterCoinPricesConfig!.doubleHPCrystals = [6];
        // Uses up the ads, so that the popup asks for crystals.
        for (var i = 0; i < RewardedSpeedupLimiter.GetCap("doubleHP"); i++) RewardedSpeedupLimiter.RecordRewardedUsed("doubleHP");
        Logic.SetTimer("doubleHP", 10);
        game.Wait(0.6).Tap("doubleHP hurry").Wait(0.5);
        // The angle brackets are those of the markup around the number, so 6 is not found inside
        // 16.
        Assert.Contains($">{price}<", TextOf("SpeedupCrystals"));
        game.Tap("SpeedupCrystals");
        Assert.Equal((100 - price, BoosterState.Ready), (Logic.Crystals, Booster.DoubleHP.State));
        Assert.None(Errors);
    }

    [Fact]
    public void A_damaged_batch_shows_only_the_potions_that_can_be_drunk_and_the_next_brew_replaces_it()
    {
        const int healthPotion = 11_000_000 + 3;
        // Of the four values only the third is a potion that can be drunk, and the stored count of
        // 40 claims more than there are. The next brew replaces the batch with a single potion in
        // the first slot.
        Logic.SaveMagic([-7, int.MaxValue, healthPotion, 0]);
        SlotPrefs.SetInt("MagicCount", 40);
        Logic.MagicPot = 1;
        var game = StartGameInHub().Wait(1).Picture("cauldron-damaged");
        Assert.Equal([false, false, true, false], Hub.magicSlots!.magic.Select(slot => slot.Interactable));
        game.Tap("Brew").Wait(0.5).Tap("Potion0");
        Assert.Empty(Logic.GetMagic());
        Assert.None(Errors);
    }

    /// <summary>As a remote value can do while a charge is being collected.</summary>
    [Fact]
    public void Magic_that_covers_a_charge_which_became_smaller_is_spent_on_the_brew()
    {
        // The magic already covers a whole charge although none was booked. The brew takes the
        // charge straight from it, leaves the 3 above the price, and has no button afterwards.
        Logic.Magic = Logic.GetNextMagic(false) + 3;
        StartGameInHub().Wait(1).Tap("Brew").Wait(0.5);
        Assert.Equal((3, 0, 1), (Logic.Magic, Logic.MagicPot, Economy.magic.Count));
        Assert.False(Interface.Find("Brew")?.ActiveInHierarchy ?? false);
    }

    /// <summary>
    /// Rounded, because the waits in a test use up some seconds: 14:57 still counts as 15.
    /// </summary>
    private static int Minutes(string timer) => (int)Math.Round(Logic.GetTimer(timer).TotalMinutes);

    /// <summary>
    /// The prices and offers depend on the utility configuration, so the page is opened only when
    /// that is ready.
    /// </summary>
    private static HeadlessHost OpenPage(int width = 1920) =>
        StartGameInHub(width).Until(AbilityConfigService.IsUtilityConfigReady).Wait(1).Tap("hub_boosters").Step(2);
}
