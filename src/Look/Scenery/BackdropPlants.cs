/*
 * Builds plant pictures in code, with the foot at 0, 0 and height running to negative y. Tree and
 * Bush start from tables of circles and hand them to Puffs, which paints them in layers as one
 * mass of leaves. Tuft and Flower are plain paths and ellipses that take their colours as given,
 * without Air. Chance comes from a Random with a given seed, so the same arguments draw the same
 * plant.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Trees, bushes and small plants, drawn round the middle of their foot.</summary>
public static class BackdropPlants
{
    private readonly record struct Puff(float X, float Y, float Radius);

    private static readonly Puff[] RoundCrown =
    [
        new(-62, -150, 48), new(60, -146, 50), new(-34, -208, 54), new(36, -204, 52), new(0, -160, 60), new(2, -250, 44),
    ];
    private static readonly Puff[] TallCrown =
    [
        new(0, -120, 60), new(-40, -150, 48), new(42, -148, 46), new(0, -190, 56), new(-26, -232, 40), new(24, -230, 40), new(0, -270, 32),
    ];
    private static readonly Puff[] BushCrown = [new(-62, -16, 32), new(58, -16, 34), new(-26, -38, 38), new(24, -40, 40), new(0, -16, 40)];
    private static readonly (float X, float Y)[] Blossoms = [(-56, -24), (-24, -52), (8, -30), (34, -56), (58, -22), (-8, -60)];

    public static Art Tree(SKColor leaves, SKColor trunk, Air air, bool tall = false, int seed = 1, float line = 5) =>
        Art.Draw(new SKRect(-130, -312, 130, 16), c =>
    {
        // Numbers are used in a fixed order: three for each circle of the crown, then the leaves
        // in Puffs. A draw added in between would change the trees already placed by seed.
        var random = new Random(seed);
        // Moves a centre by up to 6 each way and scales its radius by 0.94 to 1.06. ToArray fixes
        // the result, because a lazy query would roll new circles on each pass in Puffs.
        var crown = (tall ? TallCrown : RoundCrown).Select(p => new Puff(
            p.X + random.NextSingle() * 12 - 6, p.Y + random.NextSingle() * 12 - 6, p.Radius * (0.94f + random.NextSingle() * 0.12f)))
                .ToArray();
        var stem = Shape.Path("M-16 0Q-10 -50 -16 -110H18Q12 -50 20 0Q30 8 38 10H-34Q-24 8 -16 0z");
        // The stroke is centred on the edge and the fill hides its inner half, so the doubled
        // width leaves one line width outside.
        c.Line(stem, air.Ink, line * 2);
        c.Fill(stem, air[trunk]);
        c.Fill(Shape.Path("M4 2Q2 -50 4 -110H18Q12 -50 20 0Q30 8 38 10H8z"), air[trunk.Dark()]);
        Puffs(c, crown, leaves, air, line, random);
    });

    public static Art Bush(SKColor leaves, Air air, SKColor? blossoms = null, int seed = 3, float line = 5) =>
        Art.Draw(new SKRect(-110, -96, 110, 2), c =>
    {
        Puffs(c, BushCrown, leaves, air, line, new Random(seed));
        if (blossoms is not { } colour) return;
        foreach (var (x, y) in Blossoms)
        {
            c.Outlined(Shape.Ellipse(x, y, 6.5f), air[colour], air.Ink, 2.5f);
            c.Fill(Shape.Ellipse(x - 1.5f, y - 1.5f, 2), air[Hex(0xFFF6C0)]);
        }
    });

    public static Art Tuft(SKColor leaves, SKColor ink) => Art.Draw(new SKRect(-42, -48, 42, 4), c =>
    {
        c.Outlined(Shape.Path(
            "M-26 0Q-30 -18 -36 -24Q-20 -20 -14 -8Q-14 -30 -20 -42Q-2 -30 0 -10Q2 -28 14 -38Q12 -20 14 -8Q22 -20 36 -22Q26 -12 26 0z"),
            leaves, ink, 4);
        c.Line(Shape.Path("M-14 -2Q-12 -20 -14 -28M6 -2Q6 -18 10 -26"), leaves.Lite(1.6f), 3.5f);
    });

    public static Art Flower(SKColor colour) => Art.Draw(new SKRect(-22, -60, 22, 6), c =>
    {
        var stem = Shape.Path("M0 0Q2 -16 0 -30");
        c.Line(stem, Ink, 8);
        c.Line(stem, Hex(0x4FA83A), 3.5f);
        // The outlined petals come first, then smaller plain ones that hide the ink where
        // neighbours overlap. The angles -90, -18, 54, 126 and 198 give five petals, the first
        // pointing up.
        for (var pass = 0; pass < 2; pass++)
            for (var angle = -90; angle < 270; angle += 72)
            {
                var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
                var petal = Shape.Ellipse(9 * cos, -36 + 9 * sin, pass == 0 ? 8 : 6.6f);
                if (pass == 0) c.Outlined(petal, colour, Ink, 3.5f);
                else c.Fill(petal, colour);
            }
        c.Outlined(Shape.Ellipse(0, -36, 6), Hex(0xFFD75A), Ink, 2.5f);
    });

    /// <summary>Foliage from circles that melt together: line, shadow tone, body, light cap, and a few leaves.</summary>
    private static void Puffs(SKCanvas c, Puff[] puffs, SKColor leaves, Air air, float line, Random random)
    {
        var top = puffs.Min(p => p.Y - p.Radius);
        var foot = puffs.Max(p => p.Y + p.Radius);
        var body = Fill.Between(top, foot, (0, air[leaves.Lite(0.7f)]), (0.55f, air[leaves]), (1, air[leaves.Dark(0.35f)]));
        // A layer covers all circles before the next begins; painting circle by circle would leave
        // ink lines inside the foliage.
        foreach (var (x, y, r) in puffs) c.Fill(Shape.Ellipse(x + line * 0.2f, y + line * 0.4f, r + line), air.Ink);
        foreach (var (x, y, r) in puffs) c.Fill(Shape.Ellipse(x, y, r), air[leaves.Dark(0.9f)]);
        foreach (var (x, y, r) in puffs) c.Fill(Shape.Ellipse(x - r * 0.09f, y - r * 0.13f, r * 0.9f), body);
        c.Faded(0.6f, light =>
        {
            // Only circles that reach into the upper 36 percent get a cap. RoundCrown before its
            // scatter runs from -294 to -96, so the limit is about -222.7: the circles topping out
            // at -262, -256 and -294 are lit, the one at -220 is not.
            foreach (var (x, y, r) in puffs)
                if (y - r < top + (foot - top) * 0.36f)
                    light.Fill(Shape.Ellipse(x - r * 0.22f, y - r * 0.26f, r * 0.66f), air[leaves.Lite(1.5f)]);
        });
        foreach (var (x, y, r) in puffs)
            for (var i = 0; i < 2; i++)
            {
                var u = x + (random.NextSingle() * 0.65f - 0.2f) * r;
                var v = y + (random.NextSingle() * 0.6f - 0.1f) * r;
                var k = r * 0.13f;
                c.Line(Shape.Path($"M{u} {v}q{k * 0.2f} {k} {k} {k * 0.9f}q{k * 0.3f} {k * 0.9f} {k * 1.2f} {k * 0.3f}q{k * 0.8f} {k * 0.2f} {k} {-k * 0.8f}"),
                    air[leaves.Dark(0.75f)], Math.Max(2.2f, r * 0.06f), 0.65f);
            }
    }
}
