/*
 * Paints the meadow for the Terrain base class: DrawTop builds the surface from fringe, grass,
 * path, tufts and blades, each over the last, and DrawFront the earth with stones in it.
 */
using System.Numerics;
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Meadow with a worn path over brown earth.</summary>
public sealed class VillageTerrain : Terrain
{
    private static readonly SKColor Grass = Hex(0x86D645), Path = Hex(0xF8DFA6), Earth = Hex(0xA8643F), Deep = Hex(0x3D2450);

    protected override SKColor Edge => Grass;
    protected override SKColor Rubble => Hex(0xB8907E);
    protected override SKColor Line => Grass.Dark().Dark(0.85f);

    protected override void DrawTop(SKCanvas c)
    {
        var light = Grass.Lite(0.9f);
        TerrainParts.Fringe(c, Period, Lip, seed: 4, Grass, Line, Deep, 14, 28);
        c.Fill(Shape.Rectangle(-2, Back, Period + 4, Lip - Back - 4), Fill.Down((0, light), (0.5f, Grass), (1, Grass.Dark(0.16f))));
        TerrainParts.Way(c, Period, Path);
        // A fixed seed gives the same tufts at each drawing. Every tuft takes four numbers (x,
        // band, y, colour), so one more call would shift all that follow.
        var random = new Random(11);
        for (var i = 0; i < 54; i++)
        {
            // Tufts root in two bands, y from -40 to -24 or from 28 to 36, and leave the middle
            // bare.
            float x = 10 + random.NextSingle() * (Period - 20),
                y = random.Next(2) == 0 ? -40 + random.NextSingle() * 16 : 28 + random.NextSingle() * 8;
            c.Line(Shape.Path($"M{x} {y}q3 -9 1 -13M{x + 7} {y}q1 -7 5 -11"),
                random.NextSingle() < 0.6f ? Grass.Dark(0.42f) : light.Lite(0.7f), 3.5f, 0.8f);
        }
        TerrainParts.Blades(c, Period, Back, light, 20);
    }

    protected override void DrawFront(SKCanvas c, float top, float foot)
    {
        // The gradient is tied to 0 and 260, not to top and foot, so a given depth has one colour
        // however tall the front is.
        c.Fill(Shape.Rectangle(-2, top, Period + 4, foot - top),
            Fill.Between(0, 260, (0, Earth), (0.42f, Earth.Mix(Deep, 0.42f)), (1, Deep)));
        TerrainParts.Stones(c, Period, top, foot, Earth.Lite(0.4f), Deep.Lite(0.35f), count: 120);
    }
}
