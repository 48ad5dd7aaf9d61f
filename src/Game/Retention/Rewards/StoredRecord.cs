namespace Dunmere;

/// <summary>Reads a stored record. One that is damaged makes way for a fresh one, and its text is kept beside it.</summary>
internal static class StoredRecord
{
    public static T? Read<T>(string text, string key, string logTag) where T : class => Json.TryRead<T>(text, error =>
    {
        Prefs.SetString(key + ".damaged", text);
        Log.Warning($"{logTag} The entry '{key}' is damaged and starts anew; its text is kept in '{key}.damaged': {error}");
    });
}
