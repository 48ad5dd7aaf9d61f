using vendrel.localization;

namespace Dunmere;

/// <summary>How tiles and the popup write what skills give.</summary>
public static class SkillText
{
    private const string Combined = "skill_combined";

    // The order in which the percentages are written.
    private static readonly (string Tag, string Key, Func<SkillV2Totals, int> Value)[] Percents =
    [
        ("<sprite=1>", "armor", t => t.hpPercent), ("<sprite=2>", "attack", t => t.atkPercent), ("<sprite=3>", "shield", t => t.defPercent),
        ("<sprite=7>", "crit", t => t.critPercent), ("<sprite=8>", "regen", t => t.regenPercent),
        ("<sprite=9>", "leech", t => t.leechPercent),
        ("<sprite=10>", "burn", t => t.burnPercent), ("<sprite=6>", "exp", t => t.xpPercent),
    ];

    /// <summary>A line for each percentage and for the arrows, and the key of what the last one is.</summary>
    private static List<string> Lines(in SkillV2Totals totals, out string lastKey)
    {
        var lines = new List<string>();
        lastKey = "";
        foreach (var (tag, key, read) in Percents)
        {
            if (read(totals) is not (not 0 and var value)) continue;
            lines.Add($"{tag}{Signed(value)}%");
            lastKey = key;
        }
        if (totals.arrowFlat != 0)
        {
            lines.Add($"<sprite=14>{Signed(totals.arrowFlat)}");
            lastKey = "arrow";
        }
        return lines;
    }

    /// <summary>The uses of a spell, and its length when the skill gives it one: more uses last as long as those that were there.</summary>
    public static string Spell(int uses, int seconds) =>
        seconds > 0 ? $"{FormatCountSpellText(uses)} {FormatTimeSpellText(seconds)}" : FormatCountSpellText(uses);

    public static string FormatCountSpellText(int uses) =>
        FormatLocalizedValue(Math.Abs(uses) == 1 ? "countSpellOnce" : "countSpell", Math.Abs(uses), "@ use");

    public static string FormatTimeSpellText(int seconds) => FormatLocalizedValue("timeSpell", seconds, "@ sec");

    /// <summary>Fills a number into the text of a key, or into another one where there is none.</summary>
    public static string FormatLocalizedValue(string key, int value, string fallback)
    {
        var text = Localization.Get(key);
        if (text.Length == 0 || text == key) text = fallback;
        return text.Replace("@", DunmereTextFormat.FormatWholeNumber(value));
    }

    /// <summary>Everything that a skill gives at a level, in one line.</summary>
    public static string Summary(SkillDefinitionSO? definition, int level)
    {
        var totals = SkillPopupMenu.CalculateTotals(definition, level);
        var parts = Lines(totals, out _);
        AddSpell(totals.frozenCharges, totals.frozenDurationSeconds);
        AddSpell(totals.invincibleCharges, totals.invincibleDurationSeconds);
        return string.Join(' ', parts);

        void AddSpell(int uses, int seconds)
        {
            if (uses != 0) parts.Add(Spell(uses, seconds));
            else if (seconds > 0) parts.Add(FormatLocalizedValue("moreTimeSpell", seconds, "+@ sec"));
        }
    }

    /// <summary>What a tile says: a line for each effect, and below a single one its name. A spell has its name first.</summary>
    public static (string Effect, string Description) OnTile(SkillDefinitionSO definition, in SkillV2Totals totals)
    {
        var lines = Lines(totals, out var key);
        var isPureSpell = lines.Count == 0;
        if (totals.frozenCharges != 0) Add(Spell(totals.frozenCharges, totals.frozenDurationSeconds), "frozen");
        if (totals.invincibleCharges != 0) Add(Spell(totals.invincibleCharges, totals.invincibleDurationSeconds), "invincible");
        var text = string.Join('\n', lines);
        return lines.Count switch
        {
            0 => ("", definition.descriptionKey is { Length: > 0 } own ? Localization.Get(own) : ""),
            _ when isPureSpell => (Name(lines.Count > 1 ? Combined : key), text),
            1 => (text, Name(key)),
            _ => (text, ""),
        };

        void Add(string line, string name)
        {
            lines.Add(line);
            key = name;
        }
    }

    /// <summary>The name of what a skill raises; more than one thing has a name of its own.</summary>
    public static string PrimaryTitle(SkillDefinitionSO? definition, int level) =>
        KindOf(definition, level) is { Length: > 0 } key ? Name(key) : "";

    /// <summary>For these three, a key that differs in its capitals alone holds the short name that stands on the cards of gear.</summary>
    private static string Name(string key) => Localization.Get(key is "crit" or "leech" or "burn" ? $"tutorial_{key}_title" : key);

    /// <summary>What the skill is good for, in a sentence: its own, or that of what it raises.</summary>
    public static string About(SkillDefinitionSO? definition, int level)
    {
        if (definition is { descriptionKey: { Length: > 0 } own }) return Localization.Get(own);
        return KindOf(definition, level) switch
        {
            "" or Combined => "",
            "exp" => Localization.Get("promo_xp"),
            "frozen" => Localization.Get("tutorial_freeze"),
            "arrow" => Localization.Get("about_arrow"),
            ("armor" or "attack" or "shield") and var stat => $"{Localization.Get($"about_{stat}")}\n{Localization.Get("about_percent")}",
            var power => Localization.Get($"tutorial_{power}"),
        };
    }

    /// <summary>The key of the one thing that a skill raises.</summary>
    private static string KindOf(SkillDefinitionSO? definition, int level)
    {
        var totals = SkillPopupMenu.CalculateTotals(definition, level);
        var kinds = Lines(totals, out var key).Count;
        if (totals.frozenCharges != 0 || totals.frozenDurationSeconds != 0) (kinds, key) = (kinds + 1, "frozen");
        if (totals.invincibleCharges != 0 || totals.invincibleDurationSeconds != 0) (kinds, key) = (kinds + 1, "invincible");
        return kinds > 1 ? Combined : key;
    }

    private static string Signed(int value) =>
        value > 0 ? $"+{DunmereTextFormat.FormatWholeNumber(value)}" : DunmereTextFormat.FormatWholeNumber(value);

    /// <summary>"Lv. 2" in the player's language.</summary>
    public static string Level(string level) =>
        Localization.Get("glamur_levelShort") is { Length: > 0 } text ? text.Replace("@", level) : level;

    public static string MaxLevel() => Localization.Get("glamour_max") is { Length: > 0 } text ? text : "MAX";
}
