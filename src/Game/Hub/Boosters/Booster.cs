/*
 * Describes the six boosters as static objects whose delegates tell where each finds its hub
 * action, cooldown and prices, so that other code can treat them alike. Subclasses supply Use and
 * have ReportUse for quests and analytics and Rest for the cooldown at hand. Rest writes the timer
 * in Logic under Name; State and Rested read the same timer back.
 */
namespace Dunmere;

/// <summary>One of the six boosters: what its use does, and how long it rests. Its name is that of its timers, prices and caps.</summary>
public abstract class Booster(string name)
{
    /// <summary>
    /// Charge sets the count of uses and the runtime flag together: 2 uses turn the flag on, 0 turn
    /// it off.
    /// </summary>
    public static readonly LastingBooster DoubleDamage = new("doubleDamage")
    {
        StatKey = "ATK", PromoKey = "promo_atk", QuestEvent = "booster_use_atk", BaseUses = 2,
        Act = hub => hub.BT_DoubleDamage(),
        Cooldown = tuning => tuning.booster_doubleDamage_cooldown,
        ActiveMinutes = tuning => tuning.booster_doubleDamage_active_timer,
        FallbackPrices = rules => rules.damageCrystals,
        IsBought = () => Logic.Iap1,
        RunsByTime = rules => rules.useTimerDoubleDamage,
        UsesLeft = () => Logic.DoubleDamageCount,
        Charge = uses => (Logic.DoubleDamageCount, DataManager.RuntimeDoubleDamageActive) = (uses, uses > 0),
    };

    public static readonly LastingBooster DoubleHP = new("doubleHP")
    {
        StatKey = "HP", PromoKey = "promo_hp", QuestEvent = "booster_use_hp", BaseUses = 3,
        Act = hub => hub.BT_DoubleHP(),
        Cooldown = tuning => tuning.booster_doubleHP_cooldown,
        ActiveMinutes = tuning => tuning.booster_doubleHP_active_timer,
        FallbackPrices = rules => rules.hpCrystals,
        IsBought = () => Logic.Iap2,
        RunsByTime = rules => rules.useTimerDoubleHP,
        UsesLeft = () => Logic.DoubleHPCount,
        Charge = uses => (Logic.DoubleHPCount, DataManager.RuntimeDoubleHPActive) = (uses, uses > 0),
    };

    /// <summary>
    /// Unlike the other two lasting boosters, its runtime flag stays on at 0 uses when Logic.IapXp
    /// is set.
    /// </summary>
    public static readonly LastingBooster XpBoost = new("xpBoost")
    {
        StatKey = "XP", PromoKey = "promo_xp", QuestEvent = "booster_use_xp", BaseUses = 3,
        Act = hub => hub.BT_XPBoost(),
        Cooldown = tuning => tuning.booster_xp_cooldown,
        ActiveMinutes = tuning => tuning.BoosterXP_Timer,
        FallbackPrices = rules => rules.xpCrystals,
        IsBought = () => Logic.IapXp,
        RunsByTime = rules => rules.useTimerXPBoost,
        UsesLeft = () => Logic.BoostXPCount,
        Charge = uses => (Logic.BoostXPCount, DataManager.RuntimeXpBoostActive) = (uses, Logic.IapXp || uses > 0),
    };

    /// <summary>
    /// Supply is the share of the needed experience, such as 150 of 200 = 0.75, held between 0 and
    /// 1. The divisor is at least 1, so a need of 0 can't divide by zero.
    /// </summary>
    public static readonly InstantBooster LevelUp = new("levelUp")
    {
        TitleKey = "booster_1", IsChoice = true,
        // It gives the level without taking the experience, which has to be there all the same.
        Supply = () => Math.Clamp((float)Logic.XP / Math.Max(Logic.GetNextXP(false), 1), 0, 1),
        Act = hub => hub.BT_NextLevelAds(),
        Cooldown = tuning => tuning.booster_levelUp_cooldown,
        LockMinutes = tuning => tuning.booster_levelUp_ads_timer,
        FallbackPrices = rules => rules.levelCrystals,
    };

