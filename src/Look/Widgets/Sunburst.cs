/*
 * Fills the widget with a picture that is kept between frames and drawn anew only when the
 * widget's size has changed.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>The ground of screens that stand alone: violet rays from the middle, darker towards the edges.</summary>
public sealed class Sunburst : Widget
{
    private const int Rays = 16;

    private Art? _art;

    public Sunburst() => Anchor = Anchor.Stretch;

    protected override void OnDraw(SKCanvas canvas)
    {
        if (_art is null || _art.Size != RectSize) _art = Art.Draw(RectSize.Width, RectSize.Height, Draw);
        _art.Show(canvas);
    }

    private void Draw(SKCanvas canvas)
    {
        var (width, height) = (RectSize.Width, RectSize.Height);
        // Width plus height exceeds the diagonal, so the rays' outer ends lie beyond the picture's
        // edges.
        float x = width / 2, y = height * 0.46f, reach = width + height;
        var whole = Shape.Rectangle(0, 0, width, height);
        canvas.Fill(whole, Palette.Panel);
        for (var i = 0; i < Rays; i++)
        {
            // A ray takes half of its 22.5 degree step, a quarter to either side: ray 0 runs from
            // about -5.6 to 5.6 degrees, ray 1 from 16.9 to 28.1.
            var (sin, cos) = MathF.SinCos((i - 0.25f) * MathF.Tau / Rays);
            var (nextSin, nextCos) = MathF.SinCos((i + 0.25f) * MathF.Tau / Rays);
            canvas.Fill(Shape.Path($"M{x} {y}L{x + cos * reach} {y + sin * reach}L{x + nextCos * reach} {y + nextSin * reach}Z"),
                Palette.Edge, 0.22f);
        }
        canvas.Fill(whole, Fill.Round(0.75f, (0, Palette.Edge.Fade(0.5f)), (0.45f, Palette.Panel.Fade(0)), (1, Palette.Ink.Fade(0.85f))));
    }
}
