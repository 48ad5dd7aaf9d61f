/*
 * Scores an item's extra and magic as a rarity number, then turns such a number into a label and a
 * card frame. Items store the score, and the display methods take it back as a plain int. Both
 * lookups also accept numbers outside their tables.
 */
using vendrel.localization;

namespace Dunmere;

/// <summary>How rare an item is, and how the screens say so.</summary>
public sealed partial class DataManager
{
    private static readonly string[] RarityKeys = ["", "r2", "r3", "r4", "r5"];

    /// <summary>The frame of each rarity.</summary>
    public CardColours[] colorSlot = [.. Palette.Rarities];

    /// <summary>0 for plain gear; magic adds 1, an extra up to 3.</summary>
    public static int ComputeRarity(LootItemExtra? extra, bool magicUsed)
    {
        var rarity = magicUsed ? 1 : 0;
        if (!IsExtra(extra)) return rarity;
        // The ending is tested before the start: with magic, crit_coef gives 1 + 3 = 4, but
        // crit_val only 1 + 2 = 3.
        if (Ends("_val")) return rarity + 2;
        if (!Ends("_coef")) return rarity;
        return rarity + (Starts("crit") || Starts("leech") || Starts("burn") || Starts("heal") ? 3 : 1);

        bool Ends(string text) => extra.key.EndsWith(text, StringComparison.OrdinalIgnoreCase);
        bool Starts(string text) => extra.key.StartsWith(text, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>
    /// Past the table the key follows the same pattern, so rarity 5 asks for r6.
    /// </summary>
    public string GetRarityLabel(int rarity) =>
        rarity <= 0
            ? ""
            : Localization.Get(rarity < RarityKeys.Length ? RarityKeys[rarity] : FormattableString.Invariant($"r{rarity + 1}"));

    public string GetRarityIcon(int rarity) => "";

    /// <summary>
    /// A rarity of -1 takes the first frame, one too high the last.
    /// </summary>
    public CardColours GetColorSlotByRarity(int rarity) =>
        colorSlot.Length > 0 ? colorSlot[Math.Clamp(rarity, 0, colorSlot.Length - 1)] : Palette.Plain;

    public CardColours GetColorSlotATK(int power, int rarity) => GetColorSlotByRarity(rarity);
    public CardColours GetColorSlotDEF(int power, int rarity) => GetColorSlotByRarity(rarity);
    public CardColours GetColorSlotHP(int power, int rarity) => GetColorSlotByRarity(rarity);
    public CardColours GetColorSlotBOW(int power, int rarity) => GetColorSlotByRarity(rarity);
}
