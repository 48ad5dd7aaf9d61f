namespace Dunmere;

/// <summary>The worn gear: one piece of each type, kept in step with the player's state and the hero's looks.</summary>
public sealed partial class DataManager
{
    public void LoadEquippedItems()
    {
        var hadDocument = Logic.HasEquippedJson();
        var stored = Logic.GetEquippedItems();
        // Reading drops a damaged document. The slots' own entries still tell what was worn.
        if (Logic.HasEquippedJson())
        {
            ApplyEquippedItems(stored);
        }
        else if (hadDocument || !SlotPrefs.GetFlag("migratedEquippedJson"))
        {
            var worn = new List<LootItemData?>();
            for (var i = 0; i < 4; i++)
                worn.Add(GetStoredSlot(i) is var value and not 0 ? BuildEquippedLootItem(value) : null);
            ApplyEquippedItems(worn);
            SlotPrefs.SetFlag("migratedEquippedJson", true);
        }
        SaveEquippedItems();
    }

    /// <summary>Wears a list of items in slot order; a short list leaves the other slots empty.</summary>
    public void ApplyEquippedItems(IReadOnlyList<LootItemData?> items)
    {
        for (var i = 0; i < equippedItems.Length; i++)
        {
            var type = (LootItemType)i;
            var item = i < items.Count && items[i] is not (null or { kind: LootItemKind.Unknown, value: 0 }) ? items[i] : null;
            if (item is not null) MigrateLootItem(item, i);
            equippedItems[i] = item = NormalizeEquippedItem(type, item);
            SetStoredSlot(i, item?.value ?? 0);
            if (item is not null) ApplyEquippedIconFromItem(type, item);
            else ClearEquippedIcon(type);
        }
        RecalculateEquippedStats();
        RepairEquippedBowArrowStat();
    }

    /// <summary>One entry for each slot, a placeholder for an empty one.</summary>
    public List<LootItemData> BuildEquippedSaveList() => [.. equippedItems.Select(item => item ?? new LootItemData())];

    /// <summary>The worn form of an item: gear of the slot's type with a power, a value and an icon.</summary>
    [return: NotNullIfNotNull(nameof(item))]
    public LootItemData? NormalizeEquippedItem(LootItemType type, LootItemData? item)
    {
        if (item is null) return null;
        var power = item.amount;
        if (power <= 0) TryGetGearType(item, out _, out power);
        if (item.value == 0) item.value = GetGearValue(type, power);
        return new LootItemData
        {
            kind = LootItemKind.Gear,
            gearType = type,
            amount = power,
            value = item.value,
            iconIndex = ClampIcon(type, item.iconIndex < 0 ? GetLegacyIconIndex(type, power) : item.iconIndex),
            rarity = Math.Max(item.rarity, 0),
            extra = item.extra,
            prestigeCarryEligible = item.prestigeCarryEligible,
            prestigeCarryCount = Math.Max(item.prestigeCarryCount, 0),
        };
    }

    /// <summary>Writes down which art the hero wears.</summary>
    public void ApplyEquippedIconFromItem(LootItemType type, LootItemData item)
    {
        var icon = ClampIcon(type, item.iconIndex < 0 ? GetLegacyIconIndex(type, PowerOf(item)) : item.iconIndex);
        if (type == LootItemType.Bow)
        {
            Logic.BowIconIndex = icon;
            if (bowIds is not { Length: 0 }) Logic.BowID = GetBowId(icon) ?? "";
        }
        else if (IconIdsOf(type) is { Length: > 0 } ids)
        {
            SetWornArtId(type, ids[icon]);
        }
    }

    /// <summary>Rebuilds an empty slot whose stored value has survived.</summary>
    public void EnsureEquippedSlotLoaded(int pos, LootItemType type)
    {
        if (equippedItems is not { Length: >= 4 }) equippedItems = new LootItemData?[4];
        if (pos < 0 || pos >= equippedItems.Length || equippedItems[pos] is not null || GetStoredSlot(pos) is not (var value and not 0))
            return;
        var item = BuildEquippedLootItem(value);
        MigrateLootItem(item, pos);
        equippedItems[pos] = NormalizeEquippedItem(type, item);
    }

    /// <summary>Puts an item on; what was worn takes its cell on the board.</summary>
    public void Swap(LootItemData item, int pos, int chId)
    {
        var type = (LootItemType)(pos is >= 1 and <= 3 ? pos : 0);
        EnsureEquippedSlotLoaded(pos, type);
        var old = equippedItems[pos];
        equippedItems[pos] = NormalizeEquippedItem(type, item);
        if (old is null) RemoveChest(chId);
        else chest[chId] = old;
    }

