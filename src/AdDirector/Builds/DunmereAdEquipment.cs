namespace AdDirector;

public enum DunmereAdRewardRarity { None = -1, Common, Uncommon, Rare, Epic, Legendary }

public enum DunmereAdRewardStatKey { None, HP, ATK, DEF, POW, ARW, CRIT, LEECH, BURN, REGEN }

/// <summary>The four pieces that the staged hero wears. An empty slot holds an item without an id.</summary>
public sealed class DunmereAdEquipment
{
    public DunmereAdEquipmentItem weapon = new();
    public DunmereAdEquipmentItem armor = new();
    public DunmereAdEquipmentItem shieldItem = new();
    public DunmereAdEquipmentItem bow = new();

    public string? WeaponItemId => weapon.itemId;
    public string? ArmorItemId => armor.itemId;
    public string? ShieldItemId => shieldItem.itemId;
}

public sealed record DunmereAdEquipmentItem
{
    public string? itemId;
    public int amount = 1;
    public DunmereAdRewardRarity rarity = DunmereAdRewardRarity.None;
    public DunmereAdRewardStatLine mainStat = new();
    public DunmereAdRewardStatLine extraStat = new();
}

/// <summary>What an item adds to one stat.</summary>
public sealed record DunmereAdRewardStatLine
{
    public DunmereAdRewardStatKey key;
    public float value;
    public bool isPercent;

    public bool HasAny => key != DunmereAdRewardStatKey.None && Math.Abs(value) >= 8 * float.Epsilon;
}
