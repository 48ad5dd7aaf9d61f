namespace vendrel.localization;

/// <summary>The way to the one registered service. Without one, a key is its own text.</summary>
public static class Localization
{
    public static ILocalizationService? Service { get; private set; }

    public static string CurrentLanguage => Service?.CurrentLanguage ?? LocalizationConfig.English;

    public static void Register(ILocalizationService service) => Service = service;

    /// <summary>Does nothing when another service has taken the place since.</summary>
    public static void Unregister(ILocalizationService service)
    {
        if (Service == service) Service = null;
    }

    public static string Get(string? key) => Service?.Get(key) ?? key ?? "";

    public static string Format(string? key, params object?[]? arguments) => Service?.Format(key, arguments) ?? key ?? "";

    public static void SetLanguage(string? code) => Service?.SetLanguage(code);
    public static void NextLanguage() => Service?.NextLanguage();
    public static void PreviousLanguage() => Service?.PreviousLanguage();
}
