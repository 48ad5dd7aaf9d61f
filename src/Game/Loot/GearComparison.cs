/*
 * Builds the text that sets an offered piece against the worn one, where no worn piece counts as
 * zero. Describe writes the main stat, or power and arrows for a bow, then adds a line for the
 * offered extra stat and one for a worn extra that would go. The two extra helpers return an empty
 * string to leave their line out.
 */
using vendrel.localization;

namespace Dunmere;

/// <summary>Says line by line what a piece of gear would change: "ATK 100 -> 120 (+20)".</summary>
public static class GearComparison
{
    /// <summary>
    /// The offered piece's type decides the labels and how both amounts are read, so the worn piece
    /// has to be of that type.
    /// </summary>
    public static string Describe(LootItemData? worn, LootItemData offered)
    {
        int now = Math.Max(worn?.amount ?? 0, 0), then = Math.Max(offered.amount, 0);
        string lines;
        if (offered.gearType == LootItemType.Bow)
        {
            var (power, arrows) = Split(now);
            var (offeredPower, offeredArrows) = Split(then);
            lines = $"{Line(GearText.Stat(LootItemType.Bow), power, offeredPower, "")}\n"
                + $"{Line(Localization.Get("ARW"), arrows, offeredArrows, "x")}";
        }
        else
        {
            lines = Line(GearText.Stat(offered.gearType), now, then, "");
        }
        foreach (var extra in (string[])[ExtraLine(worn?.extra, offered.extra), LostLine(worn?.extra, offered.extra)])
            if (extra.Length > 0) lines += "\n" + extra;
        return lines;
    }

    /// <summary>
    /// Zero power never reaches GetBowPower, so a missing bow reads as power 0 with x0 arrows.
    /// </summary>
    private static (int Power, int Arrows) Split(int power) => power > 0 ? DataManager.GetBowPower(power) : (0, 0);

    private static string Line(string label, int now, int then, string prefix)
    {
        // The sign is written apart from the absolute difference so that it stands before the
        // prefix: 3 to 5 arrows gives "(+x2)", 5 to 3 gives "(-x2)".
        var change = then == now ? "" : $" ({(then > now ? "+" : "-")}{prefix}{DunmereTextFormat.FormatWholeNumber(Math.Abs(then - now))})";
        return $"{label} {prefix}{DunmereTextFormat.FormatWholeNumber(now)} -> "
            + $"{Coloured($"{prefix}{DunmereTextFormat.FormatWholeNumber(then)}{change}", then - now)}";
    }

    private static string ExtraLine(LootItemExtra? worn, LootItemExtra? offered)
    {
        if (string.IsNullOrEmpty(offered?.key) || GearText.ExtraLabel(offered.key) is not { Length: > 0 } label) return "";
        // A worn extra under another key counts as 0 here, because LostLine gives it a line of its
        // own.
        var now = string.Equals(worn?.key, offered.key, StringComparison.OrdinalIgnoreCase) ? worn!.value : 0;
        var delta = offered.value - now;
        var change = MathF.Abs(delta) < 0.0001f ? "" : $" ({(delta > 0 ? "+" : "")}{GearText.ExtraValue(offered.key, delta)})";
        return $"{label} {GearText.ExtraValue(offered.key, now)} -> "
            + $"{Coloured(GearText.ExtraValue(offered.key, offered.value) + change, delta)}";
    }

    /// <summary>The worn piece's extra stat goes with it, unless the offered one has the same.</summary>
    private static string LostLine(LootItemExtra? worn, LootItemExtra? offered) =>
        worn is null || string.Equals(worn.key, offered?.key, StringComparison.OrdinalIgnoreCase)
            ? ""
            : ExtraLine(worn, new LootItemExtra { key = worn.key });

    private static string Coloured(string text, float change) =>
        $"<color={(change > 0 ? "#7CFF6B" : change < 0 ? "#FF6B6B" : "#FFFFFF")}>{text}</color>";
}
