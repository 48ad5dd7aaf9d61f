using SkiaSharp;

namespace Engine;

/// <summary>An image of one raster, or a sheet that holds many.</summary>
internal sealed class ImageHolder(SKImage image)
{
    public SKImage Image => image;
    public long Bytes { get; } = 4L * image.Width * image.Height;
    public int LastUse { get; set; }
    public bool IsGone { get; private set; }

    public void Drop()
    {
        IsGone = true;
        image.Dispose();
    }
}

/// <summary>
/// Keeps the pixels of all drawings in the sizes at which they are shown. New ones are rasterised on the spot and moved
/// to a shared sheet at the end of the frame: a GPU draws many pictures from one sheet in a single go.
/// </summary>
internal static class Rasters
{
    private const int Largest = 500;

    /// <summary>Only the newest sheets take more pictures, so that an old one goes with the screen that it was filled for.</summary>
    private const int OpenSheets = 2;

    /// <summary>What has been seen within so many frames stays beyond the budget, and within so few beyond the limit as well.</summary>
    private const int RestingFrames = 120, CurrentFrames = 2;

    private static long ScreenBytes => 4L * Math.Max(Screen.Width * Screen.Height, 1280 * 720);

    /// <summary>Bytes that may be kept: what most scenes need.</summary>
    private static long Budget => 6 * ScreenBytes;

    /// <summary>For whoever opens one screen after the other, each with large pictures of its own.</summary>
    private static long Limit => 8 * ScreenBytes;

    /// <summary>Turned pictures are taken from pixels this much finer, which keeps their lines crisp.</summary>
    public const float TurnedDetail = 1.5f;

    private static readonly List<ImageHolder> Holders = [];
    private static readonly List<Raster> Loose = [];
    private static readonly List<Sheet> Open = [];
    private static long _droppedBytes;

    /// <summary>The GPU that the frame is drawn with, or none when the CPU draws.</summary>
    public static GRContext? Gpu { get; private set; }

    public static int Frame { get; private set; } = 1;

    /// <summary>Set while the interface and the scenery are drawn: they rest on whole pixels. Everything else glides.</summary>
    public static bool SnapsToPixels { get; set; }

    /// <summary>Set while a world is drawn that comes nearer: its pictures don't settle on pixels of their size.</summary>
    public static bool KeepsSizes { get; set; }

    /// <summary>Worlds drawn since all pixels were forgotten.</summary>
    public static int Age { get; set; }

    public static long Bytes { get; private set; }

    /// <summary>The scale at which a drawing still fits into an image.</summary>
    public static float GreatestScale(Art art) => 4096 / (Math.Max(art.Size.Width, art.Size.Height) + 2 * art.Bleed);

    /// <summary>Several threads may be at it at once, while the frame waits for them.</summary>
    public static Raster Make(Art art, float scale, bool mayHideOthers)
    {
        var (wide, high) = (art.Size.Width + 2 * art.Bleed, art.Size.Height + 2 * art.Bleed);
        var width = Math.Max(1, (int)MathF.Ceiling(wide * scale - 0.01f)) + 2 * Raster.Margin;
        var height = Math.Max(1, (int)MathF.Ceiling(high * scale - 0.01f)) + 2 * Raster.Margin;
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var pixels = surface.PeekPixels();
        Rasteriser.Draw(art.Picture, scale, pixels, Raster.Margin);
        var kept = Coverage.Box(pixels, Raster.Margin);
        using var keptPixels = pixels.ExtractSubset(kept)!;
        var patches = Gpu is null ? null : Coverage.Patches(keptPixels);
        var solids = Gpu is not null && mayHideOthers ? Coverage.Solids(keptPixels) : [];
        var image = surface.Snapshot(kept);
        lock (Holders)
        {
            var raster = new Raster
            {
                Scale = scale,
                Source = SKRect.Create(kept.Size),
                Corner = new SKPointI(kept.Left - Raster.Margin, kept.Top - Raster.Margin),
                Patches = patches,
                Solids = solids,
                Holder = Hold(image),
            };
            if (Gpu is not null) Loose.Add(raster);
            return raster;
        }
    }

    /// <summary>Moves what was new in this frame to the GPU. For when the frame has been shown, and the driver has time.</summary>
    public static void Settle()
    {
        if (Loose.Count > 0) Pack();
        // What has been dropped or copied onto a sheet stays with the GPU, unless it is told that nobody needs it.
        if (_droppedBytes < ScreenBytes) return;
        Gpu?.PurgeUnlockedResources(false);
        (_droppedBytes, Handover.HasLeftovers) = (0, true);
    }

    /// <summary>Drops what has not been seen for long when space is short.</summary>
    public static void EndFrame()
    {
        Frame++;
        DropBeyond(Budget, RestingFrames);
        DropBeyond(Limit, CurrentFrames);
    }

    /// <summary>Drops all that the last frames have not shown, and the letters of all texts, which would else gather for ever.</summary>
    public static void DropUnseen()
    {
        DropBeyond(0, CurrentFrames);
        Gpu?.PurgeResources();
    }

    /// <summary>Forgets all pixels: the scene is over, the window has another size, or the GPU another context.</summary>
    public static void Clear(GRContext? gpu)
    {
        while (Holders.Count > 0) Drop(Holders[^1]);
        Loose.Clear();
        Gpu?.PurgeUnlockedResources(false);
        (Gpu, Age) = (gpu, 0);
    }

    private static void DropBeyond(long bytes, int unseenFrames)
    {
        while (Bytes > bytes && LongestUnseen() is { } holder && holder.LastUse < Frame - unseenFrames) Drop(holder);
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
            // Without memory on the GPU the pixels stay where they are, and are sent there for each frame.
            if (raster.Source.Width > Largest || raster.Source.Height > Largest)
            {
                if (loose.Image.ToTextureImage(Gpu) is not { } image) continue;
                raster.Holder = Hold(image);
            }
            else
            {
                if (Place(loose.Image) is not { } place) continue;
                (raster.Holder, raster.Source) = place;
            }
            Drop(loose);
        }
        Loose.Clear();
    }

    /// <summary>Puts an image onto an open sheet, or onto a new one if the driver gives it.</summary>
    private static (ImageHolder Sheet, SKRect Place)? Place(SKImage image)
    {
        using var pixels = image.PeekPixels();
        foreach (var sheet in Open)
            if (sheet.Add(pixels) is { } place) return (sheet.Holder, place);
        if (Sheet.Create(Gpu!, Hold) is not { } fresh) return null;
        if (Open.Count == OpenSheets) Open.RemoveAt(0);
        Open.Add(fresh);
        return (fresh.Holder, fresh.Add(pixels)!.Value);
    }

    private static ImageHolder Hold(SKImage image)
    {
        var holder = new ImageHolder(image) { LastUse = Frame };
        Holders.Add(holder);
        Bytes += holder.Bytes;
        return holder;
    }

    private static void Drop(ImageHolder holder)
    {
        Holders.Remove(holder);
        Bytes -= holder.Bytes;
        _droppedBytes += holder.Bytes;
        holder.Drop();
    }
}
