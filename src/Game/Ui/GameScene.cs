using vendrel;
using vendrel.localization;

namespace Dunmere;

/// <summary>The main scene: the rules, and all screens in the order in which they lie over each other.</summary>
public static class GameScene
{
    public const string Name = "Game";

    /// <summary>The cover lies over everything, also over what a battle brings.</summary>
    private const int CoverOrder = 1000;

    public static void Define() => Scenes.Define(Name, scene =>
    {
        scene.Add(DunmereLanguagePresentation.Create(new LocalizationSettingsAsset(
            LocalizationFiles.Load("texts", LocalizationConfig.English),
            AssetFiles.Read<LocalizationConfig>("settings/LocalizationConfig.json"))));
        scene.Add(new SceneObject("DunmereRemoteTuning") { Components = { new DunmereRemoteTuning() } });
        scene.Add(new SceneObject("SocialManager") { Components = { new SocialManager() } });
        scene.Add(new SceneObject("DataManager") { Components = { new DataManager() } });
        scene.Add(Menus());
    });

    private static SceneObject Menus()
    {
        var shutter = new Shutter();
        var manager = new MenuManager
        {
            shutter = shutter,
            upgradeMenu = new UpgraderMenu(), gameMenu = new GameMenu(), loseMenu = new ComingMenu(), startMenu = new StartMenu(),
            quitMenu = new ComingMenu(), skipMenu = new ComingMenu(), helpMenu = new ComingMenu(), questsMenu = new ComingMenu(),
            dailyRewardMenu = new ComingMenu(), freezeTutorialMenu = new ComingMenu(), arrowTutorialMenu = new ComingMenu(),
            invincibleTutorialMenu = new ComingMenu(), leechTutorialMenu = new ComingMenu(), burnTutorialMenu = new ComingMenu(),
            regenTutorialMenu = new ComingMenu(), critTutorialMenu = new ComingMenu(),
        };
        return new SceneObject("Menus")
        {
            Components = { manager },
            Children =
            {
                Screens(
                    manager.upgradeMenu, manager.gameMenu, manager.loseMenu, manager.startMenu, manager.helpMenu, manager.questsMenu,
                    manager.dailyRewardMenu, manager.freezeTutorialMenu, manager.arrowTutorialMenu, manager.invincibleTutorialMenu,
                    manager.leechTutorialMenu, manager.burnTutorialMenu, manager.regenTutorialMenu, manager.critTutorialMenu,
                    manager.skipMenu, manager.quitMenu),
                new Canvas("Shutter") { Order = CoverOrder, KeepsSafeArea = false, BlocksInput = true, Components = { shutter } },
            },
        };
    }

    /// <summary>A layer for each screen. What it shows is made when it opens for the first time.</summary>
    private static IEnumerable<SceneObject> Screens(params IEnumerable<Menu> menus) =>
        menus.Select(menu => new Canvas(menu.GetType().Name) { Active = false, Components = { menu } });

    /// <summary>Holds the place of a screen that is being built.</summary>
    private sealed class ComingMenu : Menu;
}
