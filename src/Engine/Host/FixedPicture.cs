using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A picture that keeps its size whatever the window's is: drawn off the screen, and shown as large as it fits.</summary>
internal sealed class FixedPicture(SKSizeI size) : IDisposable
{
    private SKSurface? _surface;
    private SKRect _place;

    public SKSizeI Size => size;

    /// <summary>After the target has got another size, in pixels.</summary>
    public void Fit(FrameTarget target, SKSize room)
    {
        _surface ??= target.CreateSurface(size);
        _place = SKRect.Create(room).AspectFit(size);
    }

    /// <summary>The pixel of this picture that a pixel of the target shows.</summary>
    public Vector2 PixelAt(Vector2 shown) => (shown - new Vector2(_place.Left, _place.Top)) * size.Width / _place.Width;

    public void Draw(SKCanvas onto)
    {
        WorldPicture.DrawFrame(_surface!.Canvas);
        using var image = _surface.Snapshot();
        onto.Clear(SKColors.Black);
        onto.DrawImage(image, _place, new SKSamplingOptions(SKFilterMode.Linear));
    }

    public void Dispose() => _surface?.Dispose();
}
