/*
 * Paints the ground in two passes: DrawTop lays tiles, then gratings, then gold marks along the
 * lip, and DrawFront fills the face between top and foot. Both repeat their shapes along Period.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Iron plates with glowing gratings, over pipes.</summary>
public sealed class FoundryTerrain : Terrain
{
    private static readonly SKColor Iron = Hex(0x94A0CC), Brick = Hex(0x4A4474), Deep = Hex(0x14122E);

    protected override bool IsPaved => true;
    protected override SKColor Edge => Iron;
    protected override SKColor Wood => Hex(0x9A6A58);
    protected override SKColor Stone => Hex(0xA898B0);
    protected override SKColor Rubble => Hex(0x5A6094);

    protected override void DrawTop(SKCanvas c)
    {
        DrawTiles(c, Iron, Iron.Dark(0.15f), Hex(0x3E4478), width: 160);
        for (var x = 90f; x < Period; x += 480)
        {
            c.Outlined(Shape.Path($"M{x + 12} -24h150l-22 44h-150z"), Fill.Down((0, Hex(0xFFE48A)), (1, Lava)), Line, 5);
            // Six bars cut the 150 wide grating into seven gaps, as 150 / 7 is about 21.4, and
            // each leans by -22 over 44 like the grating's own sides.
            for (var bar = 1; bar < 7; bar++) c.Line(Shape.Path($"M{x + 12 + bar * 21.4f} -24l-22 44"), Line, 8);
        }
        for (var x = 0f; x < Period; x += 60) c.Fill(Shape.Path($"M{x + 14} {Lip - 1}h26l-12 17h-26z"), Gold);
    }

    protected override void DrawFront(SKCanvas c, float top, float foot)
    {
        DrawBricks(c, Shape.Rectangle(-3, top, Period + 6, foot - top), Brick.Lite(0.4f), 46);
        // The depth shade goes on before the buried rows, so it does not dull them.
        DrawDepth(c, top, foot, Deep);
        DrawRows(c, "foundry/buried", top, foot, apart: 480);
    }
}
