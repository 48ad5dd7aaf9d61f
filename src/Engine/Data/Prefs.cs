namespace Engine;

/// <summary>
/// The player's key-value store: whole numbers, floats and texts, all in memory. Reading never writes; an entry of
/// another type counts as missing. What is written within a frame, by a click and by all who listen to it, reaches the disk
/// together: at the frame's end when somebody calls <see cref="Save"/>, else a few seconds later.
/// </summary>
public static class Prefs
{
    /// <summary>The store behind the entries: a file in the program, memory alone in tests.</summary>
    public static PreferenceStore Store { get; set; } = new();

    public static int GetInt(string key, int fallback = 0) => Store.GetInt(key, fallback);
    public static float GetFloat(string key, float fallback = 0) => Store.GetFloat(key, fallback);
    public static string GetString(string key, string fallback = "") => Store.GetString(key, fallback);
    public static void SetInt(string key, int value) => Store.SetInt(key, value);
    public static void SetFloat(string key, float value) => Store.SetFloat(key, value);
    public static void SetString(string key, string? value) => Store.SetString(key, value ?? "");
    public static bool Has(string key) => Store.Has(key);
    public static void Delete(string key) => Store.Delete(key);
    public static void DeleteAll() => Store.DeleteAll();
    public static void Save() => Store.Save();

    /// <inheritdoc cref="PreferenceStore.SaveNow"/>
    public static void SaveNow() => Store.SaveNow();
}
