/*
 * Supplies the pictures for a fight from two sources. Properties with an initialiser describe
 * their picture in code and keep one Art for all users; the others ask ArtLibrary at each read.
 * Each Art.Draw takes the rectangle that the picture fills and a routine that paints into it, with
 * y growing downwards. Later shapes cover earlier ones, so the order of calls is part of the
 * picture. The point 0, 0 is where a picture is placed, and in some it lies at the foot.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Small things that fly and lie about in a fight, drawn round their middle.</summary>
public static class FighterArt
{
    public static Art Arrow { get; } = Art.Draw(new SKRect(-190, -22, 70, 22), c =>
    {
        // Enlarges all that follows, so the rectangle has to hold the scaled numbers: the tip at
        // 50 reaches 65, the end of the streak at -144 reaches -187.2.
        c.Scale(1.3f);
        c.Fill(Shape.Path("M-144 0L-30 -9V9z"), SKColors.White, 0.6f);
        c.Outlined(Shape.Rounded(-40, -4, 70, 8, 3), Palette.Wood, Palette.Ink, 4);
        c.Outlined(Shape.Path("M24 -12L50 0L24 12L30 0z"), Palette.Steel, Palette.Ink, 4);
        c.Outlined(Shape.Path("M-48 -11H-32L-24 0L-32 11H-48L-40 0z"), Hex(0xEC3B5A), Palette.Ink, 4);
    });

    /// <summary>
    /// Stands on its origin: the tip is at -74 and the base only a little below 0, so it grows
    /// upwards from where it is placed.
    /// </summary>
    public static Art Flame { get; } = Art.Draw(new SKRect(-34, -78, 34, 12), c =>
    {
        // Three flames, each smaller than the last, from red to a pale core; in another order the
        // large one would hide the others.
        c.Fill(Shape.Path("M0 -74Q8 -46 24 -30Q38 -10 20 4Q0 14 -20 4Q-38 -10 -24 -32Q-16 -42 -14 -54Q-4 -48 -2 -38Q6 -52 0 -74z"),
            Hex(0xF0475C));
        c.Fill(Shape.Path("M2 -52Q6 -32 16 -20Q24 -6 12 2Q0 8 -12 2Q-24 -6 -14 -22Q-8 -30 -8 -36Q0 -30 2 -52z"), Hex(0xFF9A1E));
        c.Fill(Shape.Path("M0 -28Q10 -12 6 -2Q0 4 -6 -2Q-10 -12 0 -28z"), Hex(0xFFF3A0));
    });

    public static Art Ember { get; } = Art.Draw(new SKRect(-52, -52, 52, 52), c =>
    {
        // The glow fades to nothing at its rim, so no edge shows round the star.
        c.Fill(Shape.Ellipse(0, 0, 50), Fill.Round(0.5f, (0.4f, Lava.Fade(0.6f)), (1, Lava.Fade(0))));
        c.Outlined(Shape.Star(0, 0, 33, 23, 8, rounding: 4), Lava, Ink, 6);
        c.Fill(Shape.Ellipse(-2, -2, 15), Hex(0xFFE48A));
    });

    /// <summary>
    /// The radius of 48 and the line of 8 reach at most 56, which the rectangle has to exceed.
    /// </summary>
    public static Art Snow { get; } = Art.Draw(new SKRect(-58, -58, 60, 62), c =>
        c.Form(Shape.Ellipse(0, 0, 48), Hex(0xF6FBFF), new FormStyle { Line = 8, Shade = new(10, 11), ShadowColour = Hex(0xA8C8F0) }));

    /// <summary>
    /// The name after # is a group in the drawing "fight"; renaming it there means renaming it
    /// here.
    /// </summary>
    public static Art Ring => ArtLibrary.Get("fight#ring");
    public static Art Spark => ArtLibrary.Get("fight#spark");
    public static Art Cloud => ArtLibrary.Get("fight#cloud");
    public static Art Chevron => ArtLibrary.Get("fight#chevron");
    public static Art Blaze => ArtLibrary.Get("fight#blaze");
    public static Art RageAlarm => ArtLibrary.Get("fight#rage");
    public static Art IceAlarm => ArtLibrary.Get("fight#ice");

    /// <summary>
    /// The left half mirrors the right, so a changed x needs its negative on the other side.
    /// </summary>
    public static Art Drop { get; } = Art.Draw(new SKRect(-16, -22, 16, 16), c =>
        c.Outlined(Shape.Path("M0 -18Q12 -2 11 4Q8 13 0 13Q-8 13 -11 4Q-12 -2 0 -18z"), Hex(0xC8F4FF), Hex(0x2F7FC8), 4));

    /// <summary>The exclamation mark over somebody who has lain in wait.</summary>
    public static Art Alarm { get; } = Art.Draw(new SKRect(-28, -60, 28, 56), c =>
    {
        // The bar narrows from 40 to 18 and ends at 14; the dot begins at 23, which leaves a gap
        // between their outlines.
        c.Outlined(Shape.Polygon(8, (-20, -52), (20, -52), (9, 14), (-9, 14)), Fill.Down((0, Hex(0xFFF6A8)), (1, Gold)), Ink, 7);
        c.Outlined(Shape.Ellipse(0, 36, 13), Gold, Ink, 7);
    });

    /// <summary>The lines that a fist leaves in the air, on its way to the right.</summary>
    public static Art Rush { get; } = Art.Draw(new SKRect(-90, -56, 90, 56), c =>
        c.Line(Shape.Path("M-60 -38L40 -30M-82 0H20M-60 38L40 30M52 -46Q92 0 52 46"), SKColors.White, 9, 0.9f));

    /// <summary>
    /// The lower colour is the palette's HeroHealth and follows it, while the pale upper one is
    /// fixed here.
    /// </summary>
    public static Art Heart { get; } = Art.Draw(new SKRect(-24, -24, 24, 24), c =>
        c.Outlined(Shape.Path("M0 19C-26 2 -20 -18 -8 -17Q-2 -16 0 -9Q2 -16 8 -17C20 -18 26 2 0 19z"),
            Fill.Down((0, Hex(0xC4F0A8)), (1, HeroHealth)), Ink, 5));

    public static Art Shard { get; } = Art.Draw(new SKRect(-22, -26, 22, 26), c =>
        c.Outlined(Shape.Path("M-3 -20L14 -6L6 19L-13 8z"), Fill.Down((0, SKColors.White), (1, Hex(0x9FE4FF))), Hex(0x2F7FC8), 4));

    /// <summary>A block of ice as large as a fighter, drawn round the middle of its foot.</summary>
    public static Art Ice { get; } = Art.Draw(new SKRect(-130, -280, 130, 14), c =>
    {
        // One outline serves the filling, the clipping and the line, so the three stay in step
        // when its corners move.
        var block = Shape.Polygon(14, (-92, 6), (-112, -90), (-92, -222), (-24, -262), (74, -246), (108, -172), (98, 6));
        // Half transparent, and most so in the middle, so that what lies behind still shows.
        c.Fill(block, Fill.Down((0, Hex(0xE8FAFF).Fade(0.75f)), (0.5f, Hex(0x8FDCFF).Fade(0.5f)), (1, Hex(0x4AA8F5).Fade(0.65f))));
        // The facets use the sharp corner points of the block, whose own corners are rounded;
        // without the clipping they would stick out.
        c.Within(block, x =>
        {
            x.Fill(Shape.Path("M-112 -90L-40 -120L-24 -262L-92 -222z"), SKColors.White, 0.35f);
            x.Fill(Shape.Path("M40 6L58 -130L108 -140L98 6z"), Hex(0x2E97F2), 0.25f);
        });
        // Comes after the facets to cover their edges.
        c.Line(block, Hex(0x2F7FC8), 7);
        c.Line(Shape.Path("M-70 -180L-84 -96M-58 -204L-62 -196"), SKColors.White, 9);
    });

    /// <summary>The bubble round somebody whom nothing can hurt.</summary>
    public static Art Bubble { get; } = Art.Draw(new SKRect(-190, -190, 190, 190), c =>
    {
        // Clear in the middle, still faint at 0.72 of the way and strong only at the rim, so the
        // figure inside stays visible.
        c.Fill(Shape.Ellipse(0, 0, 172, 182),
            Fill.Round(0.5f, (0, Hex(0xFFF3A0).Fade(0)), (0.72f, Hex(0xFFE95C).Fade(0.1f)), (1, Hex(0xFFD02A).Fade(0.55f))));
        c.Line(Shape.Ellipse(0, 0, 172, 182), Hex(0xFFF3A0), 8, 0.9f);
        c.Line(Shape.Path("M-128 -84Q-104 -134 -58 -152M-142 -44Q-140 -52 -137 -60"), SKColors.White, 13, 0.95f);
    });

    /// <summary>
    /// Only 13 high to each side against 96 in width, so it looks like a patch on flat ground.
    /// </summary>
    public static Art Shadow { get; } = Art.Draw(new SKRect(-100, -16, 100, 16), c => c.Fill(Shape.Ellipse(0, 0, 96, 13), Ink, 0.32f));

    /// <summary>Earth that is thrown up by a blow and runs along the ground, to the right.</summary>
    public static Art Wave { get; } = Art.Draw(new SKRect(-90, -130, 90, 10), c =>
    {
        // The foot lies at 4, just below the origin, so placing it at ground level sets it on the
        // ground. The crest leans to the right, the way it runs.
        c.Outlined(Shape.Path("M-84 4Q-60 -30 -40 -24Q-34 -66 -10 -62Q2 -116 46 -122Q30 -96 44 -74Q74 -70 82 4z"),
            Fill.Down((0, Hex(0xFFC66A)), (0.5f, Lava), (1, Hex(0x8A3F5C))), Ink, 7);
        c.Line(Shape.Path("M-40 -12Q-26 -40 -6 -42M6 -52Q14 -84 28 -98"), Hex(0xFFF3A0), 6);
        // Two loose clods above the slope behind the crest, apart from the wave's own outline.
        c.Outlined(Shape.Polygon(4, (-64, -52), (-46, -64), (-40, -46), (-56, -38)), Hex(0x8577CC), Ink, 5);
        c.Outlined(Shape.Polygon(4, (-18, -96), (-4, -104), (0, -88), (-14, -82)), Hex(0x8577CC), Ink, 5);
    });
}
