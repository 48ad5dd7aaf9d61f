namespace Dunmere;

/// <summary>The hub's ways to the shop and to the promo.</summary>
public sealed partial class UpgraderMenu
{
    public CoinsTopBar CoinsBar { get; } = new();
    public CrystalsTopBar CrystalsBar { get; } = new();

    /// <summary>Comes with the player's first coins, and goes when he owns all that a promo could show.</summary>
    private Widget PromoButton()
    {
        var button = new Button
        {
            Name = "Promo", Icon = Products.Picture("iap3"), Width = 84, Height = 84, IconSize = 74, Padding = 0,
            Click = static () => MenuManager.instance.Alive()?.promoMenu?.Show(),
            ShowWhen = static () => PromoMenu.HasAnythingToOffer,
        };
        var place = new Widget("PromoPlace")
        {
            Width = 84, Height = 84,
            Children = { button },
        };
        if (MenuManager.instance.Alive() is { } menus) (menus.coinsShop, menus.button_coinsShop) = (CoinsBar, place);
        return place;
    }
}
