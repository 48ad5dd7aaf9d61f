/*
 * Builds loot records for tests. A locked offer starts as ordinary gear, so its worth follows from
 * type and power through DataManager just as that of a plain piece does; then its kind is switched
 * and the offer's payload is added.
 */
namespace Dunmere.Tests;

/// <summary>Builders of loot, known to every test by their plain names.</summary>
public static class Items
{
    public static LootItemData Gear(LootItemType type, int power, int rarity = 0, string? extra = null, float value = 0) => new()
    {
        kind = LootItemKind.Gear,
        gearType = type,
        amount = power,
        value = DataManager.GetGearValue(type, power),
        rarity = rarity,
        iconIndex = 0,
        extra = extra is null ? null : new LootItemExtra { key = extra, value = value },
    };

    public static LootItemData Coins(int amount) => new() { kind = LootItemKind.Coins, amount = amount };

    public static LootItemData GearOffer(LootItemType type, int power, string source, string id = "offer", int price = 0)
    {
        // Offers have rarity 3 whatever their power, so tests that compare rarities can't use them
        // as they are.
        var item = Gear(type, power, 3);
        item.kind = LootItemKind.LockedGearOffer;
        item.gearOffer = new GearOfferPayload { id = id, source = source, crystalPrice = price };
        return item;
    }
}
