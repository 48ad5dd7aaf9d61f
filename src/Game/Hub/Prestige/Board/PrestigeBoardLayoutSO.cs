using System.Numerics;

namespace Dunmere;

/// <summary>Where the perks hang in the tree.</summary>
public sealed class PrestigeBoardLayoutSO
{
    private const string File = "settings/perk_board.json";

    public List<PerkLayoutEntry> entries = [];

    public static PrestigeBoardLayoutSO Authored() => AssetFiles.ReadOrDefault<PrestigeBoardLayoutSO>(File);

    /// <summary>Tells of places for perks that do not exist, and of perks that would be cut off or hidden.</summary>
    public void CheckPerks(PrestigePerkDatabaseSO database)
    {
        // What can't be read has told its mistake.
        if (database.perks.Count == 0 || entries.Count == 0) return;
        var strangers = entries.FindAll(entry => !database.perks.Exists(perk => perk.ID == entry.id));
        foreach (var (i, entry) in entries.Index())
        {
            var place = entry.anchoredPosition;
            var mistake = strangers.Contains(entry) ? $"id is '{entry.id}', which is no perk"
                : Vector2.Clamp(place, Vector2.One, PrestigeMenuContent.TreeSize) != place ? "anchoredPosition is not on the tree"
                : entries.FindIndex(other => Vector2.Distance(other.anchoredPosition, place) < 2 * PrestigePerkButton.Radius) < i
                    ? "anchoredPosition lies over another perk"
                : null;
            if (mistake is not null) Tell($"[{i}].{mistake}");
        }
        // A misspelt place is also the one that is missing.
        if (strangers.Count > 0) return;
        foreach (var perk in database.perks)
            if (!TryGetPosition(perk.ID, out _)) Tell($" has no place for '{perk.ID}'");

        static void Tell(string mistake) => AssetFiles.Report($"assets/{File}: {nameof(entries)}{mistake}.");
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
