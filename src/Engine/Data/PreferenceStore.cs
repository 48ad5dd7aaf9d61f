namespace Engine;

/// <summary>The type of an entry in the preference store.</summary>
public enum PreferenceKind : byte { Int, Float, Text }

/// <summary>One entry: the value in the field that its kind names.</summary>
public readonly record struct Preference(PreferenceKind Kind, int Number, string? Text)
{
    public float Float => BitConverter.Int32BitsToSingle(Number);

    public static Preference Of(int value) => new(PreferenceKind.Int, value, null);
    public static Preference Of(float value) => new(PreferenceKind.Float, BitConverter.SingleToInt32Bits(value), null);
    public static Preference Of(string value) => new(PreferenceKind.Text, 0, value);
}

/// <summary>A preference store in memory. Counts its saves, since explicit saves are part of many rules.</summary>
public class PreferenceStore
{
    /// <summary>The real seconds that a change waits at most for a save that nobody asks for.</summary>
    public const double AutoSaveSeconds = 4;

    private readonly Dictionary<string, Preference> _entries = new(StringComparer.Ordinal);
    private double _sinceSave;
    private bool _isAsked;

    /// <summary>How often a save was asked for.</summary>
    public int Saves { get; private set; }

    /// <summary>Something was written since the last save.</summary>
    public bool IsChanged { get; private set; }

    /// <summary>The last save could not be written. It is tried again by itself.</summary>
    public bool IsFailing { get; private set; }

    public IReadOnlyDictionary<string, Preference> Entries => _entries;

    public int GetInt(string key, int fallback = 0) =>
        _entries.TryGetValue(key, out var e) && e.Kind == PreferenceKind.Int ? e.Number : fallback;

    public float GetFloat(string key, float fallback = 0) =>
        _entries.TryGetValue(key, out var e) && e.Kind == PreferenceKind.Float ? e.Float : fallback;

    public string GetString(string key, string fallback = "") =>
        _entries.TryGetValue(key, out var e) && e.Kind == PreferenceKind.Text ? e.Text! : fallback;

    public void SetInt(string key, int value) => Set(key, Preference.Of(value));
    public void SetFloat(string key, float value) => Set(key, Preference.Of(value));
    public void SetString(string key, string value) => Set(key, Preference.Of(value));

    public void Set(string key, Preference entry)
    {
        if (_entries.TryGetValue(key, out var old) && old == entry) return;
        _entries[key] = entry;
        IsChanged = true;
    }

    public bool Has(string key) => _entries.ContainsKey(key);

    public void Delete(string key) => IsChanged |= _entries.Remove(key);

    public void DeleteAll()
    {
        IsChanged |= _entries.Count > 0;
        _entries.Clear();
    }

    /// <summary>
    /// Makes all earlier writes durable, or none of them. Costs nothing when no entry has changed. Within a frame it waits until all
    /// of that is done, since whoever asks may be the listener of somebody who has taken a price and not yet given the goods.
    /// </summary>
    public void Save()
    {
        Saves++;
        if (GameLoop.IsStepping) _isAsked = true;
        else SaveChanges();
    }

    /// <summary>
    /// The same before it returns, for what a store or server is told next. Only for the one who began the change, when it is whole.
    /// </summary>
    public void SaveNow()
    {
        Saves++;
        SaveChanges();
    }

    /// <summary>Once a frame, where no change is half done.</summary>
    internal void SaveWhenDue(double realSeconds)
    {
        _sinceSave += realSeconds;
        if (_isAsked || _sinceSave >= AutoSaveSeconds) SaveChanges();
    }

    /// <summary>Writes the entries to where they last; false leaves them marked as changed, so that the next save tries again.</summary>
    protected virtual bool Persist() => true;

    private void SaveChanges()
    {
        (_sinceSave, _isAsked) = (0, false);
        if (IsChanged) IsChanged = IsFailing = !Persist();
    }

    /// <summary>Puts back what was read, without counting it as a change unless it lies nowhere else.</summary>
    protected void Restore(IEnumerable<KeyValuePair<string, Preference>> entries, bool isSaved = true)
    {
        _entries.Clear();
        foreach (var (key, entry) in entries) _entries[key] = entry;
        IsChanged = !isSaved;
    }
}
