namespace Dunmere;

public enum LootItemKind
{
    /// <summary>An item of an old save, known by its value code alone until it is decoded.</summary>
    Unknown,
    Gear, Coins, Crystals, LootContainer, Potion, LockedGearOffer, RewardedCurrencyOffer, GlamourChest,
}

/// <summary>The type of a piece of gear, and the number of the slot that takes it.</summary>
public enum LootItemType { Sword, Shield, Armor, Bow }

/// <summary>One thing that the player can win, hold or be offered. Which fields count depends on its kind.</summary>
public sealed class LootItemData
{
    public LootItemKind kind;
    public LootItemType gearType;

    /// <summary>Power of gear and potions, size of a pile, type of a loot box.</summary>
    public int amount;

    /// <summary>The item as one number.</summary>
    public int value;

    public int iconIndex = -1;
    public int rarity = -1;
    public LootItemExtra? extra;
    public PotionPayload? potion;
    public GearOfferPayload? gearOffer;
    public RewardedCurrencyOfferPayload? rewardedCurrencyOffer;
    public GlamourChestPayload? glamourChest;
    public SupportLootPayload? supportLoot;

    /// <summary>Where a pile of currency came from, when it was no ordinary drop.</summary>
    public string? currencySource;

    /// <summary>The store delivery that brought this gear, so that none is granted twice.</summary>
    public string? commerceDeliveryId;

    public bool prestigeCarryEligible;
    public int prestigeCarryCount;

    /// <summary>Saves may hold an empty payload where an item has none.</summary>
    internal void DropEmptyPayloads()
    {
        if (string.IsNullOrEmpty(extra?.key)) extra = null;
        if (string.IsNullOrEmpty(potion?.id)) potion = null;
        if (string.IsNullOrEmpty(rewardedCurrencyOffer?.id)) rewardedCurrencyOffer = null;
        if (string.IsNullOrEmpty(glamourChest?.id)) glamourChest = null;
        if (string.IsNullOrEmpty(supportLoot?.id)) supportLoot = null;
    }
}

/// <summary>A list of items as it is stored.</summary>
public sealed class LootItemList
{
    public int version = 1;
    public List<LootItemData>? items;
}
