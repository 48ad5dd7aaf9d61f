namespace Engine;

/// <summary>How much work the picture may take.</summary>
public static class Quality
{
    /// <summary>Frames in a second, where <see cref="VSyncCount"/> is 0.</summary>
    public static int TargetFrameRate { get; set; } = 60;

    /// <summary>Pictures of the screen to a frame; 0 leaves the pace to <see cref="TargetFrameRate"/>.</summary>
    public static int VSyncCount { get; set; } = 1;

    /// <summary>Only every so many frames are drawn.</summary>
    public static int RenderFrameInterval { get; set; } = 1;

    /// <summary>How often the sides of a drawing's pixels are halved.</summary>
    public static int MipmapLimit { get; set; }

    public static double FrameSeconds(double refreshRate) => VSyncCount > 0 ? VSyncCount / refreshRate : 1.0 / TargetFrameRate;

    internal static void Reset() => (TargetFrameRate, VSyncCount, RenderFrameInterval, MipmapLimit) = (60, 1, 1, 0);
}
