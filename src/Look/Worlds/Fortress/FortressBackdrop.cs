/*
 * Draws the fortress by night and arranges it in layers: sky with moon and bats, keep, ramparts,
 * and steles in rising mist. Create() draws each piece once through an Air that fits its distance
 * and reuses it at several places and scales. The pieces share two helpers: Block gives a shape
 * its shade, light and ink, and Horns adds a mirrored pair of horns. Green fire and light are in
 * places painted without Air, so that they shine through the haze.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The warlord's fortress by night: everything in it has horns, and its fires burn green.</summary>
public static class FortressBackdrop
{
    private static readonly BackdropColours Colours = FortressWorld.Tones;
    private static readonly SKColor Wall = Hex(0x35507E), Iron = Hex(0x5A6A9E), Witchfire = Hex(0x8CF57A),
        Glow = Hex(0xE8FFB0), Blood = Hex(0xC22A52), Horn = Hex(0xE8E0C0);
    private static readonly SKColor Mist = Hex(0x3E8C88);

    public static Backdrop Create()
    {
        // Tower leaves out its ink where the amount is above 0.4. So the keep at 0.42 and the
        // spires at 0.55 are plain shapes, and the guard towers at 0.24 have outlines.
        Air far = Colours.Air(0.42f), near = Colours.Air(0.24f), close = Colours.Air(0.16f);
        Art keep = Tower(far, 260, 400), spire = Tower(Colours.Air(0.55f), 110, 330), guard = Tower(near, 170, 380);
        Art stele = Stele(close), banner = Banner(close), bowl = Bowl(close), stakes = Stakes(close), bat = Bat();
        var cloud = new BackdropLand(Colours).Cloud(0.55f);
        // Glare and moon share the centre 1260, 310 and must move together. The glow starts to
        // fade at 0.35 of 480, which is 168 and still behind the moon's disc of 190. Bats drift at
        // -46 against -14 for the clouds, so they overtake them.
        return new Backdrop(
            new("Sky", 0,
                new Wash((-60, Colours.SkyTop), (350, Colours.SkyMiddle), (760, Colours.SkyFoot)),
                Skyline.Stars(44, 260),
                new Glare(1260, 310, 480, (0.35f, Glow.Fade(0.45f)), (1, Glow.Fade(0))),
                Skyline.Alone(Moon(), 1260, 310),
                new Strip(2400, new(cloud, 340, 190, 1.4f), new(cloud, 1240, 380, 1.1f), new(cloud, 1900, 130, 0.9f)) { Drift = -14 },
                new Strip(2700, new(bat, 900, 250), new(bat, 990, 200, 0.7f), new(bat, 1060, 290, 0.55f), new(bat, 2200, 160, 0.8f))
                {
                    Drift = -46,
                }),
            new("Keep", 0.06f,
                new Strip(2000, new(spire, 150, 800), new(spire, 520, 800, 1.15f), new(spire, 980, 800, 1.1f), new(keep, 750, 800),
                    new(spire, 1400, 800, 0.8f), new(spire, 1750, 800)))
            { Sinks = 0.2f },
            new("Ramparts", 0.25f, Rampart(near), new Strip(1920, new(guard, 240, 830), new(guard, 1200, 830, 0.9f))) { Sinks = 0.35f },
            new("Steles", 0.55f, new Strip(2700,
                new(stakes, 180, 850), new(banner, 470, 850), new(bowl, 720, 850), new(stele, 960, 850),
                new(bowl, 1200, 850), new(banner, 1450, 850),
                new(stakes, 1760, 850, Flip: true), new(stele, 2150, 850, 0.8f), new(stakes, 2480, 850, 0.85f)),
                new Wash((460, Mist.Fade(0)), (640, Mist.Fade(0.5f)), (820, Mist.Fade(0.8f)), (1100, Mist)),
                new Flurry(Skyline.Mote(Witchfire), wind: new(-24, -60), count: 18))
            { Sinks = 0.4f });
    }

    private static Art Moon() => Art.Draw(new SKRect(-192, -192, 192, 192), c =>
    {
        var moon = Shape.Ellipse(0, 0, 190);
        c.Fill(moon, Hex(0xC8E8A8));
        // The lighter disc is moved up and to the left, which leaves a darker crescent at the
        // lower right.
        c.Within(moon, x => x.Fill(moon.Moved(-24, -18), Hex(0xF2FAC8)));
        // The spots reach at most about 131 from the centre, well inside 190, and need no
        // clipping.
        foreach (var (x, y, r) in new (float, float, float)[] { (-70, -60, 38), (60, 20, 28), (-24, 86, 20), (50, -104, 16) })
            c.Fill(Shape.Ellipse(x, y, r), Hex(0xD8EEB0));
    });

    /// <summary>A pair of horns round a point, about 300 wide.</summary>
    private static void Horns(SKCanvas c, Air air, SKColor colour, float y, float scale, float line)
    {
        // One horn is drawn for the right and then mirrored. The right one is darker, in keeping
        // with the light from the left in Block.
        foreach (var flip in new[] { false, true })
            c.At(0, y, x =>
            {
                var horn = Shape.Path("M40 20Q150 24 152 -60Q150 -120 104 -160Q120 -104 104 -70Q88 -40 40 -40z");
                x.Fill(horn, air[flip ? colour : colour.Dark(0.45f)]);
                // Dividing by the scale cancels the scaling of the canvas, so the ink keeps the
                // width asked for: 5 at scale 0.94 is drawn as about 5.3. A line of 0 means no
                // ink.
                if (line > 0) x.Line(horn, air.Ink, line / scale);
            }, scale, flip: flip);
    }

    /// <summary>
    /// Shades a shape by painting it dark and then laying a lighter copy over it, moved left by 24
    /// percent of its width. On a slab 152 wide, a strip of about 36 stays dark on the right. Ink
    /// comes last to cover the edges of both fills.
    /// </summary>
    private static void Block(SKCanvas c, Air air, SKPath shape, SKColor colour, float line)
    {
        var box = shape.Bounds;
        c.Fill(shape, air[colour.Dark(0.7f)]);
        c.Within(shape, x => x.Fill(shape.Moved(-box.Width * 0.24f, -4), Fill.Down((0, air[colour.Lite(0.4f)]), (1, air[colour]))));
        if (line > 0) c.Line(shape, air.Ink, line);
    }

    /// <summary>
    /// Height is measured from the origin up to the top of the shaft; head and horns rise above
    /// that in proportion to the width.
    /// </summary>
    public static Art Tower(Air air, float width, float height) => Art.Draw(new SKRect(-width, -height - width * 1.05f, width, 140), c =>
    {
        float w = width / 2, line = air.Amount > 0.4f ? 0 : 5;
        // Horns come first so that the head, drawn after the shaft, hides where they join. Without
        // ink they take a tone of the wall instead of bone, to keep distant towers quiet.
        Horns(c, air, line > 0 ? Horn : Wall.Lite(0.5f), -height - 24, width / 180, line);
        // The shaft runs to 150 while the picture ends at 140, so its inked bottom edge is never
        // seen.
        Block(c, air, Shape.Path($"M{-w * 1.2f} 150L{-w * 0.8f} {-height}H{w * 0.8f}L{w * 1.2f} 150z"), Wall, line);
        Block(c, air,
            Shape.Polygon(4, (-w * 1.1f, -height - w * 0.9f), (-w * 0.6f, -height - w * 0.5f), (0, -height - w * 1.2f),
                (w * 0.6f, -height - w * 0.5f), (w * 1.1f, -height - w * 0.9f), (w, -height + w * 0.3f),
                (0, -height + w * 0.7f), (-w, -height + w * 0.3f)),
            Wall.Lite(0.15f), line);
        // Windows follow every 110 until -60. A guard tower of 170 by 380 gets two, at -278 and
        // -168, as the next at -58 is too low.
        for (var y = -height + w * 1.2f; y < -60; y += 110)
            c.Fill(Shape.Path($"M-10 {y + 56}V{y + 14}L0 {y}L10 {y + 14}V{y + 56}z"), Witchfire.Mix(air.Haze, air.Amount));
    });

    private static Strip Rampart(Air air) => BackdropLand.Row(1920, 540, 1100, c =>
    {
        // The bound includes 1920 on purpose: the battlement there is the same as the one at 0,
        // and each supplies one half at the seam.
        for (var x = 0f; x <= 1920; x += 96)
            c.Outlined(Shape.Polygon(4, (x - 30, 640), (x - 30, 596), (x, 552), (x + 30, 596), (x + 30, 640)),
                air[Wall.Lite(0.25f)], air.Ink, 5);
        // The wall starts at 624 and so covers the feet of the battlements, which end at 640.
        c.Fill(Shape.Rectangle(-10, 624, 1940, 480), Fill.Between(624, 860, (0, air[Wall]), (1, air[Wall.Mix(Witchfire, 0.3f)])));
        c.Line(Shape.Path("M-10 624H1930M-10 650H1930"), air.Ink, 5);
        var random = new Random(8);
        // Joints start between 10 and 1859 and are at most 49 long. They end by 1908, so none is
        // cut at the seam at 1920.
        for (var i = 0; i < 70; i++)
            c.Line(Shape.Path($"M{random.Next(10, 1860)} {672 + random.Next(14) * 20}h{26 + random.Next(24)}"), air[Wall.Dark()], 4, 0.6f);
        foreach (var x in new[] { 720f, 1620f })
        {
            var gate = Shape.Path($"M{x - 76} 900V760Q{x - 70} 700 {x} 672Q{x + 70} 700 {x + 76} 760V900z");
            // Only the upper colour goes through air; the foot of the gate keeps the full glow.
            c.Fill(gate, Fill.Down((0, air[Witchfire.Dark(0.6f)]), (1, Glow)));
            c.Within(gate, bars =>
            {
                // One count serves both directions: bars stand from x - 56 to x + 56 in steps of
                // 28 and lie from 702 to 838 in steps of 34. They overrun the arch and are cut to
                // it.
                for (var i = -2; i <= 2; i++) bars.Line(Shape.Path($"M{x + i * 28} 660V900M{x - 80} {770 + i * 34}h160"), air.Ink, 7);
            });
            c.Line(gate, air.Ink, 9);
        }
    });

    /// <summary>A stone with the warlord's rune.</summary>
    private static Art Stele(Air air) => Art.Draw(new SKRect(-200, -600, 200, 200), c =>
    {
        var stone = Hex(0x5C7CA4);
        // The stone reaches 200 below its origin. Placed at 850 it ends at 1050, where the mist is
        // about 0.96 strong and hides the foot.
        Block(c, air, Shape.Rounded(-76, -240, 152, 440, 8), Wall, 6);
        Block(c, air, Shape.Rounded(-104, -110, 208, 36, 8), stone, 6);
        Block(c, air, Shape.Rounded(-110, -256, 220, 40, 8), stone, 6);
        Block(c, air, Shape.Polygon(6, (-62, -256), (-42, -520), (0, -590), (42, -520), (62, -256)), stone, 6);
        c.Line(Shape.Path("M0 -490V-330M-20 -456L0 -430L20 -456M-20 -380H20"), air[Witchfire], 7);
        c.Line(Shape.Path("M0 -196l22 30l-22 30l-22 -30z"), air[Witchfire], 6);
    });

    private static Art Banner(Air air) => Art.Draw(new SKRect(-96, -560, 96, 200), c =>
    {
        Block(c, air, Shape.Path("M-8 200V-490H-18L0 -552L18 -490H8V200z"), Iron, 5);
        var cloth = Shape.Path("M-70 -460H70V-190L44 -226L22 -170L-2 -218L-30 -180L-46 -230L-70 -200z");
        Block(c, air, cloth, Blood, 6);
        Block(c, air, Shape.Rounded(-88, -474, 176, 18, 8), Iron, 5);
        // At scale 0.36 the horns reach about 55 to each side and stay on the cloth, which is 70.
        // The plate drawn next covers their inner ends.
        Horns(c, air, Horn, -356, 0.36f, 0);
        c.Fill(Shape.Polygon(8, (-26, -372), (26, -372), (30, -330), (0, -294), (-30, -330)), air[Horn]);
    });

    /// <summary>A bowl of green fire on a post.</summary>
    private static Art Bowl(Air air) => Art.Draw(new SKRect(-130, -380, 130, 200), c =>
    {
        // The order matters: halo behind, then post and fire, and the bowl last to hide the flat
        // foot of the flames at -216.
        c.Fill(Shape.Ellipse(0, -250, 128), Fill.Round(0.5f, (0.15f, Witchfire.Fade(0.55f)), (1, Witchfire.Fade(0))));
        Block(c, air, Shape.Path("M-40 200L-20 -180H20L40 200z"), Wall, 6);
        c.Outlined(Shape.Path("M-44 -216Q-62 -270 -26 -300Q-22 -280 -12 -278Q-16 -326 12 -356Q14 -314 36 -296Q60 -262 44 -216z"),
            Witchfire, Hex(0x1F8460), 6);
        c.Fill(Shape.Path("M-22 -216Q-28 -252 2 -282Q26 -250 22 -216z"), Glow);
        Block(c, air, Shape.Path("M-72 -246L-44 -222H44L72 -246Q66 -172 0 -166Q-66 -172 -72 -246z"), Iron, 6);
    });

    private static Art Stakes(Air air) => Art.Draw(new SKRect(-180, -290, 180, 200), c =>
    {
        Block(c, air, Shape.Rounded(-170, -150, 340, 18, 6), Iron, 5);
        for (var i = -3; i <= 3; i++)
        {
            // The middle stake is the tallest, at -280. Each step outwards lowers the tip by 22,
            // down to -214 for the outermost.
            float x = i * 48, top = -280 + Math.Abs(i) * 22;
            Block(c, air, Shape.Path($"M{x - 7} 200V{top + 52}L{x - 18} {top + 44}L{x} {top}L{x + 18} {top + 44}L{x + 7} {top + 52}V200z"),
                Iron, 5);
        }
    });

    private static Art Bat() => Art.Draw(new SKRect(-44, -26, 44, 18), c =>
        c.Fill(Shape.Path(
            "M0 -6L7 -16L9 -4Q22 -24 42 -18Q32 -10 32 2Q22 -4 16 8Q8 4 0 16Q-8 4 -16 8Q-22 -4 -32 2Q-32 -10 -42 -18Q-22 -24 -9 -4L-7 -16z"),
            Hex(0x1E2A5A)));
}
