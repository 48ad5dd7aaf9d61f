using vendrel.localization;

namespace Dunmere;

/// <summary>How cards and popups write what gear is worth.</summary>
public static class GearText
{
    private static readonly string[] Extras = ["ATK", "DEF", "HP", "CRIT", "LEECH", "BURN", "HEAL"];

    public const string Better = " <sprite=12>", Worse = " <sprite=13>";

    /// <summary>The name of the stat that a type of gear raises.</summary>
    public static string Stat(LootItemType type) => Localization.Get(type switch
    {
        LootItemType.Sword => "ATK",
        LootItemType.Shield => "DEF",
        LootItemType.Armor => "HP",
        _ => "POW",
    });

    /// <summary>The name of an extra stat by the beginning of its key; a key that nothing knows is its own name.</summary>
    public static string ExtraLabel(string key)
    {
        foreach (var name in Extras)
            if (key.StartsWith(name, StringComparison.OrdinalIgnoreCase)) return Localization.Get(name);
        return key.ToUpperInvariant();
    }

    /// <summary>"_coef" stats are percents. The rest are points, whole ones without a fraction.</summary>
    public static string ExtraValue(string key, float value)
    {
        if (key.EndsWith("_coef", StringComparison.OrdinalIgnoreCase)) return DunmereTextFormat.FormatPercent(value, "0.##");
        var whole = MathF.Round(value);
        return MathF.Abs(value - whole) < 0.0001f
            ? DunmereTextFormat.FormatWholeNumber((int)whole)
            : DunmereTextFormat.FormatNumber(value, "0.##");
    }

    /// <summary>The whole line of an extra stat; empty when there is nothing to say.</summary>
    public static string Extra(LootItemExtra? extra)
    {
        if (extra is null || (string.IsNullOrEmpty(extra.key) && MathF.Abs(extra.value) < 0.0001f)) return "";
        var label = ExtraLabel(extra.key ?? "");
        return $"{(label.Length > 0 ? label : "EXTRA")} {ExtraValue(extra.key ?? "", extra.value)}";
    }

    /// <summary>The arrow behind a value that is higher or lower than another one.</summary>
    public static string Arrow(int value, int other) => value > other ? Better : value < other ? Worse : "";

    /// <summary>The arrow behind an extra stat, beside what the other piece has.</summary>
    public static string Arrow(LootItemExtra extra, LootItemExtra? other)
    {
        if (other is null) return Better;
        if (string.IsNullOrEmpty(extra.key)) return "";
        if (!string.Equals(extra.key, other.key, StringComparison.OrdinalIgnoreCase)) return Better;
        return MathF.Abs(extra.value - other.value) < 0.0001f ? "" : extra.value > other.value ? Better : Worse;
    }
}
