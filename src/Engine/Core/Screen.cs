using SkiaSharp;

namespace Engine;

/// <summary>The size of the picture. The host reports it at the start and after each change.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 1920;
    public static int Height { get; private set; } = 1080;
    public static float Dpi { get; private set; } = 96;

    /// <summary>The part of the picture that no notch, rounded corner or system bar covers.</summary>
    public static SKRectI SafeArea { get; private set; } = new(0, 0, 1920, 1080);

    /// <summary>Keeps the device from going to sleep.</summary>
    public static bool StaysAwake
    {
        get;
        set
        {
            field = value;
            Waker?.Invoke(value);
        }
    }

    /// <summary>Set by a host that can keep its device awake.</summary>
    internal static Action<bool>? Waker { get; set; }

    public static void Report(int width, int height, float dpi = 96, SKRectI? safeArea = null) =>
        (Width, Height, Dpi, SafeArea) = (width, height, dpi, safeArea ?? new SKRectI(0, 0, width, height));

    internal static void Reset()
    {
        Report(1920, 1080);
        StaysAwake = false;
        Waker = null;
    }
}
