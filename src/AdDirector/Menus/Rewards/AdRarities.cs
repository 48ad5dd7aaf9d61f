/*
 * Maps a rarity to the id of its card frame and to the text on its label.
 */
namespace AdDirector;

/// <summary>How cards show a rarity.</summary>
public static class AdRarities
{
    public const string CommonRarityPanelId = "dm.rarity.common";
    public const string UncommonRarityPanelId = "dm.rarity.uncommon";
    public const string RareRarityPanelId = "dm.rarity.rare";
    public const string EpicRarityPanelId = "dm.rarity.epic";
    public const string LegendaryRarityPanelId = "dm.rarity.legendary";

    /// <summary>
    /// The position in this list is the rarity's numeric value, so the order must follow the enum;
    /// a number outside 0 to 4 has no panel and gives null.
    /// </summary>
    public static IReadOnlyList<string> PanelIds { get; } =
        [CommonRarityPanelId, UncommonRarityPanelId, RareRarityPanelId, EpicRarityPanelId, LegendaryRarityPanelId];

    /// <summary>The id of its frame in the catalog.</summary>
    public static string? PanelId(this DunmereAdRewardRarity rarity) => PanelIds.ElementAtOrDefault((int)rarity);

    /// <summary>
    /// None gives an empty text, and a number that the enum doesn't define is named Legendary.
    /// </summary>
    public static string Label(this DunmereAdRewardRarity rarity) =>
        rarity == DunmereAdRewardRarity.None ? "" : (Enum.IsDefined(rarity) ? rarity : DunmereAdRewardRarity.Legendary).ToString();
}
