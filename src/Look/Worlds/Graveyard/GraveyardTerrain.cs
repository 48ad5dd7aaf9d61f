/*
 * Paints night ground in two passes: DrawTop lays turf and grass blades with two rows of cobbles
 * over them, and DrawFront fills the face below with earth, stones and buried things, in that
 * order.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Night grass with a way of cobbles, over the earth in which they lie.</summary>
public sealed class GraveyardTerrain : Terrain
{
    private static readonly SKColor Grass = Hex(0x4FA8A8), Cobble = Hex(0xC4CCF0), Earth = Hex(0x54407E), Deep = Hex(0x1C1648);

    protected override SKColor Edge => Grass;
    protected override SKColor Line => Hex(0x1C2458);
    protected override SKColor Wood => Hex(0x8A7498);
    protected override SKColor Stone => Hex(0xB0BAE8);
    protected override SKColor Rubble => Hex(0x6A68A8);

    protected override void DrawTop(SKCanvas c)
    {
        DrawTurf(c, Grass, hangs: 24);
        TerrainParts.Blades(c, Period, Back, Grass.Lite(0.7f), 16);
        // The fixed seed gives the same cobbles at each drawing; one more draw from it would
        // change the cobbles that follow.
        var random = new Random(4);
        for (var row = 0; row < 2; row++)
            for (var x = row * 30f; x < Period; x += 60)
            {
                // The second row starts 30 further on, half a step, so its joints fall between
                // those above. Widths of 46 to 55 in a step of 60 leave gaps of 5 to 14.
                var cobble = Shape.Rounded(x, -24 + row * 23 + random.Next(4), 46 + random.Next(10), 19 + row * 4, 10);
                var fill = Fill.Down((0, Cobble), (1, Cobble.Dark(0.2f + random.NextSingle() * 0.4f)));
                // Shape and fill are settled before the callback, so it takes no random numbers
                // and gives the same cobble however often it runs.
                AtBothEnds(c, stone => stone.Outlined(cobble, fill, Line.Mix(Grass, 0.3f), 3.5f));
            }
    }

    protected override void DrawFront(SKCanvas c, float top, float foot)
    {
        DrawEarth(c, top, foot, Earth, Deep);
        TerrainParts.Stones(c, Period, top, foot, Earth.Lite(0.4f), Deep.Lite(0.3f), count: 140);
        DrawRows(c, "graveyard/buried", top, foot, apart: 640, isLoose: true);
    }
}
