/*
 * Draws the paved ground of the throne hall for the Terrain base class: tiles with a gold line on
 * top, and a brick face with rows of buried drawings below.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Black and white marble, over niches in which violet fire burns.</summary>
public sealed class ThroneTerrain : Terrain
{
    private static readonly SKColor Pale = Hex(0xD8C8E0), Black = Hex(0x4A3468), Deep = Hex(0x140820);

    protected override bool IsPaved => true;
    protected override SKColor Edge => Gold;
    protected override SKColor Line => Hex(0x1C0C2E);
    protected override SKColor Wood => Hex(0x8A4A52);
    protected override SKColor Stone => Hex(0xA890BC);
    protected override SKColor Rubble => Hex(0x5A3A72);

    protected override void DrawTop(SKCanvas c)
    {
        DrawTiles(c, Pale, Black, Hex(0xC81E48), width: 96);
        c.Line(Shape.Path($"M-4 {Lip + 6}H{Period + 4}"), Gold, 4);
    }

    protected override void DrawFront(SKCanvas c, float top, float foot)
    {
        // Three coats, each over the last: the rows come after DrawDepth, so it doesn't cover
        // them.
        DrawBricks(c, Shape.Rectangle(-3, top, Period + 6, foot - top), Black.Lite(0.3f), 72);
        DrawDepth(c, top, foot, Deep);
        DrawRows(c, "throne/buried", top, foot, apart: 480);
    }
}
