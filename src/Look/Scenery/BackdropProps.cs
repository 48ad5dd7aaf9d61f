/*
 * Draws roadside objects as layered shapes standing on y 0, with height running to negative y. The
 * calls inside a picture go from back to front, so their order decides what hides what. Barrel and
 * Sign have fixed colours, while Stone takes its colour from the caller.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Things beside the path, in full colour and with the same line as the fighters.</summary>
public static class BackdropProps
{
    private static readonly SKColor Plank = Hex(0xC07A42);
    private static readonly SKColor Board = Hex(0xD9975A);

    public static Art Barrel() => Art.Draw(new SKRect(-60, -118, 64, 14), c =>
    {
        c.Form(Shape.Path("M-40 0Q-54 -50 -40 -100H40Q54 -50 40 0Q0 12 -40 0z"), Plank, new()
        {
            Line = 6, Shade = new(12, 4), Rim = 4,
            Details = x => x.Line(Shape.Path("M-16 -110Q-22 -50 -16 20M14 -110Q20 -50 14 20"), Plank.Dark(), 4),
        });
        // The hoops follow the body so that they lie across its staves. Only y differs: the first
        // spans -82 to -68 at its ends, and both sag in the middle.
        foreach (var y in new[] { -82, -24 })
            c.Form(Shape.Path($"M-48 {y}Q0 {y + 12} 48 {y}L50 {y + 14}Q0 {y + 27} -50 {y + 14}z"), Hex(0x8E98D4),
                new() { Line = 5, Shade = new(0, 5), Rim = 0, Weight = default, LightColour = Steel });
        // Comes last and is centred on the body's upper edge, where its half width of 40 meets the
        // corners at -40 and 40.
        c.Form(Shape.Ellipse(0, -100, 40, 10), Hex(0xE0A468), new() { Line = 5, Shade = new(0, 4), Rim = 0, Weight = default });
    });

    public static Art Sign() => Art.Draw(new SKRect(-72, -130, 76, 12), c =>
    {
        c.Form(Shape.Rounded(-9, -120, 18, 124, 5), Hex(0xA8673C), new() { Line = 6, Shade = new(6, 0), Rim = 0 });
        c.Form(Shape.Path("M-58 -118H40L66 -92L40 -66H-58Q-64 -92 -58 -118z"), Board, new()
        {
            Line = 6, Shade = new(4, 8), Rim = 0,
            Details = x => x.Line(Shape.Path("M-40 -104H20M-30 -82H6"), Board.Dark(), 3.5f),
        });
        c.Line(Shape.Path("M-30 -92H18M6 -104L20 -92L6 -80"), Hex(0xFFF3D6), 7);
    });

    public static Art Stone(SKColor colour) => Art.Draw(new SKRect(-52, -50, 50, 12), c =>
        c.Form(Shape.Path("M-40 0Q-46 -26 -24 -34Q-4 -46 18 -34Q42 -26 40 0Q0 8 -40 0z"), colour,
            new() { Line = 5, Shade = new(7, 9), Rim = 3 }));
}
