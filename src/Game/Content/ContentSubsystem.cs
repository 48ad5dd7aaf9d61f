/*
 * Lets go of loaded content and says what can be loaded. Reset empties the enemy, music, scene art
 * and equipment runtimes, and DefineAssets registers addresses with the makers of their assets.
 */
namespace Dunmere;

/// <summary>What is loaded when it is needed and let go afterwards.</summary>
public sealed class ContentSubsystem : Subsystem
{
    public override void Reset()
    {
        EnemyAddressableRuntime.ResetStatics();
        ArenaEnemyAddressableRuntime.ResetStatics();
        MusicAddressableRuntime.ResetStatics();
        SceneArtAddressableRuntime.ResetStatics();
        EquipmentArtRuntime.ResetStatics();
    }

    public override void DefineAssets()
    {
        MusicAddressableCatalog.DefineAssets();
        GearArt.Define();
        Assets.Define("icons", () => new SpriteAtlas("icons/"));
        Assets.Define("comics-atlas", () => new SpriteAtlas("comics/"));
        WaysideLight.DefineAssets();
        CitadelArt.DefineAssets();
        // Scenes outside the campaign get no manifest here. The scene of LevelFiveEquipmentArt
        // takes its manifest from CitadelArt, the others from WaysideLight.
        foreach (var scene in SceneArtAddressableCatalog.Scenes.Where(MenuManager.IsCampaignScene))
            Assets.Define(
                SceneArtAddressableCatalog.GetManifestAddress(scene),
                () => scene == LevelFiveEquipmentArt.SceneName ? CitadelArt.Manifest() : WaysideLight.Manifest(scene));
    }
}
