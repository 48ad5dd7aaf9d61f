using SkiaSharp;

namespace Engine;

/// <summary>
/// Light and air: colours that run between the corners of triangles. It keeps no pixels and, where the processor does the
/// graphics card's work, takes a fifth of the time of a picture or a gradient of its size.
/// </summary>
public sealed class Shading
{
    private const int Sectors = 32;

    /// <summary>Triangles have hard edges, so a ray runs out over so many pixels on either side.</summary>
    private const float Fringe = 3;

    private static readonly SKPaint Plain = new() { Color = SKColors.White };

    /// <summary>Not to mix with what lies below is half the work.</summary>
    private static readonly SKPaint Covering = new() { Color = SKColors.White, BlendMode = SKBlendMode.Src };

    private readonly SKVertices _triangles;
    private readonly bool _isOpaque;

    private Shading(IEnumerable<(SKPoint Place, SKColor Colour)[]> strips)
    {
        // A corner that is named twice joins two strips by triangles without an area.
        var corners = strips.SelectMany(strip => strip.Prepend(strip[0]).Append(strip[^1])).ToArray();
        _triangles = SKVertices.CreateCopy(SKVertexMode.TriangleStrip,
            [.. corners.Select(corner => corner.Place)], [.. corners.Select(corner => corner.Colour)]);
        _isOpaque = corners.All(corner => corner.Colour.Alpha == 255);
    }

    /// <summary>A column of the width 1; the stops are heights.</summary>
    public static Shading Down(params Stop[] stops) =>
        new([Strip(stops, stop => (new(0, stop.At), stop.Colour), stop => (new(1, stop.At), stop.Colour))]);

    /// <summary>A disc round the point 0, 0; the stops are shares of its radius.</summary>
    public static Shading Round(float radius, params Stop[] stops) => new(Enumerable.Range(0, Sectors).Select(i => Strip(FromMiddle(stops),
        stop => (Turned(stop.At * radius, 0, (float)i / Sectors), stop.Colour),
        stop => (Turned(stop.At * radius, 0, (float)((i + 1) % Sectors) / Sectors), stop.Colour))));

    /// <summary>Rays from the point 0, 0 that end so wide; the stops are shares of their reach.</summary>
    public static Shading Rays(int count, float reach, float width, params Stop[] stops)
    {
        return new(Enumerable.Range(0, count).SelectMany(i => new[] { Ray(i, -2, -1), Ray(i, -1, 1), Ray(i, 1, 2) }));

        // The edges of a ray are -1 and 1, those of its fringes -2 and 2.
        (SKPoint, SKColor)[] Ray(int i, int from, int to) => Strip(FromMiddle(stops), stop => On(i, from, stop), stop => On(i, to, stop));

        (SKPoint, SKColor) On(int i, int edge, Stop stop)
        {
            var isFringe = Math.Abs(edge) == 2;
            var aside = Math.Max(0, stop.At * width + (isFringe ? Fringe : -Fringe)) / 2;
            return (Turned(stop.At * reach, Math.Sign(edge) * aside, (float)i / count), isFringe ? stop.Colour.WithAlpha(0) : stop.Colour);
        }
    }

    /// <summary>Shows it with its point 0, 0 at a place.</summary>
    public void Show(SKCanvas canvas, float x = 0, float y = 0, float scale = 1, float degrees = 0) =>
        Show(canvas, SKMatrix.CreateRotationDegrees(degrees).PostConcat(SKMatrix.CreateScaleTranslation(scale, scale, x, y)));

    /// <summary>Draws a column out over the whole width of the view.</summary>
    public void ShowAcross(SKCanvas canvas)
    {
        var seen = canvas.LocalClipBounds;
        Show(canvas, SKMatrix.CreateScaleTranslation(seen.Width, 1, seen.Left, 0));
    }

    private void Show(SKCanvas canvas, in SKMatrix place)
    {
        if (canvas is SurveyCanvas) return;
        canvas.Save();
        canvas.Concat(place);
        canvas.DrawVertices(_triangles, SKBlendMode.Dst, _isOpaque ? Covering : Plain);
        canvas.Restore();
    }

    private static Stop[] FromMiddle(Stop[] stops) => stops[0].At > 0 ? [(0, stops[0].Colour), .. stops] : stops;

    private static (SKPoint, SKColor)[] Strip(Stop[] stops, Func<Stop, (SKPoint, SKColor)> left, Func<Stop, (SKPoint, SKColor)> right) =>
        [.. stops.SelectMany(stop => new[] { left(stop), right(stop) })];

    private static SKPoint Turned(float along, float aside, float turns) =>
        SKMatrix.CreateRotation(turns * MathF.Tau).MapPoint(along, aside);
}
