namespace Dunmere;

/// <summary>The hub, and the popups of its skills and its loot.</summary>
internal sealed class HubScreens : IScreenSet
{
    public void AddTo(ScreenStack screens, MenuManager menus)
    {
        menus.upgradeMenu = screens.Add(ScreenLayer.Ground, new UpgraderMenu());
        menus.skillPopupMenu = screens.Add(ScreenLayer.Popups, new SkillPopupMenu());
        menus.gearOfferMenu = screens.Add(ScreenLayer.Popups, new GearOfferMenu());
        menus.spoilConfirmMenu = screens.Add(ScreenLayer.Popups, new SpoilConfirmMenu());
    }
}
