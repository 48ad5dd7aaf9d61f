using SkiaSharp;

namespace Dunmere;

/// <summary>The flat shape of a thing that is missing, in the dent where it belongs.</summary>
public sealed class Silhouette(string icon) : Widget
{
    private static readonly SKPaint Flat = new()
    {
        ColorFilter = SKColorFilter.CreateBlendMode(Palette.Inset.Mix(Palette.Edge, 0.42f), SKBlendMode.SrcIn),
    };

    private readonly Sprite _shape = Icons.Get(icon);

    protected override void OnDraw(SKCanvas canvas) => _shape.Draw(canvas, SKRect.Create(RectSize).AspectFit(_shape.Art.Size), Flat);
}
