using SkiaSharp;

namespace Engine;

/// <summary>
/// Gives memory back to the system after something large is done with. The runtime would keep it for later, and knows
/// nothing of the paths and pictures behind its small objects. That takes a frame or two, so it waits for a change of scene.
/// A game without a window is not kept tidy.
/// </summary>
public static class Housekeeping
{
    private static bool _isWanted, _isSceneOver, _isBetweenScenes, _wasWorldHidden;

    internal static event Action? Releasing;

    /// <summary>For this frame, which also keeps no pixels but its own.</summary>
    public static void Request() => _isWanted = true;

    /// <summary>What was on the screen won't be seen again: all its pixels go before those of the next scene are made.</summary>
    public static void EndScene() => _isSceneOver = _isBetweenScenes = true;

    /// <summary>Has all caches of drawings let go of what they keep.</summary>
    public static void Release() => Releasing?.Invoke();

    /// <summary>Draws a frame, and tidies round it when that is due.</summary>
    internal static void Around(Action draw)
    {
        // When a screen that filled the window closes, the whole picture changes, and a long frame isn't seen either.
        var isDue = _isWanted || (_wasWorldHidden && !Interface.HidesWorld && !_isBetweenScenes);
        var dropsPixels = _isWanted;
        if (_isSceneOver) Rasters.Clear(Rasters.Gpu);
        (_isWanted, _isSceneOver, _isBetweenScenes, _wasWorldHidden) = (false, false, _isBetweenScenes && !isDue, Interface.HidesWorld);
        // What the frame draws, the caches take back before anything is collected.
        if (isDue) Release();
        draw();
        if (dropsPixels) Rasters.DropUnseen();
        if (isDue) Collect();
    }

    private static void Collect()
    {
        SKGraphics.PurgeAllCaches();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Task.Run(static () =>
        {
            GC.WaitForPendingFinalizers();
            NativeHeap.Trim();
        });
    }
}
