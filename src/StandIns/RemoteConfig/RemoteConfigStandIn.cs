using vendrel.bytebrew;
using vendrel.firebase;
using vendrel.remoteconfig;

namespace Dunmere.StandIns;

/// <summary>Remote configuration on a desktop: a template file in the player's data folder takes the service's place.</summary>
public sealed class RemoteConfigStandIn : Subsystem
{
    public const string TemplateFile = "remote_config.json";

    public override void Reset() => (FirebaseSdk.App, FirebaseSdk.RemoteConfig, ByteBrewSdk.RemoteConfig) = (null, null, null);

    public override void Install() => ConfigSubsystem.Settings = Provide(Platform.DataFolder);

    /// <summary>
    /// Provides the vendors' packages. Gives the game's settings, which choose the vendor that the file names while it is there.
    /// </summary>
    public static RemoteConfigSettingsAsset Provide(string dataFolder)
    {
        var settings = ConfigSubsystem.ReadShippedSettings();
        var path = Path.Combine(dataFolder, TemplateFile);
        var firebase = new LocalFirebase(path);
        FirebaseSdk.App = firebase;
        FirebaseSdk.RemoteConfig = firebase;
        ByteBrewSdk.RemoteConfig = new LocalByteBrew(path);
        if (!File.Exists(path)) return settings;
        var template = RemoteTemplate.ReadOrDefault(path);
        if (template.provider is not ("firebase" or "bytebrew" or "static"))
        {
            Tell($"{path}: provider: '{template.provider}' is none of firebase, bytebrew and static. The file is not used.");
            return settings;
        }
        List<RemoteConfigEntry> values = [];
        foreach (var (key, text) in template.Texts())
            if (DunmereRemoteConfigCandidateValidator.FindMistake(key, text) is { } mistake)
                Tell($"{path}: values: {key}: {mistake}");
            else if (template.provider == StaticRemoteConfigProvider.Id)
                values.Add(new() { key = key, value = text });
        settings.ConfigureRuntime(
            template.provider, settings.FallbackToStatic, settings.StaticValueSource, [.. settings.Defaults, .. values],
            [.. settings.StaticValues, .. values], settings.Experiments, template.minimumFetchIntervalSeconds);
        return settings;
    }

    /// <summary>What is found at the start stays until the next one.</summary>
    private static void Tell(string mistake)
    {
        Log.Warning(mistake);
        AssetFiles.Show(mistake, mistake);
    }
}
