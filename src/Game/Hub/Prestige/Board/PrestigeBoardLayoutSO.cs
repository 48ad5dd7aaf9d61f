using System.Numerics;

namespace Dunmere;

/// <summary>Where the perks hang in the tree.</summary>
public sealed class PrestigeBoardLayoutSO
{
    public List<PerkLayoutEntry> entries = [];

    public bool TryGetPosition(string? id, out Vector2 position)
    {
        var entry = entries.Find(known => known.id == id);
        position = entry?.anchoredPosition ?? Vector2.Zero;
        return entry is not null;
    }
}

public sealed class PerkLayoutEntry
{
    public string id = "";
    public Vector2 anchoredPosition;
}
