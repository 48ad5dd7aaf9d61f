using static Dunmere.MonetizationEntitlementService;

namespace Dunmere;

/// <summary>The shop's own card in the light, with the hero beside it and a word on why it is worth having.</summary>
public sealed partial class PromoMenu
{
    private const string Place = "promo-";

    private readonly Widget _stage = new("PromoCards") { Anchor = Anchor.Center, Width = 380, Height = 456, Margin = (0, 0, 0, 10) };
    private readonly Label _pitch = new() { Name = "PromoPitch" };
    private string _product = "";

    protected override Widget Content()
    {
        Frame.Panel.BannerColours = Palette.Fire;
        var packs = Enumerable.Range(1, ShopSettings.PackCount).ToList();
        ShopCard[] cards =
        [
            InApp.Create("noads", Place),
            InApp.Create("noads2", Place),
            InApp.Create("iap3", Place),
            InApp.Create("iap3_2", Place),
            InApp.Create("iap4", Place),
            .. packs.Select(pack => InAppGems.Create(pack, Place)),
            .. packs.Select(pack => InAppCoins.Create(pack, Place)),
            InAppCoins.Create(0, Place),
        ];
        foreach (var card in cards) (card.Active, card.Anchor) = (false, Anchor.Stretch);
        _stage.Children.Add(cards);
        return new PopupPage(new Showcase { Width = 960, Height = 530 }.WithCentrepiece(_stage).WithHero().WithMonster("grunt"), _pitch);
    }

    private void SetExclusiveCard(string product)
    {
        _product = product;
        foreach (var card in _stage.Children) card.Active = card.Name == Place + product;
        RefreshPitch();
        _stage.Punch(1.08f, 0.4f);
    }

    /// <summary>What can be said for it depends on the store, which may answer while it is shown.</summary>
    public void RefreshPitch()
    {
        var isBundle = _product is "iap3" or "iap3_2";
        // An ad needs no store.
        _pitch.Key = _product != "coins0" && DunmerePurchaseActions.IsStoreGone ? "shop_no_store"
            : "promo_" + (isBundle && !IsCheaperTogether(_product) ? "iap3_rest"
                : isBundle ? "iap3"
                : _product == "iap4" ? _product
                : _product.TrimEnd("012345".ToCharArray()));
    }

    /// <summary>What the player still lacks of a bundle would cost him more by itself.</summary>
    private static bool IsCheaperTogether(string bundle)
    {
        string[] parts = ["iap1", "iap2", bundle == "iap3" ? "noads" : "iapxp"];
        return parts.Where(part => !(part == "noads" ? HasAdRemoval : OwnsStoreOffer(part))).Sum(Price) > Price(bundle);

        static double Price(string product) =>
            DunmerePurchaseCatalog.Find(DunmerePurchaseActions.Instance?.Service, product)?.Price ?? 0;
    }
}
