/*
 * Paints the ground of the clockwork world in two passes: riveted brass tiles on top, then dark
 * earth with buried pieces between iron posts. Both passes lay their pattern out from 0 to Period.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Plates of brass with rivets, and wheels below them.</summary>
public sealed class ClockworksTerrain : Terrain
{
    private static readonly SKColor Brass = Hex(0xF0BC62), Iron = Hex(0x2F6A7E), Deep = Hex(0x141C3C);

    protected override bool IsPaved => true;
    protected override SKColor Edge => Brass;
    protected override SKColor Wood => Hex(0xC8804E);
    protected override SKColor Stone => Hex(0x9CC4C0);
    protected override SKColor Rubble => Hex(0x4A8A94);

    protected override void DrawTop(SKCanvas c)
    {
        DrawTiles(c, Brass, Brass.Dark(0.2f), Hex(0xC8704A), width: 240);
        // Rivets at 20, 80, 140 and 200 give four to each tile of 240.
        for (var x = 20f; x < Period; x += 60) c.Outlined(Shape.Ellipse(x, Lip + 6, 4.5f), Brass.Lite(), Line, 2.5f);
    }

    protected override void DrawFront(SKCanvas c, float top, float foot)
    {
        DrawEarth(c, top, foot, Iron.Dark(0.6f), Deep);
        DrawRows(c, "clockworks/buried", top, foot, apart: 384);
        // Posts share the 384 spacing of the buried rows, so the two must change together.
        for (var x = 0f; x < Period; x += 384) c.Outlined(Shape.Rectangle(x - 18, top, 36, foot - top), Iron, Line, 5);
        DrawDepth(c, top, foot, Deep);
    }
}
