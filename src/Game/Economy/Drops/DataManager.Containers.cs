/*
 * Lays loot boxes on the board and swaps an opened one for what it held. OpenLootContainerAt takes
 * the kinds in turn: a support reward fixed in advance, an elemental chest that goes to the
 * glamour system, the greed box with its stored coins, and the rest through OpenRolled. That one
 * gets a value from RollContainerRewardValue, where 0 means nothing, and builds the item from it.
 * A reward that takes the cell is saved at once, while a box without one is removed.
 */
namespace Dunmere;

/// <summary>Loot boxes: how they come onto the board and what is in them.</summary>
public sealed partial class DataManager
{
    /// <summary>
    /// The random draw for magic boxes uses this as its upper end, which is left out, so a greed
    /// box comes only when asked for.
    /// </summary>
    private const int GreedContainer = 9;

    /// <summary>Lays a loot box on the board. A payload outside 0 to 9 is drawn, and then never that of the greed totem.</summary>
    public void AddLootContainer(int payload, bool isMagic)
    {
        // Magic boxes draw 4 to 8, others 0 to 3.
        if (payload is < 0 or > HighestContainer) payload = isMagic ? Chance.Range(4, GreedContainer) : Chance.Range(0, 4);
        // The payload is written three times: PayloadOf reads the amount when the kind says loot
        // box, and otherwise the value.
        var item = new LootItemData
        {
            kind = LootItemKind.LootContainer,
            amount = payload,
            iconIndex = payload,
            value = LootContainerPrefix + payload,
        };
        chest.Add(item);
        LogSupportLootContainerDebug("spawn_standard", chest.Count - 1, item, $"payload={payload};is_magic={isMagic}");
        SaveBoard();
        QuestEventBus.Raise("collect_item", 1);
        Hub?.UpdateSlots();
    }

    /// <summary>Opens the loot box in a cell: its reward takes the cell. False when nothing was in it.</summary>
    public bool OpenLootContainerAt(int index, bool isMagic)
    {
        var cell = GetChest(index);
        LogSupportLootContainerDebug($"open_requested;is_magic={isMagic}", index, cell, "");
        if (cell is null)
        {
            LogSupportLootContainerDebug("open_rejected", index, null, "index_out_of_range");
            return false;
        }
        if (cell is { kind: LootItemKind.LootContainer, supportLoot: not null })
        {
            if (TryGetValidSupportLootReward(cell.supportLoot, out var support, out var reason))
            {
                NormalizeTypedLootItem(support);
                ReplaceOpened(index, support, "open_support", "");
                return true;
            }
            LogSupportLootContainerDebug("open_invalid_support_ignored", index, cell, reason);
            // The box is not lost with its bad reward: it goes on below as an ordinary one.
            cell.supportLoot = null;
        }
        // Callers have to pass the cell of a box: a cell without a payload also ends in the
        // default case, and a roll takes its place.
        switch (PayloadOf(cell))
        {
            case { } type and >= (int)ElementalChestType.Elven and <= (int)ElementalChestType.Demonic:
                // The result goes to the glamour system and not into the cell, so the box leaves
                // the board.
                RemoveChest(index);
                OpenElementalChest((ElementalChestType)type);
                return true;
            case GreedContainer:
                return OpenGreedBox(index);
            default:
                return OpenRolled(index, isMagic);
        }
    }

    /// <summary>Rolls what a loot box holds, as an item value; 0 when the roll came to nothing.</summary>
    public int RollContainerRewardValue(bool isMagic, out string debugInfo, out bool magicUsed,
        out LootItemKind rewardKind, out LootItemType rewardGearType)
    {
        magicUsed = false;
        rewardKind = LootItemKind.Unknown;
        rewardGearType = LootItemType.Sword;
        debugInfo = "";
        var profile = GetLootboxQualitySettings();
        var coins = GetLootboxCoinAmountForCurrentStage(false);
        if (isMagic && coins > 0) coins = (int)(coins * 1.5f);
        // Fractions are cut off, so 7 coins in a magic box give 10. Where the stage gives none, a
        // roll of coins still gives 1.
        coins = Math.Max(coins, 1);
        // The order is coins, crystals, sword, shield, bow, armor, and the switch below relies on
        // it. LootItemType has armor before bow, so an index cannot simply be cast.
        ReadOnlySpan<int> weights = profile is null
            ? [10, 0, 25, 25, 20, 20]
            :
            [
                Math.Max(profile.coinsWeight, 0), Math.Max(profile.crystalsWeight, 0), Math.Max(profile.swordWeight, 0),
                Math.Max(profile.shieldWeight, 0), Logic.FoundBow ? Math.Max(profile.bowWeight, 0) : 0, Math.Max(profile.armorWeight, 0),
            ];
        var crystals = GetLootboxCrystalAmountForCurrentStage(false);
        if (isMagic && crystals > 0) crystals = (int)(crystals * 1.5f);

        var value = 0;
        // With all weights at 0, GetRandomWeightedIndex would give the last index, here armor. The
        // check keeps the value at 0 instead.
        if (weights.ContainsAnyExcept(0))
        {
            switch (GetRandomWeightedIndex(weights))
            {
                case 0:
                    rewardKind = LootItemKind.Coins;
                    value = CoinsPrefix + coins;
                    break;
                case 1:
                    rewardKind = LootItemKind.Crystals;
                    // No crystals at this stage make the roll empty, and OpenRolled then tries
                    // gear.
                    value = crystals > 0 ? CrystalsPrefix + crystals : 0;
                    break;
                case var index:
                    rewardKind = LootItemKind.Gear;
                    rewardGearType = index switch
                    {
                        2 => LootItemType.Sword,
                        3 => LootItemType.Shield,
                        4 => LootItemType.Bow,
                        _ => LootItemType.Armor,
                    };
                    // One is added because slot 0 would draw the slot anew. Without isMagic the
                    // piece may still turn out magic by the forge's chance, which magicUsed
                    // reports.
                    value = CreateChestValue((int)rewardGearType + 1, 0, isMagic, profile, out magicUsed);
                    break;
            }
        }
        if (debugGeneralLogs)
            debugInfo = $"magic={isMagic} coins={coins} "
                + $"crystals={crystals}\nweights={string.Join(',', weights.ToArray())}\nkind={rewardKind} value={value}";
        return value;
    }

