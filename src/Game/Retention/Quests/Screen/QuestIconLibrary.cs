/*
 * Finds the picture for the category of a quest in a list read from settings, and falls back on a
 * default picture.
 */
namespace Dunmere;

public sealed class QuestCategoryIconEntry
{
    public string category = "";
    public Sprite? icon;
}

/// <summary>The pictures of quests, by their categories.</summary>
public sealed class QuestIconLibrary
{
    private const string File = "settings/quest_icons.json";

    public Sprite? defaultQuestIcon;
    public List<QuestCategoryIconEntry> questIcons = [];

    /// <summary>
    /// The names to check against are the categories of the quest catalogue, each with its place
    /// there, and the one that QuestMenu gives to its set rows.
    /// </summary>
    public static QuestIconLibrary Authored() => AssetFiles.ReadOrDefault<QuestIconLibrary>(File, static library => PictureNames.Check(
        $"{File}: {nameof(questIcons)}", library.questIcons.Select(icon => icon.category),
        (QuestCatalog.Authored()?.quests ?? []).Select((quest, i) => ($"assets/{QuestCatalog.File}: quests[{i}].category", quest.category))
            .Append(("A set of quests", QuestMenu.SetCategory))));

    /// <summary>
    /// An entry without a picture is passed over, so that a later one of the same category can
    /// still serve.
    /// </summary>
    public Sprite? GetQuestIcon(string? category) => string.IsNullOrEmpty(category)
        ? defaultQuestIcon
        : questIcons.Find(entry => entry?.icon is not null && entry.category == category)?.icon ?? defaultQuestIcon;
}
