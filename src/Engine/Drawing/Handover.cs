using SkiaSharp;

namespace Engine;

/// <summary>
/// Gives the driver a frame in portions. Left alone it would begin when the frame is complete; so it fills the pixels of
/// the first layers while the later ones are still being described.
/// </summary>
internal static class Handover
{
    /// <summary>In screens of pixels: small at first, to begin soon, then larger, since each waits for its slowest core.</summary>
    private const float FirstPortion = 0.2f, Growth = 3;

    /// <summary>More portions than the busiest frame has.</summary>
    private const int MostPortions = 12;

    private static readonly SKPaint Behind = new() { BlendMode = SKBlendMode.DstOver };
    private static float _waiting, _portion = FirstPortion;

    /// <summary>Images are gone of which the driver may not have let go.</summary>
    public static bool HasLeftovers { get; set; }

    /// <summary>A picture of so many pixels has been drawn.</summary>
    public static void Count(float pixels)
    {
        if (Rasters.Gpu is not { } gpu || (_waiting += pixels) < _portion * Screen.Width * Screen.Height) return;
        (_waiting, _portion) = (0, _portion * Growth);
        OpenGl.Begin(gpu);
    }

    /// <summary>
    /// A software driver has a row of places for the portions that wait, and each keeps its images until the next portion takes
    /// it. The last places are seldom taken: portions that draw nothing to be seen queue up behind the frame and clear them.
    /// </summary>
    public static void EndFrame(SKCanvas canvas)
    {
        (_waiting, _portion) = (0, FirstPortion);
        if (!HasLeftovers || Rasters.Gpu is not { } gpu) return;
        HasLeftovers = false;
        for (var i = 0; i < MostPortions; i++)
        {
            OpenGl.Begin(gpu);
            canvas.DrawRect(0, 0, 1, 1, Behind);
        }
    }
}
