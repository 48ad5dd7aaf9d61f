/*
 * Paints the court's ground in two parts: DrawTop lays slabs and carpets on the walking surface,
 * DrawFront builds the wall below it from bricks, shade, drains and ivy. Both work over one
 * Period, with shared colours given by the overrides.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>A courtyard: pavement over walls of great bricks, with drains and ivy.</summary>
public sealed class CastleTerrain : Terrain
{
    private static readonly SKColor Brick = Hex(0xC89A8A), Ivy = Hex(0x4FAE86);

    protected override bool IsPaved => true;
    protected override SKColor Edge => Stone;
    protected override SKColor Line => Ink;
    protected override SKColor Stone => Hex(0xEBD0A4);
    protected override SKColor Wood => Hex(0xB9774E);

    protected override void DrawTop(SKCanvas c)
    {
        DrawSlabs(c, 0, Period, isEndless: true);
        // A carpet of the king's colours has been forgotten here and there.
        foreach (var x in new[] { 330f, 1290f })
        {
            // The near edge is 12 wider on each side than the far one, which makes the carpet lie
            // flat.
            var carpet = Shape.Path($"M{x} -24H{x + 420}L{x + 432} 18H{x - 12}z");
            c.At(0, 3, s => s.Fill(carpet, Ink, 0.35f));
            c.Outlined(carpet, Fill.Down((0, Hex(0xF0586E)), (1, Hex(0xC93458))), Line, 4);
            c.Line(Shape.Path($"M{x + 8} -16H{x + 412}M{x} 10H{x + 420}"), Gold, 5);
        }
    }

    protected override void DrawFront(SKCanvas c, float top, float foot)
    {
        DrawBricks(c, Shape.Rectangle(-3, top, Period + 6, foot - top), Brick, 52);
        // The shade goes over the bricks but under the drains and ivy, which therefore keep their
        // full colours.
        c.Fill(Shape.Rectangle(-2, top, Period + 4, foot - top),
            Fill.Between(40, 330, (0, Hex(0x2A1B58).Fade(0)), (1, Hex(0x2A1B58).Fade(0.75f))));
        for (var x = 240f; x < Period; x += 640)
        {
            var drain = Shape.Path($"M{x - 46} 170V108Q{x} 58 {x + 46} 108V170z");
            c.Line(drain, Line, 22);
            c.Line(drain, Stone.Dark(0.3f), 11);
            // Filling the hole after both strokes hides their inner halves, so the rim shows only
            // outside the opening.
            c.Fill(drain, Hex(0x1B1238));
            c.Line(Shape.Path($"M{x - 22} 94V166M{x} 84V166M{x + 22} 94V166"), Hex(0x8E98D4), 7);
        }
        var random = new Random(2);
        for (var i = 0; i < 9; i++)
        {
            float x = 80 + i * 205 + random.Next(60), length = 70 + random.Next(90);
            var stem = Shape.Path($"M{x} 40q16 {length * 0.3f} -4 {length * 0.6f}t6 {length * 0.5f}");
            c.Line(stem, Ivy.Dark(), 5);
            // The odd step of 17 makes y alternate between even and odd, 48, 65, 82, and so puts
            // the leaves on the right and left by turns; an even step would put them all on one
            // side.
            for (var y = 48f; y < 40 + length; y += 17)
                c.At(x + 6 * MathF.Sin(y * 0.1f) + (y % 2 == 0 ? 9 : -9), y,
                    leaf => leaf.Outlined(Shape.Path("M0 -9Q11 -6 8 5Q0 12 -8 5Q-11 -6 0 -9z"), Ivy, Ivy.Dark().Dark(), 3),
                    0.9f + random.NextSingle() * 0.4f, random.Next(360));
        }
    }
}
