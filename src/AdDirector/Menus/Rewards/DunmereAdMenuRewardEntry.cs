namespace AdDirector;

public enum DunmereAdMenuRewardKind { Equipment, Coins, Crystals, LootBox, Glamour }

public enum DunmereAdEquipmentSlot { Weapon, Armor, Shield, Bow }

public enum DunmereAdGlamourSlot { Hair, Helmet, Glasses, Cape, Beard }

/// <summary>The rewards of one menu stage, in their order.</summary>
public sealed class DunmereAdMenuRewardSequence
{
    public DunmereAdMenuRewardEntry?[] rewards = [];
}

/// <summary>A reward that is authored in advance. Rewards are told apart by reference, and never changed.</summary>
public sealed class DunmereAdMenuRewardEntry : DunmereAdMenuLootBoxRewardEntry
{
    /// <summary>What a loot box opens into.</summary>
    [System.Text.Json.Serialization.JsonPropertyOrder(1)]
    public DunmereAdMenuLootBoxRewardEntry?[] rewards = [];

    /// <summary>The card that a piece becomes when it is taken off.</summary>
    public static DunmereAdMenuRewardEntry Of(DunmereAdEquipmentItem item, DunmereAdEquipmentSlot slot) => new()
    {
        itemId = item.itemId, amount = Math.Max(item.amount, 1), rarity = item.rarity, equipmentSlot = slot,
        mainStat = DunmereAdBuildSnapshotUtility.Copy(item.mainStat), extraStat = DunmereAdBuildSnapshotUtility.Copy(item.extraStat),
    };
}

/// <summary>A reward without contents of its own, as it lies in a box.</summary>
public class DunmereAdMenuLootBoxRewardEntry
{
    public DunmereAdMenuRewardKind kind;
    public string? itemId = "dm.weapon.demo";
    public int amount = 1;
    public DunmereAdRewardRarity rarity = DunmereAdRewardRarity.None;
    public DunmereAdEquipmentSlot equipmentSlot;
    public DunmereAdGlamourSlot glamourSlot;
    public bool equipGlamourOnApply = true;
    public DunmereAdRewardStatLine mainStat = new();
    public DunmereAdRewardStatLine extraStat = new();

    internal int Count => Math.Max(amount, 1);
    internal bool IsGear => kind == DunmereAdMenuRewardKind.Equipment;

    /// <summary>Coins, crystals and boxes have neither rarity nor stats.</summary>
    internal bool IsStack => kind is DunmereAdMenuRewardKind.Coins or DunmereAdMenuRewardKind.Crystals or DunmereAdMenuRewardKind.LootBox;

    /// <summary>The stat lines are shared, not copied.</summary>
    public DunmereAdMenuRewardEntry ToRewardEntry() => new()
    {
        kind = kind, itemId = itemId, amount = amount, rarity = rarity, equipmentSlot = equipmentSlot, glamourSlot = glamourSlot,
        equipGlamourOnApply = equipGlamourOnApply, mainStat = mainStat, extraStat = extraStat,
    };
}
