namespace vendrel.localization;

/// <summary>Which languages are offered, and how the first one is chosen. Codes are short and upper-case, such as "ZH_CN".</summary>
public sealed class LocalizationConfig
{
    public const string English = "EN";
    private const string DefaultPreferenceKey = "vendrel.localization.language";

    [Language]
    public string? sourceLanguage = English;

    [Language]
    public string? defaultLanguage = English;

    public bool detectSystemLanguage = true;
    public bool saveSelectedLanguage = true;
    public string? preferenceKey = DefaultPreferenceKey;

    /// <summary>In the order in which the player steps through them.</summary>
    [Language]
    public string?[] mobileLanguages = [English];

    /// <summary>Those of a browser build.</summary>
    public string?[] webLanguages = [English];

    /// <summary>The language that every key has.</summary>
    public string SourceLanguage => NormalizeOrDefault(sourceLanguage, English);

    public string DefaultLanguage => NormalizeOrDefault(defaultLanguage, SourceLanguage);
    public string PreferenceKey => string.IsNullOrWhiteSpace(preferenceKey) ? DefaultPreferenceKey : preferenceKey.Trim();
    public IReadOnlyList<string?> ActiveLanguages => mobileLanguages;
    public bool DetectSystemLanguage => detectSystemLanguage;
    public bool SaveSelectedLanguage => saveSelectedLanguage;

    public static string Normalize(string? code) => string.IsNullOrWhiteSpace(code) ? "" : code.Trim().ToUpperInvariant();

    public static string NormalizeOrDefault(string? code, string? fallback) =>
        Normalize(code) is { Length: > 0 } normal ? normal : Normalize(fallback);

    public bool IsLanguageEnabled(string? code) =>
        Normalize(code) is { Length: > 0 } wanted && Array.Exists(mobileLanguages, l => Normalize(l) == wanted);

    public string[] GetActiveLanguagesCopy() => Array.ConvertAll(mobileLanguages, Normalize);

    public void Configure(string? source, string? fallback, string?[]? mobile, string?[]? web)
    {
        sourceLanguage = NormalizeOrDefault(source, English);
        defaultLanguage = NormalizeOrDefault(fallback, sourceLanguage);
        mobileLanguages = NormalizeList(mobile, sourceLanguage);
        webLanguages = NormalizeList(web, sourceLanguage);
    }

    /// <summary>The source language first, then every other code once.</summary>
    public static string[] NormalizeList(string?[]? languages, string? source) =>
        [.. (languages ?? []).Select(Normalize).Where(l => l != "").Prepend(NormalizeOrDefault(source, English)).Distinct()];
}
