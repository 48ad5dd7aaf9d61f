/*
 * Paints a sandy shore in two passes: DrawTop lays the fringe and sand, then ripples, shells and
 * reeds, and DrawFront lays bands of earth with bones and shells scattered through them. Each pass
 * uses a generator with a fixed seed, so the ground looks the same at each drawing. Scattered
 * things keep away from the ends of Period, where they would be cut.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>A sandy shore over layers that the water has left, with shells and bones of fish.</summary>
public sealed class LakeTerrain : Terrain
{
    private static readonly SKColor Sand = Hex(0xFFE3A0), Wet = Hex(0xE0B36E), Reed = Hex(0x59C08A), Deep = Hex(0x2F3E7A);

    protected override SKColor Edge => Sand;
    protected override SKColor Line => Hex(0x5B3358);
    protected override SKColor Stone => Hex(0xAFC6DE);
    protected override SKColor Rubble => Hex(0xC8A48A);
    protected override SKColor Wood => Hex(0xC99A6B);

    protected override void DrawTop(SKCanvas c)
    {
        // The fringe goes first, so the sand can cover its upper part.
        TerrainParts.Fringe(c, Period, Lip, seed: 17, Sand, Line, Deep, 8, 18);
        c.Fill(Shape.Rectangle(-2, Back, Period + 4, Lip - Back - 4), Fill.Down((0, Sand.Lite()), (0.6f, Sand), (1, Sand.Dark(0.18f))));
        // Ripples, shells and reeds draw from this one generator in turn, so changing a count or
        // adding a draw moves what comes after.
        var random = new Random(5);
        for (var i = 0; i < 30; i++)
        {
            // With x at most Period - 180 and a length of at most 139, a ripple ends at least 41
            // before Period.
            float x = 20 + random.NextSingle() * (Period - 200), y = Back + 16 + random.NextSingle() * 56, w = 60 + random.Next(80);
            c.Line(Shape.Path($"M{x} {y}q{w / 4} -7 {w / 2} 0t{w / 2} 0"), Wet, 4, 0.7f);
        }
        // The callback reads i, so it relies on At running it before the loop moves on. Remainder
        // 0 gives a starfish (six of the 16), 1 a pink shell and 2 a pale one (five each).
        for (var i = 0; i < 16; i++)
            c.At(40 + random.NextSingle() * (Period - 80), Back + 20 + random.NextSingle() * 50, shell =>
            {
                if (i % 3 == 0)
                {
                    shell.Outlined(Shape.Star(0, 0, 17, 8, rounding: 5), Hex(0xFF8A6B), Line, 3.5f);
                    return;
                }
                shell.Outlined(Shape.Path("M0 9Q-15 2 -12 -7Q-6 -15 0 -13Q6 -15 12 -7Q15 2 0 9z"),
                    i % 3 == 1 ? Hex(0xFFC9D6) : Hex(0xFFF4DF), Line, 3.5f);
                shell.Line(Shape.Path("M0 6L-6 -8M0 6V-10M0 6L6 -8"), Line, 2, 0.5f);
            }, 0.8f + random.NextSingle() * 0.4f, random.Next(60) - 30);
        for (var i = 0; i < 15; i++)
            c.At(30 + random.NextSingle() * (Period - 60), Back + 8, reed =>
            {
                // The same stalks are stroked in ink and then thinner in green, which leaves an
                // outline of 2.
                reed.Line(Shape.Path("M0 0Q-2 -26 -10 -44M4 0Q4 -30 6 -54M9 0Q12 -24 22 -36"), Line, 8);
                reed.Line(Shape.Path("M0 0Q-2 -26 -10 -44M4 0Q4 -30 6 -54M9 0Q12 -24 22 -36"), Reed, 4);
            }, 0.6f + random.NextSingle() * 0.4f);
    }

    protected override void DrawFront(SKCanvas c, float top, float foot)
    {
        DrawStrata(c, top, foot, Deep, Hex(0xE3B072), Hex(0xC98A62), Hex(0xD9A070), Hex(0xA9707A), Hex(0xB98286), Hex(0x7D5F8E));
        var random = new Random(19);
        // Even numbers give a fish's bones and odd ones a curled shell, 13 of each, at random
        // heights between top and foot and turned by any whole degree.
        for (var k = 0; k < 26; k++)
            c.At(60 + random.NextSingle() * (Period - 120), top + random.NextSingle() * (foot - top), bone =>
            {
                if (k % 2 == 0) bone.Line(Shape.Path("M-26 0H24M-14 -9V9M-4 -11V11M6 -9V9M24 0L34 -9M24 0L34 9"), Hex(0xFFF0CF), 5, 0.55f);
                else bone.Line(Shape.Path("M0 0a5 5 0 0 1 -9 2a9 9 0 0 1 3 -13a14 14 0 0 1 18 7"), Hex(0xFFF0CF), 5, 0.5f);
            }, 0.9f, random.Next(360));
    }
}
