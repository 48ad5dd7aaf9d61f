namespace Engine;

/// <summary>The size of the picture. The host reports it at the start and after each change.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 1920;
    public static int Height { get; private set; } = 1080;
    public static float Dpi { get; private set; } = 96;

    public static void Report(int width, int height, float dpi = 96) => (Width, Height, Dpi) = (width, height, dpi);

    internal static void Reset() => Report(1920, 1080);
}
