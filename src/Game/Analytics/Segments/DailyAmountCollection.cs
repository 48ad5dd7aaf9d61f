namespace Dunmere;

public sealed class DailyAmountEntry
{
    /// <summary>The UTC date, as "yyyyMMdd".</summary>
    public string? day;

    public float value;
}

/// <summary>Amounts by day under one preference key: those of today and of the 29 days before it.</summary>
public sealed class DailyAmountCollection
{
    private const string DayFormat = "yyyyMMdd";
    private const int Days = 30;

    public List<DailyAmountEntry?> items = [];

    private static string Today => Clock.UtcNow.ToString(DayFormat, CultureInfo.InvariantCulture);

    public static void AddDailyValue(string key, float amount)
    {
        if (!(amount > 0)) return;
        var collection = Load(key);
        var today = Today;
        var entry = collection.items.Find(entry => entry!.day == today);
        if (entry is null) collection.items.Add(entry = new DailyAmountEntry { day = today });
        entry.value += amount;
        Prefs.SetString(key, Json.Write(collection));
    }

    /// <summary>
    /// Stores what it has read, so a damaged text is warned of only once. A day that lies ahead was written while the clock ran fast, and
    /// doesn't count.
    /// </summary>
    public static float GetRolling30dValue(string key)
    {
        var collection = Load(key);
        Prefs.SetString(key, Json.Write(collection));
        var today = Today;
        return collection.items.Sum(entry => string.CompareOrdinal(entry!.day, today) > 0 ? 0 : Math.Max(0, entry.value));
    }

    private static DailyAmountCollection Load(string key)
    {
        var collection = Json.TryRead<DailyAmountCollection>(Prefs.GetString(key), key) ?? new();
        var cutoff = Clock.UtcNow.Date.AddDays(1 - Days);
        collection.items.RemoveAll(entry =>
            !DateTime.TryParseExact(entry?.day, DayFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var day) || day < cutoff);
        return collection;
    }
}
