using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>The common shape of some renderers, softened, in a small picture that is drawn anew only when it is asked to be.</summary>
public sealed class GroupSilhouette : Renderer
{
    /// <summary>Blurring is dear, and nobody sees a soft light lag by so little.</summary>
    private readonly SlowPicture _mask = new(1 / 24.0);

    private readonly SKPaint _soft = new();
    private (SKColor Colour, float Blur) _made;
    private SKRect _area;
    private bool _isStale;

    public Renderer[] Sources { get; set; } = [];
    public SKSizeI MaskSize { get; private set; }
    public SKColor MaskColour { get; set; } = SKColors.White;

    /// <summary>How far the shape runs out, in reference pixels.</summary>
    public float Softness { get; set; }

    public override SKRect LocalBounds => _area;

    /// <summary>What the sources that are switched on cover, in this object's reference pixels. Empty without any.</summary>
    public SKRect MeasureSources()
    {
        var all = SKRect.Empty;
        foreach (var source in Sources)
        {
            if (!source.IsActiveAndEnabled) continue;
            var one = PlaceOf(source).MapRect(source.ShownBounds);
            all = all.IsEmpty ? one : SKRect.Union(all, one);
        }
        return all;
    }

    /// <summary>Has the mask drawn anew when it is next needed.</summary>
    public void Render(SKRect area, SKSizeI size) => (_area, MaskSize, _isStale) = (area, size, true);

    public void DrawMask(SKCanvas canvas, SKRect target, SKPaint? paint)
    {
        RenewIfDue(canvas);
        _mask.Show(canvas, target, paint);
    }

    protected internal override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        RenewIfDue(canvas);
        _mask.Show(canvas, _mask.Area, paint);
    }

    protected internal override void OnDestroyed() => _mask.Dispose();

    private void RenewIfDue(SKCanvas like)
    {
        if (!_isStale || like is SKNoDrawCanvas || (!_mask.IsDue && _made.Colour == MaskColour)) return;
        _isStale = false;
        var canvas = _mask.Begin(like, _area, MaskSize);
        var toMask = canvas.TotalMatrix;
        Soften(MathF.Round(Softness * toMask.ScaleY));
        canvas.ResetMatrix();
        canvas.SaveLayer(_soft);
        foreach (var source in Sources)
        {
            if (!source.IsActiveAndEnabled) continue;
            canvas.SetMatrix(toMask.PreConcat(PlaceOf(source)));
            source.Draw(canvas, null);
        }
        canvas.Restore();
        _mask.End();
    }

    private void Soften(float blur)
    {
        if (_made == (MaskColour, blur)) return;
        _made = (MaskColour, blur);
        _soft.ImageFilter = SKImageFilter.CreateBlur(blur, blur);
        // Blurring leaves half of the cover at the edge; doubled, the light begins there in full.
        _soft.ColorFilter = SKColorFilter.CreateColorMatrix(
        [
            0, 0, 0, 0, MaskColour.Red / 255f,
            0, 0, 0, 0, MaskColour.Green / 255f,
            0, 0, 0, 0, MaskColour.Blue / 255f,
            0, 0, 0, 2, 0,
        ]);
    }

    private SKMatrix PlaceOf(Renderer source)
    {
        var toUnits = Matrix3x2.CreateScale(1 / Sprite.PixelsPerUnit, -1 / Sprite.PixelsPerUnit);
        Matrix3x2.Invert(toUnits * Object.WorldMatrix, out var toOwn);
        return (Matrix3x2.CreateScale(source.FlipX ? -1 : 1, source.FlipY ? -1 : 1) * toUnits * source.Object.WorldMatrix * toOwn).ToSkia();
    }
}
