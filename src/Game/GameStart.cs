namespace Dunmere;

/// <summary>Puts the game together before its first scene.</summary>
public static class GameStart
{
    /// <summary>In the order in which their objects are created: each may rely on those above it.</summary>
    public static IReadOnlyList<Subsystem> Subsystems { get; } =
    [
        new LanguageSubsystem(),
        new ConfigSubsystem(),
        new StateSubsystem(),
        new AnalyticsSubsystem(),
        new ContentSubsystem(),
        new EconomySubsystem(),
        new UiSubsystem(),
        new AdsSubsystem(),
        new StoreSubsystem(),
        new BattleSubsystem(),
        new HubSubsystem(),
        new PrestigeSubsystem(),
        new LootSubsystem(),
        new GlamourSubsystem(),
        new RetentionSubsystem(),
    ];

    /// <summary>Everything up to the loading of the main scene, which then runs the start by itself.</summary>
    /// <param name="platform">What provides the services of the device; it takes each step before the game does.</param>
    public static void Run(params IEnumerable<Subsystem> platform)
    {
        Subsystem[] all = [.. platform, .. Subsystems];
        foreach (var subsystem in all) subsystem.Reset();
        foreach (var subsystem in all) subsystem.DefineAssets();
        foreach (var subsystem in all) subsystem.Install();
        GameScene.Define(all);
        Scenes.Load(GameScene.Name);
    }

    public static void ResetStatics()
    {
        foreach (var subsystem in Subsystems) subsystem.Reset();
    }

    public static void DefineAssets()
    {
        foreach (var subsystem in Subsystems) subsystem.DefineAssets();
    }
}
