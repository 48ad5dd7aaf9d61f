using SkiaSharp;

namespace Dunmere;

/// <summary>The light round a sun or a moon, at a place of the 1920x1080 picture.</summary>
/// <param name="stops">Shares of the radius with their colours.</param>
public sealed class Glare(float x, float y, float radius, params Stop[] stops) : Renderer
{
    private readonly Shading _light = Shading.Round(radius, stops);

    protected override void Draw(SKCanvas canvas, SKPaint? paint) => _light.Show(canvas, x, y);
}
