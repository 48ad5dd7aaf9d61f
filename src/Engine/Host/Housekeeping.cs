using SkiaSharp;

namespace Engine;

/// <summary>
/// Gives memory back to the system after something large is done with. The runtime would keep it for later, and knows
/// nothing of the paths and pictures behind its small objects. That takes a frame or two, so it is done only when asked for.
/// </summary>
public static class Housekeeping
{
    private static bool _isWanted;

    /// <summary>For the end of this frame. A game without a window is not kept tidy.</summary>
    public static void Request() => _isWanted = true;

    internal static void RunIfWanted()
    {
        if (!_isWanted) return;
        _isWanted = false;
        Rasters.DropUnseen();
        ArtLibrary.Release();
        SKGraphics.PurgeResourceCache();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Task.Run(static () =>
        {
            GC.WaitForPendingFinalizers();
            NativeHeap.Trim();
        });
    }
}
