using SkiaSharp;

namespace Engine;

/// <summary>The pixels of a drawing at one scale, as a part of a larger image.</summary>
internal sealed class Raster
{
    /// <summary>Empty pixels round the drawing, so that its edges stay smooth when it is turned.</summary>
    public const int Margin = 1;

    public required float Scale { get; init; }
    public required ImageHolder Holder { get; set; }
    public required SKRect Source { get; set; }

    /// <summary>Where the first pixel lies, from the upper left corner of the picture. Empty edges are not kept.</summary>
    public required SKPointI Corner { get; init; }

    /// <summary>The parts of a large raster that are not empty, from its first pixel; none when they would save little.</summary>
    public required SKRectI[]? Patches { get; init; }

    public bool Fits(float scale) => MathF.Abs(Scale - scale) < scale * 0.004f;
}

/// <summary>An image of one raster, or a sheet that holds many.</summary>
internal sealed class ImageHolder(SKImage? image, SKSurface? sheet, long bytes)
{
    private SKImage? _image = image;

    public SKImage Image => _image ??= sheet!.Snapshot();
    public long Bytes => bytes;
    public int LastUse { get; set; }
    public bool IsGone { get; private set; }

    /// <summary>Puts another image onto the sheet.</summary>
    public void Add(SKImage part, SKRect place)
    {
        // Drawing while a snapshot is alive would copy the whole sheet.
        _image?.Dispose();
        _image = null;
        sheet!.Canvas.DrawImage(part, place.Left, place.Top, SKSamplingOptions.Default, null);
    }

    public void Drop()
    {
        IsGone = true;
        _image?.Dispose();
        sheet?.Dispose();
    }
}

/// <summary>
/// Keeps the pixels of all drawings in the sizes at which they are shown. New ones are rasterised on the spot and moved
/// to a shared sheet at the end of the frame: a GPU draws many pictures from one sheet in a single go.
/// </summary>
internal static class Rasters
{
    private const int SheetSize = 1024;
    private const int Largest = 500;

    /// <summary>Only the newest sheets take more pictures, so that an old one goes with the screen that it was filled for.</summary>
    private const int OpenSheets = 2;

    /// <summary>What has been seen within so many frames stays, whatever it weighs.</summary>
    private const int RestingFrames = 120;

    /// <summary>Bytes that may be kept: what fills a screen some ten times, since that is what a scene needs.</summary>
    private static long Budget => Math.Max(32L << 20, 40L * Screen.Width * Screen.Height);

    /// <summary>Turned pictures are taken from pixels this much finer, which keeps their lines crisp.</summary>
    public const float TurnedDetail = 1.5f;

    private static readonly List<ImageHolder> Holders = [];
    private static readonly List<Raster> Loose = [];
    private static readonly List<(ImageHolder Sheet, SheetSpace Space)> Open = [];
    private static int _packed;

    /// <summary>The GPU that the frame is drawn with, or none when the CPU draws.</summary>
    public static GRContext? Gpu { get; private set; }

    public static int Frame { get; private set; } = 1;

    /// <summary>Set while the interface and the scenery are drawn: they rest on whole pixels. Everything else glides.</summary>
    public static bool SnapsToPixels { get; set; }

    public static long Bytes { get; private set; }

    /// <summary>The scale at which a drawing still fits into an image.</summary>
    public static float GreatestScale(Art art) => 4096 / (Math.Max(art.Size.Width, art.Size.Height) + 2 * art.Bleed);

