namespace Dunmere;

/// <summary>
/// The popup in which an offer on the loot board is taken or left. It also asks whether a boss chest shall be made better
/// before it is opened.
/// </summary>
public sealed partial class GearOfferMenu() : PopupMenu("gear_offer_power_up_title")
{
    /// <summary>What is shown, or none.</summary>
    private LootItemData? _currentItem;

    /// <summary>The id of the offer or chest that is shown. Its place on the board may change while the player thinks.</summary>
    private string _shownId = "";

    private bool _isGlamourChest;

    /// <summary>The popup is open and shows this offer.</summary>
    public bool IsShowingOffer(LootItemData? item) => onScene && !_isGlamourChest && item?.gearOffer is { } offer && offer.id == _shownId;

    /// <summary>Shows the offer at a place of the board, unless it is over.</summary>
    public void ShowForOffer(int boardIndex)
    {
        ClearState();
        if (Data is not { } data || data.RemoveInactiveLockedGearOfferAt(boardIndex)
            || data.GetChest(boardIndex) is not { kind: LootItemKind.LockedGearOffer, gearOffer: { } offer } item)
        {
            Hide();
            return;
        }
        Open(item, offer.id, isGlamourChest: false);
        if (offer.IsPaid) DunmerePurchaseActions.Instance?.RetryFailedStore();
        bool byAd = data.CanClaimGearOfferWithAds(item), byPurchase = data.CanClaimGearOfferWithPurchase(item),
            byCrystals = data.CanClaimGearOfferWithCrystals(item);
        data.LogGearOfferPopupDiagnostic(item, byAd, byPurchase, byCrystals);
        DrawPreview(item, boardIndex);
        _preview.ApplyComparisonTo(data.GetEquippedItemFor(item), true);
        var title = offer.IsPaid
            ? Chest.Translated("gear_offer_paid_power_boost_title", "Instant Power Boost")
            : Chest.Translated("gear_offer_power_up_title", "Get a free boost?");
        Write(title, GearComparison.Describe(data.GetEquippedItemFor(item), item), byAd, byPurchase, byCrystals);
        data.TrackGearOfferPopupShown(item);
    }

    /// <summary>Asks about the boss chest at a place of the board, when it can be made better.</summary>
    public void ShowForGlamourChest(int boardIndex)
    {
        ClearState();
        var item = Data?.GetChest(boardIndex);
        if (Data is not { } data || !DataManager.IsUpgradeableVintageGlamourChest(item))
        {
            Hide();
            return;
        }
        Open(item!, item!.glamourChest!.id, isGlamourChest: true);
        DrawPreview(item, boardIndex);
        _preview.Picture = LootBoxes.PictureOf(GlamourChestType.Crystal);
        Write(Chest.Translated("glamour_chest_offer_title", "Upgrade your boss chest?"),
            Chest.Translated("glamour_chest_offer_description", "Upgrade this Vintage Chest to Crystal, or open it now."),
            data.CanUpgradeGlamourChestWithAds(item), byPurchase: true, data.CanUpgradeGlamourChestWithCrystals(item));
        DataManager.TrackGlamourChestOfferShown(item);
    }

    public void BT_ClaimAds()
    {
        if (!TryFindShown(out var data, out var index)) return;
        data.Click();
        if (_isGlamourChest ? !data.CanUpgradeGlamourChestWithAds(_currentItem) : !data.CanClaimGearOfferWithAds(_currentItem)) return;
        if (_isGlamourChest) data.RequestRewardedGlamourChestUpgrade(index);
        else data.RequestLockedGearOffer(index);
        Close();
    }

    /// <summary>Buys the offer. A boss chest is opened as it is.</summary>
    public void BT_ClaimPurchase()
    {
        if (!TryFindShown(out var data, out var index)) return;
        data.Click();
        if (_isGlamourChest)
        {
            if (data.ClaimGlamourChestAsVintage(index, "vintage")) Close();
            return;
        }
        if (!data.CanClaimGearOfferWithPurchase(_currentItem)) return;
        data.RequestLockedGearOffer(index);
        Close();
    }

    public void BT_ClaimCrystals()
    {
        if (!TryFindShown(out var data, out var index)) return;
        data.Click();
        if (_isGlamourChest ? !data.CanUpgradeGlamourChestWithCrystals(_currentItem) : !data.CanClaimGearOfferWithCrystals(_currentItem))
            return;
        if (Logic.Crystals < CrystalPrice)
        {
            RefusePrice();
            return;
        }
        if (_isGlamourChest ? data.UpgradeGlamourChestWithCrystals(index) : data.ClaimLockedGearOfferWithCrystals(index)) Close();
    }

    public override void BT_Close()
    {
        Data?.Click();
        Close();
    }

    /// <summary>An offer whose time is over, or that was delivered meanwhile, is none any more.</summary>
    protected override void OnFrame()
    {
        if (_shownId.Length == 0) return;
        if (!TryFindShown(out var data, out _) || !_isGlamourChest && !data.IsActiveLockedGearOffer(_currentItem)) Close();
    }

    private static DataManager? Data => DataManager.instance;

    private int CrystalPrice =>
        _isGlamourChest ? DataManager.GetGlamourChestCrystalPrice(_currentItem) : Data?.GetGearOfferCrystalPrice(_currentItem) ?? 0;

    private void Open(LootItemData item, string shownId, bool isGlamourChest)
    {
        // The widgets are made with the first showing.
        Show();
        (_currentItem, _shownId, _isGlamourChest) = (item, shownId, isGlamourChest);
    }

    /// <summary>
    /// Finds what is shown on the board, wherever it lies by now: the player pays for what he sees, or for nothing.
    /// </summary>
    private bool TryFindShown(out DataManager data, out int index)
    {
        data = Data!;
        index = -1;
        if (data is null || _shownId.Length == 0) return false;
        index = data.chest.FindIndex(IsShown);
        if (index < 0) return false;
        _currentItem = data.chest[index];
        return true;
    }

    private bool IsShown(LootItemData item) => _isGlamourChest
        ? DataManager.IsUpgradeableVintageGlamourChest(item) && item.glamourChest!.id == _shownId
        : item is { kind: LootItemKind.LockedGearOffer, gearOffer: { } offer } && offer.id == _shownId;

    private void Close()
    {
        ClearState();
        Hide();
    }

    private void ClearState() => (_currentItem, _shownId, _isGlamourChest) = (null, "", false);
}
