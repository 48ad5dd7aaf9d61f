/*
 * Draws a lake scene in code and assembles it as a Backdrop. Create makes each drawing once at a
 * chosen strength of air, then places it, often several times, in strips from the sky to the
 * shore. The drawing methods share a convention: the origin is at the foot or waterline, y is
 * negative upward, and colours pass through the Air indexer unless they should glow. The palette
 * is LakeWorld's, and LakeWorld in turn uses Create and Hut.
 */
using System.Numerics;
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The great lake: islands with waterfalls, a lighthouse, houses on stilts, boats on the shore.</summary>
public static class LakeBackdrop
{
    /// <summary>
    /// Taken from LakeWorld so that world and backdrop share one palette; a change there recolours
    /// the scene here.
    /// </summary>
    private static readonly BackdropColours Colours = LakeWorld.Tones;
    private static readonly SKColor Water = Hex(0x3FB8E8), Rock = Hex(0x8FA0D0), Green = Hex(0x4FC08A), Wood = Hex(0xC08A5A);

    public static Backdrop Create()
    {
        // Larger amounts belong to more distant layers: 0.55 for the islands, down to 0.18 for the
        // shore.
        Air far = Colours.Air(0.55f), middle = Colours.Air(0.38f), near = Colours.Air(0.34f), close = Colours.Air(0.18f);
        // Two ships differ in sail colour alone, so the strips can mix them without another
        // drawing method.
        Art island = Island(far, true), islet = Island(far, false), sail = Ship(middle, Hex(0xFFF4DF)), red = Ship(middle, Hex(0xF2706A));
        Art light = Lighthouse(near), hut = Hut(near, Hex(0xE88A4A)), home = Hut(near, Hex(0x4E9BD8));
        // The willow is a stored drawing, so its air is laid on with Over, whereas the drawn
        // pieces take their air as they are painted.
        Art willow = close.Over(ArtLibrary.Get("worlds/lake/willow")), reeds = Reeds(close), boat = Boat(close), nets = Nets(close),
            bush = BackdropPlants.Bush(Green, close, Hex(0xFFD6F0));
        var clouds = new BackdropLand(Colours);
        // Layers run from back to front, and their second number grows from 0.06 to 0.55. A piece
        // is given as drawing, x, y and an optional scale, so the same hut appears at 1000 in full
        // size and at 2060 flipped and 1.1 times as large.
        return new Backdrop(
            Sky(new Strip(2500, new(clouds.Cloud(0.95f), 380, 230, 1.05f), new(clouds.Cloud(0.8f), 1130, 330, 0.6f),
                    new(clouds.Cloud(0.9f), 1800, 200, 0.8f), new(clouds.Cloud(0.7f), 2260, 390, 0.5f))
            { Drift = 8 }),
            new("Islands", 0.06f,
                new Strip(2100, new(island, 420, 640), new(islet, 860, 636), new(island, 1330, 640, 0.8f, Flip: true),
                    new(islet, 1750, 638, 1.3f))),
            new("Water", 0.1f, new Strip(1800, Lake()),
                new Strip(2200, new(sail, 300, 676, 0.8f), new(red, 980, 700), new(sail, 1650, 684, 0.7f, Flip: true))),
            new("Stilts", 0.28f,
                new Strip(2600, new(light, 420, 800), new(hut, 1000, 800), new(home, 1300, 806, 0.9f, Flip: true),
                    new(hut, 2060, 800, 1.1f, Flip: true), new(red, 1660, 770, 1.4f))),
            new("Shore", 0.55f, new Strip(2900,
                new(willow, 260, 810), new(reeds, 560, 814), new(boat, 860, 812), new(nets, 1420, 810),
                new(reeds, 1660, 814, 1.1f, Flip: true), new(willow, 1960, 810, 0.9f, Flip: true),
                new(boat, 2370, 812, 0.9f, Flip: true), new(reeds, 2150, 814, 0.9f),
                new(bush, 60, 814, 0.9f), new(bush, 1250, 816), new(bush, 2760, 816, 1.1f)),
                new Wash((460, Colours.Haze.Fade(0)), (660, Colours.Haze.Fade(0.5f)), (820, Colours.Haze.Fade(0.7f)))));
    }

