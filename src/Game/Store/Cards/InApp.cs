/*
 * Puts a product that is bought once on a shop card. OnCreated dresses the card by the product's
 * key, and ManualUpdate, which the base class runs every second while the component is enabled,
 * works out visibility, ribbon and button again from the entitlement service. Buy only asks for
 * the purchase; ownership shows at a later refresh.
 */
using vendrel.localization;

namespace Dunmere;

/// <summary>A product that is owned for good once it is bought.</summary>
public sealed class InApp(string storeName) : StoreCard
{
    private readonly Ribbon _active = new() { Colours = Palette.Pay, Label = { Key = "shop_owned" } };

    /// <summary>The shop shows one of the products that overlap; a promo shows the one that it was asked for.</summary>
    public bool IsAlwaysShown { get; init; }

    /// <summary>
    /// A place does two things: it prefixes the card's name and switches off the overlap rule.
    /// Create("noads", "promo") names the card promonoads and keeps it visible whatever the shop
    /// presents.
    /// </summary>
    public static ShopCard Create(string storeName, string place = "") => new(place + storeName)
    {
        Components = { new InApp(storeName) { IsAlwaysShown = place.Length > 0 } },
    };

    public override void ManualUpdate()
    {
        Card.ApplyVisibility(IsAlwaysShown || MonetizationEntitlementService.ShouldShowStoreOffer(storeName));
        _active.Active = MonetizationEntitlementService.OwnsStoreOffer(storeName);
        if (_active.Active) (Card.Button.Interactable, Card.Button.Text) = (false, Localization.Get("active"));
        else ShowStorePrice(storeName);
    }

    protected override void OnCreated()
    {
        // The base call ties the button to BT_Click; without it the card would not react.
        base.OnCreated();
        Card.Title.Key = $"product_{storeName}";
        Card.Picture = Products.Picture(storeName);
        Card.Colours = storeName switch
        {
            "iap3" or "iap3_2" => Palette.Legendary,
            "noads" or "noads2" => Palette.Rare,
            _ => Palette.Epic,
        };
        Card.Body.Height = 116;
        Card.Body.Children.Add(new Label($"product_{storeName}_text")
        {
            Size = 26, Colour = Palette.TextOnCream, Align = Align.Center, Wraps = true,
        });
        if (storeName == "noads2") Card.Body.Children.Add(new StoreOfferVariantView { variant = OfferVariantView.NoAds2 });
        Card.Pin(_active);
    }

    protected override void Buy() => RequestPurchase(storeName);
}
