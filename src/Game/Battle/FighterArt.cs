/*
 * Holds pictures drawn by code, each in a frame centred on the origin. They are static, made once
 * and shared by whoever shows them.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Small things that fly and lie about in a fight, drawn round their middle.</summary>
public static class FighterArt
{
    /// <summary>
    /// Points towards positive X, tip at 50. The shaft comes first, so that head and feathers cover
    /// its ends.
    /// </summary>
    public static Art Arrow { get; } = Art.Draw(new SKRect(-52, -16, 52, 16), c =>
    {
        c.Outlined(Shape.Rounded(-40, -4, 70, 8, 3), Palette.Wood, Palette.Ink, 4);
        c.Outlined(Shape.Path("M24 -12L50 0L24 12L30 0z"), Palette.Steel, Palette.Ink, 4);
        c.Outlined(Shape.Path("M-48 -11H-32L-24 0L-32 11H-48L-40 0z"), Hex(0xEC3B5A), Palette.Ink, 4);
    });

    public static Art Ball { get; } = Art.Draw(new SKRect(-36, -36, 36, 36), c =>
    {
        c.Form(Shape.Ellipse(0, 0, 28), Hex(0x5B4F8E), new FormStyle { Line = 7, Shade = new(8, 8) });
        c.Line(Shape.Path("M-15 -6Q-12 -16 -2 -17"), SKColors.White, 5);
    });
}
