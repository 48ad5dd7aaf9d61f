namespace Dunmere;

/// <summary>What is saved, on the device and in the cloud.</summary>
public sealed class StateSubsystem : Subsystem
{
    /// <summary>The platform's game services, where it has any.</summary>
    public static IGameServicesClient? GameServices { get; set; }

    public override void Reset()
    {
        GameServices = null;
        ResetGuard.IsResetting = false;
        Logic.ResetRuntimeCaches();
        Logic.ResetTotals();
        Logic.ResetEvents();
        CloudSaveExtrasRegistry.ResetStatics();
        DebugSaveSlotsConfig.ResetSessionCache();
    }

    public override void DefineAssets() => Assets.Define(DebugSaveSlotsConfig.Address, DebugSavePresets.Load);

    public override void Install() => DebugSavePresets.Read();

    public override void AddObjects(Scene scene)
    {
        scene.Add(new SceneObject("SocialManager") { Components = { new SocialManager { client = GameServices } } });
    }
}
