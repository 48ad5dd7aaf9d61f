using vendrel.remoteconfig;
using vendrel.remoteconfig.bytebrew;
using vendrel.remoteconfig.firebase;

namespace Dunmere;

/// <summary>The remote values, which the economy and the screens read from their first callback on.</summary>
public sealed class ConfigSubsystem : Subsystem
{
    private DunmereRemoteTuning? _tuning;

    /// <summary>Which service the remote values come from; as shipped when the platform names none.</summary>
    public static RemoteConfigSettingsAsset? Settings { get; set; }

    /// <summary>The support loot is served like a remote document, but written in a file of its own, where it can be read.</summary>
    public static RemoteConfigSettingsAsset ReadShippedSettings()
    {
        var settings = AssetFiles.ReadOrDefault<RemoteConfigSettingsAsset>("settings/remote_config.json");
        var supportLoot = Json.Write(AssetFiles.ReadOrDefault<SupportLootConfig>("settings/support_loot.json"));
        settings.staticValues = [new() { key = "support_loot_config_json", value = supportLoot }, .. settings.StaticValues];
        return settings;
    }

    public override void Reset()
    {
        Settings = null;
        DunmereUpdatePresentation.ResetStatics();
    }

    public override void Install()
    {
        FirebaseRemoteConfigProvider.Register();
        ByteBrewRemoteConfigProvider.Register();
    }

    public override void AddObjects(Scene scene)
    {
        _tuning = DunmereRemoteTuning.Authored();
        var composition = new DunmereRemoteConfigComposition { settings = Settings ??= ReadShippedSettings() };
        scene.Add(new SceneObject("DunmereRemoteTuning") { Components = { _tuning } });
        scene.Add(new SceneObject("DunmereRemoteConfig") { Components = { composition } });
    }

    public override void AddObjectsAfterMenus(Scene scene)
    {
        scene.Add(new SceneObject("UpdatePresentation") { Components = { new DunmereUpdatePresentation { tuning = _tuning } } });
    }
}
