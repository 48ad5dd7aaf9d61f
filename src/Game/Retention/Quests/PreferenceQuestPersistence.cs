/*
 * Reads and writes quest progress in Prefs under a key made of a base key and the slot. Load goes
 * through GetSaveRawForSlot, which prefers the slot's own record and may otherwise copy the shared
 * one, and then has StoredRecord read the text. Save and Clear go through a store instead, whose
 * key is fixed when the object is made.
 */
namespace Dunmere;

public interface IQuestPersistence : IStatePersistence<QuestSaveData>;

/// <summary>Keeps the quests of each save slot. Older versions had one record for all, which the first slot to ask adopts.</summary>
public class PreferenceQuestPersistence(string? key) : IQuestPersistence
{
    public const string DefaultKey = CloudSaveSerializer.QuestSave;

    private const string LegacyMigratedSlot = "QuestSystem.Save.LegacyMigratedSlot";

    private readonly PreferenceJsonStore<QuestSaveData> _store = new(GetPreferenceKeyForSlot(Logic.progressSlot, key));

    public virtual QuestSaveData? Load()
    {
        var text = GetSaveRawForSlot(Logic.progressSlot, DefaultKey, includeLegacyFallback: true, migrateLegacyToSlot: true);
        return StoredRecord.Read<QuestSaveData>(text, GetPreferenceKeyForSlot(Logic.progressSlot, DefaultKey), "[QuestSystem]");
    }

    public virtual void Save(QuestSaveData? data) => _store.Save(data);

    public virtual void Clear() => _store.Clear();

    public static string GetSaveRawForSlot(string? slot, string? key, bool includeLegacyFallback, bool migrateLegacyToSlot)
    {
        var slotKey = GetPreferenceKeyForSlot(slot, key);
        var own = Prefs.GetString(slotKey);
        // The slot's own record wins. Without one, the shared record is considered only for the
        // default key and a slot that may have it; otherwise the empty text goes back.
        if (own.Length > 0 || !includeLegacyFallback || GetBaseKey(key) != DefaultKey || !ShouldUseLegacySaveForSlot(slot)) return own;
        var legacy = Prefs.GetString(DefaultKey);
        if (legacy.Length == 0 || !migrateLegacyToSlot) return legacy;
        // The shared record is copied, not removed, so the mark for the heir is what turns other
        // slots away: once slot "2" is marked, slot "3" gets an empty text.
        Prefs.SetString(slotKey, legacy);
        Prefs.SetString(LegacyMigratedSlot, GetNormalizedSlot(slot));
        Prefs.Save();
        return legacy;
    }

    /// <summary>
    /// Until an heir is marked, any slot qualifies as long as the shared record has text.
    /// </summary>
    public static bool ShouldUseLegacySaveForSlot(string? slot) => Prefs.GetString(LegacyMigratedSlot) is { Length: > 0 } heir
        ? heir == GetNormalizedSlot(slot)
        : Prefs.GetString(DefaultKey).Length > 0;

    public static string GetCloudEntryKey(string? slot) => CloudSaveSerializer.GetSlotCloudEntryKey(DefaultKey, slot);

    public static string GetPreferenceKeyForSlot(string? slot, string? key) =>
        CloudSaveSerializer.GetSlotScopedStringKey(GetBaseKey(key), slot);

    public static string GetBaseKey(string? key) => string.IsNullOrEmpty(key) ? DefaultKey : key;

    public static string GetNormalizedSlot(string? slot) => slot ?? "";
}
