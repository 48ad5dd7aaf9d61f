/*
 * Runs the texts and the retry button of the loading cover. Show picks the loading or the failed
 * state, and Animate then works out opacity and phrase on each frame from the real time since
 * _shownAt, without stored steps. Refresh writes the texts when the state, the phrase or the
 * language changes. While _presenting is set, a repeated Show for loading goes on with the running
 * sequence; Clear and OnDisabled end it.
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
    /// Static, so it outlives a single presentation: the first one opens with phrase 0, the next
    /// with 1, and after 4 comes 0 again.
    /// </summary>
    private static int _nextFirstPhrase;

    private readonly Label _title = new() { Size = new TextSize(56, true) }, _detail = new() { Size = 34 };
    private readonly Column _foreground = new("Loading copy") { Pack = Align.Center, Gap = 30 };
    private Button _retryButton = null!;
    private Action? _retry;
    private bool _failed, _presenting;
    private double _shownAt;
    private int _firstPhrase, _phrase;

    private static bool ShowLoadingCopy => Platform.IsWeb;

    /// <summary>The text of a key, or the English one while the language or its fonts aren't there yet.</summary>
    public static string Translate(string key, string fallback)
    {
        // English needs no font check. A text that is empty or equal to its key counts as missing
        // and gives way to the fallback.
        var language = Localization.CurrentLanguage;
        if (language != LocalizationConfig.English && !LocalizationFontRuntime.IsPreparedForLanguage(language)) return fallback;
        return Localization.Get(key) is { Length: > 0 } text && text != key ? text : fallback;
    }

    public static void ResetSequence() => _nextFirstPhrase = 0;

    /// <summary>Shows the loading state, or with an action the failed state whose button runs it.</summary>
    public void Show(Action? retry)
    {
        // The clock starts anew for a fresh presentation or when a failed state returns to
        // loading. A second call while loading leaves it alone, or the phrases would jump back to
        // the first.
        if (!_presenting || (_failed && retry is null))
        {
            _shownAt = Clock.RealTime;
            _firstPhrase = _phrase = _nextFirstPhrase;
            _nextFirstPhrase = (_nextFirstPhrase + 1) % Phrases.Length;
        }
        Object.Active = true;
        _retry = retry;
        _failed = retry is not null;
        _presenting = true;
        // Retry has locked the button, so a further failure must unlock it here.
        _retryButton.Active = _retryButton.Interactable = _failed;
        Animate();
        // Animate refreshes the texts only when the phrase changes, so a mere change between
        // loading and failed needs this call.
        Refresh();
    }

    public void Clear()
    {
        _retry = null;
        _presenting = false;
        Object.Active = false;
    }

    protected override void OnCreated()
    {
        ((Widget)Object).BlocksInput = true;
        _retryButton = new Button("Retry", Retry) { Style = ButtonStyle.Pay, Active = false };
        _foreground.Children.Add([_title, _detail, _retryButton]);
        Object.Children.Add(_foreground);
    }

    protected override void OnEnabled() => DunmereLanguagePresentation.LanguageChanged += Refresh;

    protected override void OnDisabled()
    {
        // The event is static: without this it would go on calling a disabled panel, and enabling
        // it again would subscribe it twice.
        DunmereLanguagePresentation.LanguageChanged -= Refresh;
        _retry = null;
        _presenting = false;
    }

    protected override void OnFrame() => Animate();

    private void Animate()
    {
        // Full opacity comes first, because a failure may arrive while a phrase is half faded.
        _detail.Opacity = 1;
        _foreground.Opacity = _failed ? 1 : 0;
        if (_failed || !ShowLoadingCopy) return;

        var time = (float)(Clock.RealTime - _shownAt) - RevealDelay;
        _foreground.Opacity = Ease.InOut(Math.Clamp(time / FadeDuration, 0, 1));
        // One slot lasts 3.5 + 2 * 0.25 = 4 seconds: hold, fade out, fade in.
        const float slot = PhraseHoldDuration + 2 * FadeDuration;
        time = Math.Max(0, time - FadeDuration);
        var within = time % slot;
        var isNext = within >= slot - FadeDuration;
        if (within > PhraseHoldDuration)
        {
            // At 3.6 seconds into the slot the old phrase has 0.15 / 0.25 = 0.6 left before
            // easing; at 3.9 the next one has come as far.
            var way = isNext ? within - slot + FadeDuration : slot - FadeDuration - within;
            _detail.Opacity = Ease.InOut(Math.Clamp(way / FadeDuration, 0, 1));
        }
        var phrase = (_firstPhrase + (int)(time / slot) + (isNext ? 1 : 0)) % Phrases.Length;
        if (phrase == _phrase) return;
        _phrase = phrase;
        Refresh();
    }

    private void Refresh()
    {
        _title.Text = _failed ? Translate("contentLoadFailed", "Unable to load") : Translate("loading", "Loading...");
        _detail.Text = !_failed ? Translate(Phrases[_phrase].Key, Phrases[_phrase].Fallback)
            : Platform.IsWeb ? Translate("contentLoadConnection", "Check your connection and try again.")
            : Translate("contentLoadTryAgain", "Please try again.");
        _retryButton.Text = Translate("contentLoadRetry", "Retry");
    }

    private void Retry()
    {
        // The action is taken out and the button locked before the call, because the action may
        // itself call Show. Clearing afterwards would wipe the new action and lock the new button.
        var retry = _retry;
        _retry = null;
        _retryButton.Interactable = false;
        retry?.Invoke();
    }
}
