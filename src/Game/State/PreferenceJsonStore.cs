namespace Dunmere;

/// <summary>Keeps one record somewhere.</summary>
public interface IStatePersistence<T> where T : class
{
    T? Load();
    void Save(T? data);
    void Clear();
}

/// <summary>Keeps one record as a document under one key of the preference store.</summary>
public class PreferenceJsonStore<T> : IStatePersistence<T> where T : class
{
    private readonly string _key;

    public PreferenceJsonStore(string key)
    {
        if (string.IsNullOrEmpty(key)) throw new ArgumentException("Prefs key cannot be empty.", nameof(key));
        _key = key;
    }

    public virtual T? Load() => Json.TryRead<T>(Prefs.GetString(_key), $"The entry '{_key}'");

    public virtual void Save(T? data)
    {
        if (data is null) return;
        Prefs.SetString(_key, Json.Write(data));
        Prefs.Save();
    }

    public virtual void Clear() => Prefs.Delete(_key);
}
