/*
 * Draws a volcanic scene in code and assembles it as a Backdrop. Create makes each drawing at a
 * chosen strength of air and places it in strips, from the sky through volcanoes, needles and
 * ruins to the pillars in front. Standing pieces have their origin at the foot, while hanging ones
 * reach far above theirs, so that their upper ends stay out of sight. Rock and bone pass through
 * the Air indexer to fade with distance; most fire colours skip it and stay bright.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The land of fire: volcanoes, the ribs of something very large, and chains that nobody has hung up.</summary>
public static class LavaBackdrop
{
    /// <summary>
    /// Shared with LavaWorld, so a change to that palette alters the air and smoke here.
    /// </summary>
    private static readonly BackdropColours Colours = LavaWorld.Tones;
    private static readonly SKColor Rock = Hex(0x6A4A80), Fire = Hex(0xFF7A1E), Glow = Hex(0xFFD25E), Bone = Hex(0xF2DCC0);

    public static Backdrop Create()
    {
        // The amount falls from 0.5 for the volcanoes to 0.14 for the pillars, so nearer things
        // keep more of their own colour.
        Air far = Colours.Air(0.5f), middle = Colours.Air(0.36f), near = Colours.Air(0.32f), close = Colours.Air(0.14f);
        // One method gives both volcanoes by width and height, and the spires below likewise vary
        // in size and air.
        Art great = Volcano(far, 560, 380), small = Volcano(far, 380, 250);
        Art needle = Spire(middle, 90, 330), tooth = Spire(middle, 140, 230), claw = Spire(near, 120, 300);
        Art ribs = Ribs(near), gate = Gate(near), pillar = Pillar(close), chain = Chain(close), cage = Cage(close),
            thorn = Spire(close, 110, 200);
        var smoke = new BackdropLand(Colours);
        // Layers run from back to front. Within the needles and ruins, the sea and the ridge
        // follow the standing pieces and cover their feet. Chains and cages are placed at a y of
        // -170 to -210, as they hang from above the view.
        return new Backdrop(
            Sky(new Strip(2300, new(smoke.Cloud(0.42f), 260, 210, 1.2f), new(smoke.Cloud(0.3f), 1010, 320, 0.8f),
                    new(smoke.Cloud(0.36f), 1700, 170, 1.3f))
            { Drift = -9 }),
            new("Volcanoes", 0.06f,
                new Strip(1900, new(great, 420, 800), new(small, 980, 800), new(great, 1500, 800, 0.8f, Flip: true),
                    new(small, 1880, 800, 0.8f))),
            new("Needles", 0.14f,
                new Strip(1700, new(needle, 130, 810), new(tooth, 290, 810), new(needle, 560, 810, 0.8f, Flip: true),
                    new(tooth, 900, 810, 1.1f), new(needle, 1060, 810, 1.1f), new(tooth, 1400, 810, 0.8f, Flip: true)),
                new Strip(1600, Sea(middle))),
            new("Ruins", 0.28f,
                new Strip(2500, new(ribs, 480, 820), new(claw, 930, 824), new(gate, 1330, 820), new(claw, 1700, 824, 0.8f, Flip: true),
                    new(ribs, 2110, 820, 0.75f, Flip: true)),
                new Strip(1500, Ridge(near))),
            new("Pillars", 0.55f, new Strip(3000,
                new(pillar, 260, 812), new(chain, 520, -170), new(cage, 1130, -170),
                new(pillar, 1440, 812, 0.85f, Flip: true), new(thorn, 1660, 814),
                new(chain, 1990, -190),
                new(pillar, 2460, 812, 1.08f), new(cage, 2700, -210), new(thorn, 2860, 814, 0.8f, Flip: true), new(thorn, 60, 814, 0.7f)),
                Wash.Mist(Hex(0xC8505A), 0.85f)));
    }

    /// <summary>
    /// Glare and eclipse share the centre 1300, 240 and must move together. The glare begins at
    /// 0.22 of 420, about 92, just inside the dark disc's radius of 98, so its start is hidden.
    /// </summary>
    private static BackdropLayer Sky(Strip smoke) => new("Sky", 0,
        new Wash((-60, Hex(0x3A1548)), (268, Hex(0x8A2F5C)), (530, Hex(0xF0684A)), (760, Hex(0xFFC66A))),
        new Glare(1300, 240, 420, (0.22f, Hex(0xFFB04A).Fade(0.75f)), (0.5f, Hex(0xFF7A3C).Fade(0.3f)), (1, Hex(0xFF7A3C).Fade(0))),
        Skyline.Alone(Eclipse(), 1300, 240),
        new Flurry(Skyline.Mote(Glow, 7), new(8, -14), count: 60),
        smoke);

    /// <summary>A sun behind a black disc.</summary>
    private static Art Eclipse() => Art.Draw(new SKRect(-170, -170, 170, 170), c =>
    {
        // Three shapes are stacked from large to small: the rays, a pale disc of 112 and a dark
        // one of 98, which leaves a bright ring 14 wide.
        c.Fill(Shape.Star(0, 0, 168, 118, 16, rounding: 12), Hex(0xFFC65A), 0.8f);
        c.Fill(Shape.Ellipse(0, 0, 112), Hex(0xFFF0B0));
        c.Fill(Shape.Ellipse(0, 0, 98), Hex(0x4A1B4F));
    });

    /// <summary>
    /// The bounds grow with the size asked for: the cone's foot reaches 0.6 of the width to each
    /// side and the bounds 0.62, with 170 left above the crater for smoke.
    /// </summary>
    private static Art Volcano(Air air, float width, float height) =>
        Art.Draw(new SKRect(-width * 0.62f, -height - 170, width * 0.62f, 40), c =>
    {
        var w = width / 2;
        // The smoke is placed relative to the crater by subtracting height, and is drawn before
        // the cone, which hides its lower edge.
        foreach (var (x, y, r) in new (float, float, float)[] { (-14, -40, 52), (26, -86, 44), (-22, -122, 36), (14, -150, 26) })
            c.Fill(Shape.Ellipse(x, y - height, r), air[Hex(0x8A5A7A)], 0.75f);
        var cone = Shape.Path($"M{-w * 1.2f} 40Q{-w * 0.5f} {-height * 0.3f} {-w * 0.2f} {-height}Q0 {-height + 16} {w * 0.2f} {-height}Q{w * 0.5f} {-height * 0.3f} {w * 1.2f} 40z");
        c.Fill(cone, Fill.Down((0, air[Rock.Dark(0.6f)]), (1, air[Hex(0xC8604E)])));
        c.Within(cone, x =>
        {
            x.Fill(Shape.Path($"M{w * 0.04f} {-height - 20}Q{w * 0.1f} {-height * 0.4f} {w * 0.5f} 60H{w * 2}V{-height - 20}z"),
                air[Rock.Dark(1.1f)], 0.6f);
            // Each pair is where a stream leaves the crater and how far it swings sideways, as
            // shares of the half width. For w = 280 the last one starts at 39 and runs towards
            // 179. Starts must stay within 0.2, the crater's half width.
            foreach (var (dx, sway) in new[] { (-0.1f, -0.3f), (0.04f, 0.12f), (0.14f, 0.5f) })
            {
                var stream = Shape.Path($"M{dx * w} {-height}Q{(dx + sway * 0.2f) * w} {-height * 0.7f} {(dx + sway * 0.3f) * w} {-height * 0.5f}T{(dx + sway) * w} {-height * 0.1f}");
                // Three strokes on one path, from wide and faint to narrow and bright, make the
                // stream seem to glow.
                x.Line(stream, Fire, 26, 0.35f);
                x.Line(stream, Fire.Lite(0.5f), 13);
                x.Line(stream, Glow.Lite(), 5);
            }
            // The crater's pool comes last and covers the square ends of the streams.
            x.Fill(Shape.Ellipse(0, -height + 2, w * 0.22f, 12), Glow);
        });
    });

    /// <summary>
    /// Corners are shares of the half width and height, so a spire keeps its form at any size. The
    /// foot reaches 10 below the origin, which sinks it into the ground.
    /// </summary>
    public static Art Spire(Air air, float width, float height) => Art.Draw(new SKRect(-width, -height - 10, width, 10), c =>
    {
        var w = width / 2;
        var rock = Shape.Polygon(8, (-w * 1.5f, 10), (-w * 0.8f, -height * 0.36f), (-w * 0.5f, -height * 0.4f), (-w * 0.1f, -height),
            (w * 0.25f, -height * 0.62f), (w * 0.5f, -height * 0.55f), (w * 0.9f, -height * 0.2f), (w * 1.5f, 10));
        c.Fill(rock, Fill.Down((0, air[Rock.Lite(0.3f)]), (1, air[Rock.Dark(0.5f)])));
        c.Within(rock, x =>
        {
            x.Fill(Shape.Polygon(4, (-w * 0.1f, -height), (w * 0.1f, -height * 0.5f),
                (-w * 0.1f, -height * 0.3f), (w * 0.3f, 20), (w * 2, 20), (w * 2, -height)),
                air[Rock.Dark(1.1f)]);
            x.Line(Shape.Path($"M{-w * 0.5f} {-height * 0.3f}L{-w * 0.3f} {-height * 0.2f}L{-w * 0.7f} {-height * 0.06f}"),
                air[Fire], 6, 0.9f);
        });
        // An ink outline is drawn for an Amount below 0.3; from there up the spire has its fill
        // and shade alone.
        if (air.Amount < 0.3f) c.Line(rock, air.Ink, 6);
    });

    /// <summary>
    /// The drawing is as wide as its strip in Create, 1600, and is placed at 0 with its true
    /// heights.
    /// </summary>
    private static StripPiece Sea(Air air) => new(Art.Draw(new SKRect(0, 740, 1600, 960), c =>
    {
        c.Fill(Shape.Rectangle(0, 752, 1600, 240), Fill.Down((0, air[Glow]), (0.2f, air[Fire]), (1, air[Hex(0xB83A3C)])));
        var random = new Random(3);
        for (var i = 0; i < 40; i++)
        {
            // With x at most 1449 and a length of at most 129, no streak reaches the edge at 1600,
            // where it would be cut.
            float x = random.Next(40, 1450), y = 762 + random.Next(70), w = 40 + random.Next(90);
            c.Line(Shape.Path($"M{x} {y}h{w}"), i % 3 == 0 ? Hex(0xFFF0B0) : air[Hex(0x8A3448)], 5, 0.7f);
        }
    }), 0);

    private static StripPiece Ridge(Air air) => new(Art.Draw(new SKRect(0, 760, 1500, 980), c =>
    {
        // The outline starts with the two lower corners, right then left, so the crest can be
        // added from left to right without the shape crossing itself.
        var corners = new List<Corner> { (1520, 1000), (-20, 1000) };
        // The step of 55 lands exactly on 1520, as 1540 is 28 times 55, so both ends take the
        // fixed height of 800 and the strip's ends match. Between them, peaks and dips alternate
        // with a small sway: x = 90 gives 90 / 55 = 1, which is odd, so 792 - 14 + 8 sin(90) is
        // about 785.
        for (var x = -20; x <= 1520; x += 55)
            corners.Add((x, x is -20 or 1520 ? 800 : 792 + (x / 55 % 2 == 0 ? 20 : -14) + 8 * MathF.Sin(x)));
        var ridge = Shape.Polygon(7, [.. corners]);
        c.Outlined(ridge, Fill.Between(780, 900, (0, air[Rock]), (1, air[Rock.Dark()])), air.Ink, 5);
    }), 0);

    /// <summary>The rib cage of a dragon, half sunk.</summary>
    private static Art Ribs(Air air) => Art.Draw(new SKRect(-300, -340, 320, 20), c =>
    {
        for (var i = 0; i < 6; i++)
        {
            // The ribs are tallest near the third: i = 2 gives about 291 and i = 5 about 177, so
            // the cage sinks towards both ends.
            float x = -230 + i * 84, height = 300 - MathF.Abs(i - 2.2f) * 44;
            var rib = Shape.Path($"M{x} 20Q{x - 66} {-height * 0.6f} {x + 30} {-height}Q{x + 58} {-height - 4} {x + 66} {-height + 12}Q{x - 8} {-height * 0.6f} {x + 40} 20z");
            c.Fill(rib, air[Bone.Dark(0.5f)]);
            // The lighter copy is moved left and up, which leaves the darker fill as shade along
            // the right side.
            c.Within(rib, s => s.Fill(rib.Moved(-12, -4), air[Bone]));
            c.Line(rib, air.Ink, 6);
        }
        // The seven pieces of spine follow a similar arch to the ribs, highest at i = 3 with a y
        // of -280, and are drawn last to cover the rib tops.
        for (var i = 0; i < 7; i++)
            c.Outlined(Shape.Rounded(-214 + i * 70, -292 + MathF.Abs(i - 2.6f) * 30, 62, 34, 13), air[Bone.Dark(0.15f)], air.Ink, 5);
    });

    private static Art Gate(Air air) => Art.Draw(new SKRect(-230, -400, 230, 20), c =>
    {
        // The glow is painted before the arch, so it shows through the opening and round the
        // edges.
        c.Fill(Shape.Ellipse(0, -130, 210), Fill.Round(0.5f, (0.1f, Fire.Fade(0.7f)), (1, Fire.Fade(0))));
        var arch = Shape.Path("M-200 20L-180 -250Q-160 -340 -60 -370L-40 -330L0 -390L46 -336L90 -362Q170 -330 182 -240L204 20H104L96 -190Q70 -270 0 -274Q-74 -270 -98 -190L-106 20z");
        c.Fill(arch, Fill.Down((0, air[Rock.Lite(0.7f)]), (1, air[Rock])));
        c.Within(arch, x =>
        {
            x.Fill(Shape.Path("M60 -400H240V30H130L120 -200Q100 -300 60 -310z"), air[Rock.Dark()]);
            // Seven courses of joints lie 44 apart; those on the right leg sit 20 lower than those
            // on the left, so the two sides do not line up.
            for (var i = 0; i < 7; i++)
                x.Line(Shape.Path($"M-200 {-40 - i * 44}h110M92 {-20 - i * 44}h110"), air[Rock.Dark(1.3f)], 5, 0.8f);
        });
        c.Line(arch, air.Ink, 7);
        // One horn is drawn curving left and flipped for the right side, so both point outward.
        foreach (var side in new[] { -1, 1 })
            c.At(side * 140, -286, x => x.Outlined(Shape.Path("M-16 20Q-10 -50 -60 -86Q30 -70 26 20z"), air[Bone], air.Ink, 6),
                flip: side > 0);
        c.Outlined(Shape.Star(0, -314, 26, 12, 4, rounding: 2), Glow, air.Ink, 5);
    });

    private static Art Pillar(Air air) => Art.Draw(new SKRect(-150, -1500, 160, 14), c =>
    {
        // The rock runs to -1520, past the drawing's top at -1500, so it is cut off there and
        // shows no end.
        var rock = Shape.Polygon(14, (-140, 14), (-96, -120), (-104, -300), (-70, -460), (-92, -640), (-56, -1520), (70, -1520),
            (92, -700), (62, -520), (100, -330), (84, -150), (146, 14));
        c.Fill(rock, air[Rock.Dark(0.35f)]);
        c.Within(rock, x =>
        {
            x.Fill(Shape.Polygon(10, (10, 20), (30, -170), (6, -340), (28, -520), (0, -720), (20, -1520), (200, -1520), (200, 20)),
                air[Rock.Dark(1.1f)]);
            x.Fill(Shape.Polygon(10, (-140, 14), (-80, -120), (-88, -300), (-54, -460), (-76, -640), (-40, -1520), (-140, -1520)),
                air[Rock.Lite(0.7f)]);
            // Four strokes share this path: a faint wide glow, an ink edge, the fire and its
            // bright core. The ink is 22 wide under 14 of fire, which leaves 4 on either side.
            var vein = Shape.Path("M-20 -1520Q-60 -1100 -30 -1010T-20 -660T-34 -380T-10 -150T-30 20");
            x.Line(vein, Fire, 36, 0.3f);
            x.Line(vein, air.Ink, 22);
            x.Line(vein, Fire, 14);
            x.Line(vein, Glow, 5);
        });
        c.Line(rock, air.Ink, 7);
    });

    /// <summary>
    /// Shared by Chain and Cage. Despite its name, length is the y before which the last link must
    /// start, counted from the origin and not from the chain's top: 450 gives links from -510 to
    /// 442.
    /// </summary>
    private static void Links(SKCanvas c, Air air, float length)
    {
        for (var y = -510f; y < length; y += 34)
        {
            // Even links are seen from the front and odd ones from the side. They are 44 and 40
            // tall in a step of 34, so neighbours overlap by 8 and look joined.
            var ring = (int)((y + 510) / 34) % 2 == 0 ? Shape.Ellipse(0, y, 13, 22) : Shape.Ellipse(0, y, 5, 20);
            c.Line(ring, air.Ink, 15);
            c.Line(ring, air[Hex(0x9A8AB8)], 7);
        }
    }

    public static Art Chain(Air air) => Art.Draw(new SKRect(-50, -530, 50, 560), c =>
    {
        Links(c, air, 450);
        // The hook starts at 446, inside the last link, which is centred on 442.
        var hook = Shape.Path("M0 446V484Q0 522 -26 516Q-42 510 -34 490");
        c.Line(hook, air.Ink, 24);
        c.Line(hook, air[Hex(0x9A8AB8)], 12);
    });

    public static Art Cage(Air air) => Art.Draw(new SKRect(-90, -530, 90, 620), c =>
    {
        Links(c, air, 400);
        // The light goes behind the bars, and its blue skips the air so that it stands out from
        // the fires.
        c.Fill(Shape.Ellipse(0, 530, 90), Fill.Round(0.5f, (0.1f, Hex(0x8FE8FF).Fade(0.55f)), (1, Hex(0x8FE8FF).Fade(0))));
        c.Fill(Shape.Ellipse(0, 540, 22), Hex(0xD8F8FF));
        // The bars start at half their spread under the roof and widen downward. Floor and roof
        // are drawn afterwards and cover their ends.
        foreach (var x in new[] { -52, -26, 0, 26, 52 }) c.Line(Shape.Path($"M{x * 0.5f} 424Q{x * 1.25f} 450 {x} 590"), air.Ink, 9);
        c.Outlined(Shape.Rounded(-66, 584, 132, 22, 8), air[Hex(0x8E7AA8)], air.Ink, 6);
        c.Outlined(Shape.Path("M-40 432Q0 396 40 432z"), air[Hex(0x8E7AA8)], air.Ink, 6);
    });

    public static Art Skull(Air air) => Art.Draw(new SKRect(-130, -170, 150, 10), c =>
    {
        var head = Shape.Path("M-112 -10Q-128 -60 -96 -104Q-50 -160 30 -150Q104 -140 116 -78Q120 -44 96 -34L92 0H44L38 -18L22 0H-8L-14 -18L-34 2H-70L-78 -14z");
        c.Fill(head, air[Bone.Dark(0.6f)]);
        // The offset copy leaves a dark band along the lower right as shade.
        c.Within(head, x => x.Fill(head.Moved(-14, -14), air[Bone]));
        c.Line(head, air.Ink, 7);
        // The sockets differ in size, 25 and 22, and the fire inside scales with each, at 0.5 and
        // 0.24 of the radius.
        foreach (var (x, r) in new[] { (-40, 25f), (42, 22f) })
        {
            c.Fill(Shape.Ellipse(x, -72, r, r * 1.1f), air.Ink);
            c.Fill(Shape.Ellipse(x + 2, -68, r * 0.5f), Fire);
            c.Fill(Shape.Ellipse(x + 2, -68, r * 0.24f), Glow);
        }
        c.Fill(Shape.Path("M-4 -46L10 -46L4 -28z"), air.Ink);
        c.Line(Shape.Path("M20 -146L34 -118L22 -104"), air[Bone.Dark()], 5);
    });

    public static Art Brazier(Air air) => Art.Draw(new SKRect(-130, -290, 130, 10), c =>
    {
        c.Fill(Shape.Ellipse(0, -176, 128), Fill.Round(0.5f, (0.15f, Hex(0xFFC25E).Fade(0.7f)), (1, Hex(0xFFC25E).Fade(0))));
        foreach (var x in new[] { -44, 44 }) c.Line(Shape.Path($"M{x * 0.4f} -100L{x} 0"), air.Ink, 16);
        c.Line(Shape.Path("M0 -100V0"), air.Ink, 16);
        // The flame reaches down to -142, below the bowl's rim at -150, and is drawn first so that
        // the bowl covers its base.
        c.Outlined(Shape.Path("M-52 -142Q-66 -210 -22 -236Q-16 -262 2 -282Q10 -246 34 -226Q66 -196 50 -142z"), Fire, Hex(0xB03A20), 6);
        c.Fill(Shape.Path("M-26 -142Q-34 -184 -4 -212Q4 -190 20 -178Q32 -160 24 -142z"), Glow);
        c.Outlined(Shape.Path("M-70 -150H70Q62 -94 0 -90Q-62 -94 -70 -150z"), air[Hex(0x7A6A98)], air.Ink, 7);
        c.Line(Shape.Path("M-54 -136Q-44 -114 -22 -106"), air[Hex(0xC8B8E0)], 6);
    });
}
