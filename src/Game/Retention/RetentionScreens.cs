namespace Dunmere;

/// <summary>The screens that bring the player back.</summary>
internal sealed class RetentionScreens : IScreenSet
{
    public void AddTo(ScreenStack screens, MenuManager menus)
    {
        menus.questsMenu = screens.Add(ScreenLayer.Popups, new ComingMenu("side_quests"));
        menus.dailyRewardMenu = screens.Add(ScreenLayer.Popups, new ComingMenu("side_daily"));
    }

    /// <summary>Holds the place of a screen that is being built, and only says so.</summary>
    private sealed class ComingMenu(string nameKey) : vendrel.Menu
    {
        public override void Show() => LockedNote.Tell(nameKey);
    }
}
