namespace Dunmere;

/// <summary>Gear for real money, as a part of the coin shop.</summary>
public sealed class DirectGearOfferShopSectionView : Column
{
    private readonly ShopHeading _heading = new();
    private readonly Label _waiting = new("shop_gear_waits")
    {
        Name = "GearWaits", Size = TextSize.Body, Align = Align.Center, Colour = Palette.Gold,
    };
    private readonly DirectGearOfferShopCard[] _cards =
    [
        new() { Colours = Palette.Rare },
        new() { Colours = Palette.Epic },
        new() { Colours = Palette.Legendary },
    ];

    public DirectGearOfferShopSectionView() : base("DirectGearOfferShopSection")
    {
        (Gap, Align) = (18, Align.Stretch);
        Children.Add(_heading);
        Children.Add(_waiting);
        Children.Add(new Row { Gap = 18, Pack = Align.Center, Children = { _cards } });
    }

    public void SetTitle(string? text) => _heading.Title.Text = text ?? "";

    /// <summary>Shows an offer on each card; those left over hide.</summary>
    /// <param name="purchase">Asks the store for the offer with an id.</param>
    public void BindOffers(IReadOnlyList<LootItemData> offers, bool purchasePending, Action<string> purchase)
    {
        _waiting.Active = purchasePending
            && offers.Any(offer => DunmerePurchaseActions.Instance?.IsToBePaid(offer.gearOffer!.purchaseName) is true);
        for (var i = 0; i < _cards.Length; i++) _cards[i].Bind(offers.ElementAtOrDefault(i), purchasePending, purchase);
    }
}
