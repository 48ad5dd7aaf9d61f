/*
 * Paints the forest ground: DrawTop lays moss, patches of needles, leaves and small ferns, and
 * DrawFront fills the earth below with roots and glowing mushrooms. Both work over one Period that
 * is repeated sideways, so things are either kept clear of the ends or drawn through AtBothEnds.
 * Each method starts its own seeded generator, which makes the result the same each time but
 * dependent on the order of the draws.
 */
using System.Numerics;
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Deep moss with fallen leaves; roots run through the dark earth below.</summary>
public sealed class ForestTerrain : Terrain
{
    private static readonly SKColor Moss = Hex(0x3FAE5E), Needles = Hex(0xB98A4E), Earth = Hex(0x6B4A44),
        Deep = Hex(0x23203F), Root = Hex(0xB98462);

    protected override SKColor Edge => Moss;
    protected override SKColor Line => Hex(0x17403F);
    protected override SKColor Wood => Hex(0xA9784E);
    protected override SKColor Stone => Hex(0x9DB5A8);

    protected override void DrawTop(SKCanvas c)
    {
        TerrainParts.Fringe(c, Period, Lip, seed: 21, Moss, Line, Deep, 20, 44);
        // The moss ends 4 above Lip, so the lower part of the fringe drawn before it stays
        // visible.
        c.Fill(Shape.Rectangle(-2, Back, Period + 4, Lip - Back - 4), Fill.Down((0, Moss.Lite(0.9f)), (0.45f, Moss), (1, Moss.Dark(0.3f))));
        var random = new Random(6);
        // Bare patches of needles instead of one way: few people come here.
        for (var x = 60f; x < Period - 200; x += 250 + random.Next(120))
        {
            // Width is a radius, so a patch is 220 to 398 wide while the next begins only 250 to
            // 369 further on. Neighbours may run into each other and form a longer bare stretch.
            float width = 110 + random.Next(90), y = -4 + random.Next(12);
            var middle = x + width;
            // The last patch may start just short of Period - 200 and reach almost 200 past the
            // end, so it has to be carried over to the other side.
            AtBothEnds(c, patch =>
            {
                patch.Fill(Shape.Ellipse(middle, y + 2, width, 16), Needles.Dark(0.55f));
                patch.Fill(Shape.Ellipse(middle - 3, y - 2, width - 5, 12), Needles);
            });
        }
        SKColor[] leaves = [Hex(0xF2A13C), Hex(0xE8693C), Hex(0xFFD25E), Moss.Lite(1.2f)];
        // A margin of 20 is enough to keep leaves whole: at the largest scale, 1.3, they reach 13
        // from their middle.
        for (var i = 0; i < 46; i++)
            c.At(20 + random.NextSingle() * (Period - 40), Back + 14 + random.NextSingle() * 64, leaf =>
            {
                leaf.Fill(Shape.Path("M-9 0Q0 -8 10 0Q0 8 -9 0z"), leaves[i % leaves.Length]);
                leaf.Line(Shape.Path("M-7 0H9"), leaves[i % leaves.Length].Dark(0.7f), 2);
            }, 0.8f + random.NextSingle() * 0.5f, random.Next(360));
        // Ferns reach 26 sideways at full scale, plus about 4 for half the thick stroke, so they
        // just fit the margin of 30.
        for (var i = 0; i < 26; i++)
            c.At(30 + random.NextSingle() * (Period - 60), Back + 8, fern =>
            {
                // The thick dark stroke comes first and shows as a rim around the thin light one.
                fern.Line(Shape.Path("M0 0Q-4 -16 -18 -24M0 0Q2 -20 0 -32M0 0Q6 -14 20 -22"), Moss.Dark(0.35f), 6);
                fern.Line(Shape.Path("M0 0Q-4 -16 -18 -24M0 0Q2 -20 0 -32M0 0Q6 -14 20 -22"), Moss.Lite(0.9f), 3);
            }, 0.7f + random.NextSingle() * 0.6f);
    }

    protected override void DrawFront(SKCanvas c, float top, float foot)
    {
        // The shading is tied to heights 0 to 260 and not to top, so fronts that begin at
        // different heights have the same colour at the same level.
        c.Fill(Shape.Rectangle(-2, top, Period + 4, foot - top),
            Fill.Between(0, 260, (0, Earth), (0.5f, Earth.Mix(Deep, 0.55f)), (1, Deep)));
        var random = new Random(31);
        for (var i = 0; i < 44; i++)
        {
            // Side comes out as -1 or 1 and mirrors the root to the left or right.
            float x = random.NextSingle() * Period, y = top + random.NextSingle() * (foot - top),
                side = random.Next(2) * 2 - 1, length = 60 + random.Next(110);
            var root = Shape.Path($"M{x} {y}q{side * length * 0.3f} {length * 0.2f} {side * length * 0.5f} {length * 0.5f}t{side * length * 0.4f} {length * 0.5f}M{x + side * length * 0.5f} {y + length * 0.5f}q{side * 10} 30 {-side * 14} {length * 0.5f}");
            // Roots sink into the dark with depth: the share of Deep is 0.25 at height 0 and
            // above, 0.45 at 60, and stays at 0.8 from 165 down.
            var colour = Root.Mix(Deep, Math.Clamp(0.25f + y / 300, 0.25f, 0.8f));
            c.Line(root, colour.Dark(0.9f), 15, 0.8f);
            c.At(-2, -2, r => r.Line(root, colour, 8));
        }
        // The halo is the widest part, 33 at the largest scale, and so stays inside the margin of
        // 40.
        for (var i = 0; i < 30; i++)
            c.At(40 + random.NextSingle() * (Period - 80), top + random.NextSingle() * (foot - top), glow =>
            {
                glow.Fill(Shape.Ellipse(0, -4, 22), Fill.Round(0.5f, (0, Hex(0x9BFFE0).Fade(0.4f)), (1, Hex(0x9BFFE0).Fade(0))));
                glow.Fill(Shape.Path("M-3 6V-4H3V6z"), Hex(0xD8F5E4));
                glow.Fill(Shape.Path("M-10 -3Q-8 -14 0 -14Q8 -14 10 -3z"), Hex(0x6FE8CE));
            }, 0.8f + random.NextSingle() * 0.7f);
    }
}
