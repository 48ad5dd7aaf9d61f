using vendrel.localization;

namespace Dunmere;

/// <summary>How cards and popups write what gear is worth.</summary>
public static class GearText
{
    private static readonly (string Name, int Icon)[] Extras =
    [
        ("ATK", 2), ("DEF", 3), ("HP", 1), ("CRIT", 7), ("LEECH", 9), ("BURN", 10), ("HEAL", 8),
    ];

    public const string Better = " <sprite=12>", Worse = " <sprite=13>";

    /// <summary>The name of the stat that a type of gear raises.</summary>
    public static string Stat(LootItemType type) => Localization.Get(type switch
    {
        LootItemType.Sword => "ATK",
        LootItemType.Shield => "DEF",
        LootItemType.Armor => "HP",
        _ => "POW",
    });

    /// <summary>How much of it a piece gives. A bow also has its arrows.</summary>
    public static string Power(LootItemType type, int power)
    {
        if (type != LootItemType.Bow) return DunmereTextFormat.FormatWholeNumber(power);
        var (each, arrows) = DataManager.GetBowPower(power);
        return $"{DunmereTextFormat.FormatWholeNumber(each)} x{DunmereTextFormat.FormatWholeNumber(arrows)}";
    }

    /// <summary>The icon that can stand for that name.</summary>
    public static string Icon(LootItemType type) => type switch
    {
        LootItemType.Sword => "<sprite=2>",
        LootItemType.Shield => "<sprite=3>",
        LootItemType.Armor => "<sprite=1>",
        _ => "<sprite=14>",
    };

    /// <summary>The name of an extra stat by the beginning of its key; a key that nothing knows is its own name.</summary>
    public static string ExtraLabel(string key) => Known(key) is { } stat ? Localization.Get(stat.Name) : key.ToUpperInvariant();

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

    /// <summary>The same with an icon for the name, when there is one.</summary>
    public static string BriefExtra(LootItemExtra? extra) =>
        extra?.key is { } key && Known(key) is { } stat ? $"<sprite={stat.Icon}>{ExtraValue(key, extra.value)}" : Extra(extra);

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

    private static (string Name, int Icon)? Known(string key)
    {
        foreach (var stat in Extras)
            if (key.StartsWith(stat.Name, StringComparison.OrdinalIgnoreCase)) return stat;
        return null;
    }
}
