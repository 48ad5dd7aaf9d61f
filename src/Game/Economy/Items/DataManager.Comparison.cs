namespace Dunmere;

/// <summary>Items beside what the hero wears, and items made only to be looked at.</summary>
public sealed partial class DataManager
{
    /// <summary>The worn piece that an item would replace.</summary>
    public LootItemData? GetEquippedItemFor(LootItemData? item) =>
        TryGetGearType(item, out var type, out _) ? equippedItems[SlotOf(type)]
        : item is { kind: LootItemKind.LockedGearOffer } ? equippedItems[SlotOf(item.gearType)]
        : null;

    public bool TryGetSpoilComparableGear(LootItemData? item, out LootItemType type, out int power)
    {
        if (TryGetGearType(item, out type, out power)) return true;
        if (item is not { kind: LootItemKind.LockedGearOffer } || PowerOf(item) <= 0) return false;
        (type, power) = (item.gearType, PowerOf(item));
        return true;
    }

    /// <summary>Whether the player is about to give away something stronger than what he wears.</summary>
    public bool ShouldConfirmSpoilStrongerItem(LootItemData? item, out LootItemType type, out int itemPower, out int equippedPower)
    {
        equippedPower = 0;
        return TryGetSpoilComparableGear(item, out type, out itemPower)
            && TryGetGearType(equippedItems[SlotOf(type)], out var wornType, out equippedPower)
            && wornType == type && equippedPower < itemPower;
    }

    /// <summary>Paid for, and perhaps carried through a rebirth since.</summary>
    public static bool IsBought(LootItemData item) => item is { prestigeCarryEligible: true } or { prestigeCarryCount: > 0 };

    /// <summary>Whether the player would miss what he is about to melt.</summary>
    /// <param name="reason">The key of the words that say why.</param>
    public bool ShouldAskBeforeMelting(LootItemData item, out string reason, out LootItemType type, out int power, out int wornPower)
    {
        var isStronger = ShouldConfirmSpoilStrongerItem(item, out type, out power, out wornPower);
        // Who wears nothing there is not asked about each of his finds, only about the last good one and what he has just taken off.
        var (kind, best) = (type, power);
        var isBare = item.kind == LootItemKind.Gear && GetEquippedItemFor(item) is null
            && (Hub?.chestSlots?.TakenOff == item || !chest.Exists(other => other != item && other.kind == LootItemKind.Gear
                && TryGetGearType(other, out var otherKind, out var otherPower) && otherKind == kind && otherPower >= best));
        reason = IsBought(item) ? "spoil_confirm_bought" : isBare ? "spoil_confirm_bare" : "spoil_confirm_body";
        return isStronger || isBare || IsBought(item);
    }

    public LootItemData BuildLootItemForDisplay(int value) => BuildForDisplay(value, null, -1, false);

    public LootItemData BuildLootItemForDisplay(int value, DropRewardSettings.RewardSettings? rewardSettings) =>
        BuildForDisplay(value, rewardSettings, -1, false);

    public LootItemData BuildLootItemForDisplay(int value, DropRewardSettings.RewardSettings? rewardSettings, int rarity) =>
        BuildForDisplay(value, rewardSettings, rarity, false);

    public LootItemData BuildLootItemForDisplay(int value, DropRewardSettings.RewardSettings? rewardSettings, bool magicUsed) =>
        BuildForDisplay(value, rewardSettings, -1, magicUsed);

    public LootItemData BuildEquippedLootItemForDisplay(int value) =>
        TryGetGearType(value, out _, out _) ? BuildEquippedLootItem(value) : new LootItemData { value = value };

    private LootItemData BuildForDisplay(int value, DropRewardSettings.RewardSettings? settings, int rarity, bool magicUsed) =>
        CreateLootItemFromValue(value, Logic.Level, null, rarity, false, settings, magicUsed);
}
