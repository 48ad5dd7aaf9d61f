using vendrel.remoteconfig;
using vendrel.remoteconfig.bytebrew;
using vendrel.remoteconfig.firebase;

namespace Dunmere;

/// <summary>Puts the game together before its first scene: static services in their first state, then what stands behind which address.</summary>
public static class GameStart
{
    /// <summary>Everything up to the loading of the main scene, which then runs the start by itself.</summary>
    /// <param name="remoteConfig">Which service the remote values come from; as shipped when the host names none.</param>
    public static void Run(RemoteConfigSettingsAsset? remoteConfig = null)
    {
        ResetStatics();
        RegisterProviders();
        DefineAssets();
        GameScene.Define(remoteConfig ?? ReadRemoteConfigSettings());
        SettingsMenuContent.DefineScene();
        HelpMenuContent.DefineScene();
        BattleScenes.Define();
        Scenes.Load(GameScene.Name);
    }

    public static void ResetStatics()
    {
        Logic.ResetRuntimeCaches();
        Logic.ResetTotals();
        CloudSaveExtrasRegistry.ResetStatics();
        DataManager.ResetStatics();
        MenuManager.ResetStatics();
        ContentLoadingPanel.ResetSequence();
        MenuPresentationGate.ResetRuntimeState();
        LootFx.ResetStatics();
        DunmereLanguagePresentation.ResetStatics();
        LocalizationFontRuntime.ResetStatics();
        EnemyAddressableRuntime.ResetStatics();
        MusicAddressableRuntime.ResetStatics();
        SceneArtAddressableRuntime.ResetStatics();
        EquipmentArtRuntime.ResetStatics();
        DunmereUpdatePresentation.ResetStatics();
        DunmereFirebaseStartup.ResetStatics();
    }

    /// <summary>As shipped. The support loot is served like a remote document, but written in a file of its own, where it can be read.</summary>
    public static RemoteConfigSettingsAsset ReadRemoteConfigSettings()
    {
        var settings = AssetFiles.ReadOrDefault<RemoteConfigSettingsAsset>("settings/remote_config.json");
        var supportLoot = Json.Write(AssetFiles.ReadOrDefault<SupportLootConfig>("settings/support_loot.json"));
        settings.staticValues = [new() { key = "support_loot_config_json", value = supportLoot }, .. settings.StaticValues];
        return settings;
    }

    /// <summary>Makes the adapters of the vendors known, each to its service.</summary>
    public static void RegisterProviders()
    {
        FirebaseRemoteConfigProvider.Register();
        ByteBrewRemoteConfigProvider.Register();
    }

    public static void DefineAssets()
    {
        // Without its file a font is still written: in what the system has.
        foreach (var font in Fonts.Names) Assets.Define(LocalizationFontConfig.AddressOf(font), () => Fonts.Find(font) ?? Fonts.Default);
        EnemyKinds.DefineAssets();
        MusicAddressableCatalog.DefineAssets();
        Assets.Define(DebugSaveSlotsConfig.Address, DebugSavePresets.Load);
        DefineSceneArt();
        GearArt.Define();
    }

    private static void DefineSceneArt()
    {
        Assets.Define("icons", () => new SpriteAtlas("icons/"));
        Assets.Define("comics-atlas", () => new SpriteAtlas("comics/"));
        foreach (var scene in SceneArtAddressableCatalog.Scenes)
            Assets.Define(SceneArtAddressableCatalog.GetManifestAddress(scene), () => new SceneArtAddressableManifest { sceneName = scene, atlasAddresses = ["icons"] });
    }
}
