using vendrel;

namespace Dunmere;

/// <summary>The popup in which something on the loot board is unlocked, or made better, or left.</summary>
public sealed partial class GearOfferMenu : Menu
{
    private readonly Chest _preview = new("PreviewSlot") { useRarityText = true, Anchor = Anchor.Center };
    private readonly Label _text = new() { Name = "OfferText", Size = 32, Wraps = true, Align = Align.Center, Width = 520 };

    private readonly Button _ads = new() { Name = "ButtonAds", Style = ButtonStyle.Watch, Label = { Icons = Icons.Main } };
    private readonly Button _purchase = new() { Name = "ButtonPurchase", Style = ButtonStyle.Pay };
    private readonly Button _crystals = new() { Name = "ButtonCrystals", Style = ButtonStyle.Calm, Label = { Icons = Icons.Main } };
    private Popup _popup = null!;

    /// <summary>What is shown, or none.</summary>
    private LootItemData? _currentItem;
    private string _shownId = "";

    /// <summary>The popup is open and shows this offer.</summary>
    public bool IsShowingOffer(LootItemData? item) =>
        onScene && item?.gearOffer is { } offer && _currentItem?.gearOffer is not null && offer.id == _shownId;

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
        Open(item, offer.id);
        bool byAd = data.CanClaimGearOfferWithAds(item), byPurchase = data.CanClaimGearOfferWithPurchase(item), byCrystals = data.CanClaimGearOfferWithCrystals(item);
        data.LogGearOfferPopupDiagnostic(item, byAd, byPurchase, byCrystals);

        _preview.SetObject(item, boardIndex);
        _preview.ShowAsPreview();
        _preview.ApplyComparisonTo(data.GetEquippedItemFor(item), true);
        var isPaid = string.Equals(offer.source, "paid", StringComparison.OrdinalIgnoreCase);
        _popup.Panel.TitleText = isPaid
            ? Chest.Translated("gear_offer_paid_power_boost_title", "Instant Power Boost")
            : Chest.Translated("gear_offer_power_up_title", "Get a free boost?");
        _text.Text = GearComparison.Describe(data.GetEquippedItemFor(item), item);
        (_ads.Active, _purchase.Active, _crystals.Active) = (byAd, byPurchase, byCrystals);
        WritePrices();
        data.TrackGearOfferPopupShown(item);
    }

    public void BT_ClaimAds() => Claim(
        static (data, item) => data.CanClaimGearOfferWithAds(item),
        static (data, index) => data.RequestLockedGearOffer(index));

    public void BT_ClaimPurchase() => Claim(
        static (data, item) => data.CanClaimGearOfferWithPurchase(item),
        static (data, index) => data.RequestLockedGearOffer(index));

    public void BT_ClaimCrystals()
    {
        if (!TryFindShown(out var data, out var index)) return;
        data.Click();
        if (!data.CanClaimGearOfferWithCrystals(_currentItem)) return;
        if (Logic.Crystals < data.GetGearOfferCrystalPrice(_currentItem)) Refuse();
        else if (data.ClaimLockedGearOfferWithCrystals(index)) Close();
    }

    public void BT_Close()
    {
        Data?.Click();
        Close();
    }

    protected override SceneObject Layout()
    {
        _ads.Click = BT_ClaimAds;
        _purchase.Click = BT_ClaimPurchase;
        _crystals.Click = BT_ClaimCrystals;
        return _popup = new Popup("", BT_Close)
        {
            Content = new Column
            {
                Gap = 34, Children =
                {
                    new Row { Gap = 44, Children = { new Inset { Width = 270, Height = 300, Children = { _preview } }, _text } },
                    new Row { Gap = 24, Pack = Align.Center, Children = { _ads, _purchase, _crystals } },
                },
            },
        };
    }

    private static DataManager? Data => DataManager.instance;

    private void Open(LootItemData item, string shownId)
    {
        // The widgets are made with the first showing.
        Show();
        (_currentItem, _shownId) = (item, shownId);
        _popup.Open();
    }

    private void Claim(Func<DataManager, LootItemData?, bool> isPossible, Action<DataManager, int> claim)
    {
        if (!TryFindShown(out var data, out var index)) return;
        data.Click();
        if (!isPossible(data, _currentItem)) return;
        claim(data, index);
        Close();
    }

    /// <summary>
    /// Finds what is shown on the board, wherever it lies by now: the player pays for what he sees, or for nothing.
    /// </summary>
    private bool TryFindShown(out DataManager data, out int index)
    {
        data = Data!;
        index = data is null || _shownId.Length == 0 ? -1
            : data.chest.FindIndex(item => item is { kind: LootItemKind.LockedGearOffer, gearOffer: { } offer } && offer.id == _shownId);
        if (index < 0) return false;
        _currentItem = data!.chest[index];
        return true;
    }

    private void WritePrices()
    {
        if (Data is not { } data) return;
        _ads.Text = $"<sprite=0> {Chest.Translated("unlockAds1", "Get Free!")}";
        if (_purchase.Active) _purchase.Text = data.GetGearOfferPurchasePriceText(_currentItem);
        if (!_crystals.Active) return;
        var price = data.GetGearOfferCrystalPrice(_currentItem);
        var colour = Logic.Crystals >= price ? "white" : "red";
        _crystals.Text = $"<color={colour}><sprite=15>{DunmereTextFormat.FormatWholeNumber(price)}</color>";
    }

    /// <summary>Too few crystals.</summary>
    private void Refuse()
    {
        Data?.PlaySoundUI(Sounds.Refusal, 1);
        WritePrices();
        _crystals.Punch(1.06f, 0.2f);
    }

    private void Close()
    {
        ClearState();
        Hide();
    }

    private void ClearState() => (_currentItem, _shownId) = (null, "");
}
