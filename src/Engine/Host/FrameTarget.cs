using SkiaSharp;

namespace Engine;

/// <summary>Where the frames of a window are drawn, and how they get onto the screen.</summary>
internal abstract class FrameTarget : IDisposable
{
    /// <summary>Pixels of the picture for each pixel of the window.</summary>
    public float Scale { get; protected set; } = 1;

    public abstract SKCanvas Canvas { get; }

    /// <summary>Makes room for a window of that size. Everything drawn before is lost.</summary>
    public abstract void Resize(int width, int height);

    /// <summary>A place to draw on beside the window, by the same means.</summary>
    public virtual SKSurface CreateSurface(SKSizeI size) => SKSurface.Create(new SKImageInfo(size.Width, size.Height));

    /// <summary>Brings the frame onto the screen.</summary>
    public abstract void Show();

    /// <summary>A copy of what was drawn last.</summary>
    public abstract SKImage Snapshot();

    public abstract void Dispose();
}
