namespace Dunmere;

/// <summary>The loot board, what the hero wears, and the cauldron's potions.</summary>
public static partial class Logic
{
    /// <summary>No numbered list comes near this length; to walk a far longer one would stop the game.</summary>
    private const int LongestList = 10_000;

    /// <summary>Who melts and collects nothing would need thousands of battles in one life for so many: only damage has more.</summary>
    private const int MostItems = 50_000;

    /// <summary>
    /// Lies among the codes of potions that were paid for, and so goes wherever they go. It is no potion: earlier versions pass over it.
    /// </summary>
    private const int PaidMark = -1;

    // The item value code in each gear slot; 0 for an empty one.
    public static int Slot1 { get => SlotPrefs.GetInt("Slot1"); set => SlotPrefs.SetInt("Slot1", value); }
    public static int Slot2 { get => SlotPrefs.GetInt("Slot2"); set => SlotPrefs.SetInt("Slot2", value); }
    public static int Slot3 { get => SlotPrefs.GetInt("Slot3"); set => SlotPrefs.SetInt("Slot3", value); }
    public static int Slot4 { get => SlotPrefs.GetInt("Slot4"); set => SlotPrefs.SetInt("Slot4", value); }

    // The art of what is worn.
    public static string SwordID { get => SlotPrefs.GetString("SwordID"); set => SlotPrefs.SetString("SwordID", value); }
    public static string ShieldID { get => SlotPrefs.GetString("ShieldID"); set => SlotPrefs.SetString("ShieldID", value); }
    public static string ArmorID { get => SlotPrefs.GetString("ArmorID"); set => SlotPrefs.SetString("ArmorID", value); }
    public static string BowID { get => SlotPrefs.GetString("BowID"); set => SlotPrefs.SetString("BowID", value); }
    public static int BowIconIndex { get => SlotPrefs.GetInt("BowIconIndex", -1); set => SlotPrefs.SetInt("BowIconIndex", value); }

    public static bool HasChestJson() => SlotPrefs.GetString("ChestJson").Length > 0;
    public static bool HasEquippedJson() => SlotPrefs.GetString("EquippedJson").Length > 0;

    /// <summary>The loot board. A damaged one is dropped, and of one that is impossibly long the newest items are kept.</summary>
    public static List<LootItemData> GetChestItems()
    {
        var items = ReadItems("ChestJson");
        if (items.Count <= MostItems) return items;
        Log.Warning($"The loot board has {items.Count} items: the newest {MostItems} are kept.");
        return items[^MostItems..];
    }

    public static List<LootItemData> GetEquippedItems() => ReadItems("EquippedJson");

    public static void SaveChestItems(List<LootItemData>? items)
    {
        WriteItems("ChestJson", items);
        ClearLegacyChest();
    }

    public static void SaveEquippedItems(List<LootItemData>? items) => WriteItems("EquippedJson", items);

    /// <summary>The board as old saves hold it: item value codes alone.</summary>
    public static List<int> GetChest() => ReadList("Chest_", "ChestCount");
    public static void SaveChest(List<int> values) => WriteList("Chest_", "ChestCount", values);

    public static void ClearLegacyChest()
    {
        DeleteList("Chest_", "ChestCount");
        SlotPrefs.SetInt("ChestCount", 0);
    }

    /// <summary>Crystals or an ad have paid for the brewed potions.</summary>
    public static bool IsMagicPaid => ReadMagic().Contains(PaidMark);

    /// <summary>The value codes of the brewed potions.</summary>
    public static List<int> GetMagic() => [.. ReadMagic().Where(code => code != PaidMark)];

    public static void SaveMagic(List<int> values, bool isPaid = false) =>
        WriteList("Magic_", "MagicCount", isPaid ? [.. values, PaidMark] : values);

    private static List<int> ReadMagic() => ReadList("Magic_", "MagicCount");

    private static List<LootItemData> ReadItems(string name)
    {
        var text = SlotPrefs.GetString(name);
        if (text.Length == 0) return [];
        var damage = "There is no list.";
        if (Json.TryRead<LootItemList>(text, error => damage = error)?.items is { } items)
        {
            foreach (var item in items) item?.DropEmptyPayloads();
            return items;
        }
        Log.Warning($"The entry '{name}' is damaged and counts as absent: {damage}");
        SlotPrefs.Delete(name);
        return [];
    }

    private static void WriteItems(string name, List<LootItemData>? items) =>
        SlotPrefs.SetString(name, Json.Write(new LootItemList { items = items ?? [] }));

    /// <summary>
    /// The length of a numbered list, by the full key of its count. An impossible one is damage: the list is empty from then on.
    /// </summary>
    internal static int ListLength(string countKey)
    {
        var count = Prefs.GetInt(countKey);
        if (count <= LongestList) return Math.Max(0, count);
        WarnOfDamage(countKey);
        Prefs.SetInt(countKey, 0);
        return 0;
    }

    private static List<int> ReadList(string stem, string countName) =>
        [.. Enumerable.Range(0, ListLength(SlotPrefs.Key(countName))).Select(i => Prefs.GetInt(SlotPrefs.Key(stem, i)))];

    private static void WriteList(string stem, string countName, List<int> values)
    {
        if (ResetGuard.IsResetting) return;
        for (var i = 0; i < values.Count; i++) Prefs.SetInt(SlotPrefs.Key(stem, i), values[i]);
        SlotPrefs.SetInt(countName, values.Count);
    }

    private static void DeleteList(string stem, string countName)
    {
        if (ResetGuard.IsResetting) return;
        var count = ListLength(SlotPrefs.Key(countName));
        for (var i = 0; i < count; i++) Prefs.Delete(SlotPrefs.Key(stem, i));
        SlotPrefs.Delete(countName);
    }
}
