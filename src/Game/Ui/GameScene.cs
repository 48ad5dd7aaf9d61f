using vendrel;

namespace Dunmere;

/// <summary>The main scene: the rules, and all screens in the order in which they lie over each other.</summary>
public static class GameScene
{
    public const string Name = "Game";

    /// <summary>The cover lies over everything, also over what a battle brings.</summary>
    private const int CoverOrder = 1000;

    /// <summary>What was just won is told over every screen.</summary>
    private const int ToastOrder = 900;

    public static void Define(IReadOnlyList<Subsystem> subsystems) => Scenes.Define(Name, scene =>
    {
        scene.Add(new MistakeNotice());
        foreach (var subsystem in subsystems) subsystem.AddObjects(scene);
        var menus = Menus();
        foreach (var subsystem in subsystems) subsystem.AddScreens(menus.Get<MenuManager>()!);
        scene.Add(menus);
        foreach (var subsystem in subsystems) subsystem.AddObjectsAfterMenus(scene);
    });

    private static SceneObject Menus()
    {
        var screens = new List<SceneObject>();
        var shutter = new Shutter();
        // Those that are written further down lie over the others.
        var manager = new MenuManager
        {
            shutter = shutter,
            upgradeMenu = Add(new UpgraderMenu()),
            gameMenu = Add(new GameMenu()),
            startMenu = Add(new StartMenu()),
            comicsMenu = Add(new ComicsMenu(), reachesEdges: true),
            skillPopupMenu = Add(new SkillPopupMenu()),
            gearOfferMenu = Add(new GearOfferMenu()),
            spoilConfirmMenu = Add(new SpoilConfirmMenu()),
            skipMenu = Add(new SkipMenu()),
            questsMenu = Add(new ComingMenu("side_quests")),
            dailyRewardMenu = Add(new ComingMenu("side_daily")),
            tutorialSkillMenu = Add(new TutorialMenu("skill", "skills") { tutorialCount = 0 }),
            tutorialMagicMenu = Add(new TutorialMenu("magic", "cauldron") { tutorialCount = 1 }),
            tutorialLootMenu = Add(new TutorialMenu("loot", "chest") { tutorialCount = 2 }),
            freezeTutorialMenu = Add(new TutorialMenu("freeze", "freeze", foe: "boar") { tutorialCount = 4 }),
            arrowTutorialMenu = Add(new TutorialMenu("arrow", "bow", foe: "archer") { tutorialCount = 5 }),
            invincibleTutorialMenu = Add(new TutorialMenu("invincible", "invincible", foe: "grunt") { tutorialCount = 6 }),
            leechTutorialMenu = Add(new TutorialMenu("leech", "leech", foe: "hopper") { tutorialCount = 7 }),
            burnTutorialMenu = Add(new TutorialMenu("burn", "burn", foe: "bramble") { tutorialCount = 8 }),
            regenTutorialMenu = Add(new TutorialMenu("regen", "regen", foe: "wasp") { tutorialCount = 9 }),
            critTutorialMenu = Add(new TutorialMenu("crit", "crit", foe: "grunt") { tutorialCount = 10 }),
            busters1TutorialMenu = Add(new TutorialMenu("busters1", "xp") { recordTutorialProgress = false }),
            busters2TutorialMenu = Add(new TutorialMenu("busters2", "skills") { recordTutorialProgress = false }),
            busters3TutorialMenu = Add(new TutorialMenu("busters3", "armour") { recordTutorialProgress = false }),
            busters4TutorialMenu = Add(new TutorialMenu("busters4", "atk") { recordTutorialProgress = false }),
            busters5TutorialMenu = Add(new TutorialMenu("busters5", "hp") { recordTutorialProgress = false }),
            helmetTutorialMenu = Add(new TutorialMenu("helmet", "glamour") { recordTutorialProgress = false }),
            arenaTutorialMenu = Add(new TutorialMenu("arena", "stages") { recordTutorialProgress = false }),
            rebirthTutorialMenu = Add(new TutorialMenu("rebirth", "boost") { recordTutorialProgress = false }),
            prestigeUnlockTutorialMenu = Add(new TutorialMenu("prestige", "boost") { recordTutorialProgress = false }),
            rightSideMenu = Add(new RigthSideMenu()),
            settingsMenu = Add(new SettingsMenu()),
            gameSlots = Add(new MenuSaveSlots()),
            helpMenu = Add(new HelpMenu()),
            informMenu = Add(new InformMenu()),
            thanksMenu = Add(new ThanksMenu()),
            loseMenu = Add(new LoseMenu()),
            winMenu = Add(new WinMenu()),
            rewardMenu = Add(new RewardMenu()),
            updateMenu = Add(new UpdateMenu()),
            quitMenu = Add(new QuitMenu()),
        };
        return new SceneObject("Menus")
        {
            Components = { manager },
            Children =
            {
                screens,
                new Canvas("Toasts") { Order = ToastOrder, Components = { new RewardedPlate(), new LockedNote() } },
                new Canvas("Shutter") { Order = CoverOrder, KeepsSafeArea = false, BlocksInput = true, Components = { shutter } },
            },
        };

        // A layer of its own; what it shows is made when it opens for the first time.
        T Add<T>(T menu, bool reachesEdges = false) where T : Menu
        {
            screens.Add(new Canvas(typeof(T).Name) { Active = false, KeepsSafeArea = !reachesEdges, Components = { menu } });
            return menu;
        }
    }

    /// <summary>Holds the place of a screen that is being built, and only says so.</summary>
    private sealed class ComingMenu(string nameKey) : Menu
    {
        public override void Show() => LockedNote.Tell(nameKey);
    }
}
