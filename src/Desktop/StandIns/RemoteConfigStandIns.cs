using vendrel.bytebrew;
using vendrel.firebase;
using vendrel.remoteconfig;

namespace Dunmere.Desktop;

/// <summary>Remote configuration on a desktop: a template file in the player's data folder takes the service's place.</summary>
public static class RemoteConfigStandIns
{
    public const string TemplateFile = "remote_config.json";

    /// <summary>Provides the vendors' packages. Gives the game's settings, which choose the vendor that the file names while it is there.</summary>
    public static RemoteConfigSettingsAsset Install(string dataFolder)
    {
        var settings = GameStart.ReadRemoteConfigSettings();
        var path = Path.Combine(dataFolder, TemplateFile);
        var firebase = new LocalFirebase(path);
        FirebaseSdk.App = firebase;
        FirebaseSdk.RemoteConfig = firebase;
        ByteBrewSdk.RemoteConfig = new LocalByteBrew(path);
        if (!File.Exists(path)) return settings;
        var template = RemoteTemplate.ReadOrDefault(path);
        settings.ConfigureRuntime(
            template.provider, settings.FallbackToStatic, settings.StaticValueSource, settings.Defaults, settings.StaticValues,
            settings.Experiments, template.minimumFetchIntervalSeconds);
        return settings;
    }
}
