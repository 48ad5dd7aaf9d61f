/*
 * Builds the pictures of common flares once, in static initialisers, so that all flares share
 * them. Each goes through Round, which puts the origin in the middle: Flares moves the canvas to a
 * flare's place, then turns, scales and mirrors it about that point.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>The pictures of the flares that every fight has.</summary>
public static class FlareArt
{
    public static Art Star { get; } = Round(190, canvas =>
    {
        // The widest star comes first, as each layer covers the one before.
        canvas.Fill(Shape.Star(0, 0, 92, 40, 10, rounding: 3), Palette.Hex(0xE8601A));
        canvas.Fill(Shape.Star(0, 0, 84, 38, 10, rounding: 3), Fill.Round(0.5f, (0.3f, Palette.Hex(0xFFE95C)), (1, Palette.Hex(0xFF9A1E))));
        canvas.Fill(Shape.Star(0, 0, 58, 27, 10, rounding: 2), SKColors.White);
    });

    /// <summary>An arc round the fighter's shoulder, open to the left.</summary>
    public static Art Crescent { get; } = Round(400, canvas =>
    {
        var arc = Shape.Path("M-30 -184 C96 -190 188 -96 178 34 C174 84 156 122 130 152 C150 92 150 20 112 -48 C82 -104 32 -146 -30 -184z");
        canvas.Fill(arc,
            Fill.Between(-190, 150, (0, SKColors.White.WithAlpha(20)), (0.45f, SKColors.White.WithAlpha(210)), (1, SKColors.White)));
        canvas.Line(Shape.Path("M20 -168 C118 -140 176 -60 172 36"), Palette.Hex(0xBFE6FF), 5, 0.8f);
    });

    public static Art Coin { get; } = Round(64, canvas =>
    {
        // Enlarges all that follows: radius 17 becomes 22.1, within the half size of 32.
        canvas.Scale(1.3f);
        canvas.Form(Shape.Ellipse(0, 0, 17), Palette.Gold, new FormStyle { Line = 5, Shade = new(3, 4), Rim = 0, Weight = new(1, 2) });
        canvas.Line(Shape.Ellipse(0, 0, 10), Palette.Hex(0xD8891A), 3);
        canvas.Line(Shape.Path("M-8 -9Q-4 -13 2 -13"), SKColors.White, 3, 0.9f);
    });

    public static Art Dust { get; } = Round(90, canvas =>
    {
        (float X, float Y, float Radius)[] puffs = [(-21, 8, 19), (21, 9, 20), (0, -9, 26), (0, 14, 20)];
        foreach (var (x, y, radius) in puffs) canvas.Fill(Shape.Ellipse(x, y, radius), Palette.Hex(0xDCCDD0));
        // Needs its own pass, or a later puff's dark disc would cover an earlier light one. Shift
        // and smaller radius leave a rim of 8 below and none on top.
        foreach (var (x, y, radius) in puffs) canvas.Fill(Shape.Ellipse(x - 2, y - 4, radius - 4), Palette.Hex(0xFFF8EA));
    });

    /// <summary>
    /// A size of 190 spans -95 to 95 on both axes.
    /// </summary>
    private static Art Round(float size, Action<SKCanvas> draw) => Art.Draw(SKRect.Create(-size / 2, -size / 2, size, size), draw);
}
