using SkiaSharp;

namespace Dunmere;

/// <summary>A red dot on the corner of a button: there is something to be had.</summary>
public sealed class NoteDot : Widget
{
    public NoteDot() => (Width, Height, Anchor, Offset, IgnoresInput) = (28, 28, Anchor.TopRight, new(20, -14), true);

    protected override void OnDraw(SKCanvas canvas) => Kit.Badge(canvas, new SKPoint(14, 14), 14);
}
