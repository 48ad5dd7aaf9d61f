namespace Dunmere;

/// <summary>Items made from a value, and stored items brought into today's form.</summary>
public sealed partial class DataManager
{
    /// <summary>Decodes a value into a new item. A value that nothing claims stays <see cref="LootItemKind.Unknown"/>.</summary>
    /// <param name="rarity">Below 0 when it follows from the extra and the magic.</param>
    /// <param name="rewardSettings">Where an item without an extra rolls one, or none.</param>
    public LootItemData CreateLootItemFromValue(int value, int lootLevel, LootItemExtra? extra, int rarity,
        bool useEquippedIcon, DropRewardSettings.RewardSettings? rewardSettings, bool magicUsed)
    {
        var item = new LootItemData { value = value, extra = extra, rarity = rarity, iconIndex = -1 };
        if (IsLootContainerValue(value))
        {
            item.kind = LootItemKind.LootContainer;
            item.amount = item.iconIndex = GetLootContainerPayload(value);
        }
        else if (IsCoinsValue(value))
        {
            item.kind = LootItemKind.Coins;
            item.amount = value - CoinsPrefix;
        }
        else if (IsCrystalsValue(value) && (!IsBowValue(value) || (!IsExtra(extra) && rarity < 0)))
        {
            item.kind = LootItemKind.Crystals;
            item.amount = value - CrystalsPrefix;
        }
        else if (TryGetGearType(value, out var type, out var power))
        {
            item.kind = LootItemKind.Gear;
            item.gearType = type;
            item.amount = power;
            item.iconIndex = useEquippedIcon ? GetEquippedIconIndex(type, value) : PickIconIndexForDrop(type, lootLevel, power);
            if (rewardSettings is not null && !IsExtra(extra)) item.extra = CreateExtraForItem(type, power, rewardSettings.extra);
            if (item.rarity < 0) item.rarity = ComputeRarity(item.extra, magicUsed);
        }
        return item;
    }

    public LootItemData BuildEquippedLootItem(int value) =>
        CreateLootItemFromValue(value, Logic.Level, null, 0, true, null, false);

    /// <summary>
    /// Upgrades an item of an older form in place. <paramref name="equippedSlot"/> is -1 for items of the board. True when
    /// the item has become another kind.
    /// </summary>
    public bool MigrateLootItem(LootItemData? item, int equippedSlot)
    {
        if (item is null) return false;
        if (IsValidPotionPayload(item.potion))
        {
            if (item.kind == LootItemKind.Potion) return false;
            item.kind = LootItemKind.Potion;
            item.amount = item.potion!.power;
            return true;
        }
        if (item.kind != LootItemKind.Unknown)
        {
            NormalizeTypedLootItem(item);
            return false;
        }
        if (equippedSlot >= 0)
        {
            var worn = (LootItemType)(equippedSlot <= 3 ? equippedSlot : 0);
            BecomeGear(item, worn, Math.Max(0, item.value - PrefixOf(worn)));
            return true;
        }
        if (IsCoinsValue(item.value))
        {
            item.kind = LootItemKind.Coins;
            item.amount = item.value - CoinsPrefix;
            return true;
        }
        if (IsLootContainerValue(item.value))
        {
            item.kind = LootItemKind.LootContainer;
            item.amount = GetLootContainerPayload(item.value);
            if (item.iconIndex < 0) item.iconIndex = item.amount;
            return true;
        }
        // Old boards hold strong bows whose value reads as crystals; only a bow has a look, a rarity or an extra.
        if (IsCrystalsValue(item.value) && item.rarity < 0 && !IsExtra(item.extra) && item.iconIndex < 0)
        {
            item.kind = LootItemKind.Crystals;
            item.amount = item.value - CrystalsPrefix;
            return true;
        }
        if (!TryGetGearType(item.value, out var type, out var power)) return false;
        BecomeGear(item, type, power);
        return true;
    }

    /// <summary>Gear's type and power, whatever form the item was stored in; anything else gives false.</summary>
    public bool TryGetGearType(LootItemData? item, out LootItemType type, out int power)
    {
        (type, power) = (LootItemType.Sword, 0);
        MigrateLootItem(item, -1);
        if (item is not { kind: LootItemKind.Gear }) return false;
        type = item.gearType;
        power = PowerOf(item);
        return true;
    }

    /// <summary>Brings an item's amount, value and icon in line with its kind.</summary>
    public void NormalizeTypedLootItem(LootItemData item)
    {
        switch (item.kind)
        {
            case LootItemKind.Gear or LootItemKind.LockedGearOffer:
                if (item.amount <= 0 && TryGetGearType(item.value, out var type, out var power))
                    (item.gearType, item.amount) = (type, power);
                if (item.value == 0) item.value = GetGearValue(item.gearType, item.amount);
                if (item.iconIndex < 0) item.iconIndex = GetLegacyIconIndex(item.gearType, item.amount);
                if (item.kind == LootItemKind.LockedGearOffer && item.gearOffer is null) item.kind = LootItemKind.Gear;
                break;
            case LootItemKind.Coins:
                if (item.amount <= 0 && IsCoinsValue(item.value)) item.amount = item.value - CoinsPrefix;
                else if (item.value == 0) item.value = CoinsPrefix + Math.Max(item.amount, 0);
                break;
            case LootItemKind.Crystals:
                if (item.amount <= 0 && IsCrystalsValue(item.value)) item.amount = item.value - CrystalsPrefix;
                else if (item.value == 0) item.value = CrystalsPrefix + Math.Max(item.amount, 0);
                break;
            case LootItemKind.LootContainer:
                if (item.amount <= 0 && IsLootContainerValue(item.value)) item.amount = GetLootContainerPayload(item.value);
                item.amount = item.iconIndex = Math.Clamp(item.amount, 0, HighestContainer);
                if (item.value == 0) item.value = LootContainerPrefix + item.amount;
                break;
            case LootItemKind.GlamourChest:
                item.amount = item.value = 0;
                item.iconIndex = item.rarity = -1;
                if (item.glamourChest is not { } payload) break;
                payload.crystalPrice = Math.Max(payload.crystalPrice, 0);
                payload.bossStage = Math.Max(payload.bossStage, 0);
                payload.prestigeLevel = Math.Max(payload.prestigeLevel, 0);
                break;
        }
    }

    /// <summary>The hero level at which a battle's gear is rolled: lower where a stage was played again.</summary>
    public int GetLootGenerationLevel()
    {
        var level = Logic.Level;
        return stageLootLevelSettings is not null && Logic.LevelItemActive < Logic.LevelItemAvailable
            ? Math.Min(level, stageLootLevelSettings.GetRandomLevel(Logic.LevelItemActive + 1, level))
            : level;
    }

    private void BecomeGear(LootItemData item, LootItemType type, int power)
    {
        item.kind = LootItemKind.Gear;
        item.gearType = type;
        item.amount = power;
        if (item.iconIndex < 0) item.iconIndex = GetLegacyIconIndex(type, power);
        if (item.rarity < 0) item.rarity = 0;
    }

    private static int PowerOf(LootItemData gear) =>
        gear.amount > 0 ? gear.amount : TryGetGearType(gear.value, out _, out var power) ? power : 0;

    /// <summary>An extra without a key counts as none.</summary>
    private static bool IsExtra([NotNullWhen(true)] LootItemExtra? extra) =>
        !string.IsNullOrEmpty(extra?.key);
}