    /// <summary>
    /// HasMore turns false once the skill points reach skillCount.
    /// </summary>
    public static readonly InstantBooster GetSkill = new("getSkill")
    {
        TitleKey = "booster_2",
        Act = hub => hub.BT_AddSkillPoint(),
        Cooldown = tuning => tuning.booster_getSkill_cooldown,
        LockMinutes = tuning => tuning.booster_getSkill_ads_timer,
        FallbackPrices = rules => rules.skillCrystals,
        HasMore = () => Logic.SkillPointsTotal < DataManager.skillCount,
    };

    public static readonly InstantBooster GetChest = new("getChest")
    {
        TitleKey = "booster_3",
        Act = hub => hub.BT_NewChest(),
        Cooldown = tuning => tuning.booster_getChest_cooldown,
        LockMinutes = tuning => tuning.booster_getChest_ads_timer,
        FallbackPrices = rules => rules.chestCrystals,
    };

    /// <summary>
    /// Has to stand below the six fields: static initializers run from top to bottom, and further
    /// up the list would take in nulls.
    /// </summary>
    public static readonly IReadOnlyList<Booster> All = [DoubleDamage, DoubleHP, XpBoost, LevelUp, GetSkill, GetChest];

    /// <summary>
    /// Key of the timer, the ad coefficient and the analytics, and what Named looks for. Under a
    /// changed name, a timer that is running would be missed.
    /// </summary>
    public string Name { get; } = name;

    /// <summary>What a use does in the hub.</summary>
    public required Action<UpgraderMenu> Act { get; init; }

    /// <summary>Minutes of rest.</summary>
    public required Func<DunmereRemoteTuning, double> Cooldown { get; init; }

    /// <summary>The crystals for hurrying it, where neither the remote values nor the settings have any.</summary>
    public required Func<DataManager, int[]> FallbackPrices { get; init; }

    public abstract string DisplayName { get; }

    public virtual BoosterState State => Logic.GetTimer(Name) > TimeSpan.Zero ? BoosterState.Cooling : BoosterState.Ready;

    /// <summary>
    /// Compares with exact case and gives null for an unknown name.
    /// </summary>
    public static Booster? Named(string name) => All.FirstOrDefault(booster => booster.Name == name);

    public abstract void Use(UpgraderMenu hub, DataManager rules);

    /// <summary>For the quests and the analytics.</summary>
    protected void ReportUse()
    {
        QuestEventBus.Raise("booster_use_any", 1);
        DunmereAnalyticsEvents.SendEvent("ability_action", DunmereAnalyticsEvents.AbilityAction("booster", Name, "activate", "direct"));
    }

    /// <summary>Starts the cooldown, which may have to outlast a time of being active.</summary>
    public void Rest(double activeMinutes = 0) => Logic.SetTimer(Name, RestMinutes(activeMinutes));

    /// <summary>
    /// The coefficient scales the active time as well: 10 active minutes and 30 of rest at 0.5 make
    /// 20. Without a DataManager it is 1.
    /// </summary>
    internal double RestMinutes(double activeMinutes) =>
        (activeMinutes + Tuned(Cooldown)) * (DataManager.instance?.GetAdsCoef(Name) ?? 1);

    /// <summary>How much of the cooldown is over, from 0 to 1.</summary>
    public virtual float Rested => 1 - (float)Math.Min(Logic.GetTimer(Name).TotalMinutes / Math.Max(Tuned(Cooldown), 1), 1);

    /// <summary>
    /// Without remote tuning the value is 0, which is why Rested divides by at least 1. With a
    /// cooldown of 60 and 15 minutes left, Rested gives 1 - 0.25 = 0.75.
    /// </summary>
    protected static double Tuned(Func<DunmereRemoteTuning, double> value) =>
        DunmereRemoteTuning.instance is { } tuning ? value(tuning) : 0;
}
