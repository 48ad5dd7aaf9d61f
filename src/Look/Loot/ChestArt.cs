/*
 * Builds the two chest pictures, shut and open, through one shared method that takes only the lid
 * as a callback. Shadow, lid, box and lock are painted in that order, so the box covers the lid's
 * lower edge. Both use the same bounds, so swapping one for the other keeps the foot in place.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The chest at the end of a stage, drawn round the middle of its foot.</summary>
public static class ChestArt
{
    /// <summary>
    /// It must stay above the two pictures: static fields are set in textual order, and their
    /// drawing reads it.
    /// </summary>
    private static readonly FormStyle Style = new() { Line = 7, Shade = new(7, 8) };

    public static readonly Art Closed = Chest(c =>
    {
        var lid = Shape.Path("M-92 -84V-104Q-88 -158 -38 -158H38Q88 -158 92 -104V-84z");
        c.Form(lid, Wood.Lite(0.4f), Style with { Details = Bands });
        c.Line(Shape.Path("M-40 -142H-8"), SKColors.White, 6, 0.85f);
    });

    public static readonly Art Open = Chest(c =>
    {
        c.Form(Shape.Path("M-84 -88L-96 -186Q-96 -208 -70 -208H70Q96 -208 96 -186L84 -88z"), Wood, Style with { Details = Bands });
        c.Outlined(Shape.Path("M-68 -90L-77 -178Q-77 -188 -64 -188H64Q77 -188 77 -178L68 -90z"),
            Fill.Down((0, Hex(0x7A2348)), (1, Cape)), Ink, 5);
        // The lowest coins reach y -67, below the box's rim at -86, so the box drawn later makes
        // them lie inside.
        foreach (var (x, y) in new[] { (-22, -116), (20, -112), (-54, -94), (54, -92), (-16, -90), (22, -88) })
            c.Outlined(Shape.Ellipse(x, y, 21), Fill.Down((0, Hex(0xFFF3A0)), (1, Gold)), Ink, 5);
    });

    private static Art Chest(Action<SKCanvas> lid) => Art.Draw(new SKRect(-110, -220, 110, 16), c =>
    {
        c.Fill(Shape.Ellipse(0, 0, 106, 13), Ink, 0.3f);
        lid(c);
        c.Form(Shape.Path("M-92 -86H92V-16Q92 0 76 0H-76Q-92 0 -92 -16z"), Wood, Style with { Details = Bands });
        c.Form(Shape.Rounded(-22, -104, 44, 54, 12), Gold, Style with { Line = 6, Shade = new(4, 5) });
        c.Line(Shape.Path("M0 -82V-70"), Ink, 10);
    });

    private static void Bands(SKCanvas canvas)
    {
        // The bands span -70 to -48 and 48 to 70, a mirrored pair.
        foreach (var x in new[] { -70, 48 }) canvas.Outlined(Shape.Rectangle(x, -220, 22, 230), Gold, Ink, 5);
    }
}