    /// <summary>Equips the gear in a cell of the board.</summary>
    public void SwapChest(int id)
    {
        if (GetChest(id) is not { } item) return;
        MigrateLootItem(item, -1);
        if (item.kind != LootItemKind.Gear) return;
        Wear(item, (worn, slot) => Swap(worn, slot, id));
        SaveBoard();
        ShowEquipment();
        Haptics.Play(HapticPulse.Light);
    }

    /// <summary>Takes a piece off and lays it on the board.</summary>
    public void RemoveClothes(int i)
    {
        if (i < 0 || i >= equippedItems.Length) return;
        var type = (LootItemType)i;
        var item = equippedItems[i];
        var before = CaptureEquipStats();
        if (item is { value: not 0 }) AddChest(item);
        equippedItems[i] = null;
        if (type == LootItemType.Bow) TakeOffBow(item, before);
        else TakeOff(type, before);
        SaveEquippedItems();
        SaveBoard();
        Hub?.ManualUpdate();
        MenuManager.instance.Alive()?.UpdateCharacterUI();
        Hub?.UpdateSlots();
    }

    public LootItemData? GetClothes(int i) => i >= 0 && i < equippedItems.Length ? equippedItems[i] : null;

    /// <summary>The arrows that the worn bow gives.</summary>
    public int GetEquippedBowArrowCount()
    {
        var power = equippedItems[(int)LootItemType.Bow]?.amount ?? (Logic.Slot4 != 0 ? Logic.Bow : 0);
        return power > 0 ? GetBowPower(power).Arrows : 0;
    }

    /// <summary>The hero never has fewer arrows than his bow gives.</summary>
    public void RepairEquippedBowArrowStat() => Logic.Arrow = Math.Max(Logic.Arrow, GetEquippedBowArrowCount());

    /// <summary>Everything whose art may be seen: the worn gear, then the board.</summary>
    public IEnumerable<LootItemData> EnumerateEquipmentArtItems()
    {
        foreach (var item in equippedItems)
            if (item is not null) yield return item;
        foreach (var item in chest)
            if (item is not null) yield return item;
    }

    private void SaveEquippedItems() => Logic.SaveEquippedItems(BuildEquippedSaveList());

    private void TakeOff(LootItemType type, in EquipStatSnapshot before)
    {
        SetStoredSlot((int)type, 0);
        ClearEquippedIcon(type);
        RecalculateEquippedStats();
        switch (type)
        {
            case LootItemType.Sword: Hub?.BT_RemoveSword(); break;
            case LootItemType.Shield: Hub?.BT_RemoveShield(); break;
            case LootItemType.Armor: Hub?.BT_RemoveArmor(); break;
        }
        ShowMainStatChange(type, before);
        ShowExtraEquipChanges(before, type, 1);
    }

    private void TakeOffBow(LootItemData? bow, in EquipStatSnapshot before)
    {
        RepairEquippedBowArrowStat();
        var (power, arrows) = SplitBow(bow?.amount ?? Logic.Bow);
        SetStoredSlot((int)LootItemType.Bow, 0);
        ClearEquippedIcon(LootItemType.Bow);
        Logic.Bow = 0;
        Hub?.BT_RemoveBow();
        Logic.Arrow = Math.Max(Logic.Arrow - arrows, 0);
        ShowBowChange(-power, -arrows);
        RecalculateEquippedStats();
        ShowExtraEquipChanges(before, LootItemType.Bow, 2);
    }

    private static (int Power, int Arrows) SplitBow(int power) => power >= 1 ? GetBowPower(power) : (0, 0);

    private static int GetStoredSlot(int slot) => slot switch { 0 => Logic.Slot1, 1 => Logic.Slot2, 2 => Logic.Slot3, _ => Logic.Slot4 };

    private static void SetStoredSlot(int slot, int value)
    {
        switch (slot)
        {
            case 0: Logic.Slot1 = value; break;
            case 1: Logic.Slot2 = value; break;
            case 2: Logic.Slot3 = value; break;
            default: Logic.Slot4 = value; break;
        }
    }

    private static void SetWornArtId(LootItemType type, string id)
    {
        switch (type)
        {
            case LootItemType.Sword: Logic.SwordID = id; break;
            case LootItemType.Shield: Logic.ShieldID = id; break;
            case LootItemType.Armor: Logic.ArmorID = id; break;
            default: Logic.BowID = id; break;
        }
    }

    private static void ClearEquippedIcon(LootItemType type)
    {
        SetWornArtId(type, "");
        if (type == LootItemType.Bow) Logic.BowIconIndex = -1;
    }

    /// <summary>The exact art id of a bow's icon, or none when nothing knows it.</summary>
    private string? GetBowId(int icon) =>
        bowIds?.ElementAtOrDefault(icon) ?? EquipmentArtRuntime.ResolveExactId((int)LootItemType.Bow, icon);
}