    /// <summary>
    /// The glare and the sun's disc both use the centre 560, 520, and must be moved together. The
    /// disc comes after the glare, and the clouds come last so that they can pass in front of it.
    /// </summary>
    private static BackdropLayer Sky(Strip clouds) => new("Sky", 0,
        new Wash((-60, Hex(0x2FA8D8)), (310, Hex(0x8FE0E8)), (570, Hex(0xFFF0C8)), (680, Hex(0xFFDDB0)), (760, Hex(0xFFDDB0))),
        new Glare(560, 520, 520, (0, Hex(0xFFF8D8).Fade(0.95f)), (0.35f, Hex(0xFFF0C0).Fade(0.5f)), (1, Hex(0xFFF0C0).Fade(0))),
        Skyline.Alone(Art.Draw(new SKRect(-90, -90, 90, 90), c => c.Fill(Shape.Ellipse(0, 0, 88), Hex(0xFFFBE8))), 560, 520),
        clouds);

    /// <summary>
    /// The drawing is 1800 wide to match the strip that holds it in Create. It is placed at 0 and
    /// carries its true heights, unlike the pieces drawn round a foot.
    /// </summary>
    private static StripPiece Lake() => new(Art.Draw(new SKRect(0, 610, 1800, 980), c =>
    {
        // The water starts 4 left of the drawing and ends past its right edge, so no bare sliver
        // shows where the strip meets itself.
        c.Fill(Shape.Rectangle(-4, 634, 1810, 380),
            Fill.Between(634, 860, (0, Hex(0xD8F4F0)), (0.25f, Water.Mix(Colours.Haze, 0.45f)), (1, Water)));
        // Created inside the callback with a fixed seed, so drawing it again gives the same
        // ripples.
        var random = new Random(9);
        for (var i = 0; i < 70; i++)
        {
            // One depth value drives place, length and thickness, which makes near ripples lower,
            // longer and heavier. At depth 0.5 a ripple lies at y 727, is 75 long and 4.5 thick.
            // With x below 1600 and a length of at most 120, none is cut at 1800.
            float depth = random.NextSingle(), x = random.Next(60, 1600), y = 642 + depth * 170, w = 30 + depth * 90;
            c.Line(Shape.Path($"M{x} {y}q{w / 4} -4 {w / 2} 0t{w / 2} 0"), SKColors.White, 3 + depth * 3,
                0.35f + random.NextSingle() * 0.4f);
        }
    }), 0);

    /// <summary>
    /// One method draws both kinds of island; hasFall chooses the outline, the height of the green
    /// cap, the waterfall, the trees and the width of the foam.
    /// </summary>
    private static Art Island(Air air, bool hasFall) => Art.Draw(new SKRect(-220, -330, 220, 20), c =>
    {
        var rock = hasFall
            ? Shape.Path("M-200 14Q-170 -60 -130 -100L-110 -210Q-70 -290 -10 -280Q50 -300 80 -220L110 -120Q170 -70 200 14z")
            : Shape.Path("M-130 14Q-100 -50 -60 -80Q-20 -130 30 -100Q90 -60 130 14z");
        c.Fill(rock, Fill.Down((0, air[Rock.Lite(0.6f)]), (1, air[Rock])));
        // The shade and the green cap are drawn larger than the rock and rely on Within to keep
        // them inside its outline.
        c.Within(rock, x =>
        {
            x.Fill(Shape.Path("M20 -300Q40 -160 90 -90T130 20H240V-300z"), air[Rock.Dark(0.7f)]);
            // This is the height at which the green ends, below a summit near -290 on the tall
            // rock and near -110 on the low one.
            var top = hasFall ? -206 : -70;
            x.Fill(Shape.Path($"M-230 -340H230V{top}Q180 {top + 30} 120 {top - 4}T30 {top + 8}T-60 {top - 2}T-230 {top + 10}z"),
                air[Green]);
            // Leaves the callback alone; the trees and foam below are still drawn for an islet.
            if (!hasFall) return;
            x.Fill(Shape.Path("M-44 -214H-6Q-10 -120 8 20H-66Q-40 -120 -44 -214z"), Hex(0xF4FDFF), 0.92f);
            x.Line(Shape.Path("M-34 -200Q-34 -100 -46 10M-18 -190Q-20 -90 -12 10"), air[Water], 5, 0.6f);
        });
        // Each entry is the x and y of a tree's foot and its scale: three on the tall island, one
        // on the islet.
        foreach (var (x, y, s) in hasFall
            ? new (float, float, float)[] { (-80, -224, 1), (44, -258, 1.2f), (84, -210, 0.8f) }
            : [(10, -104, 0.9f)])
            c.At(x, y, t => t.Fill(Shape.Path("M0 6Q-26 0 -22 -22Q-26 -46 0 -50Q26 -46 22 -22Q26 0 0 6z"), air[Green.Dark(0.5f)]), s);
        c.Fill(Shape.Ellipse(0, 12, hasFall ? 196 : 130, 9), SKColors.White, 0.7f);
    });

