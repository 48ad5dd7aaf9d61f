/*
 * Packs a LootItemData into a reward for a support loot box and unpacks it again. FromLootItem and
 * ToLootItem copy the same fields in opposite directions, so a field added to one must go into the
 * other or its value is lost on the way. Payloads are passed by reference, so a change made inside
 * one shows in the item and the reward alike.
 */
namespace Dunmere;

/// <summary>An item packed into a support loot box.</summary>
public sealed class SupportLootRewardData
{
    public LootItemKind kind;
    public LootItemType gearType;
    public int amount;
    public int value;
    public int iconIndex = -1;
    public int rarity = -1;
    public LootItemExtra? extra;
    public PotionPayload? potion;
    public GearOfferPayload? gearOffer;
    public RewardedCurrencyOfferPayload? rewardedCurrencyOffer;
    public string? currencySource;

    public static SupportLootRewardData? FromLootItem(LootItemData? item) => item is null ? null : new()
    {
        kind = item.kind,
        gearType = item.gearType,
        amount = item.amount,
        value = item.value,
        iconIndex = item.iconIndex,
        rarity = item.rarity,
        extra = item.extra,
        potion = item.potion,
        gearOffer = item.gearOffer,
        rewardedCurrencyOffer = item.rewardedCurrencyOffer,
        currencySource = item.currencySource,
    };

    /// <summary>
    /// What the reward has no field for comes back at its default, such as 0 for
    /// prestigeCarryCount.
    /// </summary>
    public LootItemData ToLootItem()
    {
        var item = new LootItemData
        {
            kind = kind,
            gearType = gearType,
            amount = amount,
            value = value,
            iconIndex = iconIndex,
            rarity = rarity,
            extra = extra,
            potion = potion,
            gearOffer = gearOffer,
            rewardedCurrencyOffer = rewardedCurrencyOffer,
            currencySource = currencySource,
        };
        // A potion with an empty id, for one, becomes null on the new item; the reward keeps its
        // own reference.
        item.DropEmptyPayloads();
        return item;
    }
}
