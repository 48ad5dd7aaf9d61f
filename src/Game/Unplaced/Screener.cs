using SkiaSharp;

namespace Dunmere;

/// <summary>
/// Takes the picture of the camera beside it when F9 is pressed. It sets the time scale in every frame, so it belongs in no scene
/// of the game.
/// </summary>
public sealed class Screener : Component
{
    public bool pause;

    /// <summary>The size of the picture.</summary>
    public SKSizeI targetTexture = new(1920, 1080);

    public string screenName = "image";

    protected override void OnLateFrame()
    {
        if (Input.WentDown(Key.F9) && Get<Camera>() is { } camera)
        {
            var path = Path.Combine(Platform.DataFolder, "Textures", "Rendered", screenName + ".png");
            WorldPicture.Photograph(path, targetTexture, [camera], camera.ClearColour ?? SKColors.Transparent, withInterface: false);
        }
        Clock.TimeScale = pause ? 0 : 1;
    }
}
