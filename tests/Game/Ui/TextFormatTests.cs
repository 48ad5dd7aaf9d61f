/*
 * Pins how DunmereTextFormat writes numbers, percentages, durations and texts with marks. Speak
 * puts a localization service with one language into the scene, and the formatter must pick up
 * that language from there without being handed it. Tests that do not call Speak show what happens
 * without a service.
 */
using vendrel.localization;

namespace Dunmere.Tests;

public sealed class TextFormatTests : GameTest
{
    /// <summary>
    /// The table stays empty, since number formats need no translated texts. With one language in
    /// the list there is no other to choose.
    /// </summary>
    private static void Speak(string language)
    {
        var service = new LocalizationService();
        service.Configure(new LocalizationTable(), new LocalizationConfig { mobileLanguages = [language] });
        Open(new SceneObject("Language") { Components = { service } });
    }

    [Theory]
    [InlineData("EN", "1,234,567", "1234567", "2.5", "12.35%")]
    [InlineData("DE", "1.234.567", "1234567", "2,5", "12,35%")]
    [InlineData("FR", "1\u00A0234\u00A0567", "1234567", "2,5", "12,35%")]
    [InlineData("HI", "12,34,567", "1234567", "2.5", "12.35%")]
    public void Numbers_follow_the_language_and_keep_plain_digits(string language, string whole,
        string integer, string number, string percent)
    {
        Speak(language);
        // Only whole numbers are grouped: German uses dots, French no-break spaces, and Hindi
        // pairs above the last three digits. FormatInteger leaves the digits bare.
        Assert.Equal(whole, DunmereTextFormat.FormatWholeNumber(1234567));
        Assert.Equal(integer, DunmereTextFormat.FormatInteger(1234567));
        Assert.Equal(number, DunmereTextFormat.FormatNumber(2.5f, "0.##"));
        // The value is a percentage already: 12.345 becomes 12.35%, not 1234.5%.
        Assert.Equal(percent, DunmereTextFormat.FormatPercent(12.345f, "0.##"));
        Assert.Equal("3", DunmereTextFormat.FormatNumber(3.0, "0.##"));
        Assert.Equal("07", DunmereTextFormat.FormatNumber(7.0, "00"));
    }

    [Fact]
    public void Without_a_language_numbers_are_neutral() => Assert.Equal("1,234.5", DunmereTextFormat.FormatNumber(1234.5, "#,0.#"));

    /// <summary>
    /// 3723 seconds are 1 hour, 2 minutes and 3 seconds. A negative span is shown as zero.
    /// </summary>
    [Theory]
    [InlineData(-5, "00:00:00")]
    [InlineData(3723, "01:02:03")]
    public void Durations_never_run_below_zero(int seconds, string text) =>
        Assert.Equal(text, DunmereTextFormat.FormatDuration(TimeSpan.FromSeconds(seconds)));

    [Fact]
    public void Marks_are_filled_one_after_the_other()
    {
        // The marks @, # and $ take the values 3, 10 and 5, while % is ordinary text. A mark
        // without a value disappears, and a null text gives an empty one.
        Assert.Equal("3 / 10, 5%", DunmereTextFormat.ReplaceSpecialSymbols("@ / #, $%", "3", "10", "5"));
        Assert.Equal("3 / ", DunmereTextFormat.ReplaceSpecialSymbols("@ / #", "3"));
        Assert.Equal("", DunmereTextFormat.ReplaceSpecialSymbols(null, "3"));
    }
}