    /// <summary>
    /// The mast comes first so that sails and hull cover it, and the white waterline comes last,
    /// over the hull.
    /// </summary>
    private static Art Ship(Air air, SKColor sail) => Art.Draw(new SKRect(-80, -150, 80, 14), c =>
    {
        c.Line(Shape.Path("M0 -10V-140"), air.Ink, 6);
        c.Outlined(Shape.Path("M6 -136Q70 -80 62 -26H6z"), air[sail], air.Ink, 4);
        c.Outlined(Shape.Path("M-6 -120Q-48 -70 -46 -26H-6z"), air[sail.Dark(0.25f)], air.Ink, 4);
        c.Outlined(Shape.Path("M-66 -18H70Q58 10 34 10H-36Q-58 8 -66 -18z"), air[Wood], air.Ink, 4.5f);
        c.Line(Shape.Path("M-70 13H76"), SKColors.White, 5, 0.8f);
    });

    private static Art Lighthouse(Air air) => Art.Draw(new SKRect(-210, -560, 210, 14), c =>
    {
        // The two beams meet at the lamp and fade to nothing at both ends. They are painted first
        // so that the tower and lamp room cover the point where they meet.
        c.Fill(Shape.Path("M0 -470L210 -540V-400zM0 -470L-210 -540V-400z"),
            Fill.Between(new Vector2(-210, 0), new(210, 0), (0, Hex(0xFFF3B0).Fade(0)), (0.5f, Hex(0xFFF3B0).Fade(0.75f)),
                (1, Hex(0xFFF3B0).Fade(0))));
        var rock = Shape.Path("M-150 14Q-130 -50 -80 -66Q0 -96 76 -62Q136 -40 156 14z");
        c.Outlined(rock, air[Rock], air.Ink, 5);
        var tower = Shape.Path("M-52 -60L-34 -420H34L52 -60Q0 -44 -52 -60z");
        c.Fill(tower, air[Hex(0xFFF8EC)]);
        c.Within(tower, x =>
        {
            // Gives three bands, at -390, -266 and -142. Each is 62 high in a step of 124, so red
            // and white are equally tall.
            for (var y = -390; y < -60; y += 124)
                x.Fill(Shape.Path($"M-80 {y}Q0 {y + 18} 80 {y}V{y + 62}Q0 {y + 80} -80 {y + 62}z"), air[Hex(0xF0586E)]);
            x.Fill(Shape.Rectangle(10, -460, 90, 460), air[Hex(0x8A7AC0)], 0.3f);
        });
        c.Line(tower, air.Ink, 6);
        c.Outlined(Shape.Rounded(-50, -434, 100, 20, 7), air[Hex(0xF0586E).Dark(0.4f)], air.Ink, 5);
        // The lamp's colour skips the air, so it stays bright at a distance.
        c.Outlined(Shape.Rounded(-26, -496, 52, 64, 6), Hex(0xFFF3B0), air.Ink, 5);
        c.Line(Shape.Path("M0 -494V-436"), air.Ink, 4);
        c.Outlined(Shape.Path("M-42 -492Q0 -556 42 -492z"), air[Hex(0xF0586E)], air.Ink, 5);
        foreach (var y in new[] { -330, -210 }) c.Outlined(Shape.Rounded(-12, y, 22, 34, 11), air[Hex(0x5A6AB8)], air.Ink, 4);
    });

