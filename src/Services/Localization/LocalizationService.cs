/*
 * Runs the language state behind the static Localization class. Initialize takes over the
 * settings, registers the service and picks a start language; both Configure overloads swap the
 * table and configuration and then choose again through Restart. Every change of language ends in
 * SetLanguage, which limits the code to the offered languages, empties the cache, saves the choice
 * and raises LanguageChanged. Get fills the cache from the table, so whoever replaces the table
 * has to clear it.
 */
using vendrel.core;

namespace vendrel.localization;

/// <summary>Chooses, remembers and switches the language, and looks texts up, each key once per language.</summary>
public partial class LocalizationService : Component, ILocalizationService
{
    /// <summary>
    /// Holds texts of the current language alone; the language is not part of the key.
    /// </summary>
    private readonly Dictionary<string, string> _cache = new(StringComparer.OrdinalIgnoreCase);
    private LocalizationTable? _table;
    private LocalizationConfig? _config;
    private string _currentLanguage = LocalizationConfig.English;
    private string[] _availableLanguages = [];
    private bool _registered;

    /// <summary>The pair that is taken over when the service starts.</summary>
    public LocalizationSettingsAsset? Settings { get; set; }

    public event Action<string>? LanguageChanged;
    public event Action<VendrelServiceState>? StateChanged;

    public VendrelServiceState State { get; private set; }
    public bool IsInitialized => State == VendrelServiceState.Initialized;
    public bool IsReady => IsInitialized;

    public string SourceLanguage => _config?.SourceLanguage ?? _table?.SourceLanguage ?? LocalizationConfig.English;
    public string CurrentLanguage => LocalizationConfig.NormalizeOrDefault(_currentLanguage, SourceLanguage);

    public IReadOnlyList<string> AvailableLanguages
    {
        get
        {
            EnsureAvailableLanguages();
            return _availableLanguages;
        }
    }

    protected override void OnCreated() => Initialize();

    protected override void OnDestroyed()
    {
        if (_registered) Localization.Unregister(this);
        _registered = false;
        SetState(VendrelServiceState.Disposed);
    }

    /// <summary>Registers the service and chooses the start language. May be called again.</summary>
    public void Initialize()
    {
        SetState(VendrelServiceState.Initializing);
        ApplySettings();
        // Registered before the language is chosen, so that handlers of LanguageChanged already
        // reach this service through Localization.
        if (!_registered) Localization.Register(this);
        _registered = true;
        InitializeLanguage();
        SetState(VendrelServiceState.Initialized);
    }

    public void Configure(LocalizationSettingsAsset? settings, string? language = null)
    {
        Settings = settings;
        ApplySettings();
        Restart(language);
    }

    /// <summary>
    /// Settings is cleared so that a later Initialize does not put its pair back over this table
    /// and configuration.
    /// </summary>
    public void Configure(LocalizationTable? table, LocalizationConfig? config, string? language = null)
    {
        (Settings, _table, _config) = (null, table, config);
        Restart(language);
    }

    public void ApplySettings()
    {
        // Half a pair is ignored, and the previous table and configuration stay.
        if (Settings is { HasRuntimeSetup: true }) (_table, _config) = (Settings.Table, Settings.Config);
    }

    /// <summary>
    /// The new language is stored and the cache emptied before the event, so handlers that call Get
    /// receive the new texts. Choosing the language that is already current saves nothing and
    /// raises no event.
    /// </summary>
    public void SetLanguage(string? code)
    {
        var target = Clamp(LocalizationConfig.NormalizeOrDefault(code, SourceLanguage));
        var isSame = string.Equals(target, CurrentLanguage, StringComparison.OrdinalIgnoreCase);
        _currentLanguage = target;
        if (isSame) return;
        _cache.Clear();
        if (SavesLanguage) Prefs.SetString(PreferenceKey, target);
        LanguageChanged?.Invoke(target);
    }

    public void NextLanguage() => MoveLanguage(+1);
    public void PreviousLanguage() => MoveLanguage(-1);

    public string Get(string? key)
    {
        if (string.IsNullOrWhiteSpace(key)) return "";
        if (_cache.TryGetValue(key, out var text)) return text;
        // A miss is cached as well, with the key as its text.
        return _cache[key] = _table is not null && _table.TryGet(key, CurrentLanguage, out var found) ? found : key;
    }

    /// <summary>
    /// Without arguments string.Format is left out, so braces in the text come back as they stand.
    /// </summary>
    public string Format(string? key, params object?[]? arguments) =>
        arguments is { Length: > 0 } ? string.Format(GetCurrentCulture(), Get(key), arguments) : Get(key);

    private bool SavesLanguage => _config?.SaveSelectedLanguage ?? true;
    private string PreferenceKey => (_config ?? new LocalizationConfig()).PreferenceKey;

    private void Restart(string? language)
    {
        // SetLanguage leaves the cache alone when the language stays the same, but the table may
        // be a new one.
        _cache.Clear();
        RefreshAvailableLanguages();
        if (string.IsNullOrWhiteSpace(language)) InitializeLanguage();
        else SetLanguage(language);
    }

    private void InitializeLanguage()
    {
        RefreshAvailableLanguages();
        // A saved choice comes first, then the source language if there is no configuration, then
        // the device's language or the configured default. SetLanguage replaces a code that is no
        // longer offered.
        SetLanguage(
            SavesLanguage && Prefs.Has(PreferenceKey) ? Prefs.GetString(PreferenceKey)
            : _config is null ? SourceLanguage
            : _config.DetectSystemLanguage ? GetSystemLanguage()
            : _config.DefaultLanguage);
    }

    private void EnsureAvailableLanguages()
    {
        if (_availableLanguages.Length == 0) RefreshAvailableLanguages();
    }

    private void RefreshAvailableLanguages()
    {
        // The configuration decides even when its list is empty; the table's own languages count
        // just when there is none.
        _availableLanguages = _config?.GetActiveLanguagesCopy()
            ?? [.. (_table?.Languages ?? []).Select(LocalizationConfig.Normalize).Where(l => l != "").Distinct()];
        if (_config is null && _availableLanguages.Length == 0) _availableLanguages = [SourceLanguage];
    }

    /// <summary>The first language of the list stands in for one that is not offered.</summary>
    private string Clamp(string code)
    {
        EnsureAvailableLanguages();
        // Happens when the configuration offers no language; the code is then taken unchecked.
        if (_availableLanguages.Length == 0) return code;
        return Array.Find(_availableLanguages, l => string.Equals(l, code, StringComparison.OrdinalIgnoreCase)) ?? _availableLanguages[0];
    }

    private void MoveLanguage(int direction)
    {
        EnsureAvailableLanguages();
        var count = _availableLanguages.Length;
        if (count == 0) return;
        var at = Array.FindIndex(_availableLanguages, l => string.Equals(l, CurrentLanguage, StringComparison.OrdinalIgnoreCase));
        // Adding count keeps the index from going negative: with three languages, one step back
        // from 0 gives (0 - 1 + 3) % 3 = 2. A current language outside the list leads to the first
        // one.
        SetLanguage(_availableLanguages[at < 0 ? 0 : (at + direction + count) % count]);
    }

    private void SetState(VendrelServiceState state)
    {
        if (State == state) return;
        State = state;
        StateChanged?.Invoke(state);
    }
}
