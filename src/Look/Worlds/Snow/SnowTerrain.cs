/*
 * Paints a snowy ground as one strip that is Period wide: DrawTop hangs icicles and a fringe from
 * the lip and lays the bank of snow over them, and DrawFront fills the face with overlapping
 * crags. Fixed seeds give the same picture each time, as long as the number and order of the
 * random draws stay the same.
 */
using System.Numerics;
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Deep snow with a trodden way and icicles, over blue rock in which ice has grown.</summary>
public sealed class SnowTerrain : Terrain
{
    private static readonly SKColor Snow = Hex(0xF8FAFF), Shade = Hex(0xB4C2F5), Rock = Hex(0x5560B4),
        Ice = Hex(0x8FE4FA), Deep = Hex(0x2A2468);

    protected override SKColor Edge => Snow;
    protected override SKColor Line => Hex(0x33307E);

    protected override void DrawTop(SKCanvas c)
    {
        var random = new Random(5);
        // Icicles go first, so that the fringe and the bank can cover their flat upper ends.
        for (var x = 20f; x < Period - 20; x += 26 + random.Next(70))
            c.Outlined(Shape.Polygon(2, (x - 10, Lip), (x + 10, Lip), (x, Lip + 30 + random.Next(14))),
                Fill.Down((0.3f, Ice), (1, SKColors.White)), Line, 4);
        TerrainParts.Fringe(c, Period, Lip - 6, seed: 6, Hex(0xE4ECFF), Line, Deep, 10, 20);
        var bank = Shape.Ridge(Lip - 8, TerrainParts.Around(
            [.. Enumerable.Range(0, 16).Select(i => new Vector2(i * Period / 16, Back - (i % 2 == 0 ? 2 : 8 + random.Next(10))))], Period));
        // The clip ends at Back + 20 and so keeps the line to the upper edge of the bank. The fill
        // that follows hides its inner half.
        c.Within(Shape.Rectangle(-2, Back - 30, Period + 4, 50), x => x.Line(bank, Line.Mix(Shade, 0.5f), 8));
        c.Fill(bank, Fill.Between(Back, Lip, (0, SKColors.White), (1, Snow.Mix(Shade, 0.25f))));
    }

    protected override void DrawFront(SKCanvas c, float top, float foot)
    {
        c.Fill(Shape.Rectangle(-2, top, Period + 4, foot - top), Deep);
        var random = new Random(14);
        // Rows go from the foot upwards, 74 apart, while a crag is about 106 tall, so each row
        // overlaps the one below.
        for (var y = foot; y > top - 80; y -= 74)
        {
            var shift = random.Next(120);
            for (float x = -shift, width; x < Period - shift - 1; x += width)
            {
                width = 130 + random.Next(5) * 28;
                // The last crag takes what is left, so a row spans exactly one Period whatever its
                // shift.
                if (x + width > Period - shift - 90) width = Period - shift - x;
                var isIce = random.Next(11) == 0;
                // Ice skips the draw for the shade, so changing the odds of one in 11 reshuffles
                // what follows. Rock darkens with depth: 0.4 at y = 200, and no more than 0.6 from
                // 300 down.
                var colour = (isIce
                    ? Rock.Mix(Ice, 0.55f)
                    : Rock.Mix(Deep, random.NextSingle() * 0.35f)).Mix(Deep, Math.Clamp(y / 500, 0, 0.6f));
                float a = random.Next(22), b = random.Next(22);
                var crag = Shape.Polygon(10, (x + 6, y + a), (x + width * 0.4f, y - 10),
                    (x + width - 2, y + b - 6), (x + width + 4, y + 60), (x + width * 0.6f, y + 96), (x, y + 76));
                c.Fill(crag, colour.Dark(0.55f));
                c.Within(crag, s => s.Fill(crag.Moved(-16, -20), colour));
                if (isIce) c.Line(Shape.Path($"M{x + 36} {y + 50}l26 -26M{x + 62} {y + 52}l14 -14"), SKColors.White, 5, 0.6f);
                c.Line(crag, Deep, 5);
            }
        }
    }
}
