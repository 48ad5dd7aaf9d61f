using System.Numerics;

namespace Dunmere;

/// <summary>Where the perks hang in the tree.</summary>
public sealed class PrestigeBoardLayoutSO
{
    private const string File = "settings/perk_board.json";

    public List<PerkLayoutEntry> entries = [];

    public static PrestigeBoardLayoutSO Authored() => AssetFiles.ReadOrDefault<PrestigeBoardLayoutSO>(File);

    /// <summary>Tells of places for perks that do not exist.</summary>
    public void CheckPerks(PrestigePerkDatabaseSO database)
    {
        // Without perks, theirs is the mistake.
        if (database.perks.Count == 0) return;
        foreach (var (i, entry) in entries.Index())
            if (!database.perks.Exists(perk => perk.ID == entry.id))
                AssetFiles.Report($"assets/{File}: entries[{i}].id is '{entry.id}', which is no perk.");
    }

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