    public bool IsElementalChest(int index) => GetChest(index) is { } cell
        && PayloadOf(cell) is >= (int)ElementalChestType.Elven and <= (int)ElementalChestType.Demonic;

    /// <summary>
    /// The kind goes before the value, and an amount out of range is clamped, so -1 reads as 0.
    /// Null means that the cell is no box.
    /// </summary>
    private static int? PayloadOf(LootItemData cell) =>
        cell.kind == LootItemKind.LootContainer ? Math.Clamp(cell.amount, 0, HighestContainer)
        : IsLootContainerValue(cell.value) ? GetLootContainerPayload(cell.value)
        : null;

    private bool OpenGreedBox(int index)
    {
        var coins = Logic.GreedLootCoins;
        if (coins < 1)
        {
            RemoveChest(index);
            return false;
        }
        chest[index] = CurrencyItem(LootItemKind.Coins, coins);
        SaveAndShowChest();
        // Emptied only after the coins lie saved in the cell, so a break in between does not lose
        // them. An amount left over that way is overwritten by the next greed box.
        Logic.GreedLootCoins = 0;
        Haptics.Play(HapticPulse.Medium);
        return true;
    }

    private bool OpenRolled(int index, bool isMagic)
    {
        var value = RollContainerRewardValue(isMagic, out var debugInfo, out var magicUsed, out var kind, out var type);
        if (debugGeneralLogs) Log.Info($"[Loot] {debugInfo}");
        if (value == 0)
        {
            // The second try is for gear alone: its slot comes from the weights of battle drops,
            // its quality from the loot box profile. Unknown keeps the corrections below away from
            // it, so the item stays as its value reads.
            kind = LootItemKind.Unknown;
            value = CreateChestValue(0, 0, isMagic, GetLootboxQualitySettings(), out magicUsed);
        }
        if (value == 0)
        {
            // Both tries came to nothing, so the box goes without a reward.
            RemoveChest(index);
            return false;
        }
        var item = CreateLootItemFromValue(value, Logic.Level, null, -1, false, GetLootboxQualitySettings(), magicUsed);
        // The roll knows what it made; the value alone may read as something else.
        if (kind is LootItemKind.Coins or LootItemKind.Crystals)
        {
            item.extra = null;
            item.rarity = item.iconIndex = -1;
            // Takes the prefix off again: CoinsPrefix + 120 becomes 120 coins.
            item.amount = Math.Max(value - (kind == LootItemKind.Coins ? CoinsPrefix : CrystalsPrefix), 0);
        }
        else if (kind == LootItemKind.Gear)
        {
            item.gearType = type;
            item.amount = Math.Max(value - PrefixOf(type), 0);
        }
        if (kind != LootItemKind.Unknown) item.kind = kind;
        ReplaceOpened(index, item, "open_rolled", $"is_magic={isMagic}");
        return true;
    }

    /// <summary>Puts the item of a value, in the quality of a box, in the place of a cell's own.</summary>
    public void ReplaceChestValue(int index, int newValue)
    {
        if (index < 0 || index >= chest.Count) return;
        chest[index] = CreateLootItemFromValue(newValue, Logic.Level, null, -1, false, GetLootboxQualitySettings(), false);
        SaveAndShowChest();
    }

    /// <summary>
    /// The item has to be in the cell before the save. The log lines on both sides of the save show
    /// whether it was passed.
    /// </summary>
    private void ReplaceOpened(int index, LootItemData item, string point, string detail)
    {
        chest[index] = item;
        LogSupportLootContainerDebug(point + "_replaced", index, item, detail);
        SaveAndShowChest();
        LogSupportLootContainerDebug(point + "_saved", index, item, "");
        Haptics.Play(HapticPulse.Medium);
    }
}
