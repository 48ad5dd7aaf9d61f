using System.Collections;
using vendrel.localization;

namespace Dunmere;

/// <summary>
/// The game's language: starts the texts, switches to another language only once its fonts are there, and tells the
/// screens. Lives for the whole run; a second one goes before it has done anything.
/// </summary>
public sealed class DunmereLanguagePresentation : Component
{
    public required LocalizationService? service { get; init; }
    public required LocalizationSettingsAsset? settings { get; init; }

    public static DunmereLanguagePresentation? Instance { get; private set; }

    /// <summary>Raised when the texts of a screen have to be written anew.</summary>
    public static event Action? LanguageChanged;

    /// <summary>The first language has been prepared, whether that went well or not.</summary>
    public static bool IsStartupLanguageReady { get; private set; }

    public bool IsSwitchPending { get; private set; }

    /// <summary>
    /// The object of the presentation, with the service below it, so that a rejected second one never starts its service.
    /// </summary>
    public static SceneObject Create(LocalizationSettingsAsset settings)
    {
        var service = new LocalizationService();
        return new SceneObject("Language")
        {
            Components = { new DunmereLanguagePresentation { service = service, settings = settings } },
            Children = { new SceneObject("Service") { Components = { service } } },
        };
    }

    protected override void OnCreated()
    {
        if (Instance.Exists())
        {
            Object.Active = false;
            Object.Destroy();
            return;
        }
        if (service is null || settings is not { HasRuntimeSetup: true })
            throw new InvalidOperationException("DM localization requires explicit module service/settings/table/config.");
        Instance = this;
        Scenes.Keep(Object);
        Texts.Translate = static key => Localization.Get(key);
        Texts.WriteNumber = DunmereTextFormat.FormatWholeNumber;
        LocalizationFontRuntime.ApplyDefaultSettings();

        var saved = settings.Config!.PreferenceKey;
        if (LocalizationConfig.Normalize(Prefs.GetString(saved)) == "HI") Prefs.SetString(saved, LocalizationConfig.English);
        service.Configure(settings);
        service.Initialize();
        service.LanguageChanged += RefreshGameUi;
        StartRoutine(PrepareLanguage(service.CurrentLanguage, isStartup: true));
    }

    protected override void OnDestroyed()
    {
        if (Instance != this) return;
        service!.LanguageChanged -= RefreshGameUi;
        Instance = null;
    }

    /// <summary>Switches to a language, or to the source language when it is not offered. Does nothing while a switch is running.</summary>
    public void RequestLanguage(string code)
    {
        if (IsSwitchPending) return;
        var target = LocalizationConfig.Normalize(code);
        StartRoutine(PrepareLanguage(settings!.Config!.IsLanguageEnabled(target) ? target : service!.SourceLanguage, isStartup: false));
    }

    /// <summary>Steps to the next language, or with -1 to the previous one.</summary>
    public void MoveLanguage(int direction)
    {
        var languages = service!.AvailableLanguages;
        if (languages.Count == 0 || IsSwitchPending) return;
        var at = Math.Max(languages.ToList().IndexOf(service.CurrentLanguage), 0);
        RequestLanguage(languages[(at + direction + languages.Count) % languages.Count]);
    }

    /// <summary>Fails when the first language is not ready after some foreground seconds.</summary>
    public static IEnumerator WaitForStartupLanguageReady(float seconds)
    {
        yield return ContentLoadPolicy.WaitUntil(static () => IsStartupLanguageReady, seconds);
        if (!IsStartupLanguageReady) throw new InvalidOperationException("DM startup font preparation did not complete.");
    }

    public static void ResetStatics()
    {
        Instance = null;
        LanguageChanged = null;
        IsStartupLanguageReady = false;
    }

    private IEnumerator PrepareLanguage(string target, bool isStartup)
    {
        IsSwitchPending = true;
        var loaded = false;
        try
        {
            yield return LocalizationFontRuntime.LoadAndApplyLanguage(target, succeeded =>
            {
                loaded = succeeded;
                if (!succeeded) return;
                var isSame = service!.CurrentLanguage == target;
                service.SetLanguage(target);
                if (isSame) RefreshGameUi(target);
                RefreshLocalizedMeshes();
            });
            if (!isStartup || loaded) yield break;
            LocalizationFontRuntime.ApplyDefaultSettings();
            service!.SetLanguage(service.SourceLanguage);
            RefreshLocalizedMeshes();
        }
        finally
        {
            IsSwitchPending = false;
            IsStartupLanguageReady = true;
        }
    }

    private static void RefreshGameUi(string language)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(LanguageChanged))
        {
            try
            {
                listener();
            }
            catch (Exception error)
            {
                Log.Error(error);
            }
        }
    }

    private static void RefreshLocalizedMeshes()
    {
        foreach (var binding in Scenes.FindAll<LocalizedTextBinding>(includeInactive: true)) binding.Refresh();
        Texts.Culture = DunmereTextFormat.GetCurrentNumericCulture();
        Texts.RaiseChanged();
    }
}
