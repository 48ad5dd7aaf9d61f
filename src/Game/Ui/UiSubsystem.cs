using vendrel.links;

namespace Dunmere;

/// <summary>The frame around all screens: cover, side menu, settings and help.</summary>
public sealed class UiSubsystem : Subsystem
{
    public override void Reset()
    {
        MenuManager.ResetStatics();
        ContentLoadingPanel.ResetSequence();
        MenuPresentationGate.ResetRuntimeState();
    }

    public override void Install()
    {
        SettingsMenuContent.DefineScene();
        HelpMenuContent.DefineScene();
    }

    public override void AddObjects(Scene scene)
    {
        var links = AssetFiles.ReadOrDefault<LinksSettingsAsset>("settings/links.json");
        scene.Add(new SceneObject("Links") { Components = { new LinksController(links) } });
    }
}
