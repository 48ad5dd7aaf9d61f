namespace Dunmere;

/// <summary>
/// The preference entries of the active save slot. An entry's key is the slot's prefix followed by its name. Keys are
/// joined once and kept, so that reading an entry, which screens do many times a frame, makes no garbage.
/// </summary>
public static class SlotPrefs
{
    private static readonly Dictionary<(string, string), string> Joined = [];
    private static readonly Dictionary<(string, int), string> Numbered = [];

    public static string Key(string name) => Join(Logic.progressSlot, name);

    /// <summary>The key of an entry whose name is a stem and an index, such as "tutorial_3".</summary>
    public static string Key(string stem, int index) => Key(Join(stem, index));

    /// <summary>The key of an entry that belongs to a named thing, such as the count of a counter.</summary>
    public static string Key(string name, string ending) => Key(Join(name, ending));

    public static string Join(string first, string second)
    {
        if (first.Length == 0) return second;
        if (!Joined.TryGetValue((first, second), out var key)) Joined[(first, second)] = key = first + second;
        return key;
    }

    public static string Join(string stem, int index)
    {
        if (!Numbered.TryGetValue((stem, index), out var name))
            Numbered[(stem, index)] = name = stem + index.ToString(CultureInfo.InvariantCulture);
        return name;
    }

    public static int GetInt(string name, int fallback = 0) => Prefs.GetInt(Key(name), fallback);
    public static float GetFloat(string name, float fallback = 0) => Prefs.GetFloat(Key(name), fallback);
    public static string GetString(string name, string fallback = "") => Prefs.GetString(Key(name), fallback);
    public static bool GetFlag(string name) => GetInt(name) == 1;

    // What the old scene still does while another hero takes its place is not written to him.
    public static void SetInt(string name, int value)
    {
        if (!ResetGuard.IsResetting) Prefs.SetInt(Key(name), value);
    }

    public static void SetFloat(string name, float value)
    {
        if (!ResetGuard.IsResetting) Prefs.SetFloat(Key(name), value);
    }

    public static void SetString(string name, string? value)
    {
        if (!ResetGuard.IsResetting) Prefs.SetString(Key(name), value);
    }

    public static void SetFlag(string name, bool value) => SetInt(name, value ? 1 : 0);

    public static bool Has(string name) => Prefs.Has(Key(name));

    public static void Delete(string name)
    {
        if (!ResetGuard.IsResetting) Prefs.Delete(Key(name));
    }
}
