namespace Dunmere;

/// <summary>How often the player came to each place of the support loot, and what he was given there, by rebirth.</summary>
public sealed class SupportLootGrantState
{
    private const string Entry = "SupportLootGrantState";

    public List<SupportLootGrantRecord> grants = [];
    public List<SupportLootReachRecord> reaches = [];

    /// <summary>The active slot's state. A damaged one counts as empty: at worst something is given once more.</summary>
    public static SupportLootGrantState Load() =>
        Json.TryRead<SupportLootGrantState>(SlotPrefs.GetString(Entry), "The record of support loot") ?? new();

    public void Save() => SlotPrefs.SetString(Entry, Json.Write(this));

    public static int CountOf<T>(List<T> records, string id, int prestige) where T : SupportLootRecord =>
        Math.Max(0, Find(records, id, prestige)?.count ?? 0);

    /// <summary>Counts once more and returns the new count.</summary>
    public static int Count<T>(List<T> records, string id, int prestige) where T : SupportLootRecord, new()
    {
        if (Find(records, id, prestige) is not { } record) records.Add(record = new T { id = id, prestige = prestige });
        return record.count = Math.Min(Math.Max(record.count, 0) + 1, 100_000_000);
    }

    private static T? Find<T>(List<T> records, string id, int prestige) where T : SupportLootRecord =>
        records.Find(record => record is not null && record.id == id && record.prestige == prestige);
}

public abstract class SupportLootRecord
{
    public string id = "";
    public int prestige;
    public int count;
}

/// <summary>A rule that has given its package.</summary>
public sealed class SupportLootGrantRecord : SupportLootRecord;

/// <summary>A place that the player has come to.</summary>
public sealed class SupportLootReachRecord : SupportLootRecord;
