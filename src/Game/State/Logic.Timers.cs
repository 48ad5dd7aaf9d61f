namespace Dunmere;

/// <summary>Named timers. Their end is stored as local time, written the way the player's culture writes it.</summary>
public static partial class Logic
{
    /// <summary>End times by full key; none for a timer that isn't running.</summary>
    private static readonly Dictionary<string, DateTime?> Timers = new(32);

    private static string? _timerSlot;

    public static void SetTimer(string name, double minutes)
    {
        var end = Clock.Now.AddMinutes(minutes);
        SlotPrefs.SetString(name, end.ToString(CultureInfo.CurrentCulture));
        TimersOfSlot()[SlotPrefs.Key(name)] = end;
    }

    /// <summary>The time left; zero for a timer that has run out, was never set or cannot be read.</summary>
    public static TimeSpan GetTimer(string name)
    {
        var key = SlotPrefs.Key(name);
        if (!TimersOfSlot().TryGetValue(key, out var end)) Timers[key] = end = ReadTimer(key);
        return end > Clock.Now ? end.Value - Clock.Now : TimeSpan.Zero;
    }

    public static void ClearTimer(string name)
    {
        SlotPrefs.Delete(name);
        TimersOfSlot().Remove(SlotPrefs.Key(name));
    }

    public static void SetTimerFirstTime(string name) => SlotPrefs.SetFlag(SlotPrefs.Join(name, "_timerFirstTime"), true);
    public static bool GetTimerFirstTime(string name) => SlotPrefs.GetFlag(SlotPrefs.Join(name, "_timerFirstTime"));

    /// <summary>No timer follows the speed of the battle: all run on the wall clock.</summary>
    public static bool IsBattleScaledTimer(string name) => false;

    private static DateTime? ReadTimer(string key)
    {
        var text = Prefs.GetString(key);
        if (text.Length == 0) return null;
        if (DateTime.TryParse(text, CultureInfo.CurrentCulture, out var end)) return end;
        WarnOfDamage(key);
        return null;
    }

    private static Dictionary<string, DateTime?> TimersOfSlot()
    {
        if (_timerSlot == progressSlot) return Timers;
        Timers.Clear();
        _timerSlot = progressSlot;
        return Timers;
    }
}
