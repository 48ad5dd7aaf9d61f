/*
 * Counts events under a name the caller gives, and stores beside each count the day or the moment
 * it began. No timer runs: the getters compare that mark with the clock, zero an outdated count
 * and renew the mark, so a read also writes. Increments and cap checks go through the getters and
 * therefore work on a current count.
 */
namespace Dunmere;

/// <summary>Counters that start again: by the day (UTC), or some hours after their first count.</summary>
public static partial class Logic
{
    public static int GetDailyCounter(string name)
    {
        var (day, count, today) = (SlotPrefs.Join(name, "_dailyCounterDay"), SlotPrefs.Join(name, "_dailyCounterCount"), UtcToday);
        // Any other day zeroes the count, even a later one left behind when the clock is set back.
        // With no day stored, the count stays as it is.
        if (SlotPrefs.Has(day) && SlotPrefs.GetInt(day) != today) SlotPrefs.SetInt(count, 0);
        SlotPrefs.SetInt(day, today);
        return SlotPrefs.GetInt(count);
    }

    public static int IncrementDailyCounter(string name)
    {
        // The getter runs first, so a count of 5 left from yesterday becomes 0 and then 1, not 6.
        var count = GetDailyCounter(name) + 1;
        SlotPrefs.SetInt(SlotPrefs.Join(name, "_dailyCounterCount"), count);
        return count;
    }

    /// <summary>
    /// A cap of 0 or less is never reached, and the counter is then left untouched.
    /// </summary>
    public static bool IsDailyCounterReached(string name, int cap) => cap > 0 && GetDailyCounter(name) >= cap;

    public static void ResetDailyCounter(string name)
    {
        SlotPrefs.SetInt(SlotPrefs.Join(name, "_dailyCounterDay"), UtcToday);
        SlotPrefs.SetInt(SlotPrefs.Join(name, "_dailyCounterCount"), 0);
    }

    /// <summary>The count since the interval began; with no hours given the interval never ends.</summary>
    public static int GetIntervalCounter(string name, double resetHours)
    {
        var (begin, count) = (SlotPrefs.Join(name, "_intervalCounterTs"), SlotPrefs.Join(name, "_intervalCounterCount"));
        var (now, start) = (GetUnixTimeSeconds(), ReadNumber(begin));
        // With 2 hours the interval is over once 7200 seconds have passed. The next one starts at
        // the read that notices this, not at the moment the old one ran out.
        var isOver = resetHours > 0 && now - start >= resetHours * 3600;
        if (isOver) SlotPrefs.SetInt(count, 0);
        // A start that lies ahead was written while the clock ran fast.
        if (isOver || start == 0 || start > now) WriteNumber(begin, now);
        return SlotPrefs.GetInt(count);
    }

    public static int IncrementIntervalCounter(string name, double resetHours)
    {
        var count = GetIntervalCounter(name, resetHours) + 1;
        SlotPrefs.SetInt(SlotPrefs.Join(name, "_intervalCounterCount"), count);
        return count;
    }

    public static bool IsIntervalCounterReached(string name, int cap, double resetHours) =>
        cap > 0 && GetIntervalCounter(name, resetHours) >= cap;

    public static void ResetIntervalCounter(string? name)
    {
        if (string.IsNullOrEmpty(name)) return;
        // Without a start, the next read begins a new interval.
        SlotPrefs.Delete(SlotPrefs.Join(name, "_intervalCounterTs"));
        SlotPrefs.Delete(SlotPrefs.Join(name, "_intervalCounterCount"));
    }

    public static double GetUnixTimeSeconds() => (Clock.UtcNow - DateTime.UnixEpoch).TotalSeconds;

    /// <summary>The UTC date as the number yyyyMMdd.</summary>
    internal static int UtcToday
    {
        get
        {
            // One reading of the clock serves all three parts, so midnight can't fall between
            // them. Month 3 and day 5 add 305, the number's last digits.
            var now = Clock.UtcNow;
            return now.Year * 10000 + now.Month * 100 + now.Day;
        }
    }

    /// <summary>A number kept as text; 0 when it is missing or damaged.</summary>
    private static double ReadNumber(string name)
    {
        var text = SlotPrefs.GetString(name);
        if (text.Length == 0) return 0;
        // TryParse can also yield NaN or infinity, which would spoil the comparisons of time, so
        // these count as damage too.
        if (double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number))
            return number;
        WarnOfDamage(SlotPrefs.Key(name));
        return 0;
    }

    private static void WarnOfDamage(string key) => Log.Warning($"The entry '{key}' is damaged and counts as absent.");

    /// <summary>
    /// The invariant culture, used for reading as well, keeps the text valid when the device's
    /// language changes.
    /// </summary>
    private static void WriteNumber(string name, double number) =>
        SlotPrefs.SetString(name, number.ToString("R", CultureInfo.InvariantCulture));
}
