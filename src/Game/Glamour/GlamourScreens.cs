/*
 * Adds the glamour hall to the Halls layer and two popups to the Popups layer, keeping each on
 * MenuManager for later callers.
 */
namespace Dunmere;

internal sealed class GlamourScreens : IScreenSet
{
    public void AddTo(ScreenStack screens, MenuManager menus)
    {
        menus.glamourHallMenu = screens.Add(ScreenLayer.Halls, new GlamourHallMenu { rollDelay = 0.9f, multiRollPopupDuration = 1.3f });
        menus.bossGlamourChestOfferMenu = screens.Add(ScreenLayer.Popups, new BossGlamourChestOfferMenu());
        menus.glamourDetailWindow = screens.Add(ScreenLayer.Popups, new GlamourItemDetailWindow());
    }
}
