using SkiaSharp;

namespace Engine;

/// <summary>A drawing that is sharp at every size: an SVG file or a recipe in code.</summary>
public sealed partial class Art
{
    private static int _recording;

    public Art(SKPicture picture, SKSize size, SKPoint origin = default, float bleed = 0)
    {
        Picture = picture;
        Size = size;
        Origin = origin;
        Bleed = bleed;
    }

    public SKPicture Picture { get; }

    /// <summary>Size in the drawing's own pixels, those of the 1920x1080 reference.</summary>
    public SKSize Size { get; }

    /// <summary>How far the picture reaches over the size on all sides, so that outlines and shadows aren't cut.</summary>
    public float Bleed { get; }

    /// <summary>Where the drawing's own point 0, 0 lies, from its upper left corner.</summary>
    public SKPoint Origin { get; }

    /// <summary>What it covers round its own point 0, 0, without the bleed.</summary>
    public SKRect Box => SKRect.Create(-Origin.X, -Origin.Y, Size.Width, Size.Height);

    /// <summary>A drawing made by code.</summary>
    public static Art Draw(float width, float height, Action<SKCanvas> draw) => Draw(SKRect.Create(width, height), draw);

    /// <summary>A drawing made by code round its own point 0, 0: the foot of a house, the middle of an icon.</summary>
    public static Art Draw(SKRect bounds, Action<SKCanvas> draw) => Draw(bounds, 0, draw);

    public static Art Draw(SKRect bounds, float bleed, Action<SKCanvas> draw)
    {
        using var recorder = new SKPictureRecorder();
        // Within another picture this one may paint beyond its bounds. With a tree it knows how far, and isn't skipped in a band there.
        var spare = bleed + Math.Max(bounds.Width, bounds.Height) / 2;
        var room = SKRect.Inflate(SKRect.Create(bleed, bleed, bounds.Width, bounds.Height), spare, spare);
        var canvas = recorder.BeginRecording(room, useRTree: true);
        canvas.Translate(bleed - bounds.Left, bleed - bounds.Top);
        _recording++;
        try
        {
            draw(canvas);
        }
        finally
        {
            _recording--;
        }
        return new Art(recorder.EndRecording(), bounds.Size, new SKPoint(-bounds.Left, -bounds.Top), bleed);
    }

    /// <summary>Shows the drawing in its own size, with its point 0, 0 at the given place.</summary>
    public void Show(SKCanvas canvas, float x = 0, float y = 0, SKPaint? paint = null) =>
        Show(canvas, SKRect.Create(x - Origin.X, y - Origin.Y, Size.Width, Size.Height), paint);

    /// <summary>Fits the whole drawing into a rectangle of the canvas.</summary>
    public void Show(SKCanvas canvas, SKRect target, SKPaint? paint = null)
    {
        if (Size.Width <= 0 || Size.Height <= 0) return;
        if (_recording == 0) ShowRaster(canvas, target, paint);
        else ShowPicture(canvas, target, paint);
    }

    private void ShowPicture(SKCanvas canvas, SKRect target, SKPaint? paint)
    {
        var saved = canvas.Save();
        canvas.Translate(target.Left, target.Top);
        canvas.Scale(target.Width / Size.Width, target.Height / Size.Height);
        canvas.Translate(-Bleed, -Bleed);
        if (paint is not null) canvas.SaveLayer(SKRect.Create(Size.Width + 2 * Bleed, Size.Height + 2 * Bleed), paint);
        canvas.DrawPicture(Picture);
        canvas.RestoreToCount(saved);
    }
}
