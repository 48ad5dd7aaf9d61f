using SkiaSharp;

namespace Engine;

/// <summary>Everything that is drawn over the world: canvases with their widgets.</summary>
public static class Interface
{
    /// <summary>Draws all canvases of the loaded scenes. <paramref name="pixels"/> is the size of the window.</summary>
    public static void Draw(SKCanvas canvas, SKSize pixels) { }
}
