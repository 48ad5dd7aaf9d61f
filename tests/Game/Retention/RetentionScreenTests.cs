/*
 * Plays the quest and daily gift screens in a headless run of the whole game: tests tap widgets by
 * name, then compare labels, balances and stored state. Stored state has to be in place before
 * StartGameInHub, while manager and menu calls need the running scene. Menus, Hub and Quests are
 * read through static lookups, so after a scene rebuild they lead to the new objects, and a test
 * that needs the old ones keeps them in locals. Waits of 5.1 seconds after a clock change outlast
 * the five seconds in which the managers notice a new day.
 */
using System.Globalization;
using Dunmere.Tests.Battle;

namespace Dunmere.Tests.Retention;

/// <summary>Quests and the daily gift in the whole game.</summary>
public sealed class RetentionScreenTests : RunningBattleTest
{
    /// <summary>
    /// Searched for at each read, so the same expression gives a different manager once the scene
    /// has been rebuilt.
    /// </summary>
    private static QuestManager Quests => Scenes.Find<QuestManager>()!;

    /// <summary>
    /// Runs before each test case. A test that needs a less advanced player overwrites these values
    /// before it starts the game, as the one about the first coins does.
    /// </summary>
    public RetentionScreenTests()
    {
        (Logic.HP, Logic.ATK, Logic.Step, Logic.LevelItemAvailable, Logic.Rated) = (5000, 500, 20, 2, true);
        Logic.FoundBooster_1 = Logic.FoundBooster_3 = Logic.FoundBooster_4 = Logic.FoundBooster_5 = true;
        for (var lesson = 11; lesson <= 18; lesson++) Logic.SetTutorial(lesson, 1);
        (Logic.CoinsActive, Logic.Ads) = (1, true);
        Logic.PrestigeUnlockTutorialShown = 1;
    }

    /// <summary>Today's quests are those of this set.</summary>
    private static void Draw(string set) =>
        new PreferenceQuestPersistence(null).Save(new() { currentDailySetId = set, lastDailyResetTicks = Clock.UtcNow.Date.Ticks });

    /// <summary>
    /// Searches below the owner because names such as "Collect" and "Status" occur in several rows.
    /// An absent owner throws here, while an absent part comes back as null.
    /// </summary>
    private static Widget Part(string owner, string name) => (Widget)Interface.Find(owner)!.FindDeep(name)!;

    private static string Said(string owner, string name) => ((Label)Part(owner, name)).Text;

    /// <summary>
    /// Taps a part by its owner, where a plain tap by name would be ambiguous, and runs one frame
    /// so that the result can be read at once.
    /// </summary>
    private static HeadlessHost Press(HeadlessHost game, string owner, string name)
    {
        Interface.Tap(Part(owner, name));
        return game.Step();
    }

    /// <summary>
    /// Single makes this throw unless the button holds exactly one badge, so a missing badge can't
    /// pass for an empty one.
    /// </summary>
    private static bool HasNote(string button) => Interface.Find(button)!.AllWidgets<Badge>().Single().Value > 0;

    /// <summary>Closes whatever else the hub has to tell.</summary>
    private static HeadlessHost Dismiss(HeadlessHost game)
    {
        // Closing one popup can let the next one open, so this hides and waits until no screen
        // covers the ground.
        do
        {
            // The hub is a menu too and has to stay. The array fixes the list before Hide can
            // change what the search finds.
            foreach (var popup in Scenes.FindAll<vendrel.Menu>().Where(menu => menu != Hub).ToArray()) popup.Hide();
            game.Wait(2);
        } while (Menus.Screens.CoversGround);
        return game;
    }

    private static void AwaitRebuild(HeadlessHost game)
    {
        // Kept before waiting, since the condition is about this very manager. If the rebuild were
        // already over, this would be the new one and the wait would run out.
        var old = Quests;
        game.Until(() => old.IsDestroyed && IsInHub, what: "The new scene").Wait(1);
    }

