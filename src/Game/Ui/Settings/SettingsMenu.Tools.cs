/*
 * Changes the running game for a test: currency, timers, rebirths, the quests' clock and the
 * windows that lie over the game. A tool usually clicks, changes values through Logic or a
 * manager, saves if needed, and then refreshes what is on the screen. Managers may be absent, so
 * they are looked up at the moment of use and their step is skipped when they are null. Tools with
 * something to say use Tell or Warn, which fill DebugNews and the log; the static ones can't,
 * because DebugNews belongs to one menu.
 */
namespace Dunmere;

/// <summary>The tools of the developer panel. None of them asks whether it is meant.</summary>
public sealed partial class SettingsMenu
{
    /// <summary>
    /// Ten seconds, as a part of a minute. The d matters: 1 / 6 in whole numbers is 0, which would
    /// leave no delay.
    /// </summary>
    private const double DebugBoosterNotificationDelayMinutes = 1 / 6d;

    private static readonly string[] Boosters = ["levelUp", "getSkill", "getChest", "doubleDamage", "doubleHP", "xpBoost"];
    /// <summary>
    /// Static fields are set in the order of the text, so this must stay below Boosters and above
    /// OtherTimers, which both lists lead up to.
    /// </summary>
    private static readonly string[] Speedups = [.. Boosters, "generateMagic", "resurrect"];

    /// <summary>
    /// The timers that BT_ResetTimers sets to 0: seven named here and one with "_ads" for each of
    /// the eight speedups, so 15. The boosters' plain names are left out because they get the short
    /// delay instead.
    /// </summary>
    private static readonly string[] OtherTimers =
    [
        "xpBoost_active", "doubleHP_active", "doubleDamage_active", "generateMagic", "arena", "coinsFree_ads", "crystalsFree_ads",
        .. Speedups.Select(name => name + "_ads"),
    ];

    /// <summary>
    /// Deleted by name in ResetOffers, so a new offer entry that should be forgotten with the
    /// others has to be added here, spelt as it is stored.
    /// </summary>
    private static readonly string[] OfferEntries =
    [
        "RewardedCurrencyOfferNextBattle", "RewardedCurrencyOfferPendingId", "GearOfferRewardedCooldownUntil",
        "GearOfferRewardedDailyCount", "GearOfferRewardedDailyDay", "GearOfferRewardedClaimDailyCount", "GearOfferRewardedClaimDailyDay",
        "GearOfferCrystalClaimDailyCount_rewarded", "GearOfferCrystalClaimDailyDay_rewarded", "GearOfferCrystalClaimDailyCount_paid",
        "GearOfferCrystalClaimDailyDay_paid", "GearOfferRecoveryCooldownUntil", "GearOfferRecoveryDailyCount", "GearOfferRecoveryDailyDay",
        "GearOfferRecoveryStage", "GearOfferRecoveryLastBucket", "GearOfferRecoveryBestBucket", "GearOfferRecoveryDeathStreak",
        "GearOfferPaidPrestigeClaimed", "GearOfferScheduleInitialized", "GearOfferBattleCount", "GearOfferRewardedNextBattle",
        "GearOfferPaidNextBattle", "GearOfferPaidPrestige", "GearOfferPaidShownThisPrestige", "GearOfferPendingRewardedId",
        "GearOfferPendingPaidId", "GlamourChestPendingRewardedId", "SupportLootGrantState",
    ];

    /// <summary>The figures that lie over the game, also while the settings are closed.</summary>
    private DebugWindow? debugMenu;

    /// <summary>What the last tool had to say. The log tells it too, but not on a player's console.</summary>
    internal string DebugNews { get; private set; } = "";

    internal static string GodModeLabel => DebugTraceFlags.GodMode ? "God Mode: ON" : "God Mode: OFF";
    /// <summary>
    /// Reads OFF also when there is no DataManager.
    /// </summary>
    internal static string BattleSpeedLabel =>
        DataManager.instance is { DebugBattleSpeedControlsEnabled: true } ? "Speed: ON" : "Speed: OFF";

    /// <summary>
    /// Looked up at each use, not kept, because a reload can replace the manager.
    /// </summary>
    private static MenuManager? Menus => MenuManager.instance.Alive();
    private static UpgraderMenu? Hub => UpgraderMenu.instance.Alive();

    public static void BT_Ads() => DunmereAdActions.Instance?.ShowDebugger();

    public void BT_GodMode()
    {
        Click();
        DebugTraceFlags.GodMode = !DebugTraceFlags.GodMode;
        // The flag is set first and then handed to the player in the scene; without one, the flag
        // alone changes.
        Scenes.Find<Player>()?.SetInvulnerable(DebugTraceFlags.GodMode);
        Tell("[Debug] GodMode " + (DebugTraceFlags.GodMode ? "ON" : "OFF"));
    }

