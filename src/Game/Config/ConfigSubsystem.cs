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

    /// <summary>
    /// The values that lie with the game. They hold until a service has answered, and for whatever it doesn't send. Of one that
    /// can't be read, the mistake is told, and the copy that was kept from before stays, and so does the service that it is from.
    /// </summary>
    public static RemoteConfigSettingsAsset ReadShippedSettings()
    {
        const string File = "settings/remote_config.json";
        var read = AssetFiles.ReadOrNone<RemoteConfigSettingsAsset>(File);
        var lastProvider = Prefs.GetString(DunmereRemoteConfigComposition.AppliedSourceKey);
        if (!RemoteConfigProviderRegistry.Global.Knows(lastProvider)) lastProvider = StaticRemoteConfigProvider.Id;
        var settings = read ?? new() { providerId = lastProvider };
        if (!RemoteConfigProviderRegistry.Global.Knows(settings.ProviderId))
        {
            AssetFiles.Report($"assets/{File}: providerId: There is no provider '{settings.ProviderId}'.");
            settings.providerId = lastProvider;
        }
        var kept = DunmereRemoteConfigComposition.TryReadCache(out var snapshot)
            ? DunmereRemoteConfigSchema.BuildDefaults(snapshot)
            : RemoteConfigDefaults.Empty;
        // Under a misspelt name a value is missing, and nobody can say which.
        var isWhole = read is not null
            && settings.Defaults.Concat(settings.StaticValues).All(entry => DunmereRemoteConfigCandidateValidator.Knows(entry.key));
        settings.staticValues =
        [
            .. isWhole ? [] : kept.Values.Select(value => new RemoteConfigEntry { key = value.Key, value = value.Value }),
            .. Serve("support_loot_config_json", ServedFiles.SupportLoot()),
            .. Serve("progression_offer_config_json", ServedFiles.BoardOffers()),
            .. Serve("direct_gear_offer_config_json", ServedFiles.ShopGear()),
            .. Serve("arena_config_json", ServedFiles.Dungeon()),
            .. Readable(settings.StaticValues, "staticValues"),
        ];
        settings.defaults = [.. Readable(settings.Defaults, "defaults"), .. settings.staticValues];
        return settings;

        IEnumerable<RemoteConfigEntry> Serve<T>(string key, T? document) where T : class =>
            document is null ? Kept(key) : [new() { key = key, value = Json.Write(document) }];

        IEnumerable<RemoteConfigEntry> Readable(IReadOnlyList<RemoteConfigEntry> entries, string field) => entries.SelectMany((entry, i) =>
        {
            if (DunmereRemoteConfigCandidateValidator.FindMistake(entry.key, entry.value) is not { } mistake) return [entry];
            AssetFiles.Report($"assets/{File}: {field}[{i}]: {entry.key}: {mistake}");
            return Kept(entry.key);
        });

        IEnumerable<RemoteConfigEntry> Kept(string key) => kept.TryGet(key, out var text) ? [new() { key = key, value = text }] : [];
    }

    public override void Reset()
    {
        Settings = null;
        RemoteConfigProviderRegistry.ResetGlobal();
        DunmereUpdatePresentation.ResetStatics();
    }

    /// <summary>Says which providers there are, before the platform chooses one of them.</summary>
    public override void DefineAssets()
    {
        FirebaseRemoteConfigProvider.Register();
        ByteBrewRemoteConfigProvider.Register();
    }

    public override void AddObjects(Scene scene)
    {
        Settings ??= ReadShippedSettings();
        _tuning = DunmereRemoteTuning.Authored(DunmereRemoteConfigSchema.Read(Settings.BuildDefaults()));
        var composition = new DunmereRemoteConfigComposition { settings = Settings };
        // What lies with the game waits for no network.
        if (composition.settings.ProviderId == StaticRemoteConfigProvider.Id) composition.initDelaySeconds = 0;
        scene.Add(new SceneObject("DunmereRemoteTuning") { Components = { _tuning } });
        scene.Add(new SceneObject("DunmereRemoteConfig") { Components = { composition } });
    }

    public override void AddObjectsAfterMenus(Scene scene)
    {
        scene.Add(new SceneObject("UpdatePresentation") { Components = { new DunmereUpdatePresentation { tuning = _tuning } } });
    }
}
