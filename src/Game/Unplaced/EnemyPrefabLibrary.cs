namespace Dunmere;

/// <summary>Enemies by id, for scenes that name their templates themselves.</summary>
public sealed class EnemyPrefabLibrary
{
    public sealed class Entry
    {
        public string id = "";
        public Template? prefab;
    }

    private Dictionary<string, Template>? _byId;

    public Entry?[] entries = [];

    /// <summary>The first template of an id.</summary>
    public Template? GetPrefab(string? id)
    {
        if (_byId is null)
        {
            _byId = new(StringComparer.Ordinal);
            foreach (var entry in entries)
                if (entry is { id.Length: > 0, prefab: { } prefab }) _byId.TryAdd(entry.id, prefab);
        }
        return string.IsNullOrEmpty(id) ? null : _byId.GetValueOrDefault(id);
    }
}
