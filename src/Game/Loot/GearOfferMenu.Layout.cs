/*
 * Lays out the offer popup and keeps its three ways to claim up to date. Content builds the
 * widgets and ties the buttons to the claim methods; each showing then fills them through
 * DrawPreview and Write. RefreshPrices and a changed crystal balance later rewrite the prices
 * alone. Texts and prices depend on _currentItem and _isGlamourChest, so both must be set before
 * Write runs.
 */
namespace Dunmere;

public sealed partial class GearOfferMenu
{
    private const float PageWidth = 760;

    private readonly Chest _preview = new("PreviewSlot") { useRarityText = true, Width = 216, Height = 264 };
    private readonly Label _text = new() { Name = "OfferText", Align = Align.Center, Anchor = Anchor.Stretch };
    private readonly Button _ads = new() { Name = "ButtonAds", Style = ButtonStyle.Watch, Width = 240, Label = { Icons = Icons.Main } };
    private readonly Button _purchase = new() { Name = "ButtonPurchase", Style = ButtonStyle.Calm, Width = 240 };
    private readonly Button _crystals = new()
    {
        Name = "ButtonCrystals", Style = ButtonStyle.Pay, Width = 240,
        Label = { Icons = Icons.Main },
    };

    protected override Widget Content()
    {
        _ads.Click = BT_ClaimAds;
        _purchase.Click = BT_ClaimPurchase;
        _crystals.Click = BT_ClaimCrystals;
        return new Column
        {
            Gap = 24, Children =
            {
                new Showcase { Width = PageWidth, Height = 340 }.WithCentrepiece(_preview).WithHero(),
                new Inset { Width = PageWidth, Padding = (28, 18), Children = { _text } },
                new Row { Gap = 20, Pack = Align.Center, Children = { _ads, _purchase, _crystals } },
            },
        };
    }

    private void DrawPreview(LootItemData item, int boardIndex)
    {
        _preview.SetObject(item, boardIndex);
        _preview.ShowAsPreview();
    }

    /// <summary>
    /// The question about a boss chest is prose, so it wraps at size 34; a gear comparison brings
    /// its own line breaks and stands at 42.
    /// </summary>
    private void Write(string title, string text, bool byAd, bool byPurchase, bool byCrystals)
    {
        Frame.Panel.TitleText = title;
        (_text.Text, _text.Wraps, _text.Size) = (text, _isGlamourChest, _isGlamourChest ? 34 : 42);
        _ads.Text = $"<sprite=0> {Chest.Translated("unlockAds1", "Get Free!")}";
        ShowWays(byAd, byPurchase, byCrystals);
    }

    /// <summary>For whoever has changed a price. That of a boss chest is its own.</summary>
    public void RefreshPrices()
    {
        // TryFindShown also puts the board's present entry into _currentItem, which the checks
        // below read.
        if (_isGlamourChest || !TryFindShown(out var data, out _)) return;
        ShowWays(data.CanClaimGearOfferWithAds(_currentItem), data.CanClaimGearOfferWithPurchase(_currentItem),
            data.CanClaimGearOfferWithCrystals(_currentItem));
    }

    private void ShowWays(bool byAd, bool byPurchase, bool byCrystals)
    {
        (_ads.Active, _purchase.Active, _crystals.Active) = (byAd, byPurchase, byCrystals);
        // For a boss chest this button opens it as it is, so it carries words instead of a price.
        // An offer without a price text gets an empty one.
        PriceText.Show(_purchase, _isGlamourChest
            ? Chest.Translated("glamour_chest_open_vintage", "Open Vintage")
            : Data?.GetGearOfferPurchasePriceText(_currentItem) ?? "");
        WritePrice();
    }

    /// <summary>
    /// Must stay paired with the removal in OnDisabled, or a hidden popup would go on being called
    /// and a second showing would add the handler twice.
    /// </summary>
    protected override void OnEnabled() => Logic.CrystalsChanged += OnCrystalsChanged;

    protected override void OnDisabled() => Logic.CrystalsChanged -= OnCrystalsChanged;

    private void OnCrystalsChanged(int balance) => WritePrice();

    /// <summary>
    /// CrystalPrice is worked out anew from the shown item at each call, so nothing stored has to
    /// be kept in step.
    /// </summary>
    private void WritePrice() => PriceText.Show(_crystals, PriceText.Crystals(CrystalPrice));

    /// <summary>Too few crystals: the shop has more, and the popup waits.</summary>
    private void RefusePrice() => OfferDecisionService.OpenCurrencyShopWithOffer(
        CurrencyShopTarget.Crystals, _isGlamourChest ? CurrencyOfferContext.Glamour : CurrencyOfferContext.Generic);
}
