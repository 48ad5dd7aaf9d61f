using vendrel.localization;
using static Dunmere.MonetizationEntitlementService;

namespace Dunmere;

/// <summary>The shop's own card in the light, with the hero beside it and a word on why it is worth having.</summary>
public sealed partial class PromoMenu
{
    private const string Place = "promo-";

    private readonly Widget _stage = new("PromoCards") { Anchor = Anchor.Center, Width = 380, Height = 456, Margin = (0, 0, 0, 10) };
    private readonly Label _pitch = new() { Name = "PromoPitch" };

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
        foreach (var card in _stage.Children) card.Active = card.Name == Place + product;
        var isBundle = product is "iap3" or "iap3_2";
        var pitch = "promo_" + (isBundle && !IsCheaperTogether(product) ? "iap3_rest"
            : isBundle ? "iap3"
            : product == "iap4" ? product
            : product.TrimEnd("012345".ToCharArray()));
        // An ad needs no store.
        var isForMoney = product != "coins0";
        _pitch.Live = () => Localization.Get(isForMoney && DunmerePurchaseActions.IsStoreGone ? "shop_no_store" : pitch);
        _stage.Punch(1.08f, 0.4f);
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
