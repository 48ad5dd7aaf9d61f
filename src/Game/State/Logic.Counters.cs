namespace Dunmere;

/// <summary>Counters that start again: by the day (UTC), or some hours after their first count.</summary>
public static partial class Logic
{
    public static int GetDailyCounter(string name)
    {
        var dayKey = SlotPrefs.Key(name, "_dailyCounterDay");
        var countKey = SlotPrefs.Key(name, "_dailyCounterCount");
        var today = UtcToday;
        if (Prefs.Has(dayKey) && Prefs.GetInt(dayKey) != today) Prefs.SetInt(countKey, 0);
        Prefs.SetInt(dayKey, today);
        return Prefs.GetInt(countKey);
    }

    public static int IncrementDailyCounter(string name)
    {
        var count = GetDailyCounter(name) + 1;
        Prefs.SetInt(SlotPrefs.Key(name, "_dailyCounterCount"), count);
        return count;
    }

    public static bool IsDailyCounterReached(string name, int cap) => cap > 0 && GetDailyCounter(name) >= cap;

    public static void ResetDailyCounter(string name)
    {
        Prefs.SetInt(SlotPrefs.Key(name, "_dailyCounterDay"), UtcToday);
        Prefs.SetInt(SlotPrefs.Key(name, "_dailyCounterCount"), 0);
    }

    /// <summary>The count since the interval began; with no hours given the interval never ends.</summary>
    public static int GetIntervalCounter(string name, double resetHours)
    {
        var startKey = SlotPrefs.Key(name, "_intervalCounterTs");
        var countKey = SlotPrefs.Key(name, "_intervalCounterCount");
        var now = GetUnixTimeSeconds();
        var start = ReadNumber(startKey);
        var isOver = resetHours > 0 && now - start >= resetHours * 3600;
        if (isOver) Prefs.SetInt(countKey, 0);
        // A start that lies ahead was written while the clock ran fast.
        if (isOver || start == 0 || start > now) WriteNumber(startKey, now);
        return Prefs.GetInt(countKey);
    }

    public static int IncrementIntervalCounter(string name, double resetHours)
    {
        var count = GetIntervalCounter(name, resetHours) + 1;
        Prefs.SetInt(SlotPrefs.Key(name, "_intervalCounterCount"), count);
        return count;
    }

    public static bool IsIntervalCounterReached(string name, int cap, double resetHours) =>
        cap > 0 && GetIntervalCounter(name, resetHours) >= cap;

    public static void ResetIntervalCounter(string? name)
    {
        if (string.IsNullOrEmpty(name)) return;
        Prefs.Delete(SlotPrefs.Key(name, "_intervalCounterTs"));
        Prefs.Delete(SlotPrefs.Key(name, "_intervalCounterCount"));
    }

    public static double GetUnixTimeSeconds() => (Clock.UtcNow - DateTime.UnixEpoch).TotalSeconds;

    /// <summary>The UTC date as the number yyyyMMdd.</summary>
    internal static int UtcToday
    {
        get
        {
            var now = Clock.UtcNow;
            return now.Year * 10000 + now.Month * 100 + now.Day;
        }
    }

    /// <summary>A number kept as text; 0 when it is missing or damaged.</summary>
    private static double ReadNumber(string key)
    {
        var text = Prefs.GetString(key);
        if (text.Length == 0) return 0;
        if (double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number))
            return number;
        WarnOfDamage(key);
        return 0;
    }

    private static void WarnOfDamage(string key) => Log.Warning($"The entry '{key}' is damaged and counts as absent.");

    private static void WriteNumber(string key, double number) =>
        Prefs.SetString(key, number.ToString("R", CultureInfo.InvariantCulture));
}
