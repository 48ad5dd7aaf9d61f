/*
 * Ties the language codes of the texts to .NET cultures, in both directions. Numbers are written
 * with the culture of CurrentLanguage, and GetSystemLanguage turns the device's culture into a
 * code, which InitializeLanguage then passes through SetLanguage.
 */
using System.Globalization;

namespace vendrel.localization;

public partial class LocalizationService
{
    /// <summary>
    /// The lookup is case-sensitive, so the keys have to be written as LocalizationConfig.Normalize
    /// gives them, in capitals.
    /// </summary>
    private static readonly Dictionary<string, CultureInfo> Cultures = new()
    {
        ["EN"] = new("en-US"),
        ["RU"] = new("ru-RU"),
        ["ZH_CN"] = new("zh-CN"),
        ["ZH_TW"] = new("zh-TW"),
        ["FR"] = new("fr-FR"),
        ["DE"] = new("de-DE"),
        ["ID"] = new("id-ID"),
        ["IT"] = new("it-IT"),
        ["JA"] = new("ja-JP"),
        ["KO"] = new("ko-KR"),
        ["PL"] = new("pl-PL"),
        ["PT"] = new("pt-PT"),
        ["ES"] = new("es-ES"),
        ["TH"] = new("th-TH"),
        ["TR"] = new("tr-TR"),
        ["UK"] = new("uk-UA"),
        ["VI"] = new("vi-VN"),
        ["HI"] = new("hi-IN"),
    };

    /// <summary>How numbers are written in the current language.</summary>
    public CultureInfo GetCurrentCulture() => Cultures.GetValueOrDefault(CurrentLanguage) ?? Cultures[LocalizationConfig.English];

    public string FormatWholeNumber(long value) => value.ToString("N0", GetCurrentCulture());

    public string FormatNumber(double value, string format) => value.ToString(format, GetCurrentCulture());

    /// <summary>The code for the language of the device; English when we have no texts in it.</summary>
    public static string GetSystemLanguage()
    {
        var device = CultureInfo.CurrentUICulture;
        // "zh" needs its own case, because "ZH" is no key of Cultures and would end as English.
        return device.TwoLetterISOLanguageName switch
        {
            "be" => "RU",
            "zh" => IsTraditional(device) ? "ZH_TW" : "ZH_CN",
            var language when Cultures.ContainsKey(language.ToUpperInvariant()) => language.ToUpperInvariant(),
            _ => LocalizationConfig.English,
        };
    }

    /// <summary>
    /// Climbs the parent cultures: zh-TW has the parent zh-Hant and gives true, while zh-CN goes
    /// through zh-Hans to zh and gives false. The test on the parent's name ends the climb before
    /// the invariant culture, which is its own parent.
    /// </summary>
    private static bool IsTraditional(CultureInfo culture) =>
        culture.Name is "zh-Hant" || culture.Parent.Name.StartsWith("zh", StringComparison.Ordinal) && IsTraditional(culture.Parent);
}
