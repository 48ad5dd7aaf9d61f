using vendrel;
using vendrel.links;
using vendrel.localization;
using vendrel.remoteconfig;

namespace Dunmere;

/// <summary>The main scene: the rules, and all screens in the order in which they lie over each other.</summary>
public static class GameScene
{
    public const string Name = "Game";

    /// <summary>The cover lies over everything, also over what a battle brings.</summary>
    private const int CoverOrder = 1000;

    /// <param name="remoteConfig">Which service the remote values come from.</param>
    public static void Define(RemoteConfigSettingsAsset remoteConfig) => Scenes.Define(Name, scene =>
    {
        scene.Add(DunmereLanguagePresentation.Create(new LocalizationSettingsAsset(
            LocalizationFiles.Load("texts", LocalizationConfig.English),
            AssetFiles.Read<LocalizationConfig>("settings/LocalizationConfig.json"))));
        // The economy and the screens read the remote values from their first callback on.
        var tuning = DunmereRemoteTuning.Authored();
        scene.Add(new SceneObject("DunmereRemoteTuning") { Components = { tuning } });
        scene.Add(new SceneObject("DunmereRemoteConfig") { Components = { new DunmereRemoteConfigComposition { settings = remoteConfig } } });
        scene.Add(new SceneObject("SocialManager") { Components = { new SocialManager() } });
        scene.Add(new SceneObject("DataManager") { Components = { DataManager.Authored() } });
        scene.Add(new SceneObject("Links") { Components = { new LinksController(AssetFiles.Read<LinksSettingsAsset>("settings/links.json")) } });
        scene.Add(Menus());
        scene.Add(new SceneObject("UpdatePresentation") { Components = { new DunmereUpdatePresentation { tuning = tuning } } });
    });

    private static SceneObject Menus()
    {
        var shutter = new Shutter();
        var manager = new MenuManager
        {
            shutter = shutter,
            upgradeMenu = new UpgraderMenu(), gameMenu = new GameMenu(), loseMenu = new LoseMenu(), winMenu = new WinMenu(), startMenu = new StartMenu(), comicsMenu = new ComicsMenu(),
            quitMenu = new ComingMenu(), skipMenu = new ComingMenu(), helpMenu = new ComingMenu(), questsMenu = new ComingMenu(),
            gameSlots = new MenuSaveSlots(),
            dailyRewardMenu = new ComingMenu(), freezeTutorialMenu = new ComingMenu(), arrowTutorialMenu = new ComingMenu(),
            invincibleTutorialMenu = new ComingMenu(), leechTutorialMenu = new ComingMenu(), burnTutorialMenu = new ComingMenu(),
            regenTutorialMenu = new ComingMenu(), critTutorialMenu = new ComingMenu(), updateMenu = new UpdateMenu(),
        };
        return new SceneObject("Menus")
        {
            Components = { manager },
            Children =
            {
                Screens(
                    manager.upgradeMenu, manager.gameMenu, manager.loseMenu, manager.winMenu, manager.startMenu, manager.comicsMenu, manager.helpMenu, manager.questsMenu,
                    manager.dailyRewardMenu, manager.freezeTutorialMenu, manager.arrowTutorialMenu, manager.invincibleTutorialMenu,
                    manager.leechTutorialMenu, manager.burnTutorialMenu, manager.regenTutorialMenu, manager.critTutorialMenu,
                    manager.gameSlots, manager.skipMenu, manager.updateMenu, manager.quitMenu),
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
