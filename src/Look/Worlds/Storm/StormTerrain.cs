/*
 * Gives the Terrain base class the colours of a storm ground and overrides its two drawing steps,
 * DrawTop for the surface and DrawFront for the rock face below it.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Wet slate with puddles, on a cliff.</summary>
public sealed class StormTerrain : Terrain
{
    private static readonly SKColor Slate = Hex(0xA4B4D4), Rock = Hex(0x46527E), Deep = Hex(0x12162E);

    protected override SKColor Edge => Slate;
    protected override SKColor Line => Hex(0x1A1C40);
    protected override SKColor Wood => Hex(0x7E6A70);
    protected override SKColor Stone => Hex(0x8E9AC0);
    protected override SKColor Rubble => Hex(0x5A6694);

    protected override void DrawTop(SKCanvas c)
    {
        // Turf goes down first, since the cracks and puddles strewn after it are painted over it.
        DrawTurf(c, Slate, hangs: 10);
        Strew(c, 22, crack => crack.Line(Shape.Path("M-40 -8l26 4l10 10l34 2M-14 -4l18 -8"), Slate.Dark(0.8f), 3.5f));
        Strew(c, 8, puddle =>
        {
            puddle.Outlined(Shape.Ellipse(0, 0, 70, 10), Hex(0x5A86B4), Slate.Dark(0.7f), 3);
            puddle.Line(Shape.Ellipse(-14, 0, 22, 4), Hex(0xD8F0F8), 2);
        });
        // Runs 4 past the period on both sides, so the stroke's ends fall outside it.
        c.Line(Shape.Path($"M-4 {Back}H{Period + 4}"), Line, 5);
    }

    protected override void DrawFront(SKCanvas c, float top, float foot)
    {
        DrawBoulders(c, top, foot, Rock, Deep, size: 120);
    }
}
