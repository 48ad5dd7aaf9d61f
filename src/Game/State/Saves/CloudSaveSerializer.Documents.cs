using System.Text.Json;

namespace Dunmere;

/// <summary>The documents inside a copy. It has no checksum, so each of them is tried before anything is written.</summary>
public static partial class CloudSaveSerializer
{
    /// <summary>How each is read, by its key; where it travels once for each slot, by the part of the key before "::".</summary>
    private static readonly Dictionary<string, Func<string, object?>> Documents = new()
    {
        ["ChestJson"] = Json.Read<LootItemList>,
        ["EquippedJson"] = Json.Read<LootItemList>,
        ["SupportLootGrantState"] = Json.Read<SupportLootGrantState>,
        ["SkillV2State"] = Json.Read<SkillV2State>,
        ["GlamourJson"] = Json.Read<GlamourSaveData>,
        ["ElementalChestKeys"] = Json.Read<ElementalChestKeyList>,
        [SaveState.SlotState.GatesKey] = Json.Read<PrestigeGateDiscoveryList>,
        [Logic.SharedPerkSave] = Json.Read<PrestigePerkSaveData>,
        [QuestSave] = Json.Read<QuestSaveData>,
        [DailySave] = Json.Read<DailyRewardSave>,
        [PaidOrders.Entry] = Json.Read<PaidOrderList>,
    };

    /// <summary>
    /// The key of a document in the copy that can't be read and would take the place of something played, or none. A slot that was
    /// never played here has nothing to lose: it is better off with the rest of the copy than with nothing.
    /// </summary>
    private static string? FindDamage(SaveState received, SaveState current, IEnumerable<CloudSaveEntry?> extras)
    {
        var isAnyPlayed = false;
        foreach (var (theirs, ours) in received.slots.Zip(current.slots))
        {
            if (ours is null || ours.GetInt("Step") == 0) continue;
            isAnyPlayed = true;
            foreach (var entry in theirs?.strings ?? [])
                if (IsDamaged(entry.key, entry.value)) return entry.key;
        }
        return isAnyPlayed ? extras.FirstOrDefault(entry => IsDamaged(entry?.key, entry?.value))?.key : null;
    }

    /// <summary>The key of a document that is stored now and can't be read, or none.</summary>
    internal static string? FindDamageInStore() =>
        SaveState.CaptureFromPreferences().slots.SelectMany(slot => slot!.strings).Select(entry => (entry.key, entry.value))
            .Concat(CloudSaveExtrasRegistry.CollectEntries(false).Select(entry => (entry.key, entry.value)))
            .FirstOrDefault(entry => IsDamaged(entry.key, entry.value)).key;

    private static bool IsDamaged(string? key, string? text)
    {
        if (string.IsNullOrEmpty(text) || !Documents.TryGetValue(key?.Split("::")[0] ?? "", out var read)) return false;
        try
        {
            return read(text) is null;
        }
        catch (JsonException)
        {
            return true;
        }
    }
}
