/*
 * Composes the castle's backdrop from layers that run from the sky to the nearest arches. Create
 * first draws the pieces, each with the air of its distance, then sets them out on strips, where
 * one picture may stand at several places and scales. The drawing methods pass most colours
 * through the air they are given, which tints them for that distance, while lit things such as
 * flames and glass keep their own colours. Random details come from fixed seeds, so the picture is
 * the same each time.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The castle at dusk: roofs of the town in the distance, battlements, and the arches of the courtyard.</summary>
public static class CastleBackdrop
{
    private static readonly BackdropColours Colours = CastleWorld.Tones;
    private static readonly SKColor Wall = Hex(0x9C8BD0), Roof = Hex(0x5E6FD0), Cloth = Hex(0xE8506C), Light = Hex(0xFFD98A);

    public static Backdrop Create()
    {
        // From the farthest to the nearest: the less air, the clearer the colours.
        Air far = Colours.Air(0.6f), middle = Colours.Air(0.42f), near = Colours.Air(0.26f), close = Colours.Air(0.08f);
        Art slim = Tower(far, 90, 420), keep = Tower(far, 170, 330), guard = Tower(near, 190, 470), gate = Tower(near, 150, 390);
        Art pillar = Pillar(close), banner = Banner(close), torch = Torch(close), window = Window(close);
        var clouds = new BackdropLand(Colours);
        // The arcade's strip is four bays of 640, 2560 in all. Pillars stand on the joints at 0,
        // 640, 1280 and 1920 and hide them; banners and windows hang in the middle of a bay, 320
        // further on. The windows at 960 and 2240 belong to the bays with hasWindow, so move or
        // add both together.
        return new Backdrop(
            Sky(new Strip(2400, new(clouds.Cloud(0.5f), 300, 420, 1.1f), new(clouds.Cloud(0.35f), 980, 330, 0.7f),
                    new(clouds.Cloud(0.45f), 1900, 480, 0.9f))
            { Drift = 4 }),
            new("Spires", 0.06f,
                new Strip(1800, new(slim, 130, 800), new(keep, 360, 800), new(slim, 560, 800, 1.12f), new(slim, 900, 800, 0.86f),
                    new(keep, 1120, 800, 1.14f), new(slim, 1330, 800, 1.2f), new(keep, 1620, 800, 0.9f))),
            new("Town", 0.14f, new Strip(1600, Town(middle))),
            new("Battlements", 0.28f, new Strip(2000, new(Battlement(near), 0), new(guard, 420, 830), new(gate, 1360, 830, 1.05f))),
            new("Arches", 0.55f,
                new Strip(2560, Arches(close, 0), Arches(close, 640, hasWindow: true), Arches(close, 1280),
                    Arches(close, 1920, hasWindow: true),
                    new(pillar, 0, 806), new(pillar, 640, 806), new(pillar, 1280, 806), new(pillar, 1920, 806),
                    new(banner, 320, 210), new(window, 960, 152), new(banner, 1600, 210), new(window, 2240, 152),
                    new(torch, 0, 560), new(torch, 1280, 560)),
                Wash.Mist(Hex(0xA08CD4), 0.75f)));
    }

    /// <summary>
    /// The glare and the moon share the point 1480, 230 and have to be moved together.
    /// </summary>
    private static BackdropLayer Sky(Strip clouds) => new("Sky", 0,
        new Wash((-40, Hex(0x4A3FA8)), (320, Hex(0x9478D6)), (560, Hex(0xF0A8B8)), (760, Hex(0xFFE0B0))),
        Skyline.Stars(60, 330),
        new Glare(1480, 230, 330, (0.3f, Hex(0xFFF3D0).Fade(0.5f)), (1, Hex(0xFFF3D0).Fade(0))),
        Skyline.Alone(Moon(), 1480, 230),
        clouds);

    private static Art Moon() => Art.Draw(new SKRect(-94, -94, 94, 94), c =>
    {
        c.Fill(Shape.Ellipse(0, 0, 92), Hex(0xFFF6DC));
        foreach (var (x, y, r) in new (float, float, float)[] { (-28, -26, 20), (32, 16, 15), (-10, 40, 10), (40, -40, 9) })
            c.Fill(Shape.Ellipse(x, y, r), Hex(0xF2DCC0));
    });

    /// <summary>
    /// The origin is the middle of the foot and up is negative. The roof's tip is at -height -
    /// width * 1.45, so the bounds of width * 1.6 leave room for its outline: a tower of 190 by 470
    /// ends at about -746, inside -774.
    /// </summary>
    private static Art Tower(Air air, float width, float height) =>
        Art.Draw(new SKRect(-width * 0.8f, -height - width * 1.6f, width * 0.8f, 60), c =>
    {
        var w = width / 2;
        // In thick air, above 0.5, outlines are left out, so distant towers stay soft shapes.
        var line = air.Amount > 0.5f ? 0 : 5f;
        void Part(SKPath shape, SKColor colour)
        {
            c.Fill(shape, air[colour]);
            // The shade is a plain rectangle over the right side, clipped to the shape. It reaches
            // up to -height * 2, which covers the roof as long as width * 1.45 is less than the
            // height.
            c.Within(shape, x => x.Fill(Shape.Rectangle(w * 0.25f, -height * 2, width, height * 3), air[colour.Dark(0.6f)]));
            if (line > 0) c.Line(shape, air.Ink, line);
        }
        Part(Shape.Rectangle(-w, -height, width, height + 60), Wall);
        Part(Shape.Path($"M{-w * 1.25f} {-height}L{-w * 1.25f} {-height - 40}H{w * 1.25f}V{-height}L{w} {-height + 26}H{-w}z"),
            Wall.Lite(0.4f));
        Part(Shape.Path($"M{-w * 1.45f} {-height - 38}Q{-w * 0.4f} {-height - width * 0.7f} 0 {-height - width * 1.45f}Q{w * 0.4f} {-height - width * 0.7f} {w * 1.45f} {-height - 38}z"), Roof);
        // Windows start 60 below the wall's top and stop short of the foot: a height of 470 gives
        // rows at -410, -300 and -190. Towers wider than 140 get two in a row, slimmer ones a
        // single one in the middle.
        for (var y = -height + 60; y < -90; y += 110)
            foreach (var x in width > 140 ? new[] { -w * 0.45f, w * 0.4f } : [0f])
            {
                // The light takes on only half of the air's amount, so windows still glow where
                // the walls have paled.
                c.Fill(Shape.Path($"M{x - 11} {y + 42}V{y + 8}Q{x} {y - 12} {x + 11} {y + 8}V{y + 42}z"),
                    Light.Mix(air.Haze, air.Amount * 0.5f));
                if (line > 0) c.Line(Shape.Path($"M{x - 11} {y + 42}V{y + 8}Q{x} {y - 12} {x + 11} {y + 8}V{y + 42}z"), air.Ink, 4);
            }
    });

    /// <summary>Steep roofs with lit windows, one behind the other.</summary>
    private static StripPiece Town(Air air) => new(Art.Draw(new SKRect(0, 480, 1600, 960), c =>
    {
        // The seed fixes the town, and so does the order of the calls: one more call to random
        // changes every house after it.
        var random = new Random(12);
        SKColor[] roofs = [Hex(0xC8607A), Hex(0x5E6FD0), Hex(0xB06AB8), Hex(0xD98A5E)];
        for (var row = 0; row < 2; row++)
            for (var i = 0; i < 16; i++)
            {
                // The second row is shifted by half a step, stands 60 lower and is painted later,
                // so it covers the feet of the first. Widths run from 84 to 113.
                float x = i * 100 + row * 50, top = 590 + row * 60 + random.Next(50), width = 84 + random.Next(30);
                var roof = roofs[random.Next(roofs.Length)];
                // Each house is also drawn one strip's width to the left and right, so that one
                // cut by an edge goes on at the other. The house at x = 0 has its left half
                // supplied by the copy at 1600. The random values are taken before this loop,
                // which keeps the copies alike.
                foreach (var at in new[] { x, x - 1600, x + 1600 })
                {
                    c.Fill(Shape.Rectangle(at - width * 0.42f, top + 50, width * 0.84f, 400), air[Hex(0xFFE3C8).Dark(0.25f + row * 0.1f)]);
                    c.Fill(Shape.Path(
                        $"M{at - width * 0.6f} {top + 62}L{at - width * 0.2f} {top}H{at + width * 0.25f}L{at + width * 0.62f} {top + 62}z"),
                        air[roof]);
                    c.Fill(
                        Shape.Path($"M{at + width * 0.1f} {top}H{at + width * 0.25f}L{at + width * 0.62f} {top + 62}H{at + width * 0.2f}z"),
                        air[roof.Dark(0.6f)]);
                    c.Fill(Shape.Rounded(at - 20, top + 78, 15, 22, 4), Light);
                    // The right window is dark in every third house; the left one is lit in each.
                    c.Fill(Shape.Rounded(at + 8, top + 78, 15, 22, 4), i % 3 == 0 ? air[Wall.Dark()] : Light);
                }
            }
    }), 0);

    private static Art Battlement(Air air) => Art.Draw(new SKRect(0, 560, 2000, 960), c =>
    {
        // A step of 100 divides the strip's 2000, so the gap of 40 also holds across the seam: the
        // last merlon ends at 1980 and the next begins at 2020. The wall painted afterwards, from
        // 622 down, covers their feet.
        for (var x = 20f; x < 2000; x += 100) c.Outlined(Shape.Rounded(x, 578, 60, 70, 6), air[Wall.Lite(0.3f)], air.Ink, 5);
        c.Fill(Shape.Rectangle(-10, 622, 2020, 400), Fill.Between(622, 830, (0, air[Wall]), (1, air[Wall.Dark(0.6f)])));
        c.Line(Shape.Path("M-10 622H2010M-10 652H2010"), air.Ink, 5);
        var random = new Random(8);
        // Marks begin between 30 and 1899 and are at most 49 long, so none reaches the seam and
        // gets cut there.
        for (var i = 0; i < 60; i++)
            c.Line(Shape.Path($"M{random.Next(30, 1900)} {676 + random.Next(8) * 18}h{26 + random.Next(24)}"),
                air[Wall.Dark(0.8f)], 4, 0.7f);
    });

    /// <summary>The upper part of the arcade, with a pointed arch open to the town.</summary>
    private static StripPiece Arches(Air air, float x, bool hasWindow = false) => new(Art.Draw(new SKRect(-2, -150, 642, 560), c =>
    {
        // Its crown is out of sight from the court, and opens the sky to whoever has climbed a tower.
        for (var at = 22f; at < 640; at += 640 / 6f) c.Outlined(Shape.Rounded(at, -138, 62, 70, 7), air[Wall.Dark(0.2f)], air.Ink, 6);
        // The outline runs round the opening, whose point is at 320, 110, and leaves a pier of
        // about 50 on either side. With the next bay's pier it makes the wall behind a pillar.
        var wall = Shape.Path("M-4 -80H644V560H590C590 330 480 180 320 110C160 180 50 330 50 560H-4z");
        c.Fill(wall, Fill.Between(-160, 560, (0, air[Wall.Dark(0.75f)]), (1, air[Wall.Dark(0.15f)])));
        // Clipping to the wall keeps the brick marks out of the open arch.
        c.Within(wall, s =>
        {
            var random = new Random(3);
            for (var row = 0; row < 14; row++)
                for (var i = 0; i < 7; i++)
                    if (random.Next(3) == 0)
                        s.Line(Shape.Path($"M{i * 100 + row % 2 * 46} {-140 + row * 50}h{44 + random.Next(20)}"),
                            air[Wall.Dark(1.2f)], 4, 0.7f);
        });
        c.Outlined(Shape.Rectangle(-20, -88, 680, 26), air[Wall.Lite(0.5f)], air.Ink, 6);
        if (hasWindow)
        {
            // Closes the head of the arch down to a sill at 430, as a ground for the round window.
            var panel = Shape.Path("M58 430C90 260 200 160 320 110C440 160 550 260 582 430z");
            c.Fill(panel, Fill.Down((0, air[Wall.Dark(0.5f)]), (1, air[Wall.Lite(0.2f)])));
            c.Line(Shape.Path("M58 430H582"), air.Ink, 26);
            c.Line(Shape.Path("M58 430H582"), air[Wall.Lite(0.9f)], 15);
        }
        var arch = Shape.Path("M50 580C50 330 160 180 320 110C480 180 590 330 590 580");
        // The same curve is stroked twice, 40 wide in ink and 28 in stone, which leaves a rim of 6
        // on both sides. It runs on to 580, below the picture's edge at 560, so its ends are not
        // seen.
        c.Line(arch, air.Ink, 40);
        c.Line(arch, air[Wall.Lite(0.9f)], 28);
        c.Line(Shape.Path("M62 580C62 340 170 196 320 128"), air[Wall.Lite(1.8f)], 5, 0.8f);
        c.Outlined(Shape.Polygon(8, (292, 70), (348, 70), (338, 140), (302, 140)), air[Gold], air.Ink, 5);
    }), x);

    private static Art Pillar(Air air) => Art.Draw(new SKRect(-76, -290, 76, 8), c =>
    {
        void Part(float x, float y, float width, float height, SKColor colour)
        {
            var shape = Shape.Rounded(x, y, width, height, 7);
            c.Fill(shape, air[colour.Dark(0.7f)]);
            // The lit copy is moved left by 0.3 of the width and up by 4, then clipped to the
            // shape, so the dark fill shows at the right and below. On the shaft, 84 wide, that
            // band is about 25.
            c.Within(shape, s => s.Fill(shape.Moved(-width * 0.3f, -4), Fill.Down((0, air[colour.Lite(0.7f)]), (1, air[colour]))));
            c.Line(shape, air.Ink, 6);
        }
        // The shaft comes first, so that the capital and the base cover its ends.
        Part(-42, -250, 84, 226, Wall);
        c.Line(Shape.Path("M-16 -240V-34M10 -240V-34"), air[Wall.Dark()], 4, 0.7f);
        Part(-62, -270, 124, 34, Wall.Lite(0.5f));
        Part(-58, -44, 116, 26, Wall.Lite(0.4f));
        Part(-70, -22, 140, 26, Wall.Lite(0.5f));
    });

    /// <summary>
    /// The origin is the middle of the rod, so the cloth hangs down from the point where the banner
    /// is placed.
    /// </summary>
    public static Art Banner(Air air) => Art.Draw(new SKRect(-80, -20, 80, 300), c =>
    {
        c.Line(Shape.Path("M-70 0H70"), air.Ink, 16);
        c.Line(Shape.Path("M-70 0H70"), air[Gold], 7);
        var cloth = Shape.Path("M-56 4H56V230L0 286L-56 230z");
        c.Fill(cloth, Fill.Down((0, air[Cloth.Lite(0.4f)]), (1, air[Cloth.Dark(0.3f)])));
        c.Within(cloth, x => x.Fill(Shape.Path("M18 0Q30 140 14 300H90V0z"), air[Cloth.Dark(0.6f)], 0.7f));
        c.Line(Shape.Path("M-42 14V222L0 264L42 222V14"), air[Gold], 5);
        c.Line(cloth, air.Ink, 6);
        c.Outlined(Shape.Path("M-30 130V92L-14 110L0 82L14 110L30 92V130z"), air[Gold], air.Ink, 5);
    });

    private static Art Window(Air air) => Art.Draw(new SKRect(-90, -20, 90, 300), c =>
    {
        // The window's centre lies 130 below its origin, and glow, rim, petals and hub all use it;
        // placed at 152, the rose is centred at 282 on the arcade.
        c.Fill(Shape.Ellipse(0, 130, 88), Fill.Round(0.5f, (0.2f, Light.Fade(0.4f)), (1, Light.Fade(0))));
        var rose = Shape.Ellipse(0, 130, 72);
        c.Outlined(rose, Hex(0x7FC8F0), air.Ink, 8);
        SKColor[] glass =
        [
            Hex(0xFF8FA6), Hex(0xFFE08A), Hex(0x8FE0C0), Hex(0x9FB8FF), Hex(0xD6A0FF), Hex(0xFFB87A), Hex(0xFF8FA6), Hex(0xA8E0FF),
        ];
        // Petals stand 45 degrees apart and each takes its own entry of glass, so the list must
        // hold at least eight colours.
        for (var i = 0; i < 8; i++)
            c.At(0, 130, x => x.Outlined(Shape.Path("M0 -22Q24 -44 0 -66Q-24 -44 0 -22z"), glass[i], air.Ink, 4), rotation: i * 45);
        c.Outlined(Shape.Ellipse(0, 130, 19), Hex(0xFFF3C0), air.Ink, 5);
    });

    /// <summary>An empty armour that keeps watch.</summary>
    public static Art Knight(Air air) => Art.Draw(new SKRect(-70, -250, 70, 8), c =>
    {
        var steel = Hex(0xB8C4F0);
        void Part(SKPath shape, SKColor colour)
        {
            // The dark shape stays visible at the right and below, where the copy moved by -9, -8
            // does not reach.
            c.Fill(shape, air[colour.Dark(0.7f)]);
            c.Within(shape, x => x.Fill(shape.Moved(-9, -8), air[colour]));
            c.Line(shape, air.Ink, 5);
        }
        // Painted from back to front: plinth, spear, legs, trunk, shoulders, helmet, plume.
        Part(Shape.Rounded(-58, -30, 116, 34, 6), Wall.Lite(0.4f));
        c.Line(Shape.Path("M44 -28V-240"), air.Ink, 13);
        c.Line(Shape.Path("M44 -28V-232"), air[Hex(0xB4743C)], 5);
        Part(Shape.Path("M44 -250L58 -206L44 -192L30 -206z"), steel);
        Part(Shape.Path("M-30 -30V-92H-4V-30zM4 -30V-92H30V-30z"), steel);
        Part(Shape.Path("M-38 -84L-42 -150Q0 -172 42 -150L38 -84z"), steel);
        Part(Shape.Path("M-40 -146Q-58 -120 -46 -92L-30 -100z"), steel);
        Part(Shape.Path("M40 -146Q58 -124 48 -100L32 -104z"), steel);
        Part(Shape.Path("M-28 -158V-190Q-26 -216 0 -218Q26 -216 28 -190V-158Q0 -148 -28 -158z"), steel.Lite(0.3f));
        c.Line(Shape.Path("M-20 -186H20M0 -184V-160"), air.Ink, 6);
        c.Outlined(Shape.Path("M0 -216Q-14 -244 -44 -240Q-34 -224 -6 -212z"), air[Cloth], air.Ink, 5);
    });

    public static Art Torch(Air air) => Art.Draw(new SKRect(-110, -140, 110, 90), c =>
    {
        // Glow and flame bypass the air and stay bright at any distance, while the holder is
        // tinted by it.
        c.Fill(Shape.Ellipse(0, -34, 108), Fill.Round(0.5f, (0.1f, Hex(0xFFC25E).Fade(0.65f)), (1, Hex(0xFFC25E).Fade(0))));
        c.Outlined(Shape.Path("M-10 -6H10L5 74H-5z"), air[Hex(0xA8673C)], air.Ink, 5);
        c.Outlined(Shape.Path("M-20 -14H20L13 12H-13z"), air[Hex(0x8E98D4)], air.Ink, 5);
        c.Outlined(Shape.Path("M-17 -16Q-28 -44 -6 -60Q-6 -78 4 -92Q8 -70 20 -56Q28 -34 16 -16z"), Hex(0xFF8A2B), Hex(0xB34A20), 5);
        c.Fill(Shape.Path("M-8 -17Q-14 -36 0 -50Q6 -40 10 -32Q13 -24 7 -17z"), Hex(0xFFE48A));
    });
}
