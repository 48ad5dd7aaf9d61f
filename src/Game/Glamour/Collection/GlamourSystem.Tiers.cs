namespace Dunmere;

/// <summary>The farther the player has come, the more of the catalogue can drop.</summary>
public static partial class GlamourSystem
{
    public static int NormalizeTier(int tier) => Math.Max(1, tier);

    public static int GetMaxUnlockedTier(GlamourHallConfig? config) =>
        (config?.tierRules ?? []).Where(rule => HasReachedCollectionStage(rule.minStage)).Select(rule => rule.maxTier).Append(1).Max();

    public static bool IsTierUnlocked(int tier) => !IsInitialized || GetMaxUnlockedTier(Config) >= tier;

    /// <summary>The stage after which a tier drops; 0 when no rule ever unlocks it.</summary>
    public static int GetTierUnlockStage(int tier) => tier <= 1 ? 1
        : (Config?.tierRules ?? []).Where(rule => rule.maxTier >= tier).Select(rule => Math.Max(1, rule.minStage)).DefaultIfEmpty().Min();

    public static bool HasReachedCollectionStage(int requiredStage) => requiredStage <= 1 || Logic.MaxStageReached >= requiredStage;

    /// <summary>How many new items can still drop; -1 while that isn't known.</summary>
    public static int GetMissingUnlockedItemCount(GlamourSlotType? slot = null) =>
        IsInitialized ? UnlockedItems().Count(item => (slot is null || item.slot == slot) && !IsOwned(item)) : -1;

    private static List<GlamourItemDefinition> UnlockedItems()
    {
        var highest = GetMaxUnlockedTier(Config);
        return [.. Definitions.Values.Where(item => item.tier <= highest)];
    }
}
