namespace Dunmere;

public sealed partial class GearOfferMenu
{
    private readonly Chest _preview = new("PreviewSlot") { useRarityText = true, Width = 216, Height = 264 };
    private readonly Label _text = new() { Name = "OfferText", Size = 44, Align = Align.Center, Width = 560, MinSize = 26 };
    private readonly Button _ads = new() { Name = "ButtonAds", Style = ButtonStyle.Watch, Width = 260, Label = { Icons = Icons.Main } };
    private readonly Button _purchase = new() { Name = "ButtonPurchase", Style = ButtonStyle.Calm, Width = 260 };
    private readonly Button _crystals = new() { Name = "ButtonCrystals", Style = ButtonStyle.Pay, Width = 260, Label = { Icons = Icons.Main } };
    private Popup _popup = null!;

    protected override SceneObject Layout()
    {
        _ads.Click = BT_ClaimAds;
        _purchase.Click = BT_ClaimPurchase;
        _crystals.Click = BT_ClaimCrystals;
        return _popup = new Popup("gear_offer_power_up_title", BT_Close)
        {
            Content = new Column
            {
                Gap = 36, Children =
                {
                    new Row { Gap = 36, Children = { _preview, new Inset { Padding = (28, 20), Anchor = Anchor.StretchLeft, Children = { _text } } } },
                    new Row { Gap = 24, Pack = Align.Center, Children = { _ads, _purchase, _crystals } },
                },
            },
        };
    }

    private void DrawPreview(LootItemData item, int boardIndex)
    {
        _preview.SetObject(item, boardIndex);
        _preview.ShowAsPreview();
    }

    private void Write(string title, string text, bool byAd, bool byPurchase, bool byCrystals)
    {
        _popup.Panel.TitleText = title;
        _text.Text = text;
        _text.Wraps = _isGlamourChest;
        (_ads.Active, _purchase.Active, _crystals.Active) = (byAd, byPurchase, byCrystals);
        _ads.Text = $"<sprite=0> {Chest.Translated("unlockAds1", "Get Free!")}";
        _purchase.Text = _isGlamourChest ? Chest.Translated("glamour_chest_open_vintage", "Open Vintage") : Data?.GetGearOfferPurchasePriceText(_currentItem) ?? "";
        // Nobody shall press for an ad or a purchase that can't come.
        _ads.Interactable = _isGlamourChest || DunmereAdActions.Instance?.HasReward(_currentItem?.gearOffer?.adGiftName is { Length: > 0 } reward ? reward : "gearOffer") is true;
        _purchase.Interactable = _isGlamourChest || DunmerePurchaseActions.Instance.Alive()?.CanRequest(_currentItem?.gearOffer?.purchaseName ?? "") is true;
        WritePrice();
    }

    private void WritePrice()
    {
        var price = CrystalPrice;
        _crystals.Text = $"<color={MenuManager.GetPriceColorTag(Logic.Crystals >= price, "white")}><sprite=15>{DunmereTextFormat.FormatWholeNumber(price)}</color>";
    }

    /// <summary>Too few crystals: the shop has more, and the popup waits.</summary>
    private void RefusePrice()
    {
        OfferDecisionService.OpenCurrencyShopWithOffer(CurrencyShopTarget.Crystals, _isGlamourChest ? CurrencyOfferContext.Glamour : CurrencyOfferContext.Generic);
        Data?.PlaySoundUI(Sounds.Refusal, 1);
        WritePrice();
        _crystals.Punch(1.06f, 0.2f);
    }
}
