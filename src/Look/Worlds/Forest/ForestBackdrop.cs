/*
 * Builds the forest backdrop entirely from drawn shapes. Create() makes four strengths of Air,
 * draws trunks, mushrooms, ferns and bushes through them, and sets the finished pictures into
 * strips, layer upon layer from the sky to the giants in front. Plants and the house have their
 * origin at the foot, so a strip places them by where they stand. Canopy and Floor are instead
 * drawn as wide as their strip and must match at both ends. Chance comes from seeded generators,
 * so the wood looks the same at each drawing.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The old forest: trunks behind trunks, light that falls through the leaves, mushrooms as high as houses.</summary>
public static class ForestBackdrop
{
    /// <summary>
    /// This Haze has the same value as ForestWorld.Horizon but differs from the Haze in Tones. It
    /// ends the sky wash and forms the mist in front, so change it together with the horizon.
    /// </summary>
    private static readonly SKColor Sunlight = Hex(0xFFFBD0), Haze = Hex(0xE4F7D0);

    /// <summary>
    /// Reading Tones here sets up ForestWorld's static fields first. Those fields need nothing from
    /// this class, so the two do not wait on each other.
    /// </summary>
    private static readonly BackdropColours Colours = ForestWorld.Tones;
    private static readonly SKColor Bark = Hex(0x8A6A5A), Leaves = Hex(0x2F9E6A);

    public static Backdrop Create()
    {
        // The amount falls from 0.66 to 0.14 as things come nearer. A picture should be drawn with
        // the Air of the layer it goes into, or it will seem to stand at another distance.
        Air far = Colours.Air(0.66f), middle = Colours.Air(0.48f), near = Colours.Air(0.32f), close = Colours.Air(0.14f);
        // The third number is the seed, different for each trunk so that no two share a bend. A
        // line width of 0 leaves these distant trunks without ink, bark strokes, moss or fungus.
        Art thin = Trunk(far, 44, 1, 0), wide = Trunk(far, 70, 2, 0), grey = Trunk(middle, 84, 3, 0), twin = Trunk(middle, 60, 4, 0);
        Art old = Trunk(near, 120, 5, 4), lean = Trunk(near, 90, 6, 4), giant = Trunk(close, 190, 7, 6), mossy = Trunk(close, 150, 8, 6);
        Art red = Mushroom(close, Hex(0xE8566A)), blue = Mushroom(close, Hex(0x5FA8E8)), pale = Mushroom(near, Hex(0xF2B45E));
        Art fern = Fern(close), bush = BackdropPlants.Bush(Leaves, close, Hex(0xFFF3A0)), small = BackdropPlants.Bush(Leaves, near);
        // Later entries are painted over earlier ones, so the light shafts and the mist must close
        // the last layer to fall across its trunks. The main strips differ in length (1700, 1920,
        // 2300, 3100), which keeps their repeats from lining up with one another.
        return new Backdrop(
            Sky(),
            new("Deep wood", 0.06f, new Strip(1700,
                new(thin, 60, 760), new(wide, 240, 764), new(thin, 420, 750), new(thin, 640, 770), new(wide, 830, 756),
                new(thin, 1010, 766), new(wide, 1240, 760), new(thin, 1390, 752), new(thin, 1580, 768)),
                new Strip(1600, Floor(far, 700, 3))),
            new("Wood", 0.14f, new Strip(1920,
                new(grey, 150, 784), new(twin, 470, 778), new(twin, 560, 790, 1.1f, Flip: true),
                new(grey, 1010, 786, 1.1f), new(twin, 1340, 780), new(grey, 1660, 790, 0.9f, Flip: true)),
                new Strip(1600, Floor(middle, 740, 4)), new Strip(1500, Canopy(middle, 40, 12))),
            new("Mushrooms", 0.28f, new Strip(2300,
                new(old, 330, 800), new(House(near), 900, 800), new(pale, 620, 806, 0.9f), new(lean, 1300, 796, 1, Flip: true),
                new(pale, 1560, 806, 0.6f), new(old, 1960, 800, 0.9f, Flip: true),
                new(small, 120, 812), new(small, 1110, 812, 0.9f), new(small, 1720, 812))),
            new("Giants", 0.55f, new Strip(3100,
                new(giant, 250, 812), new(mossy, 1180, 806), new(giant, 2120, 812, 0.9f, Flip: true), new(red, 560, 810, 1.1f),
                new(blue, 690, 814, 0.7f), new(red, 1560, 812, 0.75f), new(blue, 1850, 808, 1.15f), new(red, 2620, 810, 0.95f),
                new(fern, 420, 814), new(fern, 960, 816, 1.2f), new(fern, 1400, 814, 0.9f, Flip: true), new(fern, 2420, 816, 1.1f),
                new(fern, 2860, 814), new(bush, 820, 816), new(bush, 1700, 816, 0.9f), new(bush, 2760, 816, 1.1f)),
                new Strip(1500, Canopy(close, -60, 14)),
                new Strip(2400, Shaft(60, 130, 0.32f), Shaft(420, 70, 0.24f), Shaft(900, 170, 0.29f), Shaft(1480, 90, 0.21f)),
                new Wash((560, Haze.Fade(0)), (820, Haze.Fade(0.55f)))));
    }

    private static BackdropLayer Sky() => new("Sky", 0,
        new Wash((0, Hex(0x2C9C98)), (400, Hex(0x8FDCC4)), (800, Haze)),
        new Glare(620, 60, 680, (0, Sunlight.Fade(0.9f)), (0.5f, Sunlight.Fade(0.3f)), (1, Sunlight.Fade(0))));

    /// <summary>Slanting beams of light over the trunks, and mist at their feet.</summary>
    private static StripPiece Shaft(float x, float width, float strength) => new(Art.Draw(new SKRect(-160, -100, 300 + width, 760), c =>
        c.Fill(Shape.Path($"M300 -100h{width}L{width * 1.6f - 160} 820H-160z"),
            Fill.Between(-100, 760, (0, Sunlight.Fade(strength)), (1, Sunlight.Fade(0))))), x);

    /// <summary>A trunk whose crown lies above the picture.</summary>
    private static Art Trunk(Air air, float width, int seed, float line) =>
        Art.Draw(new SKRect(-width * 1.5f, -1010, width * 1.5f, 14), c =>
    {
        // Bend, bark, moss and fungus all draw from this one generator in turn. An extra draw in
        // between changes what comes after it, even with the same seed.
        var random = new Random(seed);
        // The bend lies between -30 and 29 and moves only the crown; the foot stays centred on the
        // origin.
        float w = width / 2, bend = random.Next(60) - 30;
        // The roots flare far beyond the given width: at width 120, w is 60 and the foot runs from
        // -144 to 150. The picture reaches 180 to each side, so a wider flare needs wider bounds
        // too.
        var trunk = Shape.Path($"M{-w * 2.4f} 0Q{-w * 1.2f} -26 {-w * 1.05f} -130Q{-w} -420 {-w * 0.9f + bend} -1010H{w * 0.9f + bend}Q{w * 0.9f} -420 {w * 1.1f} -130Q{w * 1.3f} -24 {w * 2.5f} 0Q{w * 1.2f} 8 {w * 0.6f} -16Q0 14 {-w * 0.6f} -14Q{-w * 1.3f} 10 {-w * 2.4f} 0z");
        c.Fill(trunk, air[Bark]);
        // Shade and moss are drawn past the outline on purpose, and Within cuts them to the trunk.
        c.Within(trunk, x =>
        {
            x.Fill(Shape.Path($"M{w * 0.25f} 20Q{w * 0.1f} -420 {w * 0.35f + bend} -1010H{w * 4}V20z"), air[Bark.Dark(0.8f)]);
            // This leaves only the inner function. The outer one goes on after it and needs its
            // own test below.
            if (line <= 0) return;
            for (var i = 0; i < 14; i++)
            {
                float at = (random.NextSingle() * 1.7f - 0.85f) * w, y = -60 - random.Next(900);
                x.Line(Shape.Path($"M{at} {y}q{random.Next(14) - 7} 40 0 {60 + random.Next(70)}"), air[Bark.Dark(1.1f)], line, 0.8f);
            }
            // Two patches of moss, the first between -200 and -279 and the second between -520 and
            // -609. They start at -1.6 w, outside the trunk, so that the cut edge follows the
            // bark.
            foreach (var y in new[] { -200 - random.Next(80), -520 - random.Next(90) })
                x.Fill(Shape.Path($"M{-w * 1.6f} {y}Q{-w * 0.5f} {y - 26} {w * 0.1f} {y + 14}Q{-w * 0.1f} {y + 40} {-w * 0.3f} {y + 30}Q{-w * 0.5f} {y + 62} {-w * 1.6f} {y + 50}z"), air[Leaves.Lite(0.6f)]);
        });
        if (line <= 0) return;
        // The ink comes after the clipped painting, which would otherwise cover the inner half of
        // the line.
        c.Line(trunk, air.Ink, line);
        // Shelves of fungus on the shady side.
        for (var i = 0; i < 3; i++)
        {
            // Steps of 46 with at most 19 of chance keep the shelves in order: they start at -170
            // to -189, -216 to -235 and -262 to -281. Each begins inside the trunk at 0.5 w and
            // sticks out to 1.75 w.
            var y = -170 - i * 46 - random.Next(20);
            c.Outlined(Shape.Path($"M{w * 0.5f} {y}Q{w * 1.5f} {y - 22} {w * 1.75f} {y + 2}Q{w * 1.3f} {y + 12} {w * 0.5f} {y + 12}z"),
                air[Hex(0xF2B45E)], air.Ink, line);
        }
    });

    /// <summary>
    /// Painted from the back forwards: stem, underside, then the hat, whose rim hides the joint.
    /// Only the cap colour is free, and its light, shade and spots are mixed from it.
    /// </summary>
    public static Art Mushroom(Air air, SKColor cap) => Art.Draw(new SKRect(-130, -290, 130, 8), c =>
    {
        var stem = Shape.Path("M-34 0Q-22 -80 -26 -160H26Q22 -80 36 0Q0 10 -34 0z");
        c.Outlined(stem, air[Hex(0xFFF0D6)], air.Ink, 6);
        c.Within(stem, x => x.Fill(Shape.Path("M6 10Q0 -80 8 -180H60V10z"), air[Hex(0xFFF0D6).Dark(0.5f)]));
        // Inked a second time, because the shade above has painted over the inner half of the
        // first line.
        c.Line(stem, air.Ink, 6);
        c.Outlined(Shape.Path("M-58 -158Q0 -116 58 -158Q30 -140 0 -140Q-30 -140 -58 -158z"), air[Hex(0xFFE0C0).Dark(0.3f)], air.Ink, 5);
        var hat = Shape.Path("M-122 -158Q-116 -280 0 -284Q118 -280 122 -158Q60 -132 0 -132Q-60 -132 -122 -158z");
        // The dark fill is the shaded side. The lighter copy laid over it is moved 12 left and 16
        // up, so a dark rim remains at the lower right.
        c.Fill(hat, air[cap.Dark(0.8f)]);
        c.Within(hat, x =>
        {
            x.Fill(hat.Moved(-12, -16), Fill.Between(-284, -140, (0, air[cap.Lite(0.8f)]), (1, air[cap])));
            foreach (var (px, py, r) in new (float, float, float)[]
            {
                (-62, -214, 20), (4, -246, 16), (58, -206, 23), (-8, -182, 13), (98, -172, 14), (-100, -170, 12),
            })
                x.Fill(Shape.Ellipse(px, py, r, r * 0.8f), air[SKColors.White.Mix(cap, 0.1f)]);
        });
        c.Line(hat, air.Ink, 6);
    });

    /// <summary>Somebody lives in a hollow stump.</summary>
    public static Art House(Air air) => Art.Draw(new SKRect(-150, -330, 150, 10), c =>
    {
        // Stump and roof follow the same steps: outline, clipped shade on the right, outline
        // again. The roof comes after the stump to overlap its top edge.
        var stump = Shape.Path("M-136 0Q-92 -20 -86 -90L-80 -214Q0 -236 80 -214L86 -90Q92 -20 138 0Q0 12 -136 0z");
        c.Outlined(stump, air[Bark.Lite(0.4f)], air.Ink, 6);
        c.Within(stump, x => x.Fill(Shape.Path("M26 20Q20 -110 34 -240H200V20z"), air[Bark.Dark(0.7f)]));
        c.Line(stump, air.Ink, 6);
        var roof = Shape.Path("M-118 -196Q-60 -226 -6 -324Q56 -230 122 -196Q0 -168 -118 -196z");
        c.Outlined(roof, air[Leaves.Lite(0.5f)], air.Ink, 6);
        c.Within(roof, x => x.Fill(Shape.Path("M-6 -330Q10 -240 30 -160H200V-330z"), air[Leaves]));
        c.Line(roof, air.Ink, 6);
        c.Outlined(Shape.Path("M-30 0V-66Q-28 -100 4 -100Q34 -100 36 -66V0z"), air[Hex(0xB4743C)], air.Ink, 5);
        // Glow and panes take their yellow directly and not through air, so the windows stay
        // bright however hazy the house is. They come last because the glow, 46 in radius, must
        // spill over the wall around each pane of 19.
        foreach (var (x, y) in new[] { (-50, -150), (52, -146) })
        {
            c.Fill(Shape.Ellipse(x, y, 46), Fill.Round(0.5f, (0.2f, Hex(0xFFE48A).Fade(0.5f)), (1, Hex(0xFFE48A).Fade(0))));
            c.Outlined(Shape.Ellipse(x, y, 19), Hex(0xFFE48A), air.Ink, 5);
            c.Line(Shape.Path($"M{x} {y - 18}V{y + 18}M{x - 18} {y}H{x + 18}"), air.Ink, 3.5f);
        }
    });

    public static Art Fern(Air air) => Art.Draw(new SKRect(-90, -130, 90, 6), c =>
    {
        // Each frond is drawn upright and then turned about the root, from -62 to 54. Later fronds
        // overlap earlier ones.
        foreach (var (angle, length) in new (float, float)[] { (-62, 84), (-34, 108), (-6, 122), (24, 112), (54, 88) })
            c.At(0, 0, leaf =>
            {
                var frond = Shape.Path($"M0 0Q-20 {-length * 0.45f} 0 {-length}Q20 {-length * 0.45f} 0 0z");
                // The angle also sets the tone: the frond at -62 is lightened by about 0.15, the
                // one at 54 by about 0.62, so the light seems to come from one side.
                leaf.Outlined(frond, air[Leaves.Lite(0.4f + angle * 0.004f)], air.Ink, 4.5f);
                // Ribs start 18 above the root and stop 12 short of the tip. A frond of 84 gets
                // five, at 18, 31, 44, 57 and 70.
                for (var y = 18f; y < length - 12; y += 13)
                    leaf.Line(Shape.Path($"M-9 {-y - 6}L0 {-y}L9 {-y - 6}"), air[Leaves.Dark(0.5f)], 2.5f);
            }, rotation: angle);
    });

    /// <summary>Leaves that hang into the picture from above.</summary>
    private static StripPiece Canopy(Air air, float foot, int count) => new(Art.Draw(new SKRect(0, -760, 1500, foot + 160), c =>
    {
        // The count is also the seed, so two canopies with the same count have the same pattern of
        // leaves.
        var random = new Random(count);
        // Darkest and lowest first: each lighter tone is lifted higher, by 34 and then 80, which
        // leaves the edge of the one before hanging out below it.
        foreach (var (tone, lift) in new[] { (Leaves.Dark(0.9f), 0f), (Leaves, -34f), (Leaves.Lite(0.8f), -80f) })
        {
            // The loop includes count itself, because a clump is needed at 0 and at 1500 alike.
            for (var i = 0; i <= count; i++)
            {
                var (x, r) = (i * 1500f / count, 74 + random.Next(50));
                var y = foot + lift + random.Next(40) - 10;
                // Clumps at the two ends ignore chance: both are drawn at -1500, 0 and 1500 with
                // the same height and a radius of 96. The halves cut off at the left and right
                // edge therefore fit together where the strip repeats. Clumps in between are drawn
                // once, with their random size and height.
                foreach (var wrap in i == 0 || i == count ? new[] { -1500f, 0, 1500 } : [0])
                    c.Fill(Shape.Ellipse(i == count ? wrap : x + wrap, i is 0 || i == count ? foot + lift : y,
                        i is 0 || i == count ? 96 : r),
                        air[tone]);
            }
            // Fills the leaves solid from the top of the picture down to the middle of the end
            // clumps. With foot 40 and lift -34 it ends at 6, and the clumps hang down from there.
            c.Fill(Shape.Rectangle(0, -760, 1500, 760 + foot + lift), air[tone]);
        }
    }), 0);

    private static StripPiece Floor(Air air, float top, int seed) => new(Art.Draw(new SKRect(0, top - 60, 1600, 960), c =>
    {
        // Eight points 200 apart end at 1400, since the one at 1600 would be the first again;
        // Around is given that same width to close the line. The ground rises and falls by up to
        // 18, and the seed only shifts the wave.
        var line = Enumerable.Range(0, 8).Select(i => new System.Numerics.Vector2(i * 200, top + 18 * MathF.Sin(i * 2.4f + seed)))
            .ToArray();
        c.Fill(Shape.Ridge(980, TerrainParts.Around(line, 1600)),
            Fill.Between(top, 900, (0, air[Leaves.Lite(0.5f)]), (1, air[Leaves.Dark(0.4f)])));
    }), 0);
}
