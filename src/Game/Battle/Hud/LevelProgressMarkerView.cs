using SkiaSharp;

namespace Dunmere;

/// <summary>A mark on the progress bar, which looks different once the hero has passed it.</summary>
public sealed class LevelProgressMarkerView : Component
{
    /// <summary>Shown in either state.</summary>
    public SceneObject? reachedObject, unreachedObject;

    /// <summary>Or one picture in two colours.</summary>
    public Image? singleImage;

    public SKColor reachedColor = SKColors.White, unreachedColor = SKColors.White;

    public void Configure(SceneObject? reached, SceneObject? unreached) => (reachedObject, unreachedObject) = (reached, unreached);

    public void SetReached(bool reached)
    {
        if (reachedObject is not null) reachedObject.Active = reached;
        if (unreachedObject is not null) unreachedObject.Active = !reached;
        if (reachedObject is null && unreachedObject is null && singleImage is not null)
            singleImage.Colour = reached ? reachedColor : unreachedColor;
    }
}
