/*
 * Paints a lava ground as one strip that is Period wide: DrawTop lays the walkable surface and
 * DrawFront the rock face under it. Both work from back to front, so later shapes hide the edges
 * of earlier ones. Their rows of plates and columns end exactly one Period after they start, which
 * lets copies of the strip join without a seam. The random numbers come from fixed seeds, so the
 * picture is the same each time; an added or removed draw changes everything drawn after it.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Broken plates of basalt; the fire below shines through the cracks.</summary>
public sealed class LavaTerrain : Terrain
{
    private static readonly SKColor Rock = Hex(0x7A5C92), Fire = Hex(0xFF7A1E), Glow = Hex(0xFFD25E), Deep = Hex(0x2B1238);
    private static readonly SKColor Ash = Hex(0xB4A8CC);

    protected override SKColor Edge => Ash;
    protected override SKColor Line => Hex(0x260F30);
    protected override SKColor Stone => Hex(0xC4B0C8);
    protected override SKColor Rubble => Rock;
    protected override SKColor Wood => Hex(0x8E5A52);

    protected override void DrawTop(SKCanvas c)
    {
        var random = new Random(8);
        using var edge = new SKPathBuilder();
        edge.MoveTo(-40, Back + 6);
        edge.LineTo(Period + 40, Back + 6);
        // The lower edge runs from right to left because the upper one ran from left to right;
        // otherwise the outline would cross itself. Teeth of 30 and 10 alternate, and the sine
        // fits nine whole waves into Period, so it meets itself at the seam.
        for (var x = Period + 40; x > -40; x -= 48)
            edge.LineTo(x, Lip + ((int)MathF.Floor(x / 48) % 2 == 0 ? 30 : 10) + 6 * MathF.Sin(x * MathF.Tau / Period * 9));
        edge.Close();
        var rock = edge.Detach();
        c.Within(Shape.Rectangle(-2, Back - 10, Period + 4, 200), x =>
        {
            x.At(0, 8, y => y.Fill(rock, Deep, 0.6f));
            x.Outlined(rock, Rock.Dark(0.75f), Line, 6);
        });
        var surface = Shape.Rectangle(-2, Back, Period + 4, Lip - Back);
        c.Fill(surface, Fill.Down((0, Fire.Mix(Glow, 0.4f)), (1, Fire)));
        for (var row = 0; row < 3; row++)
        {
            var (top, foot) = row switch { 0 => (Back, Back + 20), 1 => (Back + 24, Back + 50), _ => (Back + 55, Lip + 2) };
            // Rows start 31 further left one after the other (0, -31, -62) so that their joints
            // don't line up, and they end as much earlier. The 1 taken off the end keeps a
            // rounding error from adding a sliver.
            for (float x = -row * 31, width; x < Period - row * 31 - 1; x += width)
            {
                width = 70 + random.Next(5) * 20;
                // A plate takes the rest of the row if less than 50 would remain. With the end at
                // 1000, x at 850 and a width of 110, 40 would be left, so the plate becomes 150
                // wide.
                if (x + width > Period - row * 31 - 50) width = Period - row * 31 - x;
                // Offsets from -6 to 5 lean the sides: what is added at the top is taken off at
                // the foot, so a crack that is narrow above is wide below.
                float a = random.Next(12) - 6, b = random.Next(12) - 6;
                var plate = Shape.Polygon(7, (x + 3 + a, top), (x + width - 3 + b, top + random.Next(4)), (x + width - 3 - b, foot),
                    (x + width / 2, foot - random.Next(5)), (x + 3 - a, foot - random.Next(3)));
                var colour = Ash.Mix(random.Next(2) == 0 ? Ash.Lite() : Ash.Dark(), random.NextSingle() * 0.35f);
                // The dark fill covers the inner half of the line, and the lighter copy, moved up
                // and left inside the plate, leaves a dark rim at the right and the bottom.
                c.Line(plate, Line, 4);
                c.Fill(plate, colour.Dark(0.6f));
                c.Within(plate, p => p.Fill(plate.Moved(-3, -5), Fill.Down((0, colour.Lite(0.7f)), (1, colour))));
            }
        }
        for (var x = 0f; x < Period; x += 96 + random.Next(60))
            c.Outlined(Shape.Path($"M{x} {Back + 8}L{x + 9} {Back - 14 - random.Next(14)}L{x + 20} {Back - 4}L{x + 28} {Back - 10 - random.Next(8)}L{x + 42} {Back + 8}z"), Rock.Dark(0.4f), Line, 4);
    }

    protected override void DrawFront(SKCanvas c, float top, float foot)
    {
        c.Fill(Shape.Rectangle(-2, top, Period + 4, foot - top), Deep);
        var random = new Random(15);
        // Columns of basalt, as lava leaves them when it cools slowly.
        for (float x = 0, width; x < Period - 1; x += width)
        {
            width = 44 + random.Next(4) * 9;
            if (x + width > Period - 40) width = Period - x;
            var colour = Rock.Dark(0.8f).Mix(Deep, random.NextSingle() * 0.35f);
            // Pieces are 300 tall but follow after 150 to 230, so the next one covers the foot of
            // the last and no gap opens. The random start above top staggers the joints between
            // neighbours.
            for (var y = top - random.Next(120); y < foot; y += 150 + random.Next(3) * 40)
            {
                var column = Shape.Polygon(6, (x + 2, y + 8), (x + width / 2, y), (x + width - 2, y + 8),
                    (x + width - 2, y + 300), (x + 2, y + 300));
                c.Fill(column, Fill.Between(0, 300, (0, colour), (1, Deep.Lite(0.1f))));
                c.Within(column, p => p.Fill(Shape.Rectangle(x + 2, y, width * 0.28f, 300), colour.Lite(0.6f), 0.25f));
                c.Line(column, Line, 4);
            }
        }
        for (var i = 0; i < 7; i++)
        {
            var x = 130 + i * 262 + random.Next(60);
            using var path = new SKPathBuilder();
            path.MoveTo(x, top);
            // Bends of 110 swing right and left in turn but come back to x. The curve reaches half
            // of the 22, so 11 to the side.
            for (var y = top; y < foot; y += 110) path.QuadTo(x + ((int)((y - top) / 110) % 2 == 0 ? 22 : -22), y + 55, x, y + 110);
            var vein = path.Detach();
            // One path is drawn four times from wide to narrow: a faint gleam, a dark rim, fire
            // and a bright core. In another order the wide lines would bury the narrow ones.
            c.Line(vein, Fire, 34, 0.28f);
            c.Line(vein, Line, 19);
            c.Line(vein, Fire, 12);
            c.Line(vein, Glow, 5);
        }
    }
}
