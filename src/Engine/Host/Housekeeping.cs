using SkiaSharp;

namespace Engine;

/// <summary>
/// Gives memory back to the system after something large is done with. The runtime would keep it for later, and knows
/// nothing of the paths and pictures behind its small objects. That takes a frame or two, so it is done only when asked for.
/// A game without a window is not kept tidy.
/// </summary>
public static class Housekeeping
{
    private static bool _isWanted, _isSceneOver;

    internal static event Action? Releasing;

    /// <summary>For this frame.</summary>
    public static void Request() => _isWanted = true;

    /// <summary>What was on the screen won't be seen again: all its pixels go before those of the next scene are made.</summary>
    public static void EndScene() => _isSceneOver = true;

    /// <summary>Has all caches of drawings let go of what they keep.</summary>
    public static void Release() => Releasing?.Invoke();

    internal static void BeforeDrawing()
    {
        if (_isSceneOver) Rasters.Clear(Rasters.Gpu);
        _isSceneOver = false;
        // What the frame draws, the caches take back before anything is collected.
        if (_isWanted) Release();
    }

    internal static void AfterDrawing()
    {
        LibraryPages.GiveBackCompiler();
        if (!_isWanted) return;
        _isWanted = false;
        Rasters.DropUnseen();
        SKGraphics.PurgeResourceCache();
        LibraryPages.GiveBackAll();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Task.Run(static () =>
        {
            GC.WaitForPendingFinalizers();
            NativeHeap.Trim();
        });
    }
}
