using vendrel.links;

namespace Dunmere;

/// <summary>The frame around all screens: cover, side menu, settings and help.</summary>
public sealed class UiSubsystem : Subsystem
{
    private const string LinksFile = "settings/links.json";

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
        // Read again when a tester takes pictures, which is late for a mistake.
        AssetFiles.ReadOrNone<ScreenshotCaptureProfile>(ScreenshotCaptureProfile.File);
    }

    public override void AddObjects(Scene scene)
    {
        var links = AssetFiles.ReadOrDefault<LinksSettingsAsset>(LinksFile, CheckLinks);
        scene.Add(new SceneObject("Links") { Components = { new LinksController(links) } });
    }

    /// <summary>Tells of links that the game opens and the catalogue doesn't know. One without an address is left out on purpose.</summary>
    private static void CheckLinks(LinksSettingsAsset links)
    {
        foreach (var key in (string[])["store", "review", "privacy", "terms"])
            if (links.Catalog.Entries?.Any(entry => LinkEntry.NormalizeKey(entry?.Key) == key) is not true)
                AssetFiles.Report($"assets/{LinksFile}: catalog.Entries has no link with the Key '{key}'.");
    }
}
