namespace Dunmere;

/// <summary>
/// A screen that opens for a price which the player can't pay. A defeat popup below it waits until the last such one has gone.
/// </summary>
public abstract class StoreMenu(string titleKey) : PopupMenu(titleKey)
{
    public override void Hide()
    {
        if (!onScene) return;
        base.Hide();
        if (MenuManager.instance.Alive() is not { loseMenu: LoseMenu { onScene: true } defeat } menus) return;
        if (menus.coinsShopMenu is not { onScene: true } && menus.promoMenu is not { onScene: true }) defeat.BadGift();
    }
}
