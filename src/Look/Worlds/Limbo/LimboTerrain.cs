/*
 * Gives a paved marble ground its colours and leaves the drawing to helpers inherited from
 * Terrain, with tiles for the top and bricks for the front.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Marble with a golden edge, on walls with niches.</summary>
public sealed class LimboTerrain : Terrain
{
    private static readonly SKColor Marble = Hex(0xFFF4F4), Wall = Hex(0xC8A0D0), Deep = Hex(0x4A3488);

    protected override bool IsPaved => true;
    protected override SKColor Edge => Gold;
    protected override SKColor Wood => Hex(0xE0A888);
    protected override SKColor Stone => Hex(0xF0DCF0);
    protected override SKColor Rubble => Hex(0xDCBCDC);

    protected override void DrawTop(SKCanvas c)
    {
        DrawTiles(c, Marble, Hex(0x9FDCD8), Gold, width: 120);
    }

    protected override void DrawFront(SKCanvas c, float top, float foot)
    {
        // The order matters: buried things lie over the bricks, and the depth comes last so that
        // it tints both.
        DrawBricks(c, Shape.Rectangle(-3, top, Period + 6, foot - top), Wall.Lite(), 60);
        DrawRows(c, "limbo/buried", top, foot, apart: 384);
        DrawDepth(c, top, foot, Deep);
    }
}
