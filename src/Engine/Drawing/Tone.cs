using SkiaSharp;

namespace Engine;

/// <summary>Light and shade of a colour. Shadows turn violet and lights turn warm; neither ever turns grey.</summary>
public static class Tone
{
    private static readonly SKColor WarmWhite = Palette.Hex(0xFFFAD7);

    public static SKColor Mix(this SKColor from, SKColor to, float share)
    {
        return new SKColor(At(from.Red, to.Red), At(from.Green, to.Green), At(from.Blue, to.Blue), At(from.Alpha, to.Alpha));

        byte At(byte a, byte b) => Channel(a + (b - a) * share);
    }

    /// <summary>The shadow tone of a colour: greens go to blue-green, everything else to violet.</summary>
    public static SKColor Dark(this SKColor colour, float strength = 1)
    {
        float red = colour.Red, green = colour.Green, blue = colour.Blue;
        var greenness = Math.Clamp((green - Math.Max(red, blue)) / Math.Max(1, green) * 2.4f, 0, 1);
        return new SKColor(
            Channel(red + (red * (0.70f - 0.22f * greenness) - red) * strength),
            Channel(green + (green * (0.56f + 0.08f * greenness) - green) * strength),
            Channel(blue + (blue * (0.80f + 0.35f * greenness) - blue) * strength),
            colour.Alpha);
    }

    /// <summary>The light tone of a colour.</summary>
    public static SKColor Lite(this SKColor colour, float strength = 1) =>
        colour.Mix(WarmWhite.WithAlpha(colour.Alpha), 0.34f * strength);

    public static SKColor Fade(this SKColor colour, float opacity) => colour.WithAlpha(Channel(colour.Alpha * opacity));

    private static byte Channel(float value) => (byte)Math.Clamp(MathF.Round(value), 0, 255);
}
