/*
 * Puts glamour chests on the loot board after a boss falls and later turns them into drops. A
 * grant builds the item through NewGlamourChest, puts it at the front of the chest list and saves
 * the board. The claim methods decide which chest may be opened and as what, then meet in
 * ClaimGlamourChestAt, which rolls the drop before it takes the chest away. Inserts and removals
 * shift the board's indexes, so code that has to wait keeps a chest's id and finds its place again
 * with FindGlamourChestIndex.
 */
namespace Dunmere;

/// <summary>Chests with something for the glamour collection. They lie on the loot board until they are opened.</summary>
public sealed partial class DataManager
{
    /// <summary>A defeated boss may leave a chest, and some of those can be made into better ones.</summary>
    public bool TryGrantBossGlamourChest(int bossStage)
    {
        // While the collection can't be read, the chest waits on the board.
        var settings = glamourConfig is null ? new BossGlamourChestSettings() : glamourConfig.bossChests;
        // The pattern fails for null as well, so a config that was read but has no boss chest
        // settings grants nothing.
        if (!Logic.FoundComode || settings is not { enabled: true }) return false;
        var total = Math.Max(settings.vintageWeight, 0) + Math.Max(settings.crystalWeight, 0);
        if (total <= 0) return false;
        var item = NewGlamourChest(Guid.NewGuid().ToString("N"), GlamourChestType.Vintage, settings);
        // The chest starts as Vintage whatever the roll; the crystal weight only decides whether
        // the better form is on offer.
        item.glamourChest!.upgradeAvailable = ResolveBossGlamourChestUpgradeAvailable(settings, Chance.Range(0, total));
        item.glamourChest.bossStage = Math.Max(bossStage, 1);
        // Goes in at the front, so the index of each chest already on the board grows by one.
        chest.Insert(0, item);
        SaveAndShowChest();
        TrackGlamourChestEvent("glamour_chest_spawned", item);
        return true;
    }

    public static bool ResolveBossGlamourChestUpgradeAvailable(BossGlamourChestSettings settings, int roll)
    {
        // With weights 70 and 30, a roll of 69 gives false and 70 gives true; 250 is clamped to 99
        // and gives true. The crystal weight is tested before the clamp, which would throw if both
        // weights were zero, because its upper bound would be -1.
        var vintage = Math.Max(settings.vintageWeight, 0);
        return settings.crystalWeight > 0 && Math.Clamp(roll, 0, vintage + settings.crystalWeight - 1) >= vintage;
    }

    /// <summary>Opens a chest whose better form is left alone.</summary>
    public bool ClaimGlamourChestAsVintage(int index, string claimSource)
    {
        if (GetChest(index) is not { kind: LootItemKind.GlamourChest, glamourChest: { type: GlamourChestType.Vintage } payload } item)
            return false;
        // The assignment inside the call also changes the parameter, so for an upgradeable chest
        // the opening below is reported as "vintage" too, whatever the caller passed.
        if (payload.upgradeAvailable) TrackGlamourChestEvent("glamour_chest_option_clicked", item, claimSource = "vintage");
        return ClaimGlamourChestAt(index, GlamourChestType.Vintage, claimSource);
    }

    /// <summary>Opens a chest that leaves no choice.</summary>
    public bool ClaimReadyGlamourChest(int index) =>
        GetChest(index) is { kind: LootItemKind.GlamourChest, glamourChest: { } payload } item && !IsUpgradeableVintageGlamourChest(item)
        && ClaimGlamourChestAt(index, payload.type, payload.type == GlamourChestType.Crystal ? "crystal_ready" : "free");

    /// <summary>Opens a chest. When the collection has nothing to give, it stays.</summary>
    public bool ClaimGlamourChestAt(int index, GlamourChestType rewardType, string claimSource)
    {
        // The roll stands last in the condition: a wrong index or another kind of item costs no
        // roll, and a null drop returns while the chest is still on the board.
        if (GetChest(index) is not { kind: LootItemKind.GlamourChest, glamourChest: not null } item
            || GlamourSystem.RollBossChest(rewardType) is not { } drop) return false;
        RemoveChest(index);
        TrackGlamourChestEvent("glamour_chest_opened", item, claimSource, drop);
        Hub?.chestSlots.Alive()?.PlayLootChestOpenSound();
        MenuManager.instance?.ShowGlamourDropResult(drop);
        Haptics.Play(drop.isNew ? HapticPulse.Success : HapticPulse.Medium);
        return true;
    }

    /// <summary>The place of a chest on the board; -1 for none.</summary>
    public int FindGlamourChestIndex(string? id) =>
        string.IsNullOrEmpty(id)
            ? -1
            : chest.FindIndex(item => item is { kind: LootItemKind.GlamourChest, glamourChest: { } payload } && payload.id == id);

    public static void TrackGlamourChestOfferShown(LootItemData item) => TrackGlamourChestEvent("glamour_chest_offer_shown", item);

    /// <summary>
    /// Without settings the price is 0 and the gift name falls back to "glamourChest". The boss
    /// stage, the source and the upgrade flag are left for the caller to set.
    /// </summary>
    private static LootItemData NewGlamourChest(string id, GlamourChestType type, BossGlamourChestSettings? settings) => new()
    {
        kind = LootItemKind.GlamourChest,
        glamourChest = new GlamourChestPayload
        {
            id = id,
            type = type,
            adGiftName = settings?.adGiftName is { Length: > 0 } reward ? reward : "glamourChest",
            crystalPrice = Math.Max(settings?.crystalPrice ?? 0, 0),
            prestigeLevel = Math.Max(Logic.PrestigeLevel, 0),
            createdAtUnix = Clock.UnixSeconds,
        },
    };

    private static void TrackGlamourChestEvent(string eventName, LootItemData item, string claimSource = "", GlamourDropResult? drop = null)
    {
        // An item without a payload sends nothing. Without a drop the item fields are null, is_new
        // is false and level_after is -1.
        if (item.glamourChest is not { } payload) return;
        DunmereAnalyticsEvents.SendEvent(eventName, new PayloadText
        {
            { "chest_id", payload.id },
            { "chest_type", payload.type.ToString().ToLowerInvariant() },
            { "source", payload.source },
            { "boss_stage", Math.Max(payload.bossStage, 0) },
            { "offer_prestige_level", Math.Max(payload.prestigeLevel, 0) },
            { "claim_source", claimSource },
            { "upgrade_available", payload.upgradeAvailable },
            { "upgrade_source", payload.upgradeSource },
            { "crystal_price", Math.Max(payload.crystalPrice, 0) },
            { "item_id", drop?.item?.id },
            { "rarity", drop?.item?.rarity.ToString() },
            { "is_new", drop is { isNew: true } },
            { "level_after", drop?.levelAfter ?? -1 },
            DunmereAnalyticsEvents.Context,
        });
    }
}
