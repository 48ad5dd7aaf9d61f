using SkiaSharp;

namespace Engine;

public static partial class WorldPicture
{
    /// <summary>
    /// Writes a PNG file of the scenes as a screen of another size would show them: through these cameras, each over the one before,
    /// on a plain background.
    /// </summary>
    public static void Photograph(string path, SKSizeI size, IReadOnlyList<Camera> cameras, SKColor background, bool withInterface)
    {
        var (width, height, dpi, safeArea) = (Screen.Width, Screen.Height, Screen.Dpi, Screen.SafeArea);
        var info = new SKImageInfo(Math.Max(size.Width, 1), Math.Max(size.Height, 1), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = (Rasters.Gpu is { } gpu ? SKSurface.Create(gpu, budgeted: false, info) : SKSurface.Create(info))
            ?? throw new IOException($"There is no room for a picture of {size.Width} x {size.Height}.");
        try
        {
            Screen.Report(info.Width, info.Height);
            Interface.Update();
            surface.Canvas.Clear(background);
            foreach (var camera in cameras) DrawThrough(surface.Canvas, camera);
            if (withInterface) DrawInterface(surface.Canvas, cameras.Count > 0 ? cameras[^1] : null);
        }
        finally
        {
            Screen.Report(width, height, dpi, safeArea);
            Interface.Update();
        }
        using var drawn = surface.Snapshot();
        using var image = drawn.ToRasterImage();
        using var png = image.Encode(SKEncodedImageFormat.Png, 90);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, png.AsSpan());
    }
}
