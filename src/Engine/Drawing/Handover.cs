namespace Engine;

/// <summary>
/// Gives the driver a frame in portions. Left alone it would begin when the frame is complete; so it fills the pixels of
/// the first layers while the later ones are still being described.
/// </summary>
internal static class Handover
{
    /// <summary>A portion, as a share of the screen's pixels. Smaller ones cost more in waking the driver than they gain.</summary>
    private const float Portion = 1.5f;

    private static float _waiting;

    /// <summary>A picture of so many pixels has been drawn.</summary>
    public static void Count(float pixels)
    {
        if (Rasters.Gpu is not { } gpu || (_waiting += pixels) < Portion * Screen.Width * Screen.Height) return;
        _waiting = 0;
        OpenGl.Begin(gpu);
    }

    public static void EndFrame() => _waiting = 0;
}