    public void BT_OpenAllLevels()
    {
        Click();
        // Levels count from 0, so with 60 stage files the last is 59. A value below 60 becomes 59,
        // and a higher one is left as it is.
        if (Logic.LevelItemAvailable < StageFiles.Count) Logic.LevelItemAvailable = StageFiles.Count - 1;
        Prefs.Save();
        Hub?.itemSlots?.ManualUpdate();
        Tell($"[Debug] All {StageFiles.Count} campaign levels opened for the current save slot.");
    }

    public static void BT_ToggleDebugBattleSpeedControls()
    {
        Click();
        if (DataManager.instance is { } economy) economy.DebugBattleSpeedControlsEnabled = !economy.DebugBattleSpeedControlsEnabled;
    }

    public static void BT_CyclePayerOverride()
    {
        Click();
        AnalyticsSegmentationService.CycleDebugPayerOverride();
        RefreshPrices();
    }

    public static void BT_TestEconomy(Action<DataManager> tool)
    {
        Click();
        if (DataManager.instance is { } economy) tool(economy);
    }

    /// <summary>As if the device had forgotten that ads were bought off, but not the bonus with it: that can be restored then.</summary>
    public static void BT_DebugSimulateNoAds2RestoreGap()
    {
        Click();
        MonetizationEntitlementService.TryGetNoAdsV2Bonus(out var coins, out var crystals);
        // The bonus is passed with -1, to be taken out of the wallet, and the new balance is
        // announced if that was saved.
        if (Logic.TrySavePurchaseWallet(nameof(Logic.NoAds2BonusGranted), coins, crystals, -1)) Logic.NotifyCurrencyChanged();
        // Cleared whether or not the wallet was changed, and before ForwardNoAds and the hub's
        // update, so that both find the new state.
        Logic.Ads = Logic.IapNoAds2 = false;
        Prefs.Save();
        DunmerePurchaseActions.ForwardNoAds();
        Hub?.ManualUpdate();
    }

    public static void BT_AddCoins(int count)
    {
        Click();
        Logic.Coins += count;
        Payout.Announce(count, crystals: 0);
    }

    public static void BT_AddCrystals(int count)
    {
        Click();
        // The MenuManager does the adding, so without one the crystals don't change, unlike the
        // coins above, which go straight to Logic.
        Menus?.AddCrystals(count);
    }

    public void BT_AddPrestigeCurrency()
    {
        Click();
        AddPrestigeCurrency(1);
        Tell($"[Debug] Prestige currency: {Logic.PrestigeCurrency}");
    }

    /// <summary>Without its conditions and without its reward.</summary>
    public static void BT_AddRebirth()
    {
        Click();
        // Claimed before ResetForPrestige, which starts the new run; afterwards the claim would
        // meet the state of that run.
        DataManager.instance?.ClaimSkillPointKillReward();
        AddPrestigeCurrency(3);
        Logic.ResetForPrestige(incrementPrestigeLevel: true);
        AchievementProgressTracker.OnRebirthApplied();
        DataManager.instance?.ClearPrestigeInventory();
        (DataManager.RuntimeLootBuffer, DataManager.RuntimeGreedActive, DataManager.RuntimeGreedCoins) = (0, false, 0);
        // This request and the save come before the reload is started, since the menu is meant to
        // appear after it.
        MenuManager.SchedulePrestigeMenuAfterReload();
        Prefs.Save();
        Menus?.PlayRebirthAnimationAndReload();
        Hub?.ManualUpdate();
    }

    public void BT_AddSkillPoint()
    {
        Click();
        DataManager.AddSkillPoint(setPending: false);
        Hub?.ManualUpdate();
        Tell($"[Debug] Skill points: {Logic.SkillPoints}");
    }

    /// <summary>Every wait and daily limit is over. The boosters come ten seconds later, for a test of their notifications.</summary>
    public void BT_ResetTimers()
    {
        Click();
        foreach (var timer in OtherTimers) Logic.SetTimer(timer, 0);
        // Starts these anew at a sixth of a minute instead of ending them, so that they run out
        // while the tester waits.
        foreach (var booster in Boosters) Logic.SetTimer(booster, DebugBoosterNotificationDelayMinutes);
        // Three counters for each name: uses by advertisement, uses by crystals, and the price of
        // the day.
        foreach (var name in Speedups)
        {
            Logic.ResetIntervalCounter(RewardedSpeedupLimiter.DailyCounterName(name));
            Logic.ResetIntervalCounter(RewardedSpeedupLimiter.CrystalDailyCounterName(name));
            Logic.ResetDailyCounter("booster_price_daily_" + name);
        }
        Logic.ResetAllBoosterCountCarriesForCurrentSlot();
        ResetOffers();
        // Without glamour data there is nothing to count back, and none is created.
        if (Logic.GetGlamourData() is { } looks)
        {
            looks.coinRollsSinceNewItem =
                looks.crystalRollsSinceNewItem = looks.totalRollsSinceNewItem = looks.collectionCatchupTriggers = 0;
            Logic.SaveGlamourData(looks);
        }
        // One save for the whole tool; ResetOffers relies on it and doesn't save by itself. The
        // prices are refreshed afterwards, from the counters just reset.
        Prefs.Save();
        RefreshPrices();
        Tell("[Debug] Timers and daily limits are reset.");
    }

