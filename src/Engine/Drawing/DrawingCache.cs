namespace Engine;

/// <summary>
/// Keeps what was costly to draw until <see cref="Housekeeping"/> comes by. What is still in use somewhere then stays the same
/// one when it is asked for; the rest is made anew.
/// </summary>
public sealed class DrawingCache<TKey, TValue> where TKey : notnull where TValue : class
{
    private readonly Dictionary<TKey, TValue> _kept = [];
    private readonly Dictionary<TKey, WeakReference<TValue>> _released = [];
    private readonly Func<TKey, TValue> _make;

    /// <summary>For a static field or an owner that lives as long: a cache is never collected itself.</summary>
    public DrawingCache(Func<TKey, TValue> make)
    {
        _make = make;
        Housekeeping.Releasing += Release;
    }

    public TValue this[TKey key]
    {
        get
        {
            if (_kept.TryGetValue(key, out var value)) return value;
            return _kept[key] = _released.Remove(key, out var released) && released.TryGetTarget(out value) ? value : _make(key);
        }
    }

    /// <summary>Everything is made anew, also what is still in use.</summary>
    public void Clear()
    {
        _kept.Clear();
        _released.Clear();
    }

    private void Release()
    {
        foreach (var (key, value) in _kept) _released[key] = new(value);
        _kept.Clear();
    }
}
