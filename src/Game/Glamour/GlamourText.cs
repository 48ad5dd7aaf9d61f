/*
 * Turns item data into the localized texts that collection screens show: rarity, level, stat lines
 * and the hint for a locked item. Levels come in counted from zero and are shown one higher. The
 * templates mark the place of a value with "@", which Fill replaces, and both stat lines are put
 * together by StatLine.
 */
using SkiaSharp;
using vendrel.localization;
using static Dunmere.DunmereTextFormat;

namespace Dunmere;

/// <summary>What the screens of the collection say about an item.</summary>
public static class GlamourText
{
    /// <summary>In the order of <see cref="GlamourStatId"/>.</summary>
    private static readonly string[] StatKeys = ["HP", "ATK", "DEF", "ARW", "CRIT", "HEAL", "LEECH", "BURN", "GOLD"];

    public static string Rarity(GlamourRarity rarity) => Localization.Get($"r{(int)rarity + 1}");

    /// <summary>
    /// A negative level means the item isn't owned; level 0 is shown as 1.
    /// </summary>
    public static string Level(int level) => level < 0 ? Localization.Get("glamur_not_found") : Fill("glamur_levelShort", $"{level + 1}");

    /// <summary>The keys of this line and the next are named the wrong way round in every language.</summary>
    public static string BuildEffectText(GlamourItemDefinition item, int level, SKColor colour) =>
        StatLine("glamour_next_stats", item, Math.Max(0, level), colour);

    /// <summary>
    /// A negative level is raised to 0 first, so the line for -1 shows the value at index 1, as it
    /// does for 0.
    /// </summary>
    public static string BuildNextLevelText(GlamourItemDefinition item, int level, SKColor colour) =>
        StatLine("glamour_current_stats", item, Math.Max(0, level) + 1, colour);

    /// <summary>Where or when an item can be found.</summary>
    public static string GetLockedHintText(GlamourItemDefinition item)
    {
        // A locked tier without a stage above zero falls through to the chest hint.
        if (!GlamourSystem.IsTierUnlocked(item.tier) && GlamourSystem.GetTierUnlockStage(item.tier) is > 0 and var stage)
            return Fill("glamour_unlocks_at_stage", FormatWholeNumber(stage));
        var (coins, crystals) = (Localization.Get("glamour_can_found_coins"), Localization.Get("glamour_can_found_crystals"));
        return item.rarity switch
        {
            GlamourRarity.Common => coins,
            GlamourRarity.Legendary => crystals,
            _ => $"{coins}\n{crystals}",
        };
    }

    private static string StatLine(string key, GlamourItemDefinition item, int level, SKColor colour)
    {
        if (item.levels.Count == 0) return "";
        var value = GlamourSystem.GetLevelValue(item, level);
        var amount = item.statKind == GlamourStatKind.Percent ? FormatPercent(value, "0.##") : FormatWholeNumber((int)MathF.Round(value));
        // The mask drops the alpha byte and X6 pads with zeros: 0xFF0080FF becomes 0080FF.
        // StatKeys is indexed by the enum's number, so both must keep the same order.
        return Fill(key, $"<color=#{(uint)colour & 0xFFFFFF:X6}>{Localization.Get(StatKeys[(int)item.statId])} {amount}</color>");
    }

    private static string Fill(string key, string value) => Localization.Get(key).Replace("@", value);
}
