/*
 * Turns an upgradeable Vintage chest into a Crystal one, paid for with an ad or with crystals. The
 * ad way takes several calls: the request stores the chest's id in the slot's prefs and starts the
 * ad, then the claim finds the chest by that id, or the cancel clears it. The crystal way checks,
 * pays and upgrades in one call. Both end in UpgradeGlamourChestAt, which changes the payload in
 * place and saves the board.
 */
namespace Dunmere;

/// <summary>Makes a Crystal chest of a Vintage one, for an ad or for crystals.</summary>
public sealed partial class DataManager
{
    private const string PendingChestUpgrade = "GlamourChestPendingRewardedId";

    public static bool IsUpgradeableVintageGlamourChest(LootItemData? item) => item is
    {
        kind: LootItemKind.GlamourChest,
        glamourChest: { type: GlamourChestType.Vintage, upgradeAvailable: true, id.Length: > 0 },
    };

    /// <summary>
    /// The chest is checked first, since the reward's name is read from its payload. A missing ad
    /// service counts as no.
    /// </summary>
    public bool CanUpgradeGlamourChestWithAds(LootItemData? item) =>
        IsUpgradeableVintageGlamourChest(item) && glamourConfig?.bossChests is { rewardedEnabled: true }
        && DunmereAdActions.Instance.Alive()?.HasReward(UpgradeRewardOf(item!)) is true;

    /// <summary>
    /// A price above 0 also proves that the chest is upgradeable, because the price of anything
    /// else is 0.
    /// </summary>
    public bool CanUpgradeGlamourChestWithCrystals(LootItemData? item) =>
        glamourConfig?.bossChests is { crystalPaymentEnabled: true } && GetGlamourChestCrystalPrice(item) > 0;

    public static int GetGlamourChestCrystalPrice(LootItemData? item) =>
        IsUpgradeableVintageGlamourChest(item) ? Math.Max(item!.glamourChest!.crystalPrice, 0) : 0;

    public void RequestRewardedGlamourChestUpgrade(int index)
    {
        var item = GetChest(index);
        if (DunmereAdActions.Instance.Alive() is not { IsBusy: false } ads || !CanUpgradeGlamourChestWithAds(item)) return;
        TrackGlamourChestEvent("glamour_chest_option_clicked", item!, "ads");
        // Stored before the ad is asked for, and as an id, because the chest's index may change
        // before the reward comes.
        SavePending(PendingChestUpgrade, item!.glamourChest!.id);
        ads.RequestReward(UpgradeRewardOf(item), "glamourChestOffer");
    }

    /// <summary>The ad was watched.</summary>
    public void ClaimPendingRewardedGlamourChestUpgrade()
    {
        var pending = SlotPrefs.GetString(PendingChestUpgrade);
        if (pending.Length == 0) return;
        var index = FindGlamourChestIndex(pending);
        // A chest that is gone clears the id too; an upgrade that fails keeps it.
        if (index < 0 || UpgradeGlamourChestAt(index, "ads")) SavePending(PendingChestUpgrade, null);
    }

    public static void CancelPendingRewardedGlamourChestUpgrade() => SavePending(PendingChestUpgrade, null);

    public bool UpgradeGlamourChestWithCrystals(int index)
    {
        var item = GetChest(index);
        if (!CanUpgradeGlamourChestWithCrystals(item)) return false;
        var price = GetGlamourChestCrystalPrice(item);
        // Sent before the balance is checked, so a click is reported even when the player can't
        // pay.
        TrackGlamourChestEvent("glamour_chest_option_clicked", item!, "crystals");
        var balance = Logic.Crystals;
        if (balance < price) return false;
        // Paid first, so that the hub and the upgrade's event see the new balance. This chest is known to take the upgrade.
        Logic.RegisterCrystalsSpentGlamour(price);
        // Counts from the balance read before the spending was registered: 120 at a price of 50
        // leaves 70, and the spend event below still gets 120.
        Logic.Crystals = balance - price;
        UpgradeGlamourChestAt(index, "crystals");
        DunmereAnalyticsEvents.TrackCrystalsSpend("glamour_chest_upgrade", price, balance, "bossGlamourChest", "glamourChestOffer");
        Prefs.Save();
        return true;
    }

    /// <summary>True as well when the chest was made better in the same way before: a reward may arrive twice.</summary>
    public bool UpgradeGlamourChestAt(int index, string? upgradeSource)
    {
        if (GetChest(index) is not { kind: LootItemKind.GlamourChest, glamourChest: { } payload } item) return false;
        // A second "ads" reward for a chest upgraded by "ads" gives true and changes nothing; for
        // one upgraded by "crystals" it gives false.
        if (payload is { type: GlamourChestType.Crystal, upgradeAvailable: false }) return payload.upgradeSource == upgradeSource;
        if (!IsUpgradeableVintageGlamourChest(item)) return false;
        payload.type = GlamourChestType.Crystal;
        payload.upgradeAvailable = false;
        payload.upgradeSource = upgradeSource ?? "";
        // Lower versions become 2, while the 3 of a set's chest stays.
        if (payload.configVersion < 3) payload.configVersion = 2;
        SaveAndShowChest();
        TrackGlamourChestEvent("glamour_chest_upgraded", item, payload.upgradeSource);
        PlaySoundUI(PrestigeManager.Instance.Alive()?.perkPurchaseSound, 1);
        Haptics.Play(HapticPulse.Success);
        return true;
    }

    private static string UpgradeRewardOf(LootItemData item) =>
        item.glamourChest!.adGiftName is { Length: > 0 } reward ? reward : "glamourChest";
}
