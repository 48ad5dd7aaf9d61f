using System.Diagnostics.CodeAnalysis;

namespace vendrel.remoteconfig;

/// <summary>Texts by key. Blanks around a key and its letter case make no difference; a blank key is never stored.</summary>
public class RemoteConfigTable
{
    private readonly Dictionary<string, string> _values = new(StringComparer.OrdinalIgnoreCase);

    public RemoteConfigTable(IEnumerable<KeyValuePair<string, string?>>? values = null)
    {
        foreach (var (key, value) in values ?? []) Set(key, value);
    }

    public IReadOnlyDictionary<string, string> Values => _values;

    public void Set(string? key, string? value)
    {
        if (!string.IsNullOrWhiteSpace(key)) _values[key.Trim()] = value ?? "";
    }

    public bool TryGet([NotNullWhen(true)] string? key, out string value)
    {
        value = "";
        if (string.IsNullOrWhiteSpace(key) || !_values.TryGetValue(key.Trim(), out var found)) return false;
        value = found;
        return true;
    }

    public void Clear() => _values.Clear();
}

/// <summary>What a service answers when its provider has no value.</summary>
public sealed class RemoteConfigDefaults(IEnumerable<KeyValuePair<string, string?>>? values = null) : RemoteConfigTable(values)
{
    public static RemoteConfigDefaults Empty { get; } = new();
}
