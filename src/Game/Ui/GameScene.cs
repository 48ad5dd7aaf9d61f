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
        scene.Add(Menus());
        foreach (var subsystem in subsystems) subsystem.AddObjectsAfterMenus(scene);
    });

    private static SceneObject Menus()
    {
        var shutter = new Shutter();
        var manager = new MenuManager { shutter = shutter };
        manager.Screens.Gather(manager);
        return new SceneObject("Menus")
        {
            Components = { manager },
            Children =
            {
                manager.Screens.BuildLayers(),
                new Canvas("Toasts") { Order = ToastOrder, Components = { new RewardedPlate() } },
                new Canvas("Shutter") { Order = CoverOrder, KeepsSafeArea = false, BlocksInput = true, Components = { shutter } },
                new Canvas("Warnings")
                {
                    Order = CoverOrder + 1,
                    Children =
                    {
                        new Column
                        {
                            Anchor = Anchor.TopCenter, Margin = 28, Gap = 12, Components = { new SaveWarning(), new Excuse() },
                        },
                    },
                },
            },
        };
    }
}