    /// <summary>
    /// Also serves as LakeWorld's landmark, with another air and roof colour, so a change here
    /// shows in both places.
    /// </summary>
    public static Art Hut(Air air, SKColor roof) => Art.Draw(new SKRect(-170, -330, 170, 14), c =>
    {
        // Each stilt is a 21 wide ink line under an 11 wide wooden one, which leaves an outline of
        // 5 on either side.
        foreach (var x in new[] { -100, -34, 34, 100 })
        {
            c.Line(Shape.Path($"M{x} -90V10"), air.Ink, 21);
            c.Line(Shape.Path($"M{x} -90V8"), air[Wood.Dark(0.5f)], 11);
        }
        c.Outlined(Shape.Rounded(-146, -108, 292, 22, 6), air[Wood], air.Ink, 5);
        var wall = Shape.Path("M-104 -108L-96 -214H96L104 -108z");
        c.Fill(wall, air[Hex(0xFFE8C8)]);
        c.Within(wall, x =>
        {
            x.Fill(Shape.Rectangle(30, -240, 120, 200), air[Hex(0xFFE8C8).Dark(0.45f)]);
            for (var i = -90; i < 100; i += 26) x.Line(Shape.Path($"M{i} -216V-106"), air[Hex(0xFFE8C8).Dark(0.5f)], 4, 0.7f);
        });
        c.Line(wall, air.Ink, 5);
        c.Outlined(Shape.Path("M-22 -108V-178H24V-108z"), air[Wood.Dark(0.4f)], air.Ink, 5);
        c.Outlined(Shape.Rounded(48, -182, 34, 34, 6), Hex(0xFFE48A), air.Ink, 5);
        var thatch = Shape.Path("M-136 -196Q-60 -232 -20 -320H30Q64 -232 138 -196Q120 -180 96 -192Q70 -176 40 -190Q10 -176 -22 -190Q-56 -176 -84 -190Q-116 -180 -136 -196z");
        // The roof follows the wall because its eaves hang over the wall's top edge at -214.
        c.Fill(thatch, air[roof]);
        c.Within(thatch, x =>
        {
            x.Fill(Shape.Path("M10 -330Q24 -240 60 -170H160V-330z"), air[roof.Dark(0.5f)]);
            x.Line(Shape.Path("M-14 -300Q-40 -236 -92 -204M6 -300Q4 -240 -10 -204M24 -290Q46 -236 82 -206"), air[roof.Dark(0.9f)], 5, 0.7f);
        });
        c.Line(thatch, air.Ink, 6);
    });

    public static Art Reeds(Air air) => Art.Draw(new SKRect(-110, -230, 110, 8), c =>
    {
        var random = new Random(8);
        for (var i = 0; i < 11; i++)
        {
            // The stems stand 17 apart from -84 to 86, 120 to 209 high, leaning by -20 to 19.
            float x = -84 + i * 17, height = 120 + random.Next(90), lean = random.Next(40) - 20;
            var stem = Shape.Path($"M{x} 4Q{x} {-height * 0.5f} {x + lean} {-height}");
            c.Line(stem, air.Ink, 13);
            c.Line(stem, air[Green.Mix(Hex(0xC8D860), i % 3 * 0.25f)], 6);
            // Stems 1, 4, 7 and 10 carry a brown head, set at the leaning tip.
            if (i % 3 == 1) c.Outlined(Shape.Rounded(x + lean - 10, -height - 14, 20, 52, 10), air[Hex(0x9A5A3C)], air.Ink, 5);
        }
    });

