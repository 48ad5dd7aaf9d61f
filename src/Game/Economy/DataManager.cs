namespace Dunmere;

/// <summary>
/// The rules of the economy: items, gear, stats, skills, loot, offers and rebirths. Lives in the scene "Game" and is made
/// anew with each load of it, for the save slot that is active then. Needs no screen.
/// </summary>
public sealed partial class DataManager : Component
{
    private static DataManager? _instance;

    private bool _hasPaidOut;

    /// <summary>The living object of the loaded scene, or none.</summary>
    public static DataManager? instance => _instance.Alive();

    // What the scene sets.
    public DropRewardSettings? dropRewardSettings;
    public LootLevelSettings? lootLevelSettings;
    public StageLootLevelSettings? stageLootLevelSettings;
    public CrystalRewardSettings? crystalRewardSettings;
    public LootIconRanges? lootIconRanges;
    public ReplayXpPenaltySettings? xpReplaySettings;
    public PrestigePerkDatabaseSO? prestigePerkDatabase;
    public PrestigeEnemyScalingSettingsSO? prestigeEnemyScalingSettings;
    public SkillCatalogSO? skillCatalogV2;
    public SkillUpgradePrestigeSettingsSO? skillUpgradePrestigeSettings;
    public SkillsMap.Skills[] skills = [];

    /// <summary>By stage, counted from 1; the first row is for stages that were won before.</summary>
    public LevelsMap.Levels[] levels = [];
    public PotionCatalogSO? potionCatalog;
    public PotionGenerationSettingsSO? potionGenerationSettings;
    public GlamourHallConfig? glamourConfig;

    /// <summary>The helmets that a save from before the glamour collection may own, and the picture for none.</summary>
    public HelmetMap.Helmets[] helmets = [];
    public Sprite? emptyHelmet;

    public bool prestigeDebug;
    public bool debugGeneralLogs;
    public bool debugProgressionOfferLogs;
    public bool debugSupportLootLogs;
    public bool debugSecondaryStatsBreakdown;

    // What the perks set.
    public int secondWindChanceBonus;

    /// <summary>How many places the old list of skills had.</summary>
    public const int skillCount = 40;

    /// <summary>Crystals for the first, the second and each further resurrection.</summary>
    public static readonly int[] priceResurrectCrystals = [35, 50, 75, 90, 110, 135, 250, 350, 400, 450, 500];

    /// <summary>The loot board.</summary>
    public List<LootItemData> chest = [];

    /// <summary>The worn gear; the place is the type.</summary>
    public LootItemData?[] equippedItems = new LootItemData?[4];

    /// <summary>The brewed potions that wait in the cauldron, as codes.</summary>
    public List<int> magic = [];

    protected override void OnCreated()
    {
        _instance = this;
        ResetGuard.End();
        LevelProgressTracker.ProgressChanged += HandleLevelProgressChanged;
        PrepareTimeSpeed();
        // The remote values may have come before this object did, and each load of the scene makes a new one.
        if (DunmereRemoteTuning.instance is { RemoteConfigReady: true } tuning) TakeBoosterTimers(tuning);
        Logic.ApplyDailyPriceDecay();
        Logic.MigrateLegacyPermanentBoosterCounts();
        LoadEquippedItems();
        LoadChest();
        _hasPaidOut = PayOut();
        // An ad that ran when the game was closed will never be rewarded, and what waits for it would wait for ever.
        if (DunmereAdActions.Instance.Alive() is not { IsBusy: true }) ForgetPendingAds();
        NormalizeChestItems();
        magic = Logic.GetMagic();
        GlamourSystem.Initialize(glamourConfig);
        DetectDevice();
        ApplyTimeSpeed(timeSpeed);
        xpReplaySettings?.EnsureDefaults();
        EnsureSkillV2MigratedFromLegacy();
        ApplyFreezeActivationCostMigration();
        RecalculateLegacySkillsFromState();
        RepairEquippedBowArrowStat();
        TryApplyPrestigeRestoreCompensation();
        TryRepairPrestigeBudgetMismatch();
    }

    protected override void OnStart()
    {
        // By now, everybody listens who counts what comes and goes.
        if (_hasPaidOut) TellOfPayout();
    }

    protected override void OnDestroyed()
    {
        LevelProgressTracker.ProgressChanged -= HandleLevelProgressChanged;
        // The next economy takes the step as it finds it for that of normal speed.
        Clock.PhysicsStep = baseFixedDeltaTime;
        if (_instance == this) _instance = null;
    }

    /// <summary>The amount that the owned perks of one effect add up to.</summary>
    public int GetPrestigeEffectValue(PrestigePerkEffectKey key) => prestigePerkDatabase?.GetEffectValue(key) ?? 0;

    /// <summary>The number of the stage that is played, counted from 1.</summary>
    public int GetCurrentStageNumber() => Math.Max(Logic.LevelItemActive + 1, 1);

    /// <summary>The potion code at a place of the cauldron, 0 for an empty one.</summary>
    public int GetMagic(int index) => index >= 0 && index < magic.Count ? magic[index] : 0;

    /// <summary>Starts the day's wait for the next daily reward.</summary>
    public void StartTimer(int i)
    {
        Logic.DailyReward = i;
        Logic.SetTimer($"day{i}reward", 1440);
    }

    /// <summary>Factor of the timers that ads start.</summary>
    public double GetAdsCoef(string name) => 1;

    private static void ApplyFreezeActivationCostMigration()
    {
        Logic.ApplyFreezeActivationCostMigration();
        SkillPopupMenu.InvalidateRuntimeCaches();
    }

    /// <summary>The cloud has told of something that the hero has paid for on another device.</summary>
    public void TakePaidOrders()
    {
        if (ResetGuard.IsResetting || !PayOut()) return;
        TellOfPayout();
        Hub?.UpdateSlots();
    }

    /// <summary>
    /// What he gets here is no deed of his: a newer copy, which may be on its way, still takes his place, and holds it too.
    /// </summary>
    private bool PayOut()
    {
        if (!PaidOrders.AreDue) return false;
        var isInCloud = SaveState.IsInCloud(Logic.progressSlot);
        PaidOrders.PayOut(chest);
        SaveBoard();
        if (isInCloud) SaveState.NoteInCloud(Logic.progressSlot);
        return true;
    }

    /// <summary>Also the cloud is told, so that it has no older hero to bring.</summary>
    private static void TellOfPayout()
    {
        Logic.NotifyCurrencyChanged();
        SocialManager.instance?.SaveGame();
    }

    private void LoadChest()
    {
        chest = Logic.GetChestItems();
        if (Logic.HasChestJson()) return;
        if (!SlotPrefs.GetFlag("migratedChestJson"))
        {
            var old = Logic.GetChest();
            if (old.Count > 0) chest = BuildLootItemsFromLegacy(old);
        }
        SaveBoard();
        SlotPrefs.SetFlag("migratedChestJson", true);
    }

    internal static void ResetStatics()
    {
        ResetBattleRun();
        SkillPointAdded = SkillPointKillProgressChanged = SkillPointKillRewardReady = SkillPointKillRewarded = null;
        TabletModeChanged = null;
    }
}
