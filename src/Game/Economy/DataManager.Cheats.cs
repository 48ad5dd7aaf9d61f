/*
 * Lets developers change the hero's level and put gear, offers and glamour chests on the board.
 * Gear goes through RollGear and offers through CreateLockedGearOffer, with the kind or channel
 * chosen by the caller. Most methods end by updating the hub if there is one; AddDebugChestItem
 * leaves saving and showing to its caller.
 */
namespace Dunmere;

/// <summary>Test items and levels for developers.</summary>
public sealed partial class DataManager
{
    /// <summary>
    /// Moves the hero's own level, not only that of the loot. It stops at 1: level 3 with a delta
    /// of -5 gives 1.
    /// </summary>
    public void DebugSetLootLevel(int delta)
    {
        if (delta == 0) return;
        Logic.Level = Math.Max(Logic.Level + delta, 1);
        Hub?.ManualUpdate();
    }

    /// <summary>Replaces the whole board by one piece of each type.</summary>
    public void DebugGrantAllGearTypes()
    {
        chest.Clear();
        for (var reward = 1; reward <= 4; reward++) AddDebugChestItem(reward);
        SaveAndShowChest();
        Hub?.ManualUpdate();
    }

    /// <summary>1 sword, 2 shield, 3 armor, 4 bow. Does not save.</summary>
    public void AddDebugChestItem(int rewardType)
    {
        var level = Math.Max(Logic.Level, 1);
        var profile = GetDropQualitySettings();
        var value = CreateDebugChestValueFromPlayerLevel(rewardType, level, profile, out var magicUsed);
        // A value of 0 means that no item came of the roll, so the chest stays as it is.
        if (value != 0) chest.Add(CreateLootItemFromValue(value, level, null, -1, false, profile, magicUsed));
    }

    /// <summary>
    /// Without a profile the current drop qualities are used.
    /// </summary>
    public int CreateDebugChestValueFromPlayerLevel(int rewardType, int lootLevel,
        DropRewardSettings.RewardSettings? profile, out bool magicUsed) =>
        RollGear(rewardType, 0, profile ?? GetDropQualitySettings(), lootLevel, false, out magicUsed);

    /// <summary>"paid", or anything else for one that an ad unlocks.</summary>
    public void DebugAddGearOffer(string source)
    {
        GearOfferChannelConfig channel = new RewardedGearOfferChannelConfig { enabled = true, bow_weight = 1 };
        PaidGearOfferTierConfig? tier = null;
        if (IsSource(source, "paid"))
        {
            if (GetResolvedGearOfferConfig().paid is not { } paid) return;
            // The tier is looked up for the current rebirth cycle stage. Without one there is no
            // paid offer to make.
            tier = ResolvePaidGearOfferTier(paid, GetCurrentRebirthCycleStage(), true);
            if (tier is null) return;
            // Switched on in the resolved config itself, so that a channel that is turned off can
            // be tried, too.
            paid.enabled = true;
            channel = paid;
        }
        // The paid branch returns when it finds no tier, so a null tier here can only mean the
        // rewarded channel.
        if (CreateLockedGearOffer(tier is null ? "rewarded" : "paid", channel, "", 0, tier) is not { } offer) return;
        Append(offer);
        Hub?.ManualUpdate();
    }

    public void DebugAddUpgradeableGlamourChest()
    {
        var item = NewGlamourChest(Guid.NewGuid().ToString(), GlamourChestType.Vintage,
            glamourConfig?.bossChests ?? new BossGlamourChestSettings());
        item.glamourChest!.upgradeAvailable = true;
        // DebugClearOfferTestItems finds the chest by this word; the two must stay the same.
        item.glamourChest.source = "debug";
        item.glamourChest.bossStage = GetCurrentStageNumber();
        Append(item);
        Hub?.ManualUpdate();
    }

    public void DebugClearOfferTestItems()
    {
        // Glamour chests go only if they are marked "debug", but locked gear offers all go,
        // wherever they came from.
        var removed = chest.RemoveAll(item => item is { kind: LootItemKind.LockedGearOffer }
            or { kind: LootItemKind.GlamourChest, glamourChest.source: "debug" });
        foreach (var name in (ReadOnlySpan<string>)[PendingRewardedOffer, PendingPaidOffer, PendingChestUpgrade])
            SlotPrefs.Delete(name);
        // Saved before the early return: pending entries may have been deleted even if the board
        // held nothing to remove.
        Prefs.Save();
        if (removed == 0) return;
        SaveAndShowChest();
        Hub?.ManualUpdate();
    }
}
