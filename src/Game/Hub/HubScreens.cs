/*
 * Creates the hub's screens, puts each on its layer of the stack and stores it in the menu
 * manager, through whose fields other code reaches it, as the gifts do with their popups; a field
 * is unset until this has run.
 */
namespace Dunmere;

/// <summary>The hub, its forge, and the popups of its pages.</summary>
internal sealed class HubScreens : IScreenSet
{
    public void AddTo(ScreenStack screens, MenuManager menus)
    {
        menus.upgradeMenu = screens.Add(ScreenLayer.Ground, new UpgraderMenu());
        menus.skillPopupMenu = screens.Add(ScreenLayer.Popups, new SkillPopupMenu());
        menus.gearOfferMenu = screens.Add(ScreenLayer.Popups, new GearOfferMenu());
        menus.spoilConfirmMenu = screens.Add(ScreenLayer.Popups, new SpoilConfirmMenu());
        menus.speedupMenu = screens.Add(ScreenLayer.Popups, new SpeedupMenu());
        menus.generateMagicPopup = screens.Add(ScreenLayer.Popups, new GenerateMagicPopup());
        menus.anvilGamblerMenu = screens.Add(ScreenLayer.Halls, new GamblerMenu(), reachesEdges: true);
    }
}
