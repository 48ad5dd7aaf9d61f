/*
 * Prices the next level of a skill and decides whether the player may have it, from the
 * catalogue's costs, remote factors, prestige and the two balances. TryGetUpgradeContext joins
 * these answers for the popup, and TryUpgradeSkill asks the same cost, prestige and balance
 * methods again before it pays. Levels count from 1 but definition.levels from 0, so levels[level]
 * describes the next level, and the current level doubles as the ordinal of the upgrade. Only
 * SpendUpgradeCurrency changes anything the player owns.
 */
namespace Dunmere;

/// <summary>What the next level of a skill costs, and whether the player may have it.</summary>
public sealed partial class SkillPopupMenu
{
    private static readonly RemoteDocument<SkillUpgradePriceRemoteConfig> PriceConfig = new("skill_upgrade_price_config_json",
        TryNormalizeSkillUpgradePriceConfig)
    {
        Damaged = static error => Log.Warning($"[SkillUpgradePrice] Failed to parse remote JSON: {error}"),
        Rejected = static _ => Log.Warning("[SkillUpgradePrice] Remote JSON invalid. Falling back to asset prices."),
    };

    /// <summary>Factors of the prices, one for each upgrade; the last one holds for all further ones.</summary>
    public sealed class SkillUpgradePriceRemoteConfig
    {
        /// <summary>
        /// Element 0 belongs to the upgrade from level 1 to 2. An empty table leaves the prices of
        /// its currency at factor 1.
        /// </summary>
        public float[] coins_by_upgrade = [];
        public float[] crystals_by_upgrade = [];
    }

    /// <summary>The upgrade that an open skill could get now. False without such a skill.</summary>
    public static bool TryGetUpgradeContext(int legacyIndex, out bool canUpgrade, out int upgradeCost,
        out SkillUpgradeCurrency upgradeCurrency, out bool canAfford)
    {
        (canUpgrade, upgradeCost, upgradeCurrency, canAfford) = (false, 0, SkillUpgradeCurrency.Coins, false);
        if (!TryGetDefinitionByLegacyIndex(legacyIndex, out var definition)) return false;
        // An untouched, inactive or fully raised skill still counts as found, but keeps the
        // defaults set above: no upgrade, cost 0.
        if (!TryGetEntryForLegacyIndex(legacyIndex, out var level, out _, out var isActive) || !isActive || level >= definition.MaxLevel)
            return true;
        var next = definition.levels[level];
        upgradeCurrency = next.upgradeCurrency;
        upgradeCost = GetUpgradeCost(next, level);
        canUpgrade = IsOpenByProgress(legacyIndex);
        // Progress alone decides canUpgrade; prestige and balance both end up in canAfford.
        canAfford = !IsUpgradeBlockedByPrestige(definition, level, out _) && CanAffordUpgrade(upgradeCurrency, upgradeCost);
        return true;
    }

    /// <summary>The level that the skill can reach in this life.</summary>
    public static int GetAccessibleMaxLevel(SkillDefinitionSO? definition)
    {
        // Climbs until an upgrade asks for more prestige than the player has. If upgrades 1 and 2
        // ask for 0 and upgrade 3 asks for 1, a player at prestige 0 stops at level 3. The result
        // is at least 1, even without a definition.
        var level = 1;
        while (level < (definition?.MaxLevel ?? 0) && Logic.PrestigeLevel >= GetRequiredPrestigeForSkillUpgrade(level)) level++;
        return level;
    }

    public static int GetRequiredPrestigeForSkillUpgrade(int upgradeOrdinal) =>
        upgradeOrdinal < 1 ? 0
        : DataManager.instance?.skillUpgradePrestigeSettings?.GetRequiredPrestigeForUpgrade(upgradeOrdinal)
            ?? SkillUpgradePrestigeSettingsSO.GetFallbackRequiredPrestigeForUpgrade(upgradeOrdinal);

