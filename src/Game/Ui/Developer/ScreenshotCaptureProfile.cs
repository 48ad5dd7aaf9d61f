using SkiaSharp;

namespace Dunmere;

public enum MultiCameraOutputMode { Combined, SeparateFiles }

/// <summary>Which promotional pictures are taken, and where they go.</summary>
public sealed class ScreenshotCaptureProfile
{
    public const string File = "settings/screenshots.json";

    /// <summary>In the data folder.</summary>
    public string outputFolder = "PromoShots";

    public string filePrefix = "screenshot";
    public bool appendTimestamp = true;

    /// <summary>As "#RRGGBB".</summary>
    public string backgroundColor = "#000000";

    public MultiCameraOutputMode multiCameraOutputMode;
    public List<ScreenshotSizePreset> sizes = [];

    internal SKColor Background => SKColor.TryParse(backgroundColor, out var colour) ? colour : SKColors.Black;
}

public sealed class ScreenshotSizePreset
{
    /// <summary>Also the name of its folder.</summary>
    public string id = "iphone_landscape";

    public int width = 2796;
    public int height = 1290;
}

/// <summary>A scene's wishes for its pictures.</summary>
public sealed class ScreenshotSceneHelper : Component
{
    public Camera? preferredCamera;
    public SceneObject[] objectsToHideDuringCapture = [];
}
