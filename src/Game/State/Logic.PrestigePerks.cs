/*
 * Holds the perk levels of the active slot in memory and writes them back as one JSON document per
 * slot. Reads and single changes first make sure that the loaded levels belong to the active slot,
 * and a change is followed by a save of the whole document. Raw access serves copies that come
 * from elsewhere, and it drops the loaded levels when it replaces the active slot's document. The
 * old shared document goes to one slot, whose name is recorded as its owner, and is deleted once
 * that slot has stored a save of its own.
 */
namespace Dunmere;

/// <summary>
/// Perks bought with prestige currency. Each slot has a document under a global key that ends with the slot's name. The
/// first slot to ask takes over the document that all slots once shared.
/// </summary>
public static partial class Logic
{
    /// <summary>
    /// Also the base name from which the cloud entry keys are made.
    /// </summary>
    internal const string SharedPerkSave = "PrestigePerkSave";
    /// <summary>
    /// Holds the name of the slot that took the shared document over; empty until one has.
    /// </summary>
    private const string SharedPerkSaveOwner = "PrestigePerkSaveLegacyMigratedSlot";

    /// <summary>
    /// The levels belong to the slot in _perkSlot, not necessarily to the active one, so they are
    /// used only after EnsurePrestigePerkCacheLoaded. Both are null after a reset of the cache.
    /// </summary>
    private static Dictionary<string, int>? _perks;
    private static string? _perkSlot;

    public static int GetPrestigePerkLevel(string? id)
    {
        if (string.IsNullOrEmpty(id)) return 0;
        EnsurePrestigePerkCacheLoaded();
        return _perks!.GetValueOrDefault(id);
    }

    /// <summary>
    /// Hands out a copy, so a caller's changes do not reach the loaded levels.
    /// </summary>
    public static Dictionary<string, int> GetPrestigePerkLevels()
    {
        EnsurePrestigePerkCacheLoaded();
        return new(_perks!);
    }

    public static void SetPrestigePerkLevel(string? id, int level)
    {
        if (string.IsNullOrEmpty(id)) return;
        EnsurePrestigePerkCacheLoaded();
        _perks![id] = Math.Max(0, level);
        SavePrestigePerkLevels();
    }

    /// <summary>Saves a perk's level together with the currency that is left after buying it.</summary>
    public static void SetPrestigePerkLevelAndCurrency(string? id, int level, int currency)
    {
        if (string.IsNullOrEmpty(id)) return;
        EnsurePrestigePerkCacheLoaded();
        // Read before the new amount is stored, or the comparison at the end would never see a
        // change.
        var old = PrestigeCurrency;
        // The currency goes first because saving the level copies PrestigeCurrency into the
        // document. The other way round, the document would pair the new level with the old
        // amount.
        SlotPrefs.SetInt("PrestigeCurrency", currency);
        SetPrestigePerkLevel(id, level);
        // Listeners are called last, when both values can already be read.
        if (currency != old) PrestigeCurrencyChanged?.Invoke(currency);
    }

    /// <summary>Replaces all perk levels of the active slot.</summary>
    public static void SetPrestigePerkLevels(IReadOnlyDictionary<string, int>? levels)
    {
        _perks = [];
        // Marks the new levels as loaded; otherwise the next read could fetch the stored document
        // over them.
        _perkSlot = progressSlot;
        // Null levels walk the new, empty dictionary, so null clears the perks.
        foreach (var (id, level) in levels ?? _perks) _perks[id] = Math.Max(0, level);
        SavePrestigePerkLevels();
    }

    public static void SavePrestigePerkLevels()
    {
        if (ResetGuard.IsResetting) return;
        var key = GetPrestigePerkSaveKeyForSlot(progressSlot);
        // There are no levels after a reset of the cache, and saving then removes the slot's
        // document.
        if (_perks is null)
        {
            Prefs.Delete(key);
            return;
        }
        Prefs.SetString(key, Json.Write(new PrestigePerkSaveData
        {
            currency = PrestigeCurrency,
            perks = [.. _perks.Select(perk => new PrestigePerkLevelData { id = perk.Key, level = perk.Value })],
        }));
        DropSharedPerkSaveOf(progressSlot);
        Prefs.Save();
    }