    public static Raster Make(Art art, float scale)
    {
        var (wide, high) = (art.Size.Width + 2 * art.Bleed, art.Size.Height + 2 * art.Bleed);
        var width = Math.Max(1, (int)MathF.Ceiling(wide * scale - 0.01f)) + 2 * Raster.Margin;
        var height = Math.Max(1, (int)MathF.Ceiling(high * scale - 0.01f)) + 2 * Raster.Margin;
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var pixels = surface.PeekPixels();
        Rasteriser.Draw(art.Picture, scale, pixels, Raster.Margin);
        var kept = Coverage.Box(pixels, Raster.Margin);
        using var keptPixels = pixels.ExtractSubset(kept)!;
        var raster = new Raster
        {
            Scale = scale,
            Source = SKRect.Create(kept.Size),
            Corner = new SKPointI(kept.Left - Raster.Margin, kept.Top - Raster.Margin),
            Patches = Gpu is null ? null : Coverage.Patches(keptPixels),
            Holder = Hold(surface.Snapshot(kept), null, kept.Width * kept.Height * 4L),
        };
        if (Gpu is not null) Loose.Add(raster);
        return raster;
    }

    /// <summary>Moves what was new in this frame to the GPU, and drops what has not been seen for long when space is short.</summary>
    public static void EndFrame()
    {
        if (Loose.Count > 0)
        {
            Pack();
            _packed = Frame;
        }
        // What has been copied onto sheets stays with the GPU as well, unless it is told that nobody needs it.
        else if (_packed == Frame - 2) Gpu?.PurgeUnlockedResources(false);
        Frame++;
        while (Bytes > Budget && LongestUnseen() is { } holder && holder.LastUse < Frame - RestingFrames) Drop(holder);
    }

    /// <summary>Drops all that the last frames have not shown.</summary>
    public static void DropUnseen()
    {
        while (LongestUnseen() is { } holder && holder.LastUse < Frame - 2) Drop(holder);
        Gpu?.PurgeUnlockedResources(false);
    }

    /// <summary>Forgets all pixels: the scene is over, the window has another size, or the GPU another context.</summary>
    public static void Clear(GRContext? gpu)
    {
        while (Holders.Count > 0) Drop(Holders[^1]);
        Loose.Clear();
        Gpu?.PurgeUnlockedResources(false);
        Gpu = gpu;
    }

    private static ImageHolder? LongestUnseen()
    {
        ImageHolder? oldest = null;
        foreach (var holder in Holders)
            if (oldest is null || holder.LastUse < oldest.LastUse) oldest = holder;
        return oldest;
    }

    private static void Pack()
    {
        Loose.Sort(static (a, b) => b.Source.Height.CompareTo(a.Source.Height));
        foreach (var raster in Loose)
        {
            var loose = raster.Holder;
            if (loose.IsGone) continue;
            int width = (int)raster.Source.Width, height = (int)raster.Source.Height;
            if (width > Largest || height > Largest)
            {
                raster.Holder = Hold(loose.Image.ToTextureImage(Gpu), null, loose.Bytes);
            }
            else
            {
                (raster.Holder, raster.Source) = Place(width, height);
                raster.Holder.Add(loose.Image, raster.Source);
            }
            Drop(loose);
        }
        Loose.Clear();
    }

    /// <summary>Finds room on an open sheet, or opens a new one.</summary>
    private static (ImageHolder Sheet, SKRect Place) Place(int width, int height)
    {
        foreach (var (sheet, space) in Open)
            if (!sheet.IsGone && space.Take(width, height) is { } place) return (sheet, place);
        var surface = SKSurface.Create(Gpu, true, new SKImageInfo(SheetSize, SheetSize, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear();
        if (Open.Count == OpenSheets) Open.RemoveAt(0);
        Open.Add((Hold(null, surface, SheetSize * SheetSize * 4L), new SheetSpace(SheetSize)));
        return (Open[^1].Sheet, Open[^1].Space.Take(width, height)!.Value);
    }

    private static ImageHolder Hold(SKImage? image, SKSurface? sheet, long bytes)
    {
        var holder = new ImageHolder(image, sheet, bytes) { LastUse = Frame };
        Holders.Add(holder);
        Bytes += bytes;
        return holder;
    }

    private static void Drop(ImageHolder holder)
    {
        Holders.Remove(holder);
        Bytes -= holder.Bytes;
        holder.Drop();
    }
}
