namespace Dunmere;

/// <summary>The perks that rebirths pay for: which can be bought, and buying them.</summary>
public sealed partial class PrestigeManager : Component
{
    private const int DefaultRebirthReward = 1;

    public static PrestigeManager? Instance { get; private set; }

    public PrestigeSettingsSO? settings;
    public PrestigePerkDatabaseSO? perkDatabase;

    /// <summary>Heard when something valuable was bought, here and on other screens.</summary>
    public SoundClip? perkPurchaseSound;

    /// <summary>A working copy of the balance, read anew before every decision.</summary>
    public int prestigeCurrency;

    public PrestigePerkDatabaseSO? Database => perkDatabase ?? DataManager.instance?.prestigePerkDatabase;

    public static int RewardPerStage => Instance.Alive()?.settings?.rebirthCurrencyReward ?? DefaultRebirthReward;

    /// <summary>What a rebirth would pay now. The last stage opens no other, and is won all the same.</summary>
    public static int RebirthReward =>
        (Math.Max(Logic.LevelItemAvailable, 0) + (Logic.GameOver ? 1 : 0)) * Math.Max(RewardPerStage, 0);

    public PrestigePerkSO? FindPerk(string? id) => string.IsNullOrEmpty(id) ? null : Database?.perks?.Find(perk => perk?.ID == id);

    public static int GetLevel(string? id) => string.IsNullOrEmpty(id) ? 0 : Logic.GetPrestigePerkLevel(id);

    public static PrestigePerkState GetState(PrestigePerkSO? perk, int currentLevel) =>
        perk is null ? PrestigePerkState.Locked
        : currentLevel >= perk.MaxLevel ? PrestigePerkState.Maxed
        : currentLevel != 0 ? PrestigePerkState.Upgradable
        : ArePrerequisitesMet(perk) ? PrestigePerkState.Available
        : PrestigePerkState.Locked;

    public static bool ArePrerequisitesMet(PrestigePerkSO? perk) =>
        perk?.Prerequisites?.TrueForAll(static needed => needed is null || GetLevel(needed.ID) > 0) ?? true;

    public int GetAffordablePerkCount()
    {
        prestigeCurrency = Logic.PrestigeCurrency;
        return Database?.perks?.Count(IsAffordable) ?? 0;

        bool IsAffordable(PrestigePerkSO? perk) =>
            perk is not null && GetState(perk, GetLevel(perk.ID)) is PrestigePerkState.Available or PrestigePerkState.Upgradable
            && prestigeCurrency >= perk.GetCostForLevel(GetLevel(perk.ID) + 1);
    }

    public bool HasAffordablePerk() => GetAffordablePerkCount() > 0;

    /// <summary>Buys the next level. A refusal is silent: the board already shows why.</summary>
    public void TryUpgrade(string? id)
    {
        if (FindPerk(id) is not { } perk) return;
        var level = GetLevel(id);
        if (level >= perk.MaxLevel || !ArePrerequisitesMet(perk)) return;
        prestigeCurrency = Logic.PrestigeCurrency;
        var price = perk.GetCostForLevel(level + 1);
        if (prestigeCurrency < price) return;

        prestigeCurrency -= price;
        DataManager.instance?.PlaySoundUI(perkPurchaseSound, 1);
        Logic.SetPrestigePerkLevelAndCurrency(id, level + 1, prestigeCurrency);
        AchievementProgressTracker.OnPrestigePerkBought();
        QuestEventBus.Raise("prestige_buy_perk", 1);
        SocialManager.instance?.SaveGame();
        RefreshAll();
        ApplyImmediateEffects(perk);
    }

    /// <summary>All other effects count from the next time that their rule asks for them.</summary>
    public static void ApplyImmediateEffects(PrestigePerkSO perk)
    {
        // The cards of potions name what each would bring.
        if (perk.EffectKey is PrestigePerkEffectKey.AllStatsIncreased or PrestigePerkEffectKey.CauldronPotionsMoreStats)
            RefreshPlayerStats();
    }

    public static void RefreshPlayerStats()
    {
        UpgraderMenu.instance.Alive()?.ManualUpdate();
        Scenes.Find<Player>()?.ManualUpdate();
    }

    protected override void OnCreated()
    {
        if (Instance.Alive() is null) Instance = this;
        else Object.Destroy();
    }

    protected override void OnStart() => ClearSelection();

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
        buttons.Clear();
    }
}
