/*
 * Starts the language presentation from a saved choice and follows what becomes of texts, fonts,
 * the stored preference and bound labels. The constructor defines the assets and notes the current
 * language in Seen at each change; Speak then stores the choice, creates the presentation and runs
 * its startup wait to the end. Faults of the fonts have to be set before Speak, since the startup
 * already loads them.
 */
using vendrel.localization;

namespace Dunmere.Tests;

public sealed class LanguageTests : GameTest
{
    private const string Saved = "vendrel.localization.language";

    public LanguageTests()
    {
        GameStart.DefineAssets();
        DunmereLanguagePresentation.LanguageChanged += () => Seen.Add(Localization.CurrentLanguage);
    }

    private static DunmereLanguagePresentation Speak(string saved)
    {
        // Has to be written before the presentation is created, because the startup takes its
        // language from this preference.
        Prefs.SetString(Saved, saved);
        var settings = new LocalizationSettingsAsset(LocalizationFiles.Load("texts", "EN"),
            AssetFiles.Read<LocalizationConfig>("settings/LocalizationConfig.json"));
        Open(DunmereLanguagePresentation.Create(settings));
        Run(DunmereLanguagePresentation.WaitForStartupLanguageReady(50));
        return DunmereLanguagePresentation.Instance!;
    }

    [Fact]
    public void A_language_comes_with_its_fonts_and_its_texts()
    {
        var language = Speak("RU");
        Assert.Equal("Спасибо!", new Label("thanks_title").Text);
        Assert.Contains(Fonts.Fallbacks, f => f.Name == "Rubik_800ExtraBold");
        Frames(3);
        // No frame passes between the two moves, yet both count: from RU the first leads to HI and
        // the second to EN. The unknown code "xx" later adds nothing to Seen.
        language.MoveLanguage(+1);
        language.MoveLanguage(+1);
        Frames(5);
        language.RequestLanguage("xx");
        Frames(5);
        Assert.Equal(["RU", "HI", "EN"], Seen);
        Assert.Equal("EN", Prefs.GetString(Saved));
        // The font came with RU, so its handles must be given back once that language is left.
        Assert.Equal(0, Assets.HandlesOf("font-Rubik_800ExtraBold"));
    }

    [Fact]
    public void Fonts_that_fail_keep_the_language_and_at_the_start_lead_to_the_source_language()
    {
        // Only the Rubik fonts fail, so RU cannot be loaded but DE can. At the start there is no
        // language to stay with and EN is taken; later the failed request leaves DE in place.
        Assets.Fault = address => address.StartsWith("font-Rubik", StringComparison.Ordinal) ? AssetFault.Fail : AssetFault.None;
        var language = Speak("RU");
        Assert.Equal("EN", Localization.CurrentLanguage);
        language.RequestLanguage("DE");
        Frames(5);
        language.RequestLanguage("RU");
        Frames(5);
        Assert.Equal("DE", Localization.CurrentLanguage);
        Assert.False(language.IsSwitchPending);
        // One error comes from the startup and one from the later request.
        Assert.Equal(2, Errors.Count(e => e == "[Localisation] Failed to load font chain for 'RU'."));
    }

    [Fact]
    public void A_font_that_never_comes_is_given_up()
    {
        Assets.Fault = address => address.StartsWith("font-Rubik", StringComparison.Ordinal) ? AssetFault.Hang : AssetFault.None;
        Speak("RU");
        // The load never ends by itself, so the startup ends only when the loading is given up,
        // after 45 seconds on the test's clock, give or take one.
        Assert.Equal(45, Clock.ForegroundTime, 1.0);
        Assert.Equal("[Localisation] Timed out loading font chain for 'RU'.", Assert.Single(Errors));
    }

    [Fact]
    public void A_second_presentation_goes_before_it_has_done_anything()
    {
        var first = Speak("DE");
        // Built from the settings of the first, so the two differ only in their order; the later
        // one must be destroyed without touching Instance or the texts.
        var second = DunmereLanguagePresentation.Create(first.settings!);
        Open(second);
        Frames(2);
        Assert.Same(first, DunmereLanguagePresentation.Instance);
        Assert.Equal("Danke!", Localization.Get("thanks_title"));
        Assert.True(second.IsDestroyed);
    }

    [Fact]
    public void A_saved_choice_of_Hindi_starts_in_English()
    {
        // The preference is corrected along with the language. HI can still be reached by
        // switching, as the first test shows.
        Speak("hi");
        Assert.Equal(("EN", "EN"), (Localization.CurrentLanguage, Prefs.GetString(Saved)));
    }

    [Fact]
    public void Bindings_write_their_key_with_values_and_follow_the_language()
    {
        // Opened before there is a presentation, so the key itself stands between prefix and
        // suffix until DE brings its text.
        var label = new Label { Components = { new LocalizedTextBinding { key = "stage", prefix = "> ", suffix = " 3" } } };
        Open(label);
        Frames(1);
        Assert.Equal("> stage 3", label.Text);
        Scenes.Keep(label);
        Speak("DE");
        Frames(1);
        Assert.Equal("> Etappe 3", label.Text);
    }

    [Fact]
    public void The_sign_for_advertisements_goes_with_their_removal_but_not_in_the_coins_mode()
    {
        var labels = new[]
        {
            new Label { Components = { new VendrelLocalisedMagicText { ID = "unlockAds1" } } },
            new Label { Components = { new VendrelLocalisedText { ID = "unlockAds1" } } },
        };
        Speak("EN").Object.Children.Add(labels);
        Assert.Equal(["<sprite=0> Free", "<sprite=0> Free"], Shown());
        Logic.Ads = true;
        Assert.Equal(["Free", "Free"], Shown());
        // The coins mode brings the sign back only for the second label, the one with
        // VendrelLocalisedText, though the advertisements are still removed.
        Logic.CoinsActive = 1;
        Assert.Equal(["Free", "<sprite=0> Free"], Shown());

        string[] Shown()
        {
            // No frames run between the changes, so the labels are brought up to date by hand.
            foreach (var label in labels) label.Get<DunmereAdActionLabel>()!.ManualUpdate();
            return [.. labels.Select(l => l.Text)];
        }
    }
}
