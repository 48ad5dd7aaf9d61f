using SkiaSharp;

namespace Dunmere;

/// <summary>Colours that run down over the whole width of the view: a sky, a mist. It keeps no pixels and has no seams.</summary>
/// <param name="stops">Heights in the 1920x1080 picture with their colours. An opaque first one goes on upwards.</param>
public sealed class Wash(params Stop[] stops) : Renderer
{
    private const float FarAbove = -8000;

    private readonly Shading _column = Shading.Down(stops[0].Colour.Alpha == 255 ? [(FarAbove, stops[0].Colour), .. stops] : stops);

    /// <summary>
    /// The calm band behind the fighters: it thickens towards their feet and hides where the backdrop ends. Where the way leads
    /// down it rises before farther layers, whose feet must not come out below it.
    /// </summary>
    public static Wash Mist(SKColor colour, float strength = 0.6f) =>
        new((420, colour.Fade(0)), (620, colour.Fade(strength * 0.6f)), (790, colour.Fade(strength)), (830, colour), (1120, colour));

    protected override void Draw(SKCanvas canvas, SKPaint? paint) => _column.ShowAcross(canvas);
}
