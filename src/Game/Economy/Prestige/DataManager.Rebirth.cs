/*
 * Resets the board and the equipment slots at a rebirth, keeping only what may survive it. Two
 * builders pick the survivors, one for worn paid gear and one for chest items, and the clearing
 * method stores their results and saves. Picking the gear also changes it: the item loses its
 * eligibility and an analytics event is sent, so the list should be built once per rebirth.
 */
namespace Dunmere;

/// <summary>What a rebirth leaves of the board and the equipment.</summary>
public sealed partial class DataManager
{
    /// <summary>
    /// Empties the board and the slots. Paid gear is worn through one rebirth; glamour chests and an offer whose purchase
    /// is under way stay on the board.
    /// </summary>
    public void ClearPrestigeInventory()
    {
        LogSupportLootDebugCheckpoint("prestige_inventory_before_clear");
        // Must come before the slots are replaced below, because the list is read from them.
        var carried = BuildPrestigeCarrySaveList();
        chest = BuildPrestigeRetainedChestItems(chest, GetPendingPaidGearOfferForPrestigeReset());
        SaveBoard();
        equippedItems = new LootItemData?[4];
        ApplyEquippedItems(carried);
        Logic.Bow = Math.Max(GetClothes((int)LootItemType.Bow)?.amount ?? 0, 0);
        SaveEquippedItems();
        Prefs.Save();
        LogSupportLootDebugCheckpoint("prestige_inventory_after_clear");
    }

    public List<LootItemData?> BuildPrestigeCarrySaveList()
    {
        var carried = new List<LootItemData?>();
        for (var i = 0; i < equippedItems.Length; i++)
        {
            // A slot whose item is not carried still adds a null, so the list index remains the
            // slot index.
            var item = equippedItems[i] is { kind: LootItemKind.Gear, prestigeCarryEligible: true } paid ? paid : null;
            carried.Add(item);
            if (item is null) continue;
            // The item itself is marked, so at the next rebirth it no longer matches the
            // eligibility check above and is dropped.
            item.prestigeCarryCount = 1;
            item.prestigeCarryEligible = false;
            TrackPaidGearCarriedOnRebirth(item, i);
        }
        return carried;
    }

    public LootItemData? GetPendingPaidGearOfferForPrestigeReset() =>
        GetChest(FindLockedGearOfferById(SlotPrefs.GetString(PendingPaidOffer))) is { gearOffer.IsPaid: true } offer ? offer : null;

    public static List<LootItemData> BuildPrestigeRetainedChestItems(List<LootItemData> items, LootItemData? pendingPaidOffer)
    {
        var retained = items.FindAll(item => item is { kind: LootItemKind.GlamourChest, glamourChest: not null });
        // The pending offer may already be kept as a glamour chest; the check stops it from being
        // listed twice.
        if (pendingPaidOffer is not null && !retained.Contains(pendingPaidOffer)) retained.Add(pendingPaidOffer);
        return retained;
    }

    public static void TrackPaidGearCarriedOnRebirth(LootItemData item, int slotIndex) =>
        DunmereAnalyticsEvents.SendEvent("paid_gear_carried_on_rebirth", BuildPaidGearPrestigePayload(item, slotIndex));

    public static string BuildPaidGearPrestigePayload(LootItemData item, int slotIndex) =>
        new PayloadText
        {
            RuntimeContext(),
            { "gear_type", item.gearType.ToString() },
            { "gear_power", item.amount },
            { "gear_rarity", item.rarity },
            { "equipment_slot", slotIndex },
            { "prestige_carry_count", Math.Max(item.prestigeCarryCount, 0) },
        };
}
