namespace Dunmere.Tests;

/// <summary>The loot board and the worn gear in the hub of the whole game.</summary>
public abstract class LootTest : GameTest
{
    protected static DataManager Economy => DataManager.instance!;
    protected static ChestSlots Board => UpgraderMenu.instance!.chestSlots!;
    protected static ClothesSlots Worn => UpgraderMenu.instance!.clothesSlots!;

    /// <summary>Opens the hub of a player who has these things, and waits until everything has come to rest.</summary>
    protected static HeadlessHost Open(IEnumerable<LootItemData> board, IEnumerable<LootItemData>? worn = null, int width = 1920, int height = 1080)
    {
        Logic.SetTutorial(1, 1);
        Logic.SaveChestItems([.. board]);
        var gear = new LootItemData[4];
        foreach (var item in worn ?? []) gear[(int)item.gearType] = item;
        Logic.SaveEquippedItems([.. gear.Select(item => item ?? new LootItemData())]);
        return StartGameInHub(width, height).Wait(1.5);
    }

    /// <summary>A player's finger on a widget, and half a second for what follows.</summary>
    protected static void Tap(string name)
    {
        Interface.Tap(name);
        Frames(25);
    }

    protected static LootItemData Gear(LootItemType type, int power, int rarity = 0, string? extra = null, float value = 0) => new()
    {
        kind = LootItemKind.Gear, gearType = type, amount = power, value = DataManager.GetGearValue(type, power), rarity = rarity,
        extra = extra is null ? null : new LootItemExtra { key = extra, value = value },
    };

    protected static LootItemData Coins(int amount) => new() { kind = LootItemKind.Coins, amount = amount };

    protected static LootItemData GearOffer(LootItemType type, int power, string source, string id = "offer", int price = 0)
    {
        var item = Gear(type, power, 3);
        item.kind = LootItemKind.LockedGearOffer;
        item.gearOffer = new GearOfferPayload { id = id, source = source, crystalPrice = price };
        return item;
    }
}
