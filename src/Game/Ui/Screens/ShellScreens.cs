/*
 * Registers the screens around the game with the stack and hands each to its field in MenuManager.
 * Add puts each on an inactive canvas of its own. The layer decides first what covers what, and
 * within a layer the order of these lines does.
 */
namespace Dunmere;

/// <summary>The screens around the game: the story, the menu at the side and the small questions.</summary>
internal sealed class ShellScreens : IScreenSet
{
    public void AddTo(ScreenStack screens, MenuManager menus)
    {
        menus.startMenu = screens.Add(ScreenLayer.Story, new StartMenu());
        menus.comicsMenu = screens.Add(ScreenLayer.Story, new ComicsMenu(), reachesEdges: true);
        menus.skipMenu = screens.Add(ScreenLayer.Story, new SkipMenu());
        // Comes first in its layer so that the screens added after it lie over it.
        menus.rightSideMenu = screens.Add(ScreenLayer.SideMenu, new RigthSideMenu());
        menus.settingsMenu = screens.Add(ScreenLayer.SideMenu, new SettingsMenu());
        menus.gameSlots = screens.Add(ScreenLayer.SideMenu, new MenuSaveSlots());
        menus.helpMenu = screens.Add(ScreenLayer.SideMenu, new HelpMenu());
        menus.informMenu = screens.Add(ScreenLayer.SideMenu, new InformMenu());
        menus.debugMenu = screens.Add(ScreenLayer.SideMenu, new DebugPlate());
        menus.questDebugMenu = screens.Add(ScreenLayer.SideMenu, new QuestDebugPlate());
        menus.thanksMenu = screens.Add(ScreenLayer.Rewards, new ThanksMenu());
        menus.updateMenu = screens.Add(ScreenLayer.System, new UpdateMenu());
        // Lies over the update question, and so over the other screens added here.
        menus.quitMenu = screens.Add(ScreenLayer.System, new QuitMenu());
    }
}
