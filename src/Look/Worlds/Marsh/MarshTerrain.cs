/*
 * Paints a marsh ground: turf with blades, puddles and a broken way of logs on top, layers of peat
 * with buried things in front. Most of the work is done by helpers of Terrain and TerrainParts.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Wet moss with a way of logs, over peat that has kept what fell into it.</summary>
public sealed class MarshTerrain : Terrain
{
    private static readonly SKColor Moss = Hex(0x94BC5E), Peat = Hex(0x7A5A58), Deep = Hex(0x24304A);

    protected override SKColor Edge => Moss;
    protected override SKColor Line => Hex(0x26383E);
    protected override SKColor Wood => Hex(0xA8947A);
    protected override SKColor Stone => Hex(0xA9B8B4);
    protected override SKColor Rubble => Hex(0x6E7A78);

    protected override void DrawTop(SKCanvas c)
    {
        DrawTurf(c, Moss, hangs: 38);
        TerrainParts.Blades(c, Period, Back, Moss.Lite(0.7f), 26);
        Strew(c, 9, puddle => puddle.Outlined(Shape.Ellipse(0, 0, 52, 8), Hex(0xA4D4C4), Moss.Dark(0.6f), 3));
        var random = new Random(2);
        // In a stretch of 640 there are 12 logs (x from 0 to 440) and then four empty places (480
        // to 600). The tilt is drawn before the shade, because the argument is worked out before
        // the log's own drawing runs.
        for (var x = 0f; x < Period; x += 40)
            if (x % 640 < 480)
                c.At(x + 20, 0, log => log.Outlined(Shape.Rounded(-17, -24, 34, 50, 9), Wood.Lite(random.NextSingle()), Line, 4),
                    rotation: 10 + random.Next(12));
    }

    protected override void DrawFront(SKCanvas c, float top, float foot)
    {
        DrawStrata(c, top, foot, Deep, Peat, Peat.Dark(0.3f), Hex(0x6A7050));
        DrawRows(c, "marsh/buried", top, foot, apart: 480, isLoose: true);
    }
}
