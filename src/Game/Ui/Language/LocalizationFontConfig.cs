namespace Dunmere;

/// <summary>Which fonts each language needs, grouped by writing system. Fonts are named by their files.</summary>
public sealed class LocalizationFontConfig
{
    public string defaultFont = "";
    public LocalizationScriptGroupFonts[] scriptGroups = [];
    public LocalizationLanguageFontBinding[] languageBindings = [];

    /// <summary>The fonts of a language besides the default one, each once; none when they are not declared properly.</summary>
    public IReadOnlyList<string>? FontsOf(string language)
    {
        var binding = Array.Find(languageBindings, b => b.languageCode.Trim() == language.Trim());
        var group = Array.Find(scriptGroups, g => g.groupId.Trim() == binding?.groupId.Trim() && g.groupId.Trim().Length > 0);
        if (group is null) return null;
        string[] chain = group.useDefaultFontAsPrimary ? group.fallbackFonts : [group.primaryFont, .. group.fallbackFonts];
        return chain.All(font => Assets.IsDefined(AddressOf(font))) ? [.. chain.Distinct()] : null;
    }

    public static string AddressOf(string font) => "font-" + font;
}

/// <summary>The fonts of one writing system.</summary>
public sealed class LocalizationScriptGroupFonts
{
    public string groupId = "";
    public bool useDefaultFontAsPrimary;
    public string primaryFont = "";

    /// <summary>Tried in order for signs that the fonts before lack.</summary>
    public string[] fallbackFonts = [];
}

/// <summary>Says which writing system a language uses.</summary>
public sealed class LocalizationLanguageFontBinding
{
    public string languageCode = "";
    public string groupId = "";
}
