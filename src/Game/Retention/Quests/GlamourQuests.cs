namespace Dunmere;

/// <summary>Holds back quests about the collection while the player has none, or too little is left in it to find.</summary>
public static class GlamourQuests
{
    private static readonly Dictionary<string, GlamourSlotType?> UnlockKeys = new()
    {
        ["cosmetic_unlock_any"] = null,
        ["cosmetic_unlock_hair"] = GlamourSlotType.Hair,
        ["cosmetic_unlock_helmet"] = GlamourSlotType.Helmet,
        ["cosmetic_unlock_glasses"] = GlamourSlotType.Glasses,
        ["cosmetic_unlock_cloak"] = GlamourSlotType.Cape,
        ["cosmetic_unlock_beard"] = GlamourSlotType.Beard,
    };

    public static bool IsBlocked(Quest quest) => IsAboutGlamour(quest) && (!Logic.FoundComode || quest.goals.Exists(AsksForTooMuch));

    private static bool IsAboutGlamour(Quest quest) =>
        quest.category.Equals("cosmetic", StringComparison.OrdinalIgnoreCase)
        || Mentions(quest.questId, "cosmetic")
        || quest.groups.Exists(static group => Mentions(group, "cosmetic") || Mentions(group, "glamour"));

    /// <summary>A collection that isn't ready counts -1, and holds nothing back. One that can't be read does: it may be complete.</summary>
    private static bool AsksForTooMuch(QuestProgressTarget? goal) =>
        goal is not null && UnlockKeys.TryGetValue(goal.eventKey, out var slot)
        && (DataManager.instance is { glamourConfig: null }
            || (GlamourSystem.GetMissingUnlockedItemCount(slot) is >= 0 and var left && left < Math.Max(1, goal.requiredAmount)));

    private static bool Mentions(string? text, string word) => text?.Contains(word, StringComparison.OrdinalIgnoreCase) is true;
}
