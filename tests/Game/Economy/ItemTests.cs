/*
 * Checks how items are read from numbers and from saved boards, including old and damaged ones. An
 * item's value is a base for its type plus an amount, and CreateLootItemFromValue takes the two
 * apart again. The ranges for bows and crystals overlap, so an extra or a rarity has to decide
 * there. Loading applies the same care to a whole board: it drops what cannot be used, keeps the
 * rest and saves the result.
 */
namespace Dunmere.Tests;

public sealed class ItemTests : EconomyTest
{
    /// <summary>
    /// Subtracting the base gives the amount: 53,000,070 - 53,000,000 = 70 crystals. Gear needs an
    /// amount above zero, so a bare 11,000,000 is unknown, and so is 22,000,000, where the sword
    /// range has ended. A container's amount is capped at 9. The value itself is kept even where
    /// the amount is not.
    /// </summary>
    [Theory]
    [InlineData(52_000_000, LootItemKind.LootContainer, 0)]
    [InlineData(52_000_015, LootItemKind.LootContainer, 9)]
    [InlineData(51_000_040, LootItemKind.Coins, 40)]
    [InlineData(53_000_070, LootItemKind.Crystals, 70)]
    [InlineData(54_500_000, LootItemKind.Crystals, 1_500_000)]
    [InlineData(62_999_999, LootItemKind.Crystals, 9_999_999)]
    [InlineData(63_000_000, LootItemKind.Unknown, 0)]
    [InlineData(11_000_000, LootItemKind.Unknown, 0)]
    [InlineData(22_000_000, LootItemKind.Unknown, 0)]
    [InlineData(21_999_999, LootItemKind.Gear, 10_999_999)]
    [InlineData(44_000_500, LootItemKind.Gear, 500)]
    public void A_value_names_an_item(int value, LootItemKind kind, int amount)
    {
        var item = Economy.CreateLootItemFromValue(value, 1, null, -1, false, null, false);
        Assert.Equal((kind, amount, value), (item.kind, item.amount, item.value));
    }

    [Fact]
    public void Where_bows_and_crystals_share_a_value_the_extra_decides()
    {
        // Without an extra this number means 1,500,000 crystals. With one it is a bow, counted
        // from 44,000,000, which gives 10,500,000.
        var bow = Economy.CreateLootItemFromValue(54_500_000, 1, new LootItemExtra { key = "crit_coef", value = 2 }, -1, false, null, true);
        Assert.Equal((LootItemKind.Gear, LootItemType.Bow, 10_500_000, 4), (bow.kind, bow.gearType, bow.amount, bow.rarity));
    }

    [Fact]
    public void Items_of_old_boards_become_what_they_were()
    {
        // A rarity marks the first item as a bow, although its value equals that of the crystals
        // below: 53,000,070 - 44,000,000 = 9,000,070.
        var strongBow = new LootItemData { value = 53_000_070, rarity = 2 };
        var crystals = new LootItemData { value = 53_000_070 };
        var unknown = new LootItemData { value = 60_000_000, rarity = 2 };
        Assert.Equal([true, true, false], new[] { strongBow, crystals, unknown }.Select(item => Economy.MigrateLootItem(item, -1)));
        Assert.Equal((LootItemKind.Gear, 9_000_070), (strongBow.kind, strongBow.amount));
        Assert.Equal((LootItemKind.Crystals, 70), (crystals.kind, crystals.amount));
        // An item that fits nothing keeps its value and reports no change, so nothing is lost.
        Assert.Equal((LootItemKind.Unknown, 60_000_000), (unknown.kind, unknown.value));

        var armor = new LootItemData { value = 33_000_900 };
        Assert.True(Economy.MigrateLootItem(armor, 2));
        Assert.Equal((LootItemType.Armor, 900, 0, 10), (armor.gearType, armor.amount, armor.rarity, armor.iconIndex));
    }

    /// <summary>
    /// Keys are compared without regard to case. An unknown key such as "luck" adds nothing, so it
    /// ranks like no extra at all, and only the magic counts.
    /// </summary>
    [Theory]
    [InlineData("CRIT_COEF", true, 4)]
    [InlineData("atk_coef", false, 1)]
    [InlineData("hp_val", false, 2)]
    [InlineData("luck", true, 1)]
    [InlineData(null, true, 1)]
    public void Magic_and_extras_make_an_item_rare(string? key, bool magic, int rarity) =>
        Assert.Equal(rarity, DataManager.ComputeRarity(key is null ? null : new LootItemExtra { key = key }, magic));

    [Fact]
    public void Stronger_gear_shows_later_icons()
    {
        // Icon 30 begins at 100,000 and is the last, so greater powers stay there.
        Assert.Equal([0, 0, 1, 29, 30, 30], new[] { 5, 9, 16, 99_999, 100_000, 9_000_000 }.Select(Economy.GetSwordIndexFromPower));
        // The index is also held within the list, so a single icon serves even a power of 5000.
        Economy.swords = ["only"];
        Assert.Equal(0, Economy.GetSwordIndexFromPower(5000));
    }

    [Fact]
    public void A_damaged_board_and_damaged_items_never_stop_the_economy()
    {
        Stored(("ChestJson", """
            {"version":1,"items":[null,{"kind":7,"rewardedCurrencyOffer":{"id":"a","currency":"coins","amount":0}},
            {"kind":7,"rewardedCurrencyOffer":{"id":"a","currency":"stars","amount":5}},{"kind":8,"glamourChest":{"id":"b","type":2}},
            {"kind":8,"glamourChest":{"id":"","type":0}},{"kind":1,"amount":7,"value":11000007},{"value":77},
            {"kind":7,"rewardedCurrencyOffer":{"id":"a","currency":"CRYSTALS","amount":5}},{"kind":42,"amount":-5}]}
            """),
            ("EquippedJson", "[broken"), ("SkillV2State", "{{{"), ("SkillSchemaVersion", 2));
        // Four of nine entries remain. The null, the offer of nothing, the unknown currency and
        // both faulty chests go, while an unreadable value and an unknown kind stay as they are.
        Assert.Equal([LootItemKind.Gear, LootItemKind.Unknown, LootItemKind.RewardedCurrencyOffer, (LootItemKind)42],
            Economy.chest.Select(item => item.kind));
        Assert.Equal(0, Economy.chest[0].rarity);
        Assert.Equal(4, Logic.GetChestItems().Count);
        Assert.Same(Economy, DataManager.instance);
        Assert.True(Economy.Enabled);
        // Equipment that cannot be parsed leaves empty slots and does not stop the start.
        Assert.All(Economy.equippedItems, Assert.Null);
    }

    [Fact]
    public void A_board_of_values_is_taken_over_once()
    {
        Stored(("ChestCount", 2), ("Chest_0", 11_000_250), ("Chest_1", 52_000_003));
        Assert.Equal([LootItemKind.Gear, LootItemKind.LootContainer], Economy.chest.Select(item => item.kind));
        // The old count is cleared and the mark is set, so a later start does not add the same
        // items again.
        Assert.Equal((0, 1), (Prefs.GetInt("ChestCount"), Prefs.GetInt("migratedChestJson")));
    }
}
