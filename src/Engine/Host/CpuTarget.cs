/*
 * Skia and SDL share one block of pixels here: drawing goes through the canvas into the bitmap,
 * and Show enlarges the SDL surface that lies over the same memory. Resize makes all three
 * objects, so it has to come before Canvas, Show or Snapshot.
 */
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Draws without OpenGL: a smaller picture, enlarged onto the window.</summary>
internal sealed unsafe class CpuTarget(SDL_Window* window) : FrameTarget
{
    private const int GreatestHeight = 540;

    private SKBitmap? _bitmap;
    private SKCanvas? _canvas;
    private SDL_Surface* _picture;

    public override SKCanvas Canvas => _canvas!;

    public override void Resize(int width, int height)
    {
        Free();
        // A window of 1920 x 1080 gives 0.5 and a picture of 960 x 540; one 400 high keeps 1.
        Scale = Math.Min(1, (float)GreatestHeight / height);
        var info = new SKImageInfo((int)MathF.Round(width * Scale),
            (int)MathF.Round(height * Scale), SKColorType.Bgra8888, SKAlphaType.Premul);
        _bitmap = new SKBitmap(info);
        _canvas = new SKCanvas(_bitmap);
        // The surface borrows the bitmap's memory, so Free destroys it before the bitmap.
        _picture = SDL_CreateSurfaceFrom(info.Width, info.Height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888,
            _bitmap.GetPixels(), _bitmap.RowBytes);
    }

    public override void Show()
    {
        // The window's surface is another one after each change of its size.
        var screen = SDL_GetWindowSurface(window);
        if (screen is null) return;
        SDL_BlitSurfaceScaled(_picture, null, screen, null, SDL_ScaleMode.SDL_SCALEMODE_LINEAR);
        SDL_UpdateWindowSurface(window);
    }

    public override SKImage Snapshot() => SKImage.FromBitmap(_bitmap);

    public override void Dispose() => Free();

    private void Free()
    {
        if (_picture is not null) SDL_DestroySurface(_picture);
        _picture = null;
        _canvas?.Dispose();
        _bitmap?.Dispose();
    }
}
