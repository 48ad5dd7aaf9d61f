/*
 * Draws desert ground for the Terrain base class: combed sand on top, and a face of banded rock
 * with buried things below.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Sand that the wind has combed, over red rock.</summary>
public sealed class WastesTerrain : Terrain
{
    private static readonly SKColor Sand = Hex(0xFFD08A), Rock = Hex(0xC8584E), Deep = Hex(0x48184A);

    protected override SKColor Edge => Sand;
    protected override SKColor Line => Hex(0x5A2044);
    protected override SKColor Wood => Hex(0xB8805E);
    protected override SKColor Stone => Hex(0xE8B498);
    protected override SKColor Rubble => Hex(0xC87060);

    protected override void DrawTop(SKCanvas c)
    {
        DrawTurf(c, Sand, hangs: 20);
        // The t mirrors the first curve, so each ripple rises over its left half and dips over its
        // right.
        Strew(c, 34, ripple => ripple.Line(Shape.Path("M-50 0q25 -9 50 0t50 0"), Sand.Dark(0.4f), 4));
        c.Line(Shape.Path($"M-4 {Back}H{Period + 4}"), Line, 4, 0.6f);
    }

    protected override void DrawFront(SKCanvas c, float top, float foot)
    {
        // The strata go first, or they would be painted over the buried rows.
        DrawStrata(c, top, foot, Deep, Rock, Hex(0xE8885A), Rock.Dark(0.4f), Hex(0xD8705A));
        DrawRows(c, "wastes/buried", top, foot, apart: 640, isLoose: true);
    }
}
