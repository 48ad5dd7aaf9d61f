/*
 * Checks how the items of a slot are stored and read back: the board, worn gear, glamour data, the
 * list of magic and the contents of support boxes. Items are kept as JSON documents, beside an
 * older form with a count and numbered entries that a new save of the board replaces. Reading also
 * tidies up: empty parts become null, and a damaged document is removed from the store.
 */
namespace Dunmere.Tests;

public sealed class ItemStoreTests : StateTest
{
    [Fact]
    public void The_board_is_kept_with_all_that_its_items_carry()
    {
        Stored(("ChestCount", 2), ("Chest_0", 11000001), ("Chest_1", 22000002));
        Logic.SaveChestItems(
        [
            new() { kind = LootItemKind.Gear, amount = 4, rarity = 2, extra = new() { key = "atk_coef", value = 3.5f } },
            new() { kind = LootItemKind.GlamourChest, glamourChest = new() { id = "g", createdAtUnix = 1L << 40 } },
        ]);
        Assert.Empty(Logic.GetChest());
        Assert.False(Prefs.Has("Chest_1"));

        var items = Logic.GetChestItems();
        Assert.Equal((2, "atk_coef", 3.5f), (items.Count, items[0].extra!.key, items[0].extra!.value));
        // The source was not set above and comes back as "boss", while the missing extra stays
        // null.
        Assert.Equal(("boss", 1L << 40, null), (items[1].glamourChest!.source, items[1].glamourChest!.createdAtUnix, items[1].extra));
    }

    [Fact]
    public void Empty_payloads_of_old_saves_count_as_none()
    {
        Stored(("EquippedJson",
            """{"version":1,"items":[{"kind":1,"extra":{"key":"","value":0},"potion":{},"supportLoot":{"id":"","reward":{}}},null]}"""));
        // Parts with a blank id or key become null, and a missing icon index reads as -1. The null
        // item keeps its place in the list, so later items would not move to another position.
        var items = Logic.GetEquippedItems();
        Assert.Equal((null, null, null, -1), (items[0].extra, items[0].potion, items[0].supportLoot, items[0].iconIndex));
        Assert.Null(items[1]);
    }

    [Theory]
    [InlineData("no json")]
    [InlineData("""{"version":1}""")]
    [InlineData("""{"items":[{"amount":"many"}]}""")]
    public void A_damaged_board_is_dropped(string text)
    {
        Stored(("ChestJson", text), ("GlamourJson", "[]"));
        // The two reads come before the check of the keys, because it is reading that removes a
        // damaged document.
        Assert.Empty(Logic.GetChestItems());
        Assert.Null(Logic.GetGlamourData());
        Assert.Equal((false, false), (Logic.HasChestJson(), Prefs.Has("GlamourJson")));
    }

    [Fact]
    public void A_shorter_list_hides_the_rest_of_a_longer_one()
    {
        Logic.SaveMagic([1, 2, 3, 4, 5]);
        Logic.SaveMagic([9, 8]);
        // The length saved last decides where reading stops; without it 3, 4 and 5 would follow
        // the 9 and 8.
        Assert.Equal([9, 8], Logic.GetMagic());
    }

    [Fact]
    public void A_support_box_hands_out_what_was_packed()
    {
        var extra = new LootItemExtra { key = "hp_val", value = 2 };
        var item = new LootItemData
        {
            kind = LootItemKind.Gear, gearType = LootItemType.Bow, amount = 3, extra = extra, commerceDeliveryId = "order",
        };
        var back = SupportLootRewardData.FromLootItem(item)!.ToLootItem();
        // The extra is handed on as the same object, so a change to one item shows in the other.
        // The delivery id is not packed and comes back null.
        Assert.Same(extra, back.extra);
        Assert.Equal((LootItemKind.Gear, LootItemType.Bow, 3, null), (back.kind, back.gearType, back.amount, back.commerceDeliveryId));
        Assert.Null(SupportLootRewardData.FromLootItem(null));
    }
}