    [Fact]
    public void A_quest_leads_into_a_battle_whose_kills_fill_it_and_its_reward_flies_to_the_counter()
    {
        // Stored before the start with today's date, so the game takes up this set instead of
        // dealing another.
        Draw("hunt");
        var game = StartGameInHub().Wait(1);
        Assert.False(HasNote("Quests"));
        game.Tap("Quests").Wait(0.6).Picture("quests-fresh");
        // Leaves 5 of the 40 kills open, which the battle below has to supply.
        QuestEventBus.Raise("fight_kill_enemy", 35);
        Assert.Equal(("Defeat 40 enemies", "35/40"), (Said("daily_enemies", "Description"), Said("daily_enemies", "Progress")));
        Logic.LevelItemActive = 0;
        Press(game, "daily_enemies", "Go").Until(() => Menus.winMenu!.onScene, limit: 200).Wait(1.2).Tap("WinContinue");
        Dismiss(game.Until(() => IsInHub)).Picture("quests-hub");
        Assert.True(HasNote("Quests"));
        game.Tap("Quests").Wait(0.6).Picture("quests-done");
        // Read after the battle, which may pay experience of its own, so that the difference below
        // is the quest's reward alone.
        var experience = Logic.XP;
        Press(game, "daily_enemies", "Collect");
        // Only one frame has passed since the tap: the reward is already booked while its loot
        // effect is still in flight.
        Assert.Equal((experience + 2, 1), (Logic.XP, LootFx.Count));
        for (var frame = 0; frame < 4; frame++) game.Wait(0.2).Picture($"quests-claim-{frame}");
        Assert.True(Part("daily_enemies", "Collected").Active);
        // Loads through a new persistence object, so this shows what was stored and not what the
        // manager remembers.
        Assert.True(new PreferenceQuestPersistence(null).Load()!.dailyQuests.Single(quest => quest.questId == "daily_enemies").isClaimed);
        Assert.None(Errors);
    }