    public static Art Boat(Air air) => Art.Draw(new SKRect(-190, -130, 190, 12), c =>
    {
        // The oar is drawn before the hull, which hides its lower end.
        c.Line(Shape.Path("M-40 -40L120 -124"), air.Ink, 15);
        c.Line(Shape.Path("M-40 -40L120 -124"), air[Wood.Lite()], 7);
        var hull = Shape.Path("M-180 -92Q-150 -76 -110 -70H110Q150 -74 184 -96Q172 -8 104 4H-96Q-160 -8 -180 -92z");
        c.Fill(hull, air[Hex(0x4E9BD8).Dark(0.6f)]);
        c.Within(hull, x =>
        {
            // A lighter copy moved up and left leaves the dark fill showing along the lower right
            // as shade.
            x.Fill(hull.Moved(-12, -12), air[Hex(0x4E9BD8)]);
            x.Fill(Shape.Rectangle(-200, -60, 400, 17), air[Hex(0xFFF4DF)]);
            x.Line(Shape.Path("M-150 -24H150"), air[Hex(0x4E9BD8).Dark()], 5);
        });
        c.Line(hull, air.Ink, 7);
    });

    public static Art Nets(Air air) => Art.Draw(new SKRect(-150, -220, 150, 10), c =>
    {
        foreach (var x in new[] { -120, 120 })
        {
            c.Line(Shape.Path($"M{x} 4V-204"), air.Ink, 20);
            c.Line(Shape.Path($"M{x} 2V-202"), air[Wood], 10);
        }
        c.Line(Shape.Path("M-130 -182Q0 -150 130 -182"), air.Ink, 11);
        var net = Shape.Path("M-120 -180Q0 -148 120 -180L96 -50Q0 -14 -98 -50z");
        c.Within(net, x =>
        {
            // The mesh lines lean 170 to the right, so they start far left of the net at -300;
            // started at its edge, they would leave a corner bare. Within trims the rest.
            for (var i = -300; i < 300; i += 30) x.Line(Shape.Path($"M{i} -200L{i + 170} 0M{i} 0L{i + 170} -200"), air[Hex(0x8A6A9A)], 4);
        });
        c.Line(net, air.Ink, 5);
        // The floats sit along the net's lower hem and follow its sag.
        foreach (var (x, y) in new[] { (-84, -56), (-30, -38), (30, -38), (84, -56) })
            c.Outlined(Shape.Ellipse(x, y, 12), air[Hex(0xF2706A)], air.Ink, 5);
    });

    public static Art Heron(Air air) => Art.Draw(new SKRect(-80, -210, 90, 8), c =>
    {
        c.Line(Shape.Path("M-8 -70V4M12 -70L18 -34L12 4M-8 4h12M12 4h12"), air.Ink, 7);
        c.Outlined(Shape.Path("M-70 -64Q-40 -122 20 -112Q44 -106 36 -84Q10 -56 -70 -64z"), air[Hex(0xC8D8F4)], air.Ink, 5);
        var neck = Shape.Path("M24 -96Q54 -120 30 -150Q20 -176 36 -186");
        // The same curve is stroked twice, 24 in ink and 14 in white, for an outline of 5. The
        // beak and head follow and cover its upper end.
        c.Line(neck, air.Ink, 24);
        c.Line(neck, air[SKColors.White], 14);
        c.Outlined(Shape.Path("M44 -196L86 -184L46 -178z"), air[Hex(0xFFB03A)], air.Ink, 4);
        c.Outlined(Shape.Ellipse(38, -188, 16, 14), air[SKColors.White], air.Ink, 5);
        c.Line(Shape.Path("M32 -200Q10 -212 -6 -204"), air.Ink, 6);
        c.Fill(Shape.Ellipse(42, -190, 3.5f), air.Ink);
    });
}
