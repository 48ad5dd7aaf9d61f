/*
 * Builds the backdrop of the snow world and some of its single pictures. Create makes the pieces
 * once, tinted by an Air for their distance, and places them in layers from the sky to the falling
 * snow. The pieces are drawn around their own foot: x is 0 in the middle, y is 0 at the ground and
 * negative upwards, so a Strip can stand them at a ground height. Slope and Drifts are bands of
 * land in the backdrop's own coordinates instead. SnowWorld uses Create for its backdrop and Fir
 * for its landmark.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The high mountains before dawn: northern lights, peaks in a sea of clouds, firs that carry heavily.</summary>
public static class SnowBackdrop
{
    /// <summary>
    /// Reading this sets up SnowWorld's static fields first. Those must not in turn read from this
    /// class, or one side would see values that aren't set yet.
    /// </summary>
    private static readonly BackdropColours Colours = SnowWorld.Tones;
    /// <summary>
    /// Plain colours; sending them through an Air's indexer gives them the tint of their distance.
    /// </summary>
    private static readonly SKColor Snow = Hex(0xF8FAFF), Shade = Hex(0xAEBCF2), Rock = Hex(0x5A62B8),
        Ice = Hex(0x7FDCF5), Light = Hex(0xFFD98A);

    public static Backdrop Create()
    {
        // The names don't rank the strengths: far has 0.3, less than middle with 0.42. The horns
        // thus stand out from the humps at 0.5, and the little firs look further away than the
        // young ones at 0.26.
        Air far = Colours.Air(0.3f), middle = Colours.Air(0.42f), near = Colours.Air(0.26f), close = Colours.Air(0.12f);
        Art horn = Peak(far, 900, 600), hump = Peak(Colours.Air(0.5f), 820, 430), hut = Hut(near), little = Fir(middle),
            young = Fir(near), fir = Fir(close), ice = Icicles(close), flags = Flags(close);
        var cloud = new BackdropLand(Colours).Cloud(0.9f);
        // The way climbs higher than a view: what is behind it must come along, or the summit would have nothing but sky.
        return new Backdrop(
            new("Sky", 0,
                new Wash((-60, Colours.SkyTop), (350, Colours.SkyMiddle), (637, Hex(0xE8B8E8)),
                    (760, Colours.SkyFoot), (860, Colours.SkyFoot)),
                Skyline.Stars(90, 400),
                new WideRenderer(NorthernLights())),
            new("Peaks", 0.06f,
                new Strip(2300, new(hump, 80, 800), new(hump, 1080, 800, 0.9f, Flip: true), new(horn, 560, 800),
                    new(horn, 1640, 800, 0.8f)))
            { Sinks = 0.1f },
            new("Clouds", 0.1f,
                new Strip(1500, new(cloud, 150, 730, 1.3f), new(cloud, 520, 760, 1.5f), new(cloud, 900, 720, 1.1f),
                    new(cloud, 1260, 750, 1.4f))
                { Drift = -12 })
            { Sinks = 0.12f },
            new("Slopes", 0.25f, Slope(near), new Strip(1920,
                new(little, 90, 712, 0.3f), new(little, 160, 706, 0.38f), new(young, 330, 760, 0.5f), new(hut, 700, 740, 0.8f),
                new(young, 900, 770, 0.46f),
                new(little, 1180, 700, 0.34f), new(little, 1250, 696, 0.28f), new(young, 1420, 772, 0.55f), new(little, 1700, 706, 0.36f)))
            {
                // Sinks grows from layer to layer, from 0.1 for the peaks over 0.12 and 0.14 to
                // 0.16 for the firs. Keep that order when a layer is added between them.
                Sinks = 0.14f,
            },
            new("Firs", 0.55f, new Strip(2800,
                new(flags, 560, 870), new(fir, 140, 870, 1.15f), new(fir, 310, 880, 0.8f, Flip: true), new(ice, 1090, 860),
                new(fir, 1420, 870, 1.3f, Flip: true),
                new(fir, 1640, 880, 0.9f), new(ice, 2020, 860, 0.75f, Flip: true), new(fir, 2380, 870)), Drifts(close))
            { Sinks = 0.16f },
            new("Snowfall", 0.8f, new Flurry(Flake(), wind: new(-110, 130))));
    }

    private static Art NorthernLights() => Art.Draw(new SKRect(-240, -130, 2160, 430), c =>
    {
        // Two curtains of light, the violet one higher and painted over the green. The different
        // phases keep their folds from running side by side.
        foreach (var (y, phase, colour) in new[] { (330f, 0.6f, Hex(0x6FF5C8)), (210f, 2.9f, Hex(0xB89AFF)) })
            for (var x = -240f; x < 2160; x += 12)
            {
                // The two waves move the foot by 96 at most and the height stays between 140 and
                // 240. Feet therefore reach down to 426 and tops up to -126, just inside the
                // picture's bounds of -130 and 430; larger waves need larger bounds. Bars are 20
                // wide but 12 apart, and their overlaps make the fine streaks.
                float foot = y + 70 * MathF.Sin(x / 260 + phase) + 26 * MathF.Sin(x / 97),
                    height = 190 + 50 * MathF.Sin(x / 41) * MathF.Sin(x / 67);
                c.Fill(Shape.Rounded(x, foot - height, 20, height, 10),
                    Fill.Down((0, colour.Fade(0)), (0.8f, colour.Fade(0.36f)), (1, colour.Lite().Fade(0.1f))));
            }
    });

    /// <summary>
    /// Points are given as shares of half the width and of the height, so one outline serves both
    /// horn and hump. Its foot spans 1.4 half widths to either side, which is the 0.7 of the
    /// bounds, and its base at 130 lies below their edge at 120 and stays unseen.
    /// </summary>
    private static Art Peak(Air air, float width, float height) => Art.Draw(new SKRect(-width * 0.7f, -height - 4, width * 0.7f, 120), c =>
    {
        float w = width / 2, h = height;
        var rock = Shape.Polygon(16, (-w * 1.4f, 130), (-w * 0.62f, -h * 0.5f), (-w * 0.46f, -h * 0.44f), (-w * 0.04f, -h),
            (w * 0.2f, -h * 0.72f), (w * 0.34f, -h * 0.76f), (w * 0.78f, -h * 0.26f), (w * 1.4f, 130));
        // The rock keeps its colour for the upper three tenths and turns into haze at the ground.
        // For a horn of 600 that is from -420 down to 0.
        c.Fill(rock, Fill.Between(-h, 0, (0.3f, air[Rock.Lite(0.3f)]), (1, air.Haze)));
        c.Within(rock, x =>
        {
            // The snow reaches past the summit and is cut to the rock by the clip; its zigzag
            // lower edge is what shows.
            x.Fill(Shape.Polygon(10, (-w, -h * 1.1f), (w, -h * 1.1f), (w, -h * 0.5f), (w * 0.44f, -h * 0.44f),
                (w * 0.32f, -h * 0.56f), (w * 0.16f, -h * 0.4f), (w * 0.02f, -h * 0.6f),
                (-w * 0.16f, -h * 0.42f), (-w * 0.24f, -h * 0.54f), (-w * 0.5f, -h * 0.28f), (-w * 0.6f, -h * 0.38f), (-w, -h * 0.3f)),
                    Fill.Between(-h, -h * 0.3f, (0, Hex(0xFFE4EC)), (1, air[Snow])));
            // The shaded side starts at the summit and takes what lies right of a jagged ridge. It
            // comes after the snow so that it darkens snow and rock alike.
            x.Fill(Shape.Polygon(8, (-w * 0.04f, -h * 1.05f), (-w * 0.1f, -h * 0.74f), (w * 0.06f, -h * 0.52f),
                (-w * 0.04f, -h * 0.3f), (w * 0.24f, 140), (w * 2, 140), (w * 2, -h)),
                Fill.Between(-h, 60, (0, Rock.Fade(0.5f)), (1, Rock.Fade(0))));
        });
    });

    /// <summary>
    /// Row and Around must get the same 1920, or the ends of the ridge won't meet. The base at 1120
    /// lies below the band's edge at 1100.
    /// </summary>
    private static Strip Slope(Air air) => BackdropLand.Row(1920, 650, 1100, c =>
    {
        var hills = Shape.Ridge(1120,
            TerrainParts.Around(
            [
                new(0, 716), new(220, 680), new(470, 730), new(720, 700), new(960, 738), new(1230, 672), new(1500, 724), new(1740, 686),
            ],
                1920));
        c.Fill(hills, air[Snow]);
        // The shaded copy, moved right and down, leaves a lit rim that is deeper on slopes facing
        // left. From x 0 to 220 the ground climbs 36, which gives about 26 + 8 = 34; from 220 to
        // 470 it falls 50, which gives about 26 - 10 = 16.
        c.Within(hills, x => x.Fill(hills.Moved(50, 26), Fill.Between(700, 900, (0, air[Shade.Lite(0.6f)]), (1, air[Shade]))));
    });

    /// <summary>
    /// Built like Slope, but placed after the trees of its layer, where Slope comes before them.
    /// Firs standing at 870 or 880 are thus buried to well above their foot by crests between 752
    /// and 800.
    /// </summary>
    private static Strip Drifts(Air air) => BackdropLand.Row(1920, 730, 1100, c =>
    {
        var drifts = Shape.Ridge(1120,
            TerrainParts.Around(
            [
                new(0, 790), new(180, 756), new(400, 796), new(640, 766), new(900, 800), new(1160, 752), new(1420, 794), new(1700, 764),
            ],
                1920));
        c.Outlined(drifts, air[Snow], air[Shade.Dark(0.4f)], 5);
        c.Within(drifts,
            x => x.Fill(drifts.Moved(40, 22), Fill.Between(770, 1000, (0, air[Shade.Lite(0.5f)]), (1, air[Shade.Dark(0.3f)]))));
    });

    public static Art Fir(Air air) => Art.Draw(new SKRect(-150, -440, 150, 10), c =>
    {
        var needles = Colours.Foliage;
        c.Outlined(Shape.Rounded(-17, -90, 34, 96, 8), air[Colours.Trunk], air.Ink, 5);
        // Boughs go from the lowest up, so that each new one covers the tip of the one before: the
        // first ends at -240, and the second hangs down to -160.
        foreach (var (foot, w, h) in new (float, float, float)[] { (-70, 138, 170), (-160, 110, 150), (-244, 82, 130), (-322, 54, 106) })
        {
            var bough = Shape.Path($"M0 {foot - h}Q{w * 0.4f} {foot - h * 0.4f} {w} {foot - 8}Q{w * 0.7f} {foot + 10} {w * 0.42f} {foot - 4}Q0 {foot + 22} {-w * 0.42f} {foot - 4}Q{-w * 0.7f} {foot + 10} {-w} {foot - 8}Q{-w * 0.4f} {foot - h * 0.4f} 0 {foot - h}z");
            c.Fill(bough, air[needles]);
            c.Within(bough, x =>
            {
                // The snow ends in waves above the hem, which leaves a strip of green needles
                // showing.
                x.Fill(Shape.Path($"M{-w} {foot - h}H{w}V{foot - 34}Q{w * 0.6f} {foot - 14} {w * 0.36f} {foot - 40}Q{w * 0.1f} {foot - 8} {-w * 0.2f} {foot - 38}Q{-w * 0.56f} {foot - 10} {-w} {foot - 36}z"), air[Snow]);
                x.Fill(Shape.Path($"M0 {foot - h}Q{w * 0.1f} {foot - h * 0.4f} {w * 0.4f} {foot + 30}H{w * 2}V{foot - h}z"),
                    air[Rock], 0.32f);
            });
            // The outline comes last, or the fills inside the bough would cover the inner half of
            // it.
            c.Line(bough, air.Ink, 5);
        }
    });

    private static Art Hut(Air air) => Art.Draw(new SKRect(-190, -340, 190, 14), c =>
    {
        var logs = Hex(0xB9774E);
        foreach (var (x, y, r) in new (float, float, float)[] { (84, -262, 18), (104, -292, 24), (138, -312, 20) })
            c.Fill(Shape.Ellipse(x, y, r), Snow, 0.6f);
        // The chimney is drawn before wall and roof, which hide its lower end.
        c.Outlined(Shape.Rounded(60, -236, 40, 100, 5), air[Rock.Lite()], air.Ink, 5);
        var wall = Shape.Path("M-120 8V-100L0 -200L120 -100V8z");
        c.Fill(wall, air[logs]);
        // The logs are lines wider than the house; the clip trims them to the gable.
        c.Within(wall, x => { for (var y = -170; y < 8; y += 24) x.Line(Shape.Path($"M-130 {y}H130"), air[logs.Dark()], 4); });
        c.Line(wall, air.Ink, 5);
        c.Outlined(Shape.Path("M26 8V-56Q54 -92 82 -56V8z"), air[logs.Dark()], air.Ink, 5);
        // Both windows take Light without the air's tint, so they shine at full strength from
        // afar.
        c.Outlined(Shape.Rounded(-84, -84, 62, 54, 8), Light, air.Ink, 5);
        c.Line(Shape.Path("M-53 -84v54M-84 -57h62"), air.Ink, 4);
        c.Outlined(Shape.Ellipse(0, -132, 17), Light, air.Ink, 5);
        c.Outlined(Shape.Path("M-168 -84Q-180 -110 -150 -126L-16 -240Q0 -250 16 -240L150 -126Q180 -110 168 -84Q140 -66 118 -98Q92 -100 76 -130L0 -186L-72 -130Q-88 -98 -116 -100Q-140 -66 -168 -84z"), air[Snow], air.Ink, 5);
        // Snow without an outline goes on last and hides the hard lower edge of wall and door.
        c.Fill(Shape.Ellipse(0, 8, 170, 16), air[Snow]);
    });

    /// <summary>Ice that grows upwards, as no ice should.</summary>
    public static Art Icicles(Air air) => Art.Draw(new SKRect(-150, -350, 150, 10), c =>
    {
        // The outer spikes lean outwards, and the smallest comes last to stand in front. The
        // tallest has 336 of the 350 that the bounds allow, so a higher one needs more room.
        foreach (var (x, h, tilt) in new (float, float, float)[] { (-58, 210, -16), (62, 240, 13), (0, 336, -2), (-24, 140, -8) })
            c.At(x, 0, s =>
            {
                // A spike is slightly wider at two thirds of its height (72) than at its foot
                // (66).
                var spike = Shape.Polygon(5, (-34, 4), (-36, -h * 0.7f), (0, -h), (36, -h * 0.66f), (32, 4));
                s.Fill(spike, Fill.Down((0, air[Ice.Lite(1.8f)]), (1, air[Ice])));
                s.Within(spike, f => f.Fill(Shape.Path($"M0 {-h}L8 {-h * 0.66f}L4 10H50V{-h}z"), air[Hex(0x4A8FE0)], 0.55f));
                s.Line(Shape.Path($"M-20 {-h * 0.66f}V{-h * 0.4f}"), SKColors.White, 6, 0.85f);
                s.Line(spike, air.Ink, 5);
            }, rotation: tilt);
    });

    /// <summary>A line of pennants that shows climbers the way.</summary>
    private static Art Flags(Air air) => Art.Draw(new SKRect(-230, -370, 330, 10), c =>
    {
        SKColor[] cloth = [Cape, Gold, Hex(0x4FC4A0), Cloth, Hex(0xFF8FB0)];
        c.Line(Shape.Path("M-220 -200Q60 -190 300 -340"), air.Ink, 5);
        for (var i = 1; i < 10; i++)
        {
            var t = i / 10f;
            // This is the rope's curve written out, so that the pennants hang on it. Halfway, at t
            // = 0.5, it gives x = -220 + 280 - 10 = 50 and y = -200 + 10 - 40 = -230. If the path
            // above changes, these numbers must change with it.
            float x = -220 + 560 * t - 40 * t * t, y = -200 + 20 * t - 160 * t * t;
            // The tilt grows with t because the rope climbs more steeply towards the pole.
            c.At(x, y, flag => flag.Outlined(Shape.Path("M-19 0H19L-4 50z"), air[cloth[i % cloth.Length]], air.Ink, 4), rotation: -28 * t);
        }
        c.Outlined(Shape.Rounded(292, -352, 16, 358, 6), air[Colours.Trunk], air.Ink, 5);
        c.Outlined(Shape.Ellipse(300, -354, 17, 10), air[Snow], air.Ink, 4);
    });

    /// <summary>A heap of snow beside the way.</summary>
    public static Art Heap() => Art.Draw(new SKRect(-46, -34, 48, 8), c =>
        c.Form(Shape.Path("M-40 0Q-36 -16 -20 -14Q-12 -32 8 -24Q22 -22 24 -12Q38 -12 40 0z"), Snow,
            new() { Line = 4, Ink = Hex(0x4A4A9E), Shade = new(5, 5), Rim = 0, ShadowColour = Shade, Weight = default }));

    private static Art Flake() => Art.Draw(new SKRect(-9, -9, 9, 9), c => c.Fill(Shape.Ellipse(0, 0, 7), SKColors.White, 0.9f));
}
