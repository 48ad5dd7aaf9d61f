/*
 * Paints a mine track on a strip of ground, and below it boulders with buried things laid over
 * them.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The rails of the mine, on rock in which gems sit.</summary>
public sealed class CavernsTerrain : Terrain
{
    private static readonly SKColor Dust = Hex(0xB4A0E0), Rock = Hex(0x5A44A4), Deep = Hex(0x1A1244);

    protected override SKColor Edge => Dust;
    protected override SKColor Line => Hex(0x221450);
    protected override SKColor Wood => Hex(0xB4794E);
    protected override SKColor Stone => Hex(0xA8B4E8);
    protected override SKColor Rubble => Hex(0x7460BC);

    protected override void DrawTop(SKCanvas c)
    {
        DrawTurf(c, Dust, hangs: 14);
        for (var x = 0f; x < Period; x += 80)
            c.Outlined(Shape.Polygon(4, (x + 22, -32), (x + 48, -32), (x + 34, 28), (x + 2, 28)), Wood, Line, 4);
        // The rails come after the sleepers so as to lie on them. Each is a dark bar 14 high with
        // 6 of steel on it, leaving 3 dark above and 5 below, and both run past the ends of the
        // Period.
        foreach (var y in new[] { -22, 12 })
        {
            c.Fill(Shape.Rectangle(-4, y - 3, Period + 90, 14), Line);
            c.Fill(Shape.Rectangle(-8, y, Period + 98, 6), Steel);
        }
    }

    protected override void DrawFront(SKCanvas c, float top, float foot)
    {
        // The rock goes first, or it would cover the buried pieces.
        DrawBoulders(c, top, foot, Rock, Deep, size: 80);
        DrawRows(c, "caverns/buried", top, foot, apart: 384, isLoose: true);
    }
}
