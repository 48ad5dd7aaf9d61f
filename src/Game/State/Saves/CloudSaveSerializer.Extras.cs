namespace Dunmere;

public static partial class CloudSaveSerializer
{
    internal const string QuestSave = "QuestSystem.Save";
    internal const string DailySave = "DailyRewardSystem.Save";

    /// <summary>Purchases belong to the device: no received save may write these entries.</summary>
    internal static readonly HashSet<string> IgnoredMonetizationExtraKeys =
        ["Ads", "Iap1", "IapNoAds", "Iap2", "Iap3", "Iap4", "IapXp", "IapCombo2", "IapNoAds2", "ArrowIAP", PaidOrders.Entry];

    public static CloudSaveEntry CreateStringEntry(string? key, string? value) =>
        new() { key = key ?? "", value = value ?? "", valueType = CloudSaveEntryType.String };

    public static CloudSaveEntry CreateIntEntry(string? key, int value) =>
        new() { key = key ?? "", value = value.ToString(CultureInfo.InvariantCulture), valueType = CloudSaveEntryType.Int };

    /// <summary>Takes over what travelled beside the progress. One that fails is skipped; true when any was taken.</summary>
    public static bool ApplyExtraEntries(IEnumerable<CloudSaveEntry?> entries, bool verbose)
    {
        var isAnyApplied = false;
        var hasSlotDailyReward = false;
        foreach (var entry in entries)
        {
            if (string.IsNullOrEmpty(entry?.key)) continue;
            if (IgnoredMonetizationExtraKeys.Contains(entry.key))
            {
                if (verbose) Log.Info("CloudSaveSerializer: skipped monetization extra " + entry.key);
                continue;
            }
            try
            {
                isAnyApplied |= entry.valueType switch
                {
                    CloudSaveEntryType.Float => ApplyFloat(entry, verbose),
                    CloudSaveEntryType.Int => ApplyInt(entry, verbose),
                    _ => ApplyString(entry, ref hasSlotDailyReward, verbose),
                };
            }
            catch (Exception error)
            {
                Log.Warning($"CloudSaveSerializer: failed to apply extra entry {entry.key}: {error.Message}");
            }
        }
        return isAnyApplied;
    }

    /// <summary>The key under which a slot keeps a document of its own.</summary>
    public static string GetSlotScopedStringKey(string baseKey, string? slot) =>
        baseKey + "::slot_" + (string.IsNullOrEmpty(slot) ? "default" : slot);

    public static void SetSlotScopedStringValue(string baseKey, string? slot, string? value) =>
        SetOrDelete(GetSlotScopedStringKey(baseKey, slot), value);

    /// <summary>The name under which such a document travels.</summary>
    public static string GetSlotCloudEntryKey(string baseKey, string? slot) =>
        baseKey + "::" + (string.IsNullOrEmpty(slot) ? "default" : slot);

    public static bool TryParseSlotCloudEntryKey(string baseKey, string? fullKey, out string slot)
    {
        slot = "";
        if (fullKey is null || !fullKey.StartsWith(baseKey + "::", StringComparison.Ordinal)) return false;
        var name = fullKey[(baseKey.Length + 2)..];
        slot = Logic.GetNormalizedProgressSlot(name);
        return name == "default" || name == slot;
    }

    /// <summary>The slot of the hero whose entry it is; none for what all of them share.</summary>
    /// <param name="key">The name under which the entry travels.</param>
    /// <param name="active">The hero at play in the copy. Older ones name his documents without his slot.</param>
    private static string? HeroOf(string? key, string active) =>
        key is QuestSave or Logic.SharedPerkSave ? active
        : Logic.TryParsePrestigePerkCloudEntryKey(key, out var slot) || TryParseSlotCloudEntryKey(QuestSave, key, out slot) ? slot
        : Logic.KnownProgressSlots.FirstOrDefault(hero => key == hero + Logic.PrestigeCompensated || key == hero + Logic.PrestigeRepaired);

    private static bool ApplyFloat(CloudSaveEntry entry, bool verbose)
    {
        if (!float.TryParse(entry.value, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) || !float.IsFinite(value))
        {
            if (verbose) Log.Warning("CloudSaveSerializer: cannot parse float for key " + entry.key);
            return false;
        }
        Prefs.SetFloat(entry.key, value);
        if (verbose) Log.Info($"CloudSaveSerializer: applied extra float {entry.key}={entry.value}");
        return true;
    }

    private static bool ApplyInt(CloudSaveEntry entry, bool verbose)
    {
        if (!int.TryParse(entry.value, CultureInfo.InvariantCulture, out var value))
        {
            if (verbose) Log.Warning("CloudSaveSerializer: cannot parse int for key " + entry.key);
            return false;
        }
        // Also the receipt of that bonus: another device that hasn't had it must not take it back from this one.
        if (entry.key == "NoAds2BonusGranted" && value != 1) return false;
        Prefs.SetInt(entry.key, value);
        if (verbose) Log.Info($"CloudSaveSerializer: applied extra int {entry.key}={value}");
        return true;
    }

    private static bool ApplyString(CloudSaveEntry entry, ref bool hasSlotDailyReward, bool verbose)
    {
        var (key, value) = (entry.key, entry.value);
        if (key == Logic.SharedPerkSave) Logic.SetPrestigePerkSaveRawForSlot(Logic.progressSlot, value);
        else if (key == QuestSave) SetSlotScopedStringValue(QuestSave, Logic.progressSlot, value);
        else if (key == DailySave) SetOrDelete(key, value);
        else if (Logic.TryParsePrestigePerkCloudEntryKey(key, out var slot)) Logic.SetPrestigePerkSaveRawForSlot(slot, value);
        else if (TryParseSlotCloudEntryKey(QuestSave, key, out slot)) SetSlotScopedStringValue(QuestSave, slot, value);
        else if (TryParseSlotCloudEntryKey(DailySave, key, out _))
        {
            // Daily rewards were once kept for each slot; the first such copy stands in for a missing common one.
            if (hasSlotDailyReward || Prefs.GetString(DailySave).Length > 0) return true;
            SetOrDelete(DailySave, value);
            hasSlotDailyReward = true;
        }
        // Who has noted himself whose order it is knows best.
        else if (!DunmerePurchaseLedger.IsAwaited(key) || !Prefs.Has(key)) Prefs.SetString(key, value);
        if (verbose) Log.Info("CloudSaveSerializer: applied extra string " + key);
        return true;
    }

    private static void SetOrDelete(string key, string? value)
    {
        if (string.IsNullOrEmpty(value)) Prefs.Delete(key);
        else Prefs.SetString(key, value);
    }
}
