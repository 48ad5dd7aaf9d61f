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

    /// <summary>Some values are served like remote documents, but written in files of their own, where they can be read.</summary>
    public static RemoteConfigSettingsAsset ReadShippedSettings()
    {
        const string File = "settings/remote_config.json";
        var settings = AssetFiles.ReadOrDefault<RemoteConfigSettingsAsset>(File, static settings =>
        {
            if (!RemoteConfigProviderRegistry.Global.Knows(settings.ProviderId))
                throw new InvalidDataException($"assets/{File}: providerId: There is no provider '{settings.ProviderId}'.");
        });
        settings.staticValues =
        [
            new() { key = "support_loot_config_json", value = Served<SupportLootConfig>("support_loot") },
            new() { key = "progression_offer_config_json", value = Served<GearOfferRemoteConfig>("board_offers") },
            new() { key = "direct_gear_offer_config_json", value = Served<DirectGearOfferShopConfig>("shop_gear") },
            new() { key = "arena_config_json", value = Served<ArenaRemoteConfig>("dungeon") },
            .. settings.StaticValues,
        ];
        return settings;

        static string Served<T>(string file) where T : class, new() => Json.Write(AssetFiles.ReadOrDefault<T>($"settings/{file}.json"));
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
        // What lies with the game waits for no network: the first hub rolls its offers by these values.
        if (composition.settings.ProviderId == StaticRemoteConfigProvider.Id) composition.initDelaySeconds = 0;
        scene.Add(new SceneObject("DunmereRemoteTuning") { Components = { _tuning } });
        scene.Add(new SceneObject("DunmereRemoteConfig") { Components = { composition } });
    }

    public override void AddObjectsAfterMenus(Scene scene)
    {
        scene.Add(new SceneObject("UpdatePresentation") { Components = { new DunmereUpdatePresentation { tuning = _tuning } } });
    }
}
