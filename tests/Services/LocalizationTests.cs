/*
 * Checks how the localization service picks a language and finds texts, and how the static
 * Localization facade passes calls on to it. Start builds a service from a table and a config,
 * records each language change in Seen and opens it in a scene. From then on the tests may ask the
 * facade or the service itself. The chosen language is kept in Prefs under one key, so a test that
 * wants a saved choice has to write it before Start.
 */
using System.Globalization;
using vendrel.core;
using vendrel.localization;
using Entry = vendrel.localization.LocalizationTable.Entry;

namespace Services.Tests;

public sealed class LocalizationTests : EngineTest
{
    /// <summary>
    /// Shared by the tests, so none may change it. It holds awkward rows on purpose: 'play' twice
    /// for German, where "Los!" is found, an empty German text, 'cost' without an English text, a
    /// blank key and a null entry.
    /// </summary>
    private static readonly LocalizationTable Table = new("EN",
        new Entry("play", "EN", "Play"), new Entry("Play ", "de", "Spielen"), new Entry("play", "DE", "Los!"),
        new Entry("only", "EN", "English"), new Entry("silent", "EN", "Loud"), new Entry("silent", "DE", ""),
        new Entry("cost", "DE", "{0:N2} Taler"), new Entry(" ", "DE", "nothing"), null);

    private static LocalizationConfig Config(params string[] languages) => new() { mobileLanguages = languages };

    private LocalizationService Start(LocalizationConfig? config, LocalizationTable? table = null)
    {
        var service = new LocalizationService { Settings = new LocalizationSettingsAsset(table ?? Table, config) };
        // Subscribed before the scene opens, because the language taken at the start is announced
        // too and would otherwise be missing from Seen.
        service.LanguageChanged += code => Seen.Add(code);
        Open(new SceneObject("Language") { Components = { service } });
        return service;
    }

    /// <summary>
    /// An empty text counts as a text, so 'silent' stays empty in German and doesn't fall back to
    /// "Loud". 'cost' has no English text and German is no fallback for English, so its key comes
    /// back. A blank key gives an empty text.
    /// </summary>
    [Theory]
    [InlineData("DE", "play", "Los!")]
    [InlineData("DE", "PLAY", "Los!")]
    [InlineData("DE", "only", "English")]
    [InlineData("DE", "silent", "")]
    [InlineData("DE", "nowhere", "nowhere")]
    [InlineData("DE", " ", "")]
    [InlineData("EN", "silent", "Loud")]
    [InlineData("EN", "cost", "cost")]
    public void A_text_comes_in_the_language_then_in_the_source_language_then_as_its_key(string language, string key, string text)
    {
        Prefs.SetString("vendrel.localization.language", language);
        Start(Config("EN", "DE"));
        Assert.Equal(text, Localization.Get(key));
        // Asked again, because a repeated lookup must give the same answer as the first.
        Assert.Equal(text, Localization.Get(key));
    }

    [Fact]
    public void Stepping_wraps_at_both_ends_saves_and_tells()
    {
        Prefs.SetString("vendrel.localization.language", "de");
        var service = Start(Config("EN", "RU", "DE"));
        Localization.NextLanguage();
        Localization.PreviousLanguage();
        Localization.PreviousLanguage();
        Localization.SetLanguage(" ru ");
        Localization.SetLanguage("XX");
        // The start tells DE; next wraps from the last language to EN, previous wraps back to DE
        // and then goes to RU. " ru " is the current language already and tells nothing, and the
        // unknown XX ends at EN.
        Assert.Equal(["DE", "EN", "DE", "RU", "EN"], Seen);
        Assert.Equal("EN", Prefs.GetString("vendrel.localization.language"));
        Assert.Equal(VendrelServiceState.Initialized, service.State);
    }

    /// <summary>
    /// Belarusian is served by RU. Chinese is told apart by its region, while pt-BR needs only PT.
    /// Swedish and Japanese are not offered and end at EN.
    /// </summary>
    [Theory]
    [InlineData("be-BY", "RU")]
    [InlineData("sv-SE", "EN")]
    [InlineData("zh-TW", "ZH_TW")]
    [InlineData("zh-CN", "ZH_CN")]
    [InlineData("pt-BR", "PT")]
    [InlineData("ja-JP", "EN")]
    public void A_first_start_takes_the_language_of_the_device_when_it_is_offered(string device, string chosen)
    {
        // The culture belongs to the thread and would leak into other tests, so it is put back
        // even when the assertion fails.
        var before = CultureInfo.CurrentUICulture;
        try
        {
            CultureInfo.CurrentUICulture = new CultureInfo(device);
            Assert.Equal(chosen, Start(Config("EN", "RU", "ZH_CN", "ZH_TW", "PT")).CurrentLanguage);
        }
        finally
        {
            CultureInfo.CurrentUICulture = before;
        }
    }

    [Fact]
    public void An_unsaved_choice_neither_reads_nor_writes_the_store()
    {
        // The saved DE would win if the store were read. RU can only come from the default, which
        // is matched without case, and DE must still be saved after the switch to EN.
        Prefs.SetString("vendrel.localization.language", "DE");
        var config = Config("EN", "DE", "RU");
        (config.saveSelectedLanguage, config.detectSystemLanguage, config.defaultLanguage) = (false, false, "ru");
        var service = Start(config);
        Assert.Equal("RU", service.CurrentLanguage);
        service.SetLanguage("EN");
        Assert.Equal("DE", Prefs.GetString("vendrel.localization.language"));
    }

    [Fact]
    public void Arguments_are_written_in_the_numbers_of_the_language()
    {
        var service = Start(Config("EN", "DE"));
        service.SetLanguage("DE");
        // Both the text and the number format follow the current language: German groups with
        // points and sets a comma before the decimals.
        Assert.Equal("1.234,50 Taler", Localization.Format("cost", 1234.5));
        Assert.Equal("1.234.567", service.FormatWholeNumber(1234567));
    }

    [Fact]
    public void The_facade_keeps_the_newest_service_when_an_older_one_goes()
    {
        var old = Start(Config("EN"));
        var fresh = new LocalizationService();
        fresh.Configure(Table, Config("DE"));
        // The new service hangs below the old one's object, yet only the old component is
        // destroyed, so the child lives on. The facade must not be emptied by the older service
        // going.
        old.Object.Children.Add(new SceneObject("New") { Components = { fresh } });
        old.Destroy();
        Frames(1);
        Assert.Equal("Los!", Localization.Get("play"));
        fresh.Object.Destroy();
        Frames(1);
        // Without a service the facade still answers: a key stands for its own text, and the
        // language is EN.
        Assert.Equal("play", Localization.Get("play"));
        Assert.Equal("EN", Localization.CurrentLanguage);
    }
}
