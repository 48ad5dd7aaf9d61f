namespace Dunmere;

/// <summary>
/// The item value: one number that names an item, a type's prefix plus a power or an amount. The windows of bows and of
/// currencies overlap, so whoever decodes a value asks in a fixed order.
/// </summary>
public sealed partial class DataManager
{
    public const int SwordPrefix = 11_000_000;
    public const int ShieldPrefix = 22_000_000;
    public const int ArmorPrefix = 33_000_000;
    public const int BowPrefix = 44_000_000;
    public const int CoinsPrefix = 51_000_000;
    public const int LootContainerPrefix = 52_000_000;
    public const int CrystalsPrefix = 53_000_000;
    public const int PotionStoragePrefix = 99_000_000;

    private const int HighestContainer = 9;

    public static int GetGearValue(LootItemType type, int power) => PrefixOf(type) + Math.Max(power, 0);

    /// <summary>Gear's type and power; anything else gives false.</summary>
    public static bool TryGetGearType(int value, out LootItemType type, out int power)
    {
        (type, power) = value switch
        {
            > SwordPrefix and < ShieldPrefix => (LootItemType.Sword, value - SwordPrefix),
            > ShieldPrefix and < ArmorPrefix => (LootItemType.Shield, value - ShieldPrefix),
            > ArmorPrefix and < BowPrefix => (LootItemType.Armor, value - ArmorPrefix),
            > BowPrefix and < 55_000_000 => (LootItemType.Bow, value - BowPrefix),
            _ => default,
        };
        return power > 0;
    }

    public static bool IsLootContainerValue(int value) => value is >= LootContainerPrefix and < CrystalsPrefix;

    /// <summary>The kind of loot box, 0 to 9.</summary>
    public static int GetLootContainerPayload(int value) => Math.Clamp(value - LootContainerPrefix, 0, HighestContainer);

    private static bool IsCoinsValue(int value) => value is > CoinsPrefix and < LootContainerPrefix;
    private static bool IsCrystalsValue(int value) => value is > CrystalsPrefix and < 63_000_000;
    private static bool IsBowValue(int value) => TryGetGearType(value, out var type, out _) && type == LootItemType.Bow;

    private static int PrefixOf(LootItemType type) => type switch
    {
        LootItemType.Shield => ShieldPrefix,
        LootItemType.Armor => ArmorPrefix,
        LootItemType.Bow => BowPrefix,
        _ => SwordPrefix,
    };

    /// <summary>The place of a type among the worn gear; unknown types count as swords.</summary>
    private static int SlotOf(LootItemType type) => type is > LootItemType.Sword and <= LootItemType.Bow ? (int)type : 0;
}
