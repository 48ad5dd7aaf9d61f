/*
 * Keeps the daily track as text in Prefs and reads it back as a DailyRewardSave. When the global
 * record is empty, GetSaveRaw turns to the records of the single slots and can copy the best of
 * them to the global key. A flag set with that copy ends the search for good, so that clearing the
 * track later does not bring an old record back.
 */
namespace Dunmere;

public interface IDailyRewardPersistence : IStatePersistence<DailyRewardSave>;

/// <summary>Keeps the daily track. Older versions had a record for each slot, of which the furthest is adopted once.</summary>
public class PreferenceDailyRewardPersistence(string? key) : IDailyRewardPersistence
{
    public const string DefaultKey = CloudSaveSerializer.DailySave;

    private const string LegacyMigrated = "DailyRewardSystem.Save.LegacyMigratedToGlobalV1";

    private readonly PreferenceJsonStore<DailyRewardSave> _store = new(GetBaseKey(key));

    public virtual DailyRewardSave? Load()
    {
        var text = GetSaveRaw(DefaultKey, includeLegacyFallback: true, migrateLegacyToGlobal: true);
        return StoredRecord.Read<DailyRewardSave>(text, DefaultKey, "[DailyReward]");
    }

    public virtual void Save(DailyRewardSave? data) => _store.Save(data);

    public virtual void Clear() => _store.Clear();

    public static string GetSaveRaw(string? key, bool includeLegacyFallback, bool migrateLegacyToGlobal)
    {
        // A stored text wins over the slot records, which are considered for the default key
        // alone.
        var own = Prefs.GetString(GetBaseKey(key));
        if (own.Length > 0 || !includeLegacyFallback || GetBaseKey(key) != DefaultKey) return own;
        // Leaves with an empty text when no slot has a record, or with the one found but nothing
        // written when the caller asked for no migration.
        if (!TryGetBestLegacySlotScopedSaveRaw(out var legacy) || !migrateLegacyToGlobal) return legacy;
        Prefs.SetString(DefaultKey, legacy);
        Prefs.SetInt(LegacyMigrated, 1);
        Prefs.Save();
        return legacy;
    }

    public static string GetPreferenceKeyForSlot(string? slot, string? key) =>
        CloudSaveSerializer.GetSlotScopedStringKey(GetBaseKey(key), slot);

    private static string GetBaseKey(string? key) => string.IsNullOrEmpty(key) ? DefaultKey : key;

    private static bool TryGetBestLegacySlotScopedSaveRaw(out string text)
    {
        text = "";
        if (Prefs.GetInt(LegacyMigrated) == 1) return false;
        // The furthest day wins, then the later claim, premium, and the number of day states: day
        // 5 beats day 4 even if claimed earlier.
        text = Logic.KnownProgressSlots
            .Select(static slot => Prefs.GetString(GetPreferenceKeyForSlot(slot, DefaultKey)))
            .Where(static legacy => legacy.Length > 0)
            .MaxBy(Rank) ?? "";
        return text.Length > 0;

        // An unreadable text counts only when there is no other, and is reported when it is loaded.
        static (bool, int, long, bool, int) Rank(string legacy) => Json.TryRead<DailyRewardSave>(legacy, static _ => { }) is { } save
            ? (true, save.currentDayIndex, save.lastClaimDateTicks, save.premiumUnlocked, save.dayStates.Count)
            : default;
    }
}
