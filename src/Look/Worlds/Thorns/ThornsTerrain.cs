/*
 * Overrides the colours and both drawing steps of Terrain: DrawTop layers turf, track, blades and
 * petals, DrawFront the earth with things buried in it.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Dark turf with a pale track on which petals lie, over roots.</summary>
public sealed class ThornsTerrain : Terrain
{
    private static readonly SKColor Turf = Hex(0x3E8A84), Track = Hex(0xE0C0D0), Earth = Hex(0x4A2458), Deep = Hex(0x180C30);

    protected override SKColor Edge => Turf;
    protected override SKColor Line => Hex(0x1E1638);
    protected override SKColor Wood => Hex(0x8E6478);
    protected override SKColor Stone => Hex(0xB8A0C8);
    protected override SKColor Rubble => Hex(0x6A4A80);

    protected override void DrawTop(SKCanvas c)
    {
        DrawTurf(c, Turf, hangs: 30);
        TerrainParts.Way(c, Period, Track);
        TerrainParts.Blades(c, Period, Back, Turf.Lite(0.7f), 30);
        // The same colour as the Accent of ThornsWorld, in which the drifting petals are drawn,
        // but a literal of its own.
        Strew(c, 40, petal => petal.Fill(Shape.Path("M-9 3Q-6 -8 9 -4Q8 7 -9 3z"), Hex(0xF0386A)));
    }

    protected override void DrawFront(SKCanvas c, float top, float foot)
    {
        // The order counts: DrawDepth comes last and so works over the buried pieces as well as
        // the earth.
        DrawEarth(c, top, foot, Earth, Deep);
        DrawRows(c, "thorns/buried", top, foot, apart: 320, isLoose: true);
        DrawDepth(c, top, foot, Deep);
    }
}
