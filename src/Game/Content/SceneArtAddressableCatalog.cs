namespace Dunmere;

/// <summary>Which scenes have art of their own, and where its manifest is found.</summary>
public static class SceneArtAddressableCatalog
{
    public static IReadOnlyList<string> Scenes { get; } = ["Level 1", "Level 2", "Level 3", "Level 4", "Level 5", "Arena"];

    /// <summary>Empty for a scene without art of its own.</summary>
    public static string GetManifestAddress(string? sceneName) =>
        sceneName is not null && Scenes.Contains(sceneName) ? "scene-art-context-" + sceneName : "";
}
