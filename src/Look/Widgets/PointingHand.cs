using SkiaSharp;

namespace Dunmere;

/// <summary>The white glove that shows where to tap, drawn from the tip of its finger.</summary>
public static class PointingHand
{
    public static readonly Art Picture = Art.Draw(new SKRect(-24, -10, 110, 130), c =>
    {
        c.Form(Shape.Path("M-2 4Q8 -6 18 4L38 36Q50 30 58 40Q70 36 76 48Q90 46 92 62L96 92Q92 118 66 122Q44 126 30 112L2 82Q-4 70 8 66Q16 64 26 72L-4 16Q-8 10 -2 4z"),
            SKColors.White, new() { Line = 7, Shade = new(6, 8), Rim = 0, ShadowColour = Palette.Hex(0xC9BCF5) });
        c.Line(Shape.Path("M40 38L52 58M60 42L70 60M78 50L84 66"), Palette.Hex(0xA594D8), 4);
    });
}
