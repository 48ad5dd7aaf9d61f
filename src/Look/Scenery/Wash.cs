using SkiaSharp;

namespace Dunmere;

/// <summary>Colours that run down over the whole width of the view: a sky, a mist. It keeps no pixels and has no seams.</summary>
public sealed class Wash : Renderer
{
    private readonly SKPaint _paint;
    private readonly float _top, _foot;

    /// <param name="stops">Heights in the 1920x1080 picture with their colours. An opaque first one goes on upwards.</param>
    public Wash(params Stop[] stops)
    {
        (_top, _foot) = (stops[0].At, stops[^1].At);
        SKColor[] colours = [.. stops.Select(stop => stop.Colour)];
        float[] places = [.. stops.Select(stop => (stop.At - _top) / (_foot - _top))];
        _paint = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new(0, _top), new(0, _foot), colours, places, SKShaderTileMode.Clamp),
        };
        if (colours[0].Alpha == 255) _top = float.MinValue;
    }

    /// <summary>The calm band behind the fighters: it thickens towards their feet and hides where the backdrop ends.</summary>
    public static Wash Mist(SKColor colour, float strength = 0.6f) =>
        new((420, colour.Fade(0)), (620, colour.Fade(strength * 0.6f)), (790, colour.Fade(strength)), (830, colour), (920, colour));

    protected override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        var seen = canvas.LocalClipBounds;
        canvas.DrawRect(seen with { Top = Math.Max(_top, seen.Top), Bottom = _foot }, _paint);
    }
}
