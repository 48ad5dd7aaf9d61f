using SkiaSharp;

namespace Engine;

public sealed partial class Art
{
    private static readonly SKColorFilter Dense =
        SKColorFilter.CreateColorMatrix([0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 6, 0]);

    private Dictionary<(SKColor, float, float), Art>? _glows;

    /// <summary>
    /// A light that follows the outline of this drawing, of the same size and place. <paramref name="spread"/> is the
    /// share of the width that shines fully.
    /// </summary>
    public Art Glow(SKColor colour, float width, float spread = 0.4f)
    {
        _glows ??= [];
        if (_glows.TryGetValue((colour, width, spread), out var glow)) return glow;
        return _glows[(colour, width, spread)] = DrawGlow(colour, width, spread);
    }

    private Art DrawGlow(SKColor colour, float width, float spread)
    {
        return Draw(Box, Bleed + width * 2, canvas =>
        {
            using var flat = SKColorFilter.CreateBlendMode(colour, SKBlendMode.SrcIn);
            // A blur made dense widens the outline, in a fraction of the time that dilating takes on the processor.
            using var thin = SKImageFilter.CreateBlur(width * spread * 0.8f, width * spread * 0.8f);
            using var wide = SKImageFilter.CreateColorFilter(Dense, thin);
            using var soft = SKImageFilter.CreateBlur(width / 2, width / 2, wide);
            using var paint = new SKPaint { ColorFilter = flat, ImageFilter = soft };
            using var cut = new SKPaint { BlendMode = SKBlendMode.DstOut };
            canvas.SaveLayer();
            canvas.SaveLayer(paint);
            ShowPicture(canvas, Box, null);
            canvas.Restore();
            ShowPicture(canvas, Box, cut);
            canvas.Restore();
        });
    }
}
