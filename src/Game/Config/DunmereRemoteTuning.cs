namespace Dunmere;

/// <summary>
/// The one place where the game reads its remote configuration: clamped values, whole documents as text, and the
/// overrides of enemy strength. There is one from the first scene on, and it survives every reload.
/// </summary>
public sealed partial class DunmereRemoteTuning : Component
{
    private static DunmereRemoteTuning? _instance;

    public static DunmereRemoteTuning? instance => _instance.Alive();

    /// <summary>The holder of the first scene, with the values that hold until a service has answered.</summary>
    public static DunmereRemoteTuning Authored(RemoteConfigPayload shipped)
    {
        var tuning = AssetFiles.ReadOrDefault<DunmereRemoteTuning>("settings/remote_tuning.json");
        tuning.TakeValues(shipped);
        return tuning;
    }

    protected override void OnCreated()
    {
        if (instance is not null)
        {
            Object.Destroy();
            return;
        }
        _instance = this;
        RemoteConfigReady = false;
        RebuildEnemyStatOverrides();
        RebuildEnemyLevelStatOverrides();
        Scenes.Keep(Object);
    }

    public void ApplyConfig(RemoteConfigPayload? payload)
    {
        if (payload is null) return;
        TakeValues(payload);
        RebuildEnemyStatOverrides();
        RebuildEnemyLevelStatOverrides();
        DataManager.instance?.ApplyBoosterTimers(this);
        RemoteConfigReady = true;
        if (isVerbose) Log.Info("[DunmereRemoteTuning] Config applied");
    }
}