    [Fact]
    public void Rows_pay_what_they_show_and_midnight_deals_new_ones_under_the_players_eyes()
    {
        Draw("patrol");
        var game = StartGameInHub().Wait(1).Tap("Quests").Wait(0.6);
        var menu = (QuestMenu)Menus.questsMenu;
        var ids = Quests.DailyQuests.Select(state => state.questId).ToList();
        // The day's states are matched by id with the authored quests, which hold the rewards.
        var quests = QuestCatalog.Authored()!.quests.FindAll(quest => ids.Contains(quest.questId));
        // One call for each quest of the day; the quest itself is not used, as the menu picks the
        // next one.
        quests.ForEach(_ => menu.DebugCompleteNextDaily());
        // Summed from the labels before the claim. The purse starts empty, so the balances
        // afterwards must equal these sums.
        var (coins, crystals) = (Shown(RewardType.SoftCurrency), Shown(RewardType.HardCurrency));
        game.Picture("quests-claim-all").Tap("DailyClaimAll");
        Assert.False(Shows("DailyClaimAll"));
        Assert.Equal(("80", coins, crystals), (Said("daily_battles", "Amount"), Logic.Coins, Logic.Crystals));
        // The reward for the whole set is not part of "claim all". It adds 3 crystals, and only
        // then does the hub's note go out.
        Press(game.Wait(2).Picture("quests-all"), "DailySet", "Collect");
        Assert.Equal(crystals + 3, Logic.Crystals);
        Assert.False(HasNote("Quests"));

        // A Saturday evening, 1:05:00 before midnight. After the 5.1 seconds about 1:04:54 are
        // left, hence the open last digit below, and the week ends 25 hours away, at Monday's
        // midnight.
        game.Time.Set(new DateTime(2026, 1, 10, 22, 55, 0));
        game.Wait(5.1);
        Assert.False(Part("DailySet", "Collected").Active);
        Assert.StartsWith("New quests in 01:04:5", TextOf("DailyTimer"));
        game.Tap("quests_weekly").Wait(0.5).Picture("quests-weekly");
        Assert.Equal("New quests in 1d 01h", TextOf("WeeklyTimer"));

        // Counts a quest by its first reward only, and reads the amount the player sees rather
        // than the authored one.
        int Shown(RewardType type) => quests.Where(quest => quest.rewards[0]!.rewardType == type)
            .Sum(quest => int.Parse(Said(quest.questId, "Amount"), CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Each row gives the action, the category, the expected event ending, the widget that must
    /// appear and whether the quest menu stays open. Auto picks the place by category, whatever its
    /// case, as "Loot" shows. The last column doesn't follow from the target: open_skills_tab keeps
    /// the menu when named outright, but closes it when it comes from "skills".
    /// </summary>
    [Theory]
    [InlineData(QuestGoAction.OpenSkillsTab, "", "open_skills_tab", "hub_skills_page", true)]
    [InlineData(QuestGoAction.OpenDailyReward, "", "open_daily_reward", "ClaimFree", true)]
    [InlineData(QuestGoAction.OpenQuestsMenu, "", "open_quests_menu", "DailySet", true)]
    [InlineData(QuestGoAction.OpenCoinsShop, "", "open_coins_shop", nameof(CoinsShopMenu), true)]
    [InlineData(QuestGoAction.OpenCrystalShop, "", "open_crystal_shop", nameof(CoinsShopMenu), true)]
    [InlineData(QuestGoAction.OpenGlamour, "", "open_glamour", nameof(GlamourHallMenu), false)]
    [InlineData(QuestGoAction.OpenLootTab, "", "open_loot_tab", "LootPage", true)]
    [InlineData(QuestGoAction.OpenCraftTab, "", "open_gambler_menu", "ForgeCoins", false)]
    [InlineData(QuestGoAction.Auto, "craft", "open_gambler_menu", "ForgeCoins", false)]
    [InlineData(QuestGoAction.Auto, "skills", "open_skills_tab", "hub_skills_page", false)]
    [InlineData(QuestGoAction.Auto, "ads", "open_coins_shop", nameof(CoinsShopMenu), true)]
    [InlineData(QuestGoAction.Auto, "economy", "open_glamour", nameof(GlamourHallMenu), false)]
    [InlineData(QuestGoAction.None, "combat", null, "DailySet", true)]
    [InlineData(QuestGoAction.Auto, "magic", "open_magic_tab", "LootPage", false)]
    [InlineData(QuestGoAction.Auto, "boosters", "open_loot_tab", "BoosterPage", false)]
    [InlineData(QuestGoAction.Auto, "Loot", "open_loot_tab", "LootPage", true)]
    public void A_button_leads_to_its_place_and_says_so(QuestGoAction action, string category, string? target, string place, bool staysOpen)
    {
        Logic.FoundComode = true;
        var game = StartGameInHub().Wait(1).Tap("hub_stages").Tap("Quests");
        // Subscribed after the start and the taps, so that only events of the navigation are
        // collected.
        QuestEventBus.OnEvent += news => Seen.Add(news.eventKey);
        ((QuestMenu)Menus.questsMenu).NavigateToQuestTarget(new() { goAction = action, category = category });
        game.Until(() => Shows(place), limit: 3, place);
        Assert.Equal(staysOpen, Menus.questsMenu.onScene);
        // A jump raises a general event and one that names the target. The None action raises
        // neither.
        Assert.Equal(target is null ? [] : ["go_transition", "go_transition_" + target], Seen);
    }

    [Fact]
    public void Bought_boosters_count_in_each_battle_and_a_full_brew_counts_once()
    {
        Logic.Iap1 = Logic.Iap2 = Logic.IapXp = true;
        var game = StartGameInHub().Wait(1);
        QuestEventBus.OnEvent += news => Seen.Add(news.eventKey);
        // The brew with 2 pots must raise nothing; the one with 4 gives the single potion event
        // expected below.
        foreach (var pots in new[] { 2, 4 })
        {
            Logic.MagicPot = pots;
            Hub.BT_GenerateMagic();
        }
        Play(game);
        // The order counts too: the battle comes first, then each booster, and "any" once for all
        // three.
        Assert.Equal(
            ["magic_generate_4_potions", "fight_battle", "booster_use_atk", "booster_use_hp", "booster_use_xp", "booster_use_any"], Seen);
    }

    [Fact]
    public void The_first_coins_introduce_the_daily_gift_once_and_each_cell_pays_what_it_shows()
    {
        (Logic.CoinsActive, Logic.LevelItemAvailable) = (0, 0);
        // Takes back what the constructor set, so that the daily gift has not been introduced yet.
        Logic.SetTutorial(16, 0);
        var game = StartGameInHub().Wait(1);
        Assert.False(Shows("DailyReward") || Shows("Quests") || Menus.dailyRewardMenu.onScene);
        Logic.Coins = 5;
        // The coins alone don't bring up the gift; the hub looks at them when it is built anew.
        Menus.Reload();
        AwaitRebuild(game);
        game.Picture("daily-first");
        Assert.True(HasNote("DailyReward"));
        Assert.Equal("50", ((Card)Part("Day 1", "Reward")).Text);
        game.Tap("ClaimFree");
        for (var frame = 0; frame < 4; frame++) game.Wait(0.2).Picture($"daily-claim-{frame}");
        // 5 coins from before and the 50 the card showed make 55.
        Assert.Equal((55, false, "Claimed"), (Logic.Coins, HasNote("DailyReward"), Said("Day 1", "Status")));

        // A second rebuild shows that the menu introduces itself only once.
        Menus.Reload();
        AwaitRebuild(game);
        Assert.False(Menus.dailyRewardMenu.onScene);
        Dismiss(game).Time.Advance(TimeSpan.FromDays(1));
        game.Wait(5.1);
        Assert.True(HasNote("DailyReward"));
        // Jumps to the start of the third day with the second gift unclaimed, which makes Day 2
        // "Missed". The 0.8 seconds of waiting bring the countdown to 23:59:59.
        game.Time.Set(new DateTime(2026, 1, 7));
        game.Tap("DailyReward").Wait(0.8).Picture("daily-third");
        Assert.Equal(("Day 3", "Next gift in 23:59:59"), (TextOf("CurrentDay"), TextOf("NextDay")));
        Assert.Equal(("Missed", "Soon"), (Said("Day 2", "Status"), Said("Day 4", "Status")));
        Press(game, "Day 3", "Reward");
        // 55 coins and the 150 of Day 3; the missed day pays nothing.
        Assert.Equal(205, Logic.Coins);
    }

    [Fact]
    public void A_premium_lane_is_claimed_only_once_it_is_unlocked()
    {
        var game = StartGameInHub().Wait(1);
        // Gives each day of the running track a premium reward, whatever was authored.
        foreach (var day in DailyRewardManager.instance!.Track!.initialPool) day!.reward.premiumRewards = [new() { amount = 700 }];
        var menu = (DailyRewardMenu)Menus.dailyRewardMenu;
        game.Tap("DailyReward").Wait(0.8).Picture("daily-premium");
        menu.BT_ClaimPremium();
        // The index counts from zero while the message counts from one, so 1 is day 2.
        menu.AttemptCollect(1, premium: false);
        Assert.Equal(["[DailyRewardMenu] ClaimPremium failed.", "[DailyRewardMenu] Tried to claim future day 2 while current is 1"],
            Lines.Select(line => line.Message).Where(message => message.StartsWith("[DailyRewardMenu]", StringComparison.Ordinal)));
        menu.BT_UnlockPremium();
        game.Step().Tap("ClaimPremium");
        // Exactly 700: the two refused attempts paid nothing, and the free lane was left alone.
        Assert.Equal(700, Logic.Coins);
    }

    [Fact]
    public void Another_slot_has_its_own_quests_and_the_same_track_and_its_empty_purse_was_not_spent()
    {
        Logic.Coins = 5000;
        // Keys that begin with "new" belong to the slot that is opened below.
        Prefs.SetInt("newFirstTime", 1);
        Prefs.SetInt("newLevel", 1);
        Draw("patrol");
        var game = StartGameInHub().Wait(1);
        QuestEventBus.Raise("fight_battle", 2);
        DailyRewardManager.instance!.ClaimFree();
        Menus.gameSlots!.Show();
        // The argument runs first, so the slot is already tapped when the helper keeps the old
        // manager. This works because the old scene outlives the tap.
        AwaitRebuild(game.Wait(0.5).Tap("Open SaveSlot new"));
        QuestEventBus.OnEvent += news => Seen.Add(news.eventKey);
        Logic.Coins += 25;
        // Measured against the 5000 coins of the other slot, a balance of 25 would look like 4975
        // spent.
        Assert.Empty(Seen);
        Assert.All(Quests.DailyQuests, quest => Assert.Equal(0, quest.progress[0].currentAmount));
        // The claim was made in the first slot and still holds here, whereas quest progress is
        // kept for each slot.
        Assert.False(DailyRewardManager.instance.IsClaimableFree());
        Assert.Contains("\"currentAmount\":2", Prefs.GetString("QuestSystem.Save::slot_default"));
    }

    [Fact]
    public void Coins_that_were_due_to_a_hero_hide_nothing_of_what_he_spends()
    {
        var paid = new PaidOrder { receipt = "order", coins = 1000, isDue = true };
        // Stored before the start, so that the coins are paid out while the game starts.
        Prefs.SetString(PaidOrders.Entry, Json.Write(new PaidOrderList { orders = [paid] }));
        StartGameInHub().Wait(1);
        QuestEventBus.OnEvent += news => Seen.Add($"{news.eventKey} {news.amount}");
        Logic.Coins -= 150;
        // Measured from before the payout, the balance would seem to have grown by 850 and the
        // spending would go unseen.
        Assert.Equal(["spend_coins 150"], Seen);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_old_scene_does_not_write_over_a_cloud_copy_or_a_reset(bool isCopy)
    {
        Draw("patrol");
        var game = StartGameInHub().Wait(1);
        var (quests, daily) = (Quests, DailyRewardManager.instance!);
        // Taken before the progress and the claim below, so applying it must bring back an
        // untouched day.
        var copy = CloudSaveExtrasRegistry.CollectEntries(verbose: false);
        QuestEventBus.Raise("fight_battle", 2);
        daily.ClaimFree();
        if (isCopy) SocialManager.instance!.NotifyCloudLoadFinished(CloudSaveSerializer.ApplyExtraEntries(copy, verbose: false));
        else Hub.BT_ResetProgress();
        // From here until the old scene is destroyed its managers still live. The two calls below
        // make them act in just this gap, and nothing of it may reach the new scene.
        game.Until(() => ResetGuard.IsResetting);
        quests.DebugApplyResets();
        daily.SaveState();
        game.Until(() => quests.IsDestroyed);
        // Quests is the new manager by now, while the local one is the destroyed one.
        Assert.All(Quests.DailyQuests, quest => Assert.Equal(0, quest.progress[0].currentAmount));
        Assert.True(DailyRewardManager.instance!.IsClaimableFree());
    }

    [Theory, InEveryLanguage(1440, 1080)]
    [InlineData("DE", 1280, 720)]
    public void Every_quest_and_every_answer_has_room_in_every_language(string language, int width, int height)
    {
        var game = StartGameInHub(width, height).Wait(1);
        DunmereLanguagePresentation.Instance!.RequestLanguage(language);
        // The fonts have to be ready before anything is measured or drawn, or the text would be
        // checked with the wrong glyphs.
        game.Until(() => LocalizationFontRuntime.IsPreparedForLanguage(language));
        game.Wait(0.5).Picture($"retention-hub-{language}").Tap("Quests").Wait(0.6).Picture($"quests-{language}");
        // One row serves for the whole catalog: each pass puts another quest into it, so quests
        // outside today's set are measured too.
        var row = (QuestItemUI)Interface.Find(Quests.DailyQuests[0].questId)!;
        foreach (var quest in QuestCatalog.Authored()!.quests)
        {
            row.SetData(quest, QuestState.Begin(quest, default), null, null, null, null);
            game.Step();
            TextFit.Check(Menus.questsMenu);
            // A visible "quest_" would be a bare text key without a translation.
            Assert.DoesNotContain("quest_", Said(row.Name, "Description"));
        }
        game.Tap("ButtonClose").Step();
        Menus.rateMenu!.Show();
        foreach (var star in new[] { "Star 1", "Star 5" })
        {
            game.Wait(0.4).Tap(star).Wait(1).Picture($"rate-{language}");
            TextFit.Check(Menus.rateMenu);
        }
    }
}
