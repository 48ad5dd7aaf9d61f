namespace Dunmere;

public sealed class QuestCategoryIconEntry
{
    public string category = "";
    public Sprite? icon;
}

/// <summary>The pictures of quests, by their categories.</summary>
public sealed class QuestIconLibrary
{
    public Sprite? defaultQuestIcon;
    public List<QuestCategoryIconEntry> questIcons = [];

    public static QuestIconLibrary Authored() => AssetFiles.ReadOrDefault<QuestIconLibrary>("settings/quest_icons.json");

    public Sprite? GetQuestIcon(string? category) => string.IsNullOrEmpty(category)
        ? defaultQuestIcon
        : questIcons.Find(entry => entry?.icon is not null && entry.category == category)?.icon ?? defaultQuestIcon;
}
