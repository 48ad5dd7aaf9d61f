namespace Dunmere;

/// <summary>Which of a type's icons a piece of gear shows.</summary>
public sealed partial class DataManager
{
    // From which power on a piece shows the next icon.
    private static readonly int[] SwordSteps =
    [
        9, 16, 25, 35, 65, 100, 245, 329, 436, 571, 743, 961, 1238, 1590, 2037, 2605, 3326, 4242, 5405, 6882, 8758, 11141,
        14167, 18010, 22891, 29090, 36963, 46961, 59659, 75785, 100000,
    ];

    private static readonly int[] ShieldSteps =
    [
        7, 20, 38, 55, 110, 177, 243, 327, 434, 569, 741, 959, 1236, 1588, 2035, 2603, 3324, 4240, 5403, 6880, 8756, 11139,
        14165, 18008, 22889, 29088, 36961, 46959, 59657, 75783, 96263,
    ];

    private static readonly int[] ArmorSteps =
    [
        26, 36, 51, 83, 124, 196, 262, 346, 453, 588, 760, 978, 1255, 1607, 2054, 2622, 3343, 4259, 5422, 6899, 8775, 11158,
        14184, 18027, 22908, 29107, 36980, 46978, 59676, 75802, 100000,
    ];

    private static readonly int[] BowSteps =
    [
        15, 75, 151, 248, 371, 527, 725, 977, 1297, 1703, 2219, 2874, 3706, 4762, 6104, 7808, 9972, 12720, 16210, 20642, 26271,
        33420, 42499, 54029, 68672, 87269, 110887, 140882, 178976, 227355, 288796,
    ];

    /// <summary>The art id of each icon, per type.</summary>
    public string[]? swords;
    public string[]? shields;
    public string[]? armors;

    /// <summary>The bows' own pictures, and beside them their art ids.</summary>
    public Sprite?[]? bows;
    public string[]? bowIds;

    public int GetSwordIndexFromPower(int power) => GetLegacyIconIndex(LootItemType.Sword, power);
    public int GetShieldIndexFromPower(int power) => GetLegacyIconIndex(LootItemType.Shield, power);
    public int GetArmorIndexFromPower(int power) => GetLegacyIconIndex(LootItemType.Armor, power);
    public int GetBowIndexFromPower(int power) => GetLegacyIconIndex(LootItemType.Bow, power);

    /// <summary>The icon that a power has by itself, for gear without one of its own.</summary>
    public int GetLegacyIconIndex(LootItemType type, int power)
    {
        var steps = type switch
        {
            LootItemType.Sword => SwordSteps,
            LootItemType.Shield => ShieldSteps,
            LootItemType.Armor => ArmorSteps,
            _ => BowSteps,
        };
        var max = GetMaxIconIndex(type);
        if (max <= 0) return max;
        if (power < steps[0]) return 0;
        for (var i = 0; i < max && i + 1 < steps.Length; i++)
            if (power < steps[i + 1]) return i;
        return max;
    }

    /// <summary>The last icon of a type; 0 without a list, -1 with an empty one.</summary>
    public int GetMaxIconIndex(LootItemType type) =>
        (type is LootItemType.Sword or LootItemType.Shield or LootItemType.Armor ? IconIdsOf(type)?.Length : bows?.Length) - 1 ?? 0;

    /// <summary>The icon of new gear: from the ranges of its level, else from its power.</summary>
    public int PickIconIndexForDrop(LootItemType type, int lootLevel, int power) =>
        lootIconRanges is not null && lootIconRanges.TryPickIndex(type, lootLevel, GetMaxIconIndex(type), out var index)
            ? index
            : GetLegacyIconIndex(type, power);

    /// <summary>The icon of the worn gear of that type; -1 when the value is no gear.</summary>
    public int GetEquippedIconIndex(LootItemType type, int value)
    {
        if (!TryGetGearType(value, out _, out var power)) return -1;
        var index = type switch
        {
            LootItemType.Sword => GetIconIndexFromId(Logic.SwordID, swords),
            LootItemType.Shield => GetIconIndexFromId(Logic.ShieldID, shields),
            LootItemType.Armor => GetIconIndexFromId(Logic.ArmorID, armors),
            _ => Logic.BowIconIndex,
        };
        return ClampIcon(type, index < 0 ? GetLegacyIconIndex(type, power) : index);
    }

    public static int GetIconIndexFromId(string? id, string[]? pool) =>
        string.IsNullOrEmpty(id) || pool is null ? -1 : Array.IndexOf(pool, id);

    public static int ClampIconIndex(int index, int length) => Math.Max(Math.Min(index, length - 1), 0);

    /// <summary>While the list of gear can't be read, a stored look is kept for the day when it can, and new gear has none yet.</summary>
    private int ClampIcon(LootItemType type, int index) =>
        IconIdsOf(type) is { Length: 0 } ? index : ClampIconIndex(index, GetMaxIconIndex(type) + 1);

    private string[]? IconIdsOf(LootItemType type) => type switch
    {
        LootItemType.Sword => swords,
        LootItemType.Shield => shields,
        LootItemType.Armor => armors,
        _ => bowIds,
    };
}
