using SkiaSharp;

namespace Engine;

/// <summary>Turns a recorded picture into pixels. A large one is shared out among the cores, a band of rows at a time.</summary>
internal static class Rasteriser
{
    /// <summary>Each band goes through the whole picture, which pays only for so many pixels. The same on every machine.</summary>
    private const int BandPixels = 24 << 10, MostBands = 16;

    /// <summary>The picture begins within the margin, which stays empty.</summary>
    public static void Draw(SKPicture picture, float scale, SKPixmap pixels, int margin)
    {
        var (width, height) = (pixels.Width - 2 * margin, pixels.Height - 2 * margin);
        var bands = Math.Clamp(width * height / BandPixels, 1, MostBands);
        if (bands == 1) DrawBand(0);
        else Parallel.For(0, bands, DrawBand);

        void DrawBand(int band)
        {
            using var surface = SKSurface.Create(pixels);
            var canvas = surface.Canvas;
            canvas.Translate(margin, margin);
            canvas.ClipRect(new SKRectI(0, height * band / bands, width, height * (band + 1) / bands));
            canvas.Scale(scale);
            canvas.DrawPicture(picture);
        }
    }
}
