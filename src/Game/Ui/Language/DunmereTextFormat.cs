using vendrel.localization;

namespace Dunmere;

/// <summary>Numbers as the player reads them: with the separators of his language, and always with the digits 0 to 9.</summary>
public static class DunmereTextFormat
{
    private static readonly Dictionary<CultureInfo, CultureInfo> WithPlainDigits = [];

    /// <summary>How every number that can grow is written, wherever the player sees it.</summary>
    public static string FormatWholeNumber(int value) => FormatWholeNumber((long)value);
    public static string FormatWholeNumber(long value) => value.ToString("N0", GetCurrentNumericCulture());

    /// <summary>"3/40": how far something has come.</summary>
    public static string FormatShare(long part, long whole) => $"{FormatWholeNumber(part)}/{FormatWholeNumber(whole)}";

    /// <summary>Without separators, for reports.</summary>
    public static string FormatInteger(int value) => FormatInteger((long)value);
    public static string FormatInteger(long value) => value.ToString("0", GetCurrentNumericCulture());

    public static string FormatNumber(float value, string format) => value.ToString(format, GetCurrentNumericCulture());
    public static string FormatNumber(double value, string format) => value.ToString(format, GetCurrentNumericCulture());

    /// <summary>15 gives "15%".</summary>
    public static string FormatPercent(float value, string format = "0.##") => FormatNumber(value, format) + "%";
    public static string FormatPercent(double value, string format) => FormatNumber(value, format) + "%";

    /// <summary>Hours, minutes and seconds of a span below one day.</summary>
    public static string FormatDuration(TimeSpan span) =>
        (span < TimeSpan.Zero ? TimeSpan.Zero : span).ToString(@"hh\:mm\:ss", CultureInfo.InvariantCulture);

    /// <summary>Fills the marks "@", "#" and "$" of a localized sentence, one after the other. A "%" stays.</summary>
    public static string ReplaceSpecialSymbols(string? sentence, string? value1 = null, string? value2 = null, string? value3 = null) =>
        string.IsNullOrEmpty(sentence) ? "" : sentence.Replace("@", value1).Replace("#", value2).Replace("$", value3);

    /// <summary>"Lv. 2: +3%", with the colon of the language.</summary>
    public static string FormatNamed(string name, string value) => ReplaceSpecialSymbols(Localization.Get("named_value"), name, value);

    public static CultureInfo GetCurrentNumericCulture()
    {
        var culture = (Localization.Service as LocalizationService)?.GetCurrentCulture() ?? CultureInfo.InvariantCulture;
        if (WithPlainDigits.TryGetValue(culture, out var plain)) return plain;
        plain = (CultureInfo)culture.Clone();
        plain.NumberFormat.NativeDigits = ["0", "1", "2", "3", "4", "5", "6", "7", "8", "9"];
        plain.NumberFormat.DigitSubstitution = DigitShapes.None;
        // French sets thousands apart by a narrow space, which our fonts lack.
        if (plain.NumberFormat.NumberGroupSeparator == "\u202F") plain.NumberFormat.NumberGroupSeparator = "\u00A0";
        return WithPlainDigits[culture] = plain;
    }
}
