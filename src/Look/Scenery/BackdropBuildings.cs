/*
 * Draws single buildings as pictures whose ground line is at y 0, with heights counted as negative
 * numbers. Each public method starts a new picture and paints from back to front, so the order of
 * the calls decides what covers what. House leaves its beams, windows and roof to the private
 * helpers, which get the same canvas, Air and line width. A colour meets the haze once, on its way
 * to the canvas; air.Ink has it already.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>What people have built in the distance, drawn round the middle of its foot.</summary>
public static class BackdropBuildings
{
    private static readonly SKColor Beam = Hex(0xA8673C);
    private static readonly SKColor Door = Hex(0x8E5A3C);

    /// <summary>A timber cottage with a curved roof; <paramref name="tall"/> adds a row of windows.</summary>
    public static Art House(SKColor roof, SKColor wall, Air air, float tall = 0, float line = 6) =>
        Art.Draw(new SKRect(-176, -364 - tall, 176, 8), c =>
    {
        // The upper edge of the wall: -150 for a low house, -230 with a tall of 80. Chimney and
        // roof hang on it, and the picture's box grows by the same amount.
        var top = -150 - tall;
        void Part(SKPath shape, SKColor colour) => c.Outlined(shape, air[colour], air.Ink, line);

        Part(Shape.Rounded(62, top - 190, 42, 90, 5), Hex(0xC9A8B8));
        Part(Shape.Rounded(54, top - 200, 58, 18, 6), Hex(0xB58FA6));
        var front = Shape.Path($"M-126 {top}L126 {top}L118 0L-118 0z");
        Part(front, wall);
        c.Within(front, x =>
        {
            x.Fill(Shape.Rectangle(40, -600, 260, 610), air[wall.Dark(0.42f)]);
            x.Fill(Shape.Rectangle(-200, top - 10, 400, 44), air[wall.Dark(0.7f)]);
        });
        Timber(c, top, air, line);

        Part(Shape.Path("M8 0V-62Q10 -92 38 -92Q66 -92 68 -62V0z"), Door);
        c.Line(Shape.Path("M38 -88V-2M22 -80V-2M54 -80V-2"), air[Door.Dark()], 3);
        c.Outlined(Shape.Ellipse(56, -42, 5), air[Hex(0xFFD04A)], air.Ink, 2.5f);
        Window(c, -92, -76, 46, 48, air, line);
        Part(Shape.Rounded(-98, -30, 58, 15, 4), Hex(0xC9703C));
        SKColor[] flowers = [Hex(0xF2557A), Hex(0xFFD04A), Hex(0xF2557A), SKColors.White];
        for (var i = 0; i < flowers.Length; i++) c.Outlined(Shape.Ellipse(-88 + i * 13.5f, -33, 7), air[flowers[i]], air.Ink, 2.5f);
        // These windows end at -30 - tall, so it takes a tall of 62 or more to keep the right one
        // above the door, whose top is at -92.
        if (tall > 0)
        {
            Window(c, -92, top + 76, 46, 44, air, line);
            Window(c, 30, top + 76, 46, 44, air, line);
        }
        // Comes after wall and chimney and hides where they end: the chimney goes down to top -
        // 100, while the roof reaches up to about top - 160.
        Roof(c, top, roof, air, line);
    });

    public static Art Mill(Air air, float turned = 18) => Art.Draw(new SKRect(-112, -244, 112, 6), c =>
    {
        var tower = Shape.Path("M-36 0L-24 -130H24L36 0z");
        c.Fill(tower, air[Hex(0xFFF0D0)]);
        c.Fill(Shape.Path("M6 0V-130H24L36 0z"), air[Hex(0xD9B8C0)]);
        c.Line(tower, air.Ink, 5);
        c.Outlined(Shape.Path("M-34 -126Q0 -186 34 -126z"), air[Hex(0xE8603C)], air.Ink, 5);
        c.Outlined(Shape.Rounded(-9, -38, 18, 38, 8), air[Door], air.Ink, 3);
        // Four like sails, a quarter turn apart, so a start of 108 looks the same as 18. Their
        // corners are some 95 from the hub, which leaves them inside the box at any angle.
        for (var angle = 0; angle < 360; angle += 90)
            c.At(0, -128, sail =>
            {
                sail.Line(Shape.Path("M0 0V-92"), air.Ink, 5);
                sail.Outlined(Shape.Path("M3 -26H24V-92H3z"), air[Hex(0xFFF8E8)], air.Ink, 3.5f);
                sail.Line(Shape.Path("M3 -48H24M3 -70H24"), air.Ink, 2);
            }, rotation: turned + angle);
        c.Outlined(Shape.Ellipse(0, -128, 8), air[Hex(0xFFD04A)], air.Ink, 3.5f);
    });

    public static Art Castle(Air air) => Art.Draw(new SKRect(-132, -276, 132, 2), c =>
    {
        SKColor wall = air[Hex(0x8C86D8)], shade = air[Hex(0x6A5FC0)], roof = air[Hex(0xE0607A)], roofShade = air[Hex(0xE0607A).Dark(0.6f)];
        // Middle, width and top of each tower; the highest comes last and stands before the
        // others. Its tip is at -196 - 56 * 1.35 = -271.6, just inside the box.
        foreach (var (x, width, top) in new (float, float, float)[]
        {
            (-95, 44, -96), (95, 44, -96), (-42, 40, -150), (44, 40, -138), (0, 56, -196),
        })
        {
            c.Fill(Shape.Rectangle(x - width / 2, top, width, -top), wall);
            c.Fill(Shape.Rectangle(x + width * 0.1f, top, width * 0.4f, -top), shade);
            c.Fill(Shape.Path($"M{x - width * 0.68f} {top + 4}L{x} {top - width * 1.35f}L{x + width * 0.68f} {top + 4}z"), roof);
            c.Fill(Shape.Path($"M{x + width * 0.06f} {top + 4}L{x} {top - width * 1.35f}L{x + width * 0.68f} {top + 4}z"), roofShade);
            // Takes less haze than the walls, 0.35 where the Air has 0.5, so that the lit windows
            // still show from afar.
            c.Fill(Shape.Rounded(x - 5, top + 22, 10, 20, 5), Hex(0xFFE9A0).Mix(air.Haze, air.Amount * 0.7f));
        }
        c.Fill(Shape.Rectangle(-110, -62, 220, 62), wall);
        c.Fill(Shape.Path("M-18 0V-34A18 18 0 0 1 18 -34V0z"), shade);
    });

    public static Art Fence(int posts, Air air) => Art.Draw(new SKRect(-26, -94, posts * 52, 4), c =>
    {
        var wood = Hex(0xD9A066);
        foreach (var y in new[] { -58, -28 })
        {
            c.Outlined(Shape.Rounded(-20, y, posts * 52 + 8, 13, 4), air[wood], air.Ink, 4.5f);
            c.Line(Shape.Path($"M-16 {y + 9}h{posts * 52}"), air[wood.Dark()], 4);
        }
        for (var i = 0; i < posts; i++)
        {
            // Raises or lowers the tip of a post by -3, -1, 1, 3, -2, 0, 2, and starts again at
            // the eighth: uneven, yet the same fence each time.
            float x = i * 52, tilt = i * 37 % 7 - 3;
            c.Outlined(Shape.Path($"M{x - 12} 0V{tilt - 74}L{x} {tilt - 88}L{x + 12} {tilt - 74}V0z"), air[wood], air.Ink, 4.5f);
            c.Line(Shape.Path($"M{x + 6} -2V{tilt - 74}"), air[wood.Dark()], 5);
        }
    });

    private static void Timber(SKCanvas c, float top, Air air, float line)
    {
        foreach (var beam in new[]
        {
            Shape.Path($"M-122 {top + 6}L-116 -6"), Shape.Path($"M122 {top + 6}L116 -6"), Shape.Path($"M-120 {top + 62}H120"),
            Shape.Path($"M-30 {top + 60}L-34 0"), Shape.Path($"M-116 -8L-62 {top + 64}"),
        })
        {
            // Ink first, then a narrower stroke in the beam's colour: at a line of 6 it is 11.2
            // wide and leaves 3.9 of ink on either side.
            c.Line(beam, air.Ink, 19);
            c.Line(beam, air[Beam], 19 - line * 1.3f);
        }
    }

    private static void Window(SKCanvas c, float x, float y, float width, float height, Air air, float line)
    {
        c.Outlined(Shape.Rounded(x, y, width, height, 8), air[Hex(0xFFD25E)], air.Ink, line);
        c.Line(Shape.Path($"M{x + width / 2} {y}V{y + height}M{x} {y + height / 2}H{x + width}"), air.Ink, 4.5f);
        c.Line(Shape.Path($"M{x + 6} {y + height * 0.4f}L{x + width * 0.4f} {y + 6}"), air[Hex(0xFFF6D0)], 5);
    }

    private static void Roof(SKCanvas c, float top, SKColor colour, Air air, float line)
    {
        var roof = Shape.Path($"M-92 {top - 160}Q0 {top - 172} 92 {top - 160}Q112 {top - 60} 162 {top + 10}Q164 {top + 26} 146 {top + 26}Q0 {top + 42} -146 {top + 26}Q-164 {top + 26} -162 {top + 10}Q-112 {top - 60} -92 {top - 160}z");
        c.At(1, 4, x => x.Outlined(roof, air.Ink, air.Ink, line * 1.3f));
        c.Fill(roof, air[colour]);
        c.Within(roof, x =>
        {
            x.Fill(Shape.Path($"M-40 {top - 200}H240V{top + 60}H60Q20 {top - 60} -10 {top - 200}z"), air[colour.Dark(0.34f)]);
            // Odd rows begin half a tile, 22, further left. The tiles run past the roof's edges,
            // and Within cuts them.
            for (var row = 0; row < 5; row++)
                for (var tile = 0; tile < 9; tile++)
                    x.Line(Shape.Path($"M{-180 + tile * 44 - row % 2 * 22} {top - 128 + row * 36}q22 20 44 0"), air[colour.Dark(0.75f)], 5);
            x.Line(Shape.Path($"M-84 {top - 150}Q-104 {top - 60} -150 {top + 8}"), air[colour.Lite(1.8f)], 9);
        });
        // Follows the tiles, which would otherwise cover the inner half of the line.
        c.Line(roof, air.Ink, line);
        var ridge = Shape.Path($"M-92 {top - 160}Q0 {top - 172} 92 {top - 160}");
        c.Line(ridge, air.Ink, 22);
        c.Line(ridge, air[colour.Lite()], 22 - line * 1.5f);
    }
}