    public void BT_DebugTriggerAllLocalNotifications()
    {
        Click();
        if (LocalNotificationManager.instance is not { } notifications)
        {
            Warn("[LocalNotification][Debug] LocalNotificationManager instance not found.");
            return;
        }
        notifications.DebugStartBackgroundNotificationTest();
        Tell("[Debug] Minimise the window: every notification is scheduled, and listed in the event log.");
    }

    public static void BT_DebugMenu()
    {
        Click();
        Menus?.debugMenu?.Show();
    }

    public static void BT_QuestDebugMenu()
    {
        Click();
        Menus?.questDebugMenu?.Show();
    }

    public void BT_ShowDebugWindow()
    {
        Click();
        // Made at the first press and added to the menu's scene, not to the settings' content.
        // Later presses switch the same window off and on.
        if (debugMenu is null) Object.Scene!.Add(debugMenu = new DebugWindow());
        else debugMenu.Active = !debugMenu.Active;
    }

    public void BT_Screenshots()
    {
        Click();
        var profile = AssetFiles.ReadOrDefault<ScreenshotCaptureProfile>(ScreenshotCaptureProfile.File);
        ScreenshotCaptureManager.CaptureCurrentProfile(profile);
        Tell($"[SCREENSHOT] {profile.sizes.Count} sizes go to {Path.Combine(Platform.DataFolder, profile.outputFolder)}");
    }

    /// <summary>Quests and daily gift go by a clock of their own from now on, until the main scene is loaded again.</summary>
    public void BT_AdvanceQuestClock(Action<QuestDebugTimeControls> advance)
    {
        Click();
        var (quests, gifts) = (Scenes.Find<QuestManager>(), Scenes.Find<DailyRewardManager>());
        // The quests are required, the daily gift is not.
        if (quests is null) return;
        // A clock that is already there is used again, so steps add up: two advances of a day make
        // two days. A new one starts at the present time.
        var clock = quests.Get<SimulatedTimeProvider>()
            ?? quests.Object.Add(new SimulatedTimeProvider { initialTicks = Clock.UtcNow.Ticks });
        quests.TimeProvider = clock;
        gifts?.TimeProvider = clock;
        advance(new QuestDebugTimeControls { questManager = quests, dailyRewardManager = gifts });
        // The invariant culture keeps the date in the same form whatever language is set.
        Tell(string.Create(CultureInfo.InvariantCulture, $"[Debug] The quests' clock says {clock.UtcNow:ddd yyyy-MM-dd HH:mm} UTC."));
    }

    private static void Click() => DataManager.instance?.Click();

    private static void AddPrestigeCurrency(int amount)
    {
        // Adds to what is there and then has the prestige screen redraw; one unit comes from its
        // own button, three from a rebirth.
        Logic.PrestigeCurrency += amount;
        PrestigeManager.Instance.Alive()?.RefreshAll();
    }

    private static void ResetOffers()
    {
        Logic.SetCoinsFreeAdsClaimCount(0);
        Logic.SetCoinsFreeAdsSequenceConfig(null);
        Logic.SetCrystalsFreeAdsClaimCount(0);
        Logic.SetCrystalsFreeAdsSequenceConfig(null);
        OfferDecisionService.ResetDebugState();
        foreach (var entry in OfferEntries) SlotPrefs.Delete(entry);
        DirectGearOfferShopService.ResetState();
    }

    private static void RefreshPrices()
    {
        // Nothing is paid out: an announcement of zero makes the currency displays and their
        // listeners refresh.
        Payout.Announce(coins: 0, crystals: 0);
        // A shop that isn't on the screen is left alone.
        if (Menus?.coinsShopMenu is { onScene: true } shop) shop.ManualUpdate();
    }

    /// <summary>
    /// The assignment's value is the text itself, so the panel and the log get the same words. A
    /// later message replaces this one.
    /// </summary>
    private void Tell(string news) => Log.Info(DebugNews = news);
    private void Warn(string news) => Log.Warning(DebugNews = news);
}
