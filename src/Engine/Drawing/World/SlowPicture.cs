using SkiaSharp;

namespace Engine;

/// <summary>
/// A picture that is drawn beside the screen, and shown for several frames before it is drawn again. A software driver
/// stops all other work for such a detour.
/// </summary>
/// <param name="life">Seconds for which it serves.</param>
internal sealed class SlowPicture(double life) : IDisposable
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private SKSurface? _surface;
    private SKImage? _image;
    private GRContext? _gpu;
    private double _drawnAt;

    public bool IsDue => _image is null || _gpu != Rasters.Gpu || Clock.RealTime - _drawnAt >= life;

    /// <summary>What it shows, in the space of its owner.</summary>
    public SKRect Area { get; private set; }

    /// <summary>An empty canvas of so many pixels that counts in the owner's space. It is drawn by the same means as the other.</summary>
    public SKCanvas Begin(SKCanvas like, SKRect area, SKSizeI size)
    {
        if (_image?.Info.Size != size || _gpu != Rasters.Gpu) Dispose();
        _image?.Dispose();
        (_image, _gpu, _drawnAt, Area) = (null, Rasters.Gpu, Clock.RealTime, area);
        var info = new SKImageInfo(size.Width, size.Height);
        _surface ??= like.Context is { } gpu ? SKSurface.Create(gpu, budgeted: true, info) : SKSurface.Create(info);
        var canvas = _surface.Canvas;
        canvas.Clear();
        canvas.ResetMatrix();
        canvas.Scale(size.Width / area.Width, size.Height / area.Height);
        canvas.Translate(-area.Left, -area.Top);
        return canvas;
    }

    public void End() => _image = _surface!.Snapshot();

    public void Show(SKCanvas canvas, SKRect target, SKPaint? paint = null)
    {
        if (_image is not null) canvas.DrawImage(_image, target, Smooth, paint);
    }

    public void Dispose()
    {
        _image?.Dispose();
        _surface?.Dispose();
        (_image, _surface) = (null, null);
    }
}
