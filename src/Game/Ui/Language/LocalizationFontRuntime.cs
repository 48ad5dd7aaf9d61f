using System.Collections;

namespace Dunmere;

/// <summary>
/// Loads the fonts of the language in use, all or none, and gives back those of the language before. Every label is
/// written in the default font, and in these where that has no sign.
/// </summary>
public static class LocalizationFontRuntime
{
    private const float LoadSeconds = 45;

    private static List<AssetHandle<Font>> _active = [];
    private static string? _activeLanguage;
    private static LocalizationFontConfig? _config;

    /// <summary>Read once; tests may put their own in its place.</summary>
    internal static LocalizationFontConfig Config
    {
        get => _config ??= LocalizationFontConfig.Authored();
        set => _config = value;
    }

    /// <summary>The fonts of exactly this language are in use.</summary>
    public static bool IsPreparedForLanguage(string code) => _activeLanguage == code;

    /// <summary>The default font alone.</summary>
    public static void ApplyDefaultSettings() => Apply([]);

    /// <summary>Loads and installs the fonts of a language. When that fails, the fonts stay as they are.</summary>
    public static IEnumerator LoadAndApplyLanguage(string code, Action<bool>? completed)
    {
        if (Config.FontsOf(code) is not { } chain)
        {
            Fail($"Font references are invalid for '{code}'.");
            yield break;
        }
        var pending = chain.Select(font => Assets.Load<Font>(LocalizationFontConfig.AddressOf(font))).ToList();
        try
        {
            yield return ContentLoadPolicy.WaitUntil(() => pending.TrueForAll(h => h.IsDone), LoadSeconds);
            if (!pending.TrueForAll(h => h.Succeeded))
            {
                Fail(pending.TrueForAll(h => h.IsDone)
                    ? $"Failed to load font chain for '{code}'."
                    : $"Timed out loading font chain for '{code}'.");
                yield break;
            }
            Apply([.. pending.Select(h => h.Result!).Where(font => font != Fonts.Default).Distinct()]);
            (_active, pending) = (pending, _active);
            _activeLanguage = code;
            Report(true);
            // What is on the screen now may still be drawn with the old fonts.
            yield return null;
            yield return Wait.EndOfFrame;
        }
        finally
        {
            pending.ForEach(Assets.Release);
        }

        void Fail(string reason)
        {
            Log.Error($"[Localisation] {reason}");
            Report(false);
        }

        void Report(bool succeeded)
        {
            try
            {
                completed?.Invoke(succeeded);
            }
            catch (Exception error)
            {
                Log.Error(new InvalidOperationException($"[Localisation] Font transaction callback failed for '{code}'.", error));
            }
        }
    }

    public static void ResetStatics()
    {
        _active.ForEach(Assets.Release);
        _active = [];
        _activeLanguage = null;
        _config = null;
    }

    private static void Apply(IReadOnlyList<Font> fallbacks)
    {
        if (Fonts.Find(Config.defaultFont) is { } font) Fonts.Default = font;
        Fonts.Fallbacks = fallbacks;
    }
}
