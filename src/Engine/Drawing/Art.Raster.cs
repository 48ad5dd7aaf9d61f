using SkiaSharp;

namespace Engine;

public sealed partial class Art
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    private static readonly SKSamplingOptions Exact = new(SKFilterMode.Nearest);

    private readonly List<Raster> _rasters = [];
    private float _wantedScale;
    private int _wantedFrame;

    /// <summary>For what comes in any size and is soon gone: the nearest pixels serve, where else each would get its own.</summary>
    internal void ShowInPassing(SKCanvas canvas, SKRect target, SKPaint? paint) => ShowRaster(canvas, target, paint, mayRest: false);

    internal Raster Rasterise(float scale, bool mayHideOthers)
    {
        _rasters.Add(Rasters.Make(this, scale, mayHideOthers));
        return _rasters[^1];
    }

    private void ShowRaster(SKCanvas canvas, SKRect target, SKPaint? paint, bool mayRest = true)
    {
        var matrix = canvas.TotalMatrix;
        float stretchX = target.Width / Size.Width, stretchY = target.Height / Size.Height;
        var isUpright = matrix is { SkewX: 0, SkewY: 0 };
        var wide = MathF.Sqrt(matrix.ScaleX * matrix.ScaleX + matrix.SkewY * matrix.SkewY) * MathF.Abs(stretchX);
        var high = MathF.Sqrt(matrix.ScaleY * matrix.ScaleY + matrix.SkewX * matrix.SkewX) * MathF.Abs(stretchY);
        // What is drawn out far in one direction, like a mist over the whole view, has nothing fine to show there.
        var scale = Math.Min(Math.Max(wide, high), 4 * Math.Min(wide, high));
        if (scale <= 0.001f || !float.IsFinite(scale)) return;

        var orders = canvas as RasterOrders;
        if (Find(scale, isUpright, mayRest, orders) is not { } raster || orders is not null) return;
        float left = target.Left - Bleed * stretchX, top = target.Top - Bleed * stretchY;
        var sampling = Smooth;
        if (Rasters.SnapsToPixels && isUpright && raster.Fits(scale))
        {
            // On whole pixels a resting picture is as sharp as it was rasterised.
            left = (MathF.Round(left * matrix.ScaleX + matrix.TransX) - matrix.TransX) / matrix.ScaleX;
            top = (MathF.Round(top * matrix.ScaleY + matrix.TransY) - matrix.TransY) / matrix.ScaleY;
            // Pixel on pixel there is nothing to mix, which is half the work where the processor draws.
            if (MathF.Abs(wide - high) < 0.0001f
                && MathF.Abs(raster.Scale / scale - 1) * MathF.Max(raster.Source.Width, raster.Source.Height) < 0.2f)
                sampling = Exact;
        }
        var x = stretchX / raster.Scale;
        var y = stretchY / raster.Scale;
        var place = SKRect.Create(left + raster.Corner.X * x, top + raster.Corner.Y * y, raster.Source.Width * x, raster.Source.Height * y);
        raster.Holder.LastUse = Rasters.Frame;
        if (canvas is SurveyCanvas)
        {
            if (isUpright && paint is null && canvas.IsClipRect) raster.TellWhatItCovers(canvas, place);
            return;
        }
        var drawn = raster.Draw(canvas, place, sampling, paint, isUpright);
        Handover.Count(drawn * wide * high / (raster.Scale * raster.Scale));
    }

    /// <summary>
    /// The pixels that suit a scale. Upright pictures rest on pixels of exactly their size; while one grows or shrinks,
    /// the nearest ones serve, until it has kept a size for a frame. Turned pictures are taken from larger pixels.
    /// </summary>
    private Raster? Find(float scale, bool isUpright, bool mayRest, RasterOrders? orders)
    {
        Raster? nearest = null;
        var difference = float.MaxValue;
        var ideal = Math.Min(isUpright ? scale : scale * Rasters.TurnedDetail, Rasters.GreatestScale(this)) / (1 << Quality.MipmapLimit);
        for (var i = _rasters.Count - 1; i >= 0; i--)
        {
            var raster = _rasters[i];
            if (raster.Holder.IsGone)
            {
                _rasters.RemoveAt(i);
                continue;
            }
            if (raster.Fits(ideal)) return raster;
            var apart = MathF.Abs(MathF.Log(raster.Scale / ideal));
            if (apart >= difference) continue;
            difference = apart;
            nearest = raster;
        }
        if (nearest is not null && difference < 0.5f && (Rasters.KeepsSizes || !mayRest || Serves(nearest))) return nearest;
        if (orders is null) return Rasterise(ideal, Rasters.SnapsToPixels);
        orders.Add(this, ideal);
        return null;

        bool Serves(Raster other)
        {
            if (!isUpright) return other.Scale > 0.8f * ideal;
            // What glides is smoothed anyway, and loses nothing by pixels that are finer than it needs.
            return (!Rasters.SnapsToPixels && other.Scale > 0.95f * ideal) || !HasSettled(scale);
        }
    }

    private bool HasSettled(float scale)
    {
        var isSame = MathF.Abs(_wantedScale - scale) < scale * 0.001f;
        if (isSame && _wantedFrame == Rasters.Frame - 1) return true;
        if (_wantedFrame != Rasters.Frame) (_wantedScale, _wantedFrame) = (scale, Rasters.Frame);
        return false;
    }
}
