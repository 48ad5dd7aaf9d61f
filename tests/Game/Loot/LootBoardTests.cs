namespace Dunmere.Tests;

/// <summary>The loot board under the finger of a player.</summary>
public class LootBoardTests : LootTest
{
    [Fact]
    public void All_kinds()
    {
        Show(
        [
            Gear(LootItemType.Sword, 31), Coins(350), new() { kind = LootItemKind.LootContainer, amount = 2 }, DataManager.CreatePotionLootItem("hp", 60),
            Gear(LootItemType.Shield, 7, "crit_coef", 1.5f), Gear(LootItemType.Armor, 210), Gear(LootItemType.Bow, 5000), Coins(20),
        ]).Picture("loot");
    }

    private static LootItemData Coins(int amount) => new() { kind = LootItemKind.Coins, amount = amount };
}
