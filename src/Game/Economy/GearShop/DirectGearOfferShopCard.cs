namespace Dunmere;

/// <summary>One piece of gear in the shop: what it is, how it compares to the worn one, and its price.</summary>
public sealed class DirectGearOfferShopCard : Inset
{
    private readonly Label _title = new() { Size = TextSize.Value, Wraps = true, Align = Align.Center };
    private readonly Chest _preview = new("Preview");
    private readonly Button _purchase;
    private LootItemData? _offer;
    private Action<string>? _callback;

    public DirectGearOfferShopCard()
    {
        Width = 500;
        Children.Add(new Column
        {
            Gap = 16,
            Children =
            {
                _title,
                _preview,
                (_purchase = new Button { Name = "Purchase", Style = ButtonStyle.Pay, Click = BT_Purchase, Anchor = Anchor.StretchMiddle }),
            },
        });
        Active = false;
    }

    /// <summary>Shows an offer, or hides the card.</summary>
    public void Bind(LootItemData? offer, bool purchasePending, Action<string> purchase)
    {
        Active = offer?.gearOffer is not null;
        (_offer, _callback) = Active ? (offer, purchase) : (null, null);
        if (offer?.gearOffer is not { } payload) return;
        _title.Text = DirectGearOfferShopService.GetTierDisplayName(offer);
        _preview.SetObject(offer, -1);
        _preview.ShowAsPreview();
        _preview.ApplyComparisonTo(DataManager.instance?.GetEquippedItemFor(offer), true);
        _purchase.Name = payload.purchaseName + "Buy";
        _purchase.Text = DataManager.GetStorePriceText(payload.purchaseName);
        _purchase.Interactable = !purchasePending && DunmerePurchaseActions.Instance.Alive()?.CanRequest(payload.purchaseName) is true;
    }

    public void BT_Purchase()
    {
        if (_offer?.gearOffer is { id.Length: > 0 } payload) _callback?.Invoke(payload.id);
    }
}
