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
    /// Leaves out each hero with a document that can't be read, if he would take the place of one who was played. A slot that was never
    /// played here has nothing to lose: it is better off with the rest of the copy than with nothing. False when nobody is left.
    /// </summary>
    private static bool LeaveOutDamaged(SaveState received, SaveState sound, SaveState current, List<CloudSaveEntry> extras)
    {
        var active = SaveState.NormalizeSlot(received.activeProgressSlot);
        var isAnyPlayed = false;
        foreach (var (i, hero) in SaveState.SlotKeys.Index().Take(received.slots.Length))
        {
            if (current.slots[i]?.GetInt("Step") is null or 0) continue;
            isAnyPlayed = true;
            if (received.slots[i] is not { } theirs) continue;
            var key = theirs.strings.Find(static entry => IsDamaged(entry.key, entry.value)).key
                ?? extras.Find(entry => HeroOf(entry?.key, active) == hero && IsDamaged(entry!.key, entry.value))?.key;
            if (key is null) continue;
            Log.Warning($"CloudSaveSerializer: a hero was not taken over. The document '{key}' is damaged.");
            received.slots[i] = sound.slots[i] = null;
        }
        var shared = isAnyPlayed ? extras.Find(entry => HeroOf(entry?.key, active) is null && IsDamaged(entry?.key, entry?.value)) : null;
        return shared is null
            ? received.KeepWhoIsAhead(current)
            : throw new InvalidDataException($"The document '{shared.key}' is damaged.");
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
