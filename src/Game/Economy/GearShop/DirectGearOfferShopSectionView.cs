namespace Dunmere;

/// <summary>Gear for real money, as a part of the coin shop.</summary>
public sealed class DirectGearOfferShopSectionView : Column
{
    private readonly Label _title = new() { Size = TextSize.Title };
    private readonly DirectGearOfferShopCard[] _cards = [new(), new(), new()];

    public DirectGearOfferShopSectionView() : base("DirectGearOfferShopSection")
    {
        Gap = 20;
        Children.Add(_title);
        Children.Add(new Row { Gap = 24, Children = { _cards } });
    }

    public void SetTitle(string? text) => _title.Text = text ?? "";

    /// <summary>Shows an offer on each card; those left over hide.</summary>
    /// <param name="purchase">Asks the store for the offer with an id.</param>
    public void BindOffers(IReadOnlyList<LootItemData> offers, bool purchasePending, Action<string> purchase)
    {
        for (var i = 0; i < _cards.Length; i++) _cards[i].Bind(offers.ElementAtOrDefault(i), purchasePending, purchase);
    }
}
