/*
 * Creates the four rebirth screens, puts each on its layer of the stack and keeps them in
 * MenuManager, where the perk tooltip finds rebirthMenu to show it.
 */
namespace Dunmere;

internal sealed class PrestigeScreens : IScreenSet
{
    public void AddTo(ScreenStack screens, MenuManager menus)
    {
        menus.prestigeMenu = screens.Add(ScreenLayer.Popups, new PrestigeMenu());
        menus.rebirthMenu = screens.Add(ScreenLayer.Popups, new PrestigeConfirmMenu());
        menus.rebirthTutorialMenu = screens.Add(ScreenLayer.Lessons, new RebirthTutorialMenu());
        menus.rebirthAnimationMenu = screens.Add(ScreenLayer.Rewards,
            new RebirthAnimationMenu { closeDelaySeconds = 3 }, reachesEdges: true);
    }
}
