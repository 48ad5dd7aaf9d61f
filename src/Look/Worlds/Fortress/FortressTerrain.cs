/*
 * Paints the fortress ground: DrawTop lays slabs with a red and gold runner, and DrawFront builds
 * the brick wall below with iron bands and glowing grates. Patterns are spaced in fixed steps over
 * one Period, and each is painted over what came before, so darkness must follow the bricks but
 * precede the iron.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The floor of the warlord's hall: a red runner on slate, over walls that are bound with iron.</summary>
public sealed class FortressTerrain : Terrain
{
    private static readonly SKColor Brick = Hex(0x5070A4), Iron = Hex(0x6A78B0), Runner = Hex(0xC22A52),
        Witchfire = Hex(0x8CF57A), Deep = Hex(0x1A1A48);

    protected override bool IsPaved => true;
    protected override SKColor Edge => Stone;
    protected override SKColor Stone => Hex(0xB8B0D0);
    protected override SKColor Wood => Hex(0x8E6658);

    protected override void DrawTop(SKCanvas c)
    {
        DrawSlabs(c, 0, Period, isEndless: true);
        // Slabs reach back into the period before, so the runner must as well.
        c.Fill(Shape.Rectangle(-120, -26, Period + 122, 50), Fill.Down((0, Runner.Lite(0.3f)), (1, Runner.Dark(0.2f))));
        c.Line(Shape.Path($"M-120 -26H{Period}M-120 24H{Period}"), Line, 4);
        // Gold runs 7 inside the dark edges, at -19 and 17.
        c.Line(Shape.Path($"M-120 -19H{Period}M-120 17H{Period}"), Gold, 4);
        // The diamonds are centred on -1, the middle of the runner between -26 and 24.
        for (var x = -60f; x < Period; x += 120) c.Fill(Shape.Polygon(2, (x - 20, -1), (x, -9), (x + 20, -1), (x, 7)), Gold, 0.8f);
    }

    protected override void DrawFront(SKCanvas c, float top, float foot)
    {
        DrawBricks(c, Shape.Rectangle(-3, top, Period + 6, foot - top), Brick, 68);
        // The step equals the 68 given to DrawBricks; change both together.
        for (var y = top; y < foot; y += 68) c.Line(Shape.Path($"M0 {y}H{Period}"), Deep, 5, 0.6f);
        // Darkness begins at height 40 and grows to 0.7 at 380, whatever top is.
        c.Fill(Shape.Rectangle(-2, top, Period + 4, foot - top), Fill.Between(40, 380, (0, Deep.Fade(0)), (1, Deep.Fade(0.7f))));
        for (var x = 120f; x < Period; x += 480)
        {
            c.Outlined(Shape.Rectangle(x - 20, top, 40, foot - top), Fill.Between(0, 380, (0, Iron), (1, Iron.Mix(Deep, 0.6f))), Line, 5);
            for (var y = top; y < foot; y += 56) c.Outlined(Shape.Ellipse(x, y, 7), Iron.Lite(0.6f), Line, 3.5f);
            // Grates hang at fixed heights, not measured from top. Their middle at x + 240 lies
            // halfway to the next iron band, 480 away.
            foreach (var y in new[] { -180f, 96 })
            {
                var grate = Shape.Path($"M{x + 196} {y + 76}V{y + 26}L{x + 240} {y}L{x + 284} {y + 26}V{y + 76}z");
                c.Outlined(grate, Fill.Down((0, Deep), (1, Witchfire.Dark(0.3f))), Line, 8);
                // The outer bars start at 14 because the sloping edge is at 13 there.
                c.Line(Shape.Path($"M{x + 218} {y + 14}v62M{x + 240} {y}v76M{x + 262} {y + 14}v62"), Line, 7);
            }
        }
    }
}
