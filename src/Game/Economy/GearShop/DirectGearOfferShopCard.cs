namespace Dunmere;

/// <summary>One piece of gear in the shop: what it is, how it compares to the worn one, and its price.</summary>
public sealed class DirectGearOfferShopCard : ShopCard
{
    private readonly Chest _preview = new("Preview") { Anchor = Anchor.Center };
    private readonly Label _warning = new("shop_gear_weaker")
    {
        Size = new TextSize(28, IsOutlined: true), Colour = Palette.DamageTaken, Align = Align.Center, Margin = (0, 0, 0, 10),
    };
    private LootItemData? _offer;
    private Action<string>? _callback;

    public DirectGearOfferShopCard() : base("Gear")
    {
        (Width, Height, Active) = (500, 452, false);
        Button.Click = BT_Purchase;
        Exhibit(_preview);
        Body.Children.Add(_warning);
    }

    /// <summary>Shows an offer, or hides the card.</summary>
    public void Bind(LootItemData? offer, bool purchasePending, Action<string> purchase)
    {
        Active = offer?.gearOffer is not null;
        (_offer, _callback) = Active ? (offer, purchase) : (null, null);
        if (offer?.gearOffer is not { } payload) return;
        Title.Text = DirectGearOfferShopService.GetTierDisplayName(offer);
        _preview.SetObject(offer, -1);
        _preview.ShowAsPreview();
        var worn = DataManager.instance?.GetEquippedItemFor(offer);
        _preview.ApplyComparisonTo(worn, true);
        // Offers keep the strength that they had when the player first saw them, and he has grown since.
        _warning.Active = worn?.amount > offer.amount;
        Button.Name = payload.purchaseName + "Buy";
        PriceText.Show(Button, DataManager.GetStorePriceText(payload.purchaseName));
        Button.Interactable = !purchasePending && DunmerePurchaseActions.Instance.Alive()?.CanRequest(payload.purchaseName) is true;
    }

    public void BT_Purchase()
    {
        if (_offer?.gearOffer is { id.Length: > 0 } payload) _callback?.Invoke(payload.id);
    }
}
