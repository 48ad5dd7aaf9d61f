/*
 * Shows phrases in turn while content loads, or a LoadFailure once loading has failed. Shutter
 * calls Show for both states and Clear when the cover no longer needs the panel. Between those
 * calls OnFrame lets Animate derive the label's opacity and phrase from the real time since
 * _shownAt. The failure widget brings its own texts and buttons, so Refresh has only the phrase to
 * write.
 */
using vendrel.localization;

namespace Dunmere;

/// <summary>
/// What the player reads on the cover while content loads: on the web phrases in turn, everywhere else nothing. Once
/// loading has failed for good, he is asked to try again.
/// </summary>
public sealed class ContentLoadingPanel : Component
{
    private const float RevealDelay = 0.6f, FadeDuration = 0.25f, PhraseHoldDuration = 3.5f;

    private static readonly (string Key, string Fallback)[] Phrases =
    [
        ("contentLoadJourney", "Opening the way to new lands..."),
        ("contentLoadTracks", "Looking for enemy tracks..."),
        ("contentLoadArms", "Preparing swords and shields..."),
        ("contentLoadTreasure", "Dusting off ancient treasures..."),
        ("contentLoadMagic", "Awakening ancient magic..."),
    ];

    /// <summary>
    /// Shared by all panels and moved on by Show at each new sequence, so two loads in a row open
    /// with different phrases.
    /// </summary>
    private static int _nextFirstPhrase;

    private readonly Label _phraseLabel = new()
    {
        Name = "Loading detail", Size = 36, Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, 260),
    };
    private LoadFailure? _failure;
    private bool _failed, _presenting;
    private double _shownAt;
    private int _firstPhrase, _phrase;

    private static bool ShowLoadingCopy => Platform.IsWeb;

    /// <summary>The text of a key, or the English one while the language or its fonts aren't there yet.</summary>
    public static string Translate(string key, string fallback)
    {
        var language = Localization.CurrentLanguage;
        if (language != LocalizationConfig.English && !LocalizationFontRuntime.IsPreparedForLanguage(language)) return fallback;
        return Localization.Get(key) is { Length: > 0 } text && text != key ? text : fallback;
    }

    public static void ResetSequence() => _nextFirstPhrase = 0;

    /// <summary>Shows the loading state, or with a way to retry the failed state, whose buttons run the two actions.</summary>
    public void Show(Action? retry, Action? giveUp = null)
    {
        // Restarts the sequence unless loading is already being shown. A change from loading to
        // failed keeps the old start time, which the failed state doesn't read.
        if (!_presenting || (_failed && retry is null))
        {
            _shownAt = Clock.RealTime;
            _firstPhrase = _phrase = _nextFirstPhrase;
            _nextFirstPhrase = (_nextFirstPhrase + 1) % Phrases.Length;
        }
        Object.Active = true;
        _failed = retry is not null;
        _presenting = true;
        // A LoadFailure is bound to the actions it was built with and locks its buttons after one
        // answer, so each call removes the old one and a new failure gets a fresh one.
        _failure?.Destroy();
        _failure = null;
        // Without a retry, giveUp is ignored, as the loading state has no buttons.
        if (retry is not null) Object.Children.Add(_failure = new LoadFailure(retry, giveUp));
        Animate();
        Refresh();
    }

    public void Clear()
    {
        _presenting = false;
        Object.Active = false;
    }

    protected override void OnCreated()
    {
        ((Widget)Object).BlocksInput = true;
        Object.Children.Add(_phraseLabel);
    }

    protected override void OnEnabled() => DunmereLanguagePresentation.LanguageChanged += Refresh;

    protected override void OnDisabled()
    {
        DunmereLanguagePresentation.LanguageChanged -= Refresh;
        _presenting = false;
    }

    protected override void OnFrame() => Animate();

    private void Animate()
    {
        // Zero is the answer for the failed state and for platforms other than the web, both of
        // which leave at the next line.
        _phraseLabel.Opacity = 0;
        if (_failed || !ShowLoadingCopy) return;

        // Negative for the first 0.6 seconds, which the clamp turns into opacity 0, so a short
        // load shows no phrase. At 0.7 seconds the fade stands at 0.1 / 0.25 = 0.4 before easing,
        // and at 0.85 it is complete.
        var time = (float)(Clock.RealTime - _shownAt) - RevealDelay;
        _phraseLabel.Opacity = Ease.InOut(Math.Clamp(time / FadeDuration, 0, 1));
        const float slot = PhraseHoldDuration + 2 * FadeDuration;
        // The first slot begins when the reveal ends, so the first phrase gets its full hold.
        time = Math.Max(0, time - FadeDuration);
        var within = time % slot;
        // True in the last 0.25 seconds of the 4-second slot. The text changes at 3.75, just when
        // the opacity has reached 0.
        var isNext = within >= slot - FadeDuration;
        if (within > PhraseHoldDuration)
        {
            var way = isNext ? within - slot + FadeDuration : slot - FadeDuration - within;
            _phraseLabel.Opacity = Ease.InOut(Math.Clamp(way / FadeDuration, 0, 1));
        }
        // With _firstPhrase 4, a time of 11.15 lies in slot 2 and gives (4 + 2) % 5 = 1. When a
        // slot ends, the quotient grows as isNext falls back, so the phrase stays the same.
        var phrase = (_firstPhrase + (int)(time / slot) + (isNext ? 1 : 0)) % Phrases.Length;
        if (phrase == _phrase) return;
        _phrase = phrase;
        Refresh();
    }

    private void Refresh() => _phraseLabel.Text = Translate(Phrases[_phrase].Key, Phrases[_phrase].Fallback);
}