    public static bool IsUpgradeBlockedByPrestige(SkillDefinitionSO? definition, int currentLevel, out int requiredPrestige)
    {
        // A requirement of 0 means no block, which is also the answer when the definition or its
        // levels are missing.
        requiredPrestige = definition?.levels is null ? 0 : GetRequiredPrestigeForSkillUpgrade(currentLevel);
        return requiredPrestige > 0 && Logic.PrestigeLevel < requiredPrestige;
    }

    public static int GetUpgradeCost(SkillLevelDefinition? level, int upgradeOrdinal)
    {
        if (level is null) return 0;
        var price = level.upgradeCurrency == SkillUpgradeCurrency.Crystals ? level.upgradeCostCrystals : level.upgradeCostCoins;
        // A negative price counts as 0 before the factor is applied. A price of 100 with the
        // factor 1.5 costs 150.
        return Math.Max(SingleMath.Round(GetUpgradePriceMultiplier(level.upgradeCurrency, upgradeOrdinal) * Math.Max(price, 0)), 0);
    }

    public static float GetUpgradePriceMultiplier(SkillUpgradeCurrency currency, int upgradeOrdinal)
    {
        var config = GetRemoteSkillUpgradePriceConfig();
        var table = currency == SkillUpgradeCurrency.Crystals ? config?.crystals_by_upgrade : config?.coins_by_upgrade;
        // Ordinals start at 1, hence the minus 1. With the factors 1 and 1.5, upgrade 3 reads
        // index min(3, 2) - 1 = 1 and gets 1.5.
        return upgradeOrdinal < 1 || table is not { Length: > 0 } ? 1 : Math.Max(table[Math.Min(upgradeOrdinal, table.Length) - 1], 0);
    }

    public static SkillUpgradePriceRemoteConfig? GetRemoteSkillUpgradePriceConfig() =>
        PriceConfig.Read(DunmereRemoteTuning.instance?.skill_upgrade_price_config_json);

    public static bool TryNormalizeSkillUpgradePriceConfig(SkillUpgradePriceRemoteConfig? config, out string error)
    {
        // Only checks and leaves the config unchanged. Empty tables pass, and so does a factor of
        // 0, which makes that upgrade free.
        var isValid = config is not null && IsValid(config.coins_by_upgrade) && IsValid(config.crystals_by_upgrade);
        error = isValid ? "" : "A factor is negative or no number.";
        return isValid;

        static bool IsValid(float[] table) => Array.TrueForAll(table, static factor => float.IsFinite(factor) && factor >= 0);
    }

    public static bool CanAffordUpgrade(SkillUpgradeCurrency currency, int cost) =>
        (currency == SkillUpgradeCurrency.Crystals ? Logic.Crystals : Logic.Coins) >= cost;

    /// <summary>
    /// Does not look at the balance, so CanAffordUpgrade must have agreed to the same cost first.
    /// </summary>
    public static void SpendUpgradeCurrency(SkillUpgradeCurrency currency, int cost)
    {
        if (currency == SkillUpgradeCurrency.Crystals)
        {
            // Analytics receive the balance from before the purchase, so this call has to stay
            // ahead of the subtraction.
            DunmereAnalyticsEvents.TrackCrystalsSpend("skill", cost, Logic.Crystals, "", "");
            Logic.RegisterCrystalsSpentSkill(cost);
            Logic.Crystals -= cost;
        }
        else
        {
            DunmereAnalyticsEvents.TrackCoinsSpend("skill", cost, Logic.Coins);
            Logic.RegisterCoinsSpentSkill(cost);
            Logic.Coins -= cost;
        }
    }

    /// <summary>What a skill gives at a level: the sum of all levels up to it.</summary>
    public static SkillV2Totals CalculateTotals(SkillDefinitionSO? definition, int level)
    {
        var totals = new SkillV2Totals();
        // Level 3 adds levels[0] to levels[2]. A level above the maximum is cut off, and without a
        // definition the totals stay empty.
        for (var i = 0; i < Math.Min(level, definition?.MaxLevel ?? 0); i++)
            foreach (var effect in definition!.levels[i]?.effects ?? []) totals.Add(effect);
        return totals;
    }
}
