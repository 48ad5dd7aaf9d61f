/*
 * Books a reward into a build snapshot, which is changed in place. Apply picks the path by kind:
 * stacks go to the inventory, gear goes to its slot and to the inventory, and a glamour is
 * unlocked, worn if asked, and added to the stats. SpoilEquipment is the other way to use up gear:
 * it yields magic and neither equips nor stores the piece. Nothing here remembers what was booked,
 * so the caller must prevent a second call for the same reward.
 */
namespace AdDirector;

/// <summary>What a reward does to a build.</summary>
public static class DunmereAdMenuRewardApplier
{
    /// <summary>
    /// The top bar counts coins and crystals by these same ids, so both sides must keep using the
    /// constants.
    /// </summary>
    public const string CoinsId = "dm.currency.coins", CrystalsId = "dm.currency.crystals";
    public const string LootBoxId = "dm.lootbox", GlamourId = "dm.glamour", NamelessGearId = "dm.equipment";

    /// <summary>
    /// One for each DunmereAdGlamourSlot, whose number is the index into equippedIds. A slot added
    /// to the enum needs a higher count, or Wear leaves its id out of the list.
    /// </summary>
    private const int GlamourSlots = 5;

    public static void Apply(DunmereAdBuildSnapshot? build, DunmereAdMenuRewardEntry? reward)
    {
        if (build is null || reward is null) return;
        switch (reward.kind)
        {
            case DunmereAdMenuRewardKind.Coins: Store(build, CoinsId, reward.Count); break;
            case DunmereAdMenuRewardKind.Crystals: Store(build, CrystalsId, reward.Count); break;
            case DunmereAdMenuRewardKind.LootBox: Store(build, LootBoxId, reward.Count); break;
            case DunmereAdMenuRewardKind.Equipment: Equip(build, reward); break;
            case DunmereAdMenuRewardKind.Glamour:
                // The id is the shared GlamourId, not the reward's itemId, so a second glamour
                // reward adds no second unlock. Its stats are added even when it isn't worn,
                // whereas gear carries its stats on the item.
                Unlock(build, GlamourId);
                if (reward.equipGlamourOnApply) Wear(build, reward.glamourSlot, GlamourId);
                DunmereAdBuildSnapshotUtility.Add(build.stats, reward.mainStat, MidpointRounding.ToEven);
                DunmereAdBuildSnapshotUtility.Add(build.stats, reward.extraStat, MidpointRounding.ToEven);
                break;
        }
    }

    /// <summary>
    /// Gives at least 1 magic, so a magicValue of 0 or -5 still adds 1. False means that nothing
    /// changed: there was no build, or the reward isn't gear.
    /// </summary>
    public static bool SpoilEquipment(DunmereAdBuildSnapshot? build, DunmereAdMenuRewardEntry? reward, int magicValue)
    {
        if (build is null || reward is not { IsGear: true }) return false;
        build.magic.value += Math.Max(magicValue, 1);
        return true;
    }

    internal static void Unlock(DunmereAdBuildSnapshot build, string? id)
    {
        if (!id.IsBlank() && !build.glamour.unlockedIds.Contains(id)) build.glamour.unlockedIds = [.. build.glamour.unlockedIds, id];
    }

    internal static void Wear(DunmereAdBuildSnapshot build, DunmereAdGlamourSlot slot, string id)
    {
        // The list is rebuilt with exactly five entries: gaps become empty texts and extra entries
        // are dropped. With only "a" worn, putting on Glasses (2) gives "a", "", id, "", "".
        var worn = build.glamour.equippedIds;
        build.glamour.equippedIds = [.. Enumerable.Range(0, GlamourSlots)
            .Select(i => i == (int)slot ? id : worn.ElementAtOrDefault(i) ?? "")];
        // The hero's look holds the same choice a second time, so both must be set together.
        switch (slot)
        {
            case DunmereAdGlamourSlot.Hair: build.heroVisual.hairId = id; break;
            case DunmereAdGlamourSlot.Helmet: build.heroVisual.helmetId = id; break;
            case DunmereAdGlamourSlot.Glasses: build.heroVisual.glassesId = id; break;
            case DunmereAdGlamourSlot.Cape: build.heroVisual.capeId = id; break;
            case DunmereAdGlamourSlot.Beard: build.heroVisual.beardId = id; break;
        }
    }

    /// <summary>The item that was worn stays as it is, for whoever holds it.</summary>
    private static void Equip(DunmereAdBuildSnapshot build, DunmereAdMenuRewardEntry reward)
    {
        var id = reward.itemId.Or(NamelessGearId);
        // The stat lines go through Copy because rewards are never changed, while the item belongs
        // to the build.
        var item = new DunmereAdEquipmentItem
        {
            itemId = id, amount = reward.Count, rarity = reward.rarity,
            mainStat = DunmereAdBuildSnapshotUtility.Copy(reward.mainStat),
            extraStat = DunmereAdBuildSnapshotUtility.Copy(reward.extraStat),
        };
        switch (reward.equipmentSlot)
        {
            case DunmereAdEquipmentSlot.Weapon: build.equipped.weapon = item; break;
            case DunmereAdEquipmentSlot.Armor: build.equipped.armor = item; break;
            case DunmereAdEquipmentSlot.Shield: build.equipped.shieldItem = item; break;
            case DunmereAdEquipmentSlot.Bow: build.equipped.bow = item; break;
        }
        // Worn gear is counted in the inventory too, under the same id.
        Store(build, id, reward.Count);
    }

    private static void Store(DunmereAdBuildSnapshot build, string id, int amount)
    {
        // Null entries are dropped here and don't come back when the array is replaced below.
        var stacks = build.inventory.OfType<DunmereAdItemStack>().ToList();
        // A negative amount counts as 0: -3 plus 5 gives 5. The stack is changed in place, though
        // the array around it is new.
        if (stacks.Find(stack => stack.itemId == id) is { } own) own.amount = Math.Max(own.amount, 0) + amount;
        else stacks.Add(new() { itemId = id, amount = amount });
        build.inventory = [.. stacks];
    }
}
