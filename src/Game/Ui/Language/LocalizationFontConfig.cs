using vendrel.localization;

namespace Dunmere;

/// <summary>Which fonts each language needs, grouped by writing system. Fonts are named by their files.</summary>
public sealed class LocalizationFontConfig
{
    private const string File = "settings/LocalizationFontConfig.json";

    public string defaultFont = "";
    public LocalizationScriptGroupFonts[] scriptGroups = [];
    public LocalizationLanguageFontBinding[] languageBindings = [];

    /// <summary>A mistake is told with its field, and costs only the languages that it touches.</summary>
    public static LocalizationFontConfig Authored() => AssetFiles.ReadOrDefault<LocalizationFontConfig>(File, static config =>
    {
        foreach (var (i, group) in config.scriptGroups.Index())
        {
            if (!group.useDefaultFontAsPrimary) CheckFont(group.primaryFont, $"scriptGroups[{i}].primaryFont");
            foreach (var (j, font) in group.fallbackFonts.Index()) CheckFont(font, $"scriptGroups[{i}].fallbackFonts[{j}]");
        }
        foreach (var (i, binding) in config.languageBindings.Index())
            if (config.GroupOf(binding) is null)
                AssetFiles.Report($"assets/{File}: languageBindings[{i}].groupId is '{binding.groupId}', which is no script group.");
    });

    /// <summary>The fonts of a language besides the default one, each once; none when they are not declared properly.</summary>
    public IReadOnlyList<string>? FontsOf(string language)
    {
        var binding = Array.Find(languageBindings, b => b.languageCode.Trim() == language.Trim());
        if (GroupOf(binding) is not { } group) return null;
        string[] chain = group.useDefaultFontAsPrimary ? group.fallbackFonts : [group.primaryFont, .. group.fallbackFonts];
        return chain.All(font => Assets.IsDefined(AddressOf(font))) ? [.. chain.Distinct()] : null;
    }

    public static string AddressOf(string font) => "font-" + font;

    private static void CheckFont(string font, string field)
    {
        if (!Fonts.Names.Contains(font)) AssetFiles.Report($"assets/{File}: {field} is '{font}', which is no font of the game.");
    }

    private LocalizationScriptGroupFonts? GroupOf(LocalizationLanguageFontBinding? binding) =>
        Array.Find(scriptGroups, g => g.groupId.Trim() == binding?.groupId.Trim() && g.groupId.Trim().Length > 0);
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
    [Language]
    public string languageCode = "";

    public string groupId = "";
}