    public static void EnsurePrestigePerkCacheLoaded()
    {
        if (_perkSlot == progressSlot) return;
        // Set before reading, so a missing or damaged document leaves an empty set of levels and
        // is not parsed again on each call.
        _perkSlot = progressSlot;
        _perks = [];
        var raw = GetPrestigePerkSaveRawForSlotInternal(progressSlot, true, true);
        if (Json.TryRead<PrestigePerkSaveData>(raw, "The perk save") is not { } save) return;
        // Of two entries with the same id the later one counts, and a negative level becomes 0.
        foreach (var perk in save.perks)
            if (perk is not null && !string.IsNullOrEmpty(perk.id)) _perks[perk.id] = Math.Max(0, perk.level);
    }

    public static void ResetPrestigePerkCache()
    {
        _perks = null;
        _perkSlot = null;
    }

    public static bool HasPrestigePerkSave() => GetPrestigePerkSaveRaw().Length > 0;

    /// <summary>
    /// Looks at the shared document too, but does not claim it for the slot; only loading the cache
    /// does.
    /// </summary>
    public static string GetPrestigePerkSaveRaw() => GetPrestigePerkSaveRawForSlot(progressSlot, true);

    public static string GetPrestigePerkSaveRawForSlot(string? slot, bool includeLegacyFallback) =>
        GetPrestigePerkSaveRawForSlotInternal(slot, includeLegacyFallback, false);

    /// <summary>Stores a perk save that came from elsewhere.</summary>
    public static void SetPrestigePerkSaveRawForSlot(string? slot, string? raw)
    {
        var key = GetPrestigePerkSaveKeyForSlot(slot);
        if (string.IsNullOrEmpty(raw)) Prefs.Delete(key);
        else Prefs.SetString(key, raw);
        DropSharedPerkSaveOf(slot);
        // Levels still in memory would be written over the new document at the next save.
        if (GetNormalizedProgressSlot(slot) == progressSlot) ResetPrestigePerkCache();
    }

    public static string GetPrestigePerkSaveKeyForSlot(string? slot) =>
        "PrestigePerkSave_slot_" + (GetNormalizedProgressSlot(slot) is { Length: > 0 } name ? name : "default");

    /// <summary>The name under which a slot's perks travel with a cloud save.</summary>
    public static string GetPrestigePerkCloudEntryKey(string? slot) =>
        CloudSaveSerializer.GetSlotCloudEntryKey(SharedPerkSave, GetNormalizedProgressSlot(slot));

    public static bool TryParsePrestigePerkCloudEntryKey(string? key, out string slot) =>
        CloudSaveSerializer.TryParseSlotCloudEntryKey(SharedPerkSave, key, out slot);

    public static bool TryGetLegacyPrestigePerkSaveRaw(out string raw)
    {
        raw = Prefs.GetString(SharedPerkSave);
        return raw.Length > 0;
    }

    /// <summary>
    /// While no owner is recorded, any slot may use the shared document if there is one. After that
    /// only the owner may, so its perks are not handed out twice.
    /// </summary>
    public static bool ShouldUseLegacyPrestigePerkSaveForSlot(string? slot)
    {
        var owner = Prefs.GetString(SharedPerkSaveOwner);
        return owner.Length == 0 ? TryGetLegacyPrestigePerkSaveRaw(out _) : owner == GetNormalizedProgressSlot(slot);
    }

    private static string GetPrestigePerkSaveRawForSlotInternal(
        string? slot, bool includeLegacyFallback, bool migrateLegacyToSlot)
    {
        var key = GetPrestigePerkSaveKeyForSlot(slot);
        var raw = Prefs.GetString(key);
        // The slot's own document comes first. The last test replaces raw with the shared text.
        if (raw.Length > 0 || !includeLegacyFallback || !ShouldUseLegacyPrestigePerkSaveForSlot(slot)
            || !TryGetLegacyPrestigePerkSaveRaw(out raw)) return raw;
        if (!migrateLegacyToSlot) return raw;
        // The shared document stays for now; the owner's next save deletes it through
        // DropSharedPerkSaveOf.
        Prefs.SetString(key, raw);
        Prefs.SetString(SharedPerkSaveOwner, GetNormalizedProgressSlot(slot));
        Prefs.Save();
        return raw;
    }

    private static void DropSharedPerkSaveOf(string? slot)
    {
        if (Prefs.GetString(SharedPerkSaveOwner) == GetNormalizedProgressSlot(slot)) Prefs.Delete(SharedPerkSave);
    }
}

public sealed class PrestigePerkSaveData
{
    /// <summary>
    /// A copy made at saving; loading the levels here does not read it back.
    /// </summary>
    public int currency;
    public List<PrestigePerkLevelData> perks = [];
}

public sealed class PrestigePerkLevelData
{
    public string id = "";
    public int level;
}
