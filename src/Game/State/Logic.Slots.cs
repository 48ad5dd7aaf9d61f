namespace Dunmere;

/// <summary>
/// The player's state. Nearly every member is one entry of the preference store, read and written at the moment of use;
/// what is kept in memory beside the store is dropped by <see cref="ResetRuntimeCaches"/>.
/// </summary>
public static partial class Logic
{
    public static readonly int startHP = 25;
    public static readonly int startDEF = 6;
    public static readonly int startATK = 8;
    public static readonly int startBOW = 4;
    public static readonly int bowCoef = 3;

    /// <summary>The prefixes of the three save slots.</summary>
    public static readonly IReadOnlyList<string> KnownProgressSlots = ["", "new", "new2"];

    private static readonly IReadOnlyList<string> BoosterCountSlots = ["", "new", "new2"];

    private static string? _activeSlot;

    /// <summary>The prefix of the active save slot.</summary>
    public static string progressSlot
    {
        get => _activeSlot ??= GetNormalizedProgressSlot(Prefs.GetString("progress"));
        set
        {
            var slot = GetNormalizedProgressSlot(value);
            if (slot != progressSlot) ResetPrestigePerkCache();
            _activeSlot = slot;
            Prefs.SetString("progress", slot);
        }
    }

    /// <summary>The slot itself when it is known, else the first one.</summary>
    public static string GetNormalizedProgressSlot(string? slot) => slot is "new" or "new2" ? slot : "";

    /// <summary>Makes the next read see the store again. Needed after any write that went around this class.</summary>
    public static void ResetRuntimeCaches()
    {
        ResetPrestigePerkCache();
        _activeSlot = null;
        _ads = _iap1 = _iapNoAds = _iap2 = _iapXp = _iap3 = _iap4 = _iapCombo2 = _iapNoAds2 = null;
        Timers.Clear();
        _timerSlot = null;
        _boosterOffsetKey = null;
        _boosterOffset = 0;
        _boosterOffsetSavedAt = 0;
    }

    private static bool GetCachedBoolPref(string key, ref bool? cached) => cached ??= Prefs.GetInt(key) == 1;

    private static void SetCachedBoolPref(string key, bool value, ref bool? cached)
    {
        cached = value;
        SetGlobalFlag(key, value);
    }

    private static void SetGlobalFlag(string key, bool value) => Prefs.SetInt(key, value ? 1 : 0);
}
