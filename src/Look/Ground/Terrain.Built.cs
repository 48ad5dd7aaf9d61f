/*
 * Turns ground pieces of limited depth into finished pictures and keeps them by form, material and
 * size. Built looks a piece up, Build picks the drawing and the room it needs, and Piece shifts
 * the canvas so that a drawing can run from 0 to width while its picture stays centred. The
 * drawings paint from back to front, so the order of their calls decides what hides what. Random
 * numbers start from fixed seeds or from a width, which makes a piece look the same whenever it is
 * drawn again. DrawPlanks and DrawSlabs also pave endless land, where one period must join the
 * next.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>What has been built by hands: planks, slabs, bridges, walls and platforms, in the colours of the world.</summary>
public abstract partial class Terrain
{
    /// <summary>What is built reaches so far above its ground at most: chains that leave the picture.</summary>
    internal const float HighestBuilt = 1220;

    private const float Unit = Sprite.PixelsPerUnit;
    /// <summary>
    /// Sizes are cut to whole pixels in the key, so pieces of 300.2 and 300.9 pixels share the
    /// picture that was drawn first.
    /// </summary>
    private readonly Dictionary<(GroundForm, GroundMaterial, int, int), Art> _built = [];

    /// <summary>A piece that doesn't reach down out of the picture, its point 0, 0 in the middle of its surface.</summary>
    internal Art Built(StageGround piece)
    {
        // The minimum of 40 keeps the depth greater than Lip, 38: DrawTower makes its wall deep -
        // Lip high, which is then at least 2.
        float width = (piece.right - piece.left) * Unit, deep = Math.Max(piece.thick * Unit, 40);
        var key = (piece.form, piece.material, (int)width, (int)deep);
        return _built.TryGetValue(key, out var known) ? known : _built[key] = Build(piece.form, piece.material, width, deep);
    }

    /// <summary>
    /// The order of the arms counts: a stone bridge must be caught before the general bridge, and
    /// the last three serve whatever form is left, by material alone. Towers and drawbridges ignore
    /// their material. The two numbers are the room below the lip and above the back edge, so they
    /// must grow with the drawing: the posts under a wooden bridge reach 220 below the lip and get
    /// 230.
    /// </summary>
    private Art Build(GroundForm form, GroundMaterial material, float width, float deep) => form switch
    {
        GroundForm.Tower => Piece(width, deep, 60, c => DrawTower(c, width, deep)),
        GroundForm.Drawbridge => Piece(width, 30, 10, c => DrawDrawbridge(c, width)),
        GroundForm.Bridge when material == GroundMaterial.Stone => Piece(width, 170, 40, c => DrawArches(c, width)),
        GroundForm.Bridge => Piece(width, 230, 130, c => DrawBridge(c, width)),
        _ when material == GroundMaterial.Wood => Piece(width, 60, HighestBuilt, c => DrawHanging(c, width)),
        _ when material == GroundMaterial.Stone => Piece(width, 110, 20, c => DrawCarved(c, width)),
        _ => Piece(width, 150, 30, c => DrawIsland(c, width)),
    };

    /// <summary>
    /// The 36 pixels at either side and 24 at the foot leave room for outlines and for parts that
    /// jut out, such as the ledge.
    /// </summary>
    private static Art Piece(float width, float deep, float above, Action<SKCanvas> draw) =>
        Art.Draw(new SKRect(-width / 2 - 36, Back - above, width / 2 + 36, Lip + deep + 24), c => c.At(-width / 2, 0, draw));

    /// <summary>A deck of planks from the back edge to the lip.</summary>
    protected void DrawPlanks(SKCanvas c, float left, float right, bool isEndless = false)
    {
        const float plank = 48;
        var random = new Random(7);
        c.Fill(Shape.Rectangle(left, Back + 10, right - left, Lip - Back), Line);
        // The last board takes what is left, and a rest of less than a pixel gets none. An endless
        // deck is 1920 wide, exactly 40 boards, so its end falls between two boards.
        for (var x = left; x < right - 1; x += plank)
        {
            var width = Math.Min(plank, right - x);
            var colour = Wood.Mix(random.Next(2) == 0 ? Wood.Lite() : Wood.Dark(), random.NextSingle() * 0.3f);
            var back = random.NextSingle() * 6;
            // Only the far edge is ragged. The random part is taken from the top and added to the
            // height, so the front stays at Lip + 6, where the ledge covers it.
            var board = Shape.Rounded(x + 2, Back + 10 - back, width - 4, Lip - Back + back - 4, 5);
            c.Fill(board, Fill.Down((0, colour.Lite(0.6f)), (0.8f, colour)));
            c.Line(Shape.Path(
                $"M{x + width * 0.3f} {Back + 22}v{20 + random.Next(24)}M{x + width * 0.65f} {Lip - 12}v{-14 - random.Next(20)}"),
                colour.Dark(0.6f), 3, 0.7f);
            c.Line(board, Line, 4);
            c.Fill(Shape.Ellipse(x + width / 2, Lip - 13, 3.4f), Line);
        }
        Ledge(c, left, right, Wood.Dark(0.5f), isEndless);
    }

    /// <summary>Pavement of large slabs, with a ledge in front.</summary>
    protected void DrawSlabs(SKCanvas c, float left, float right, bool isEndless = false)
    {
        var random = new Random(3);
        c.Save();
        // An endless pavement may start up to 80 to the left, because its third row begins 74
        // before the period.
        c.ClipRect(new SKRect(left - (isEndless ? 80 : 1), Back - 4, right + 1, Lip));
        c.Fill(Shape.Rectangle(left, Back, right - left, Lip - Back), Line.Mix(Stone, 0.35f));
        for (var row = 0; row < 3; row++)
        {
            // Rows grow towards the viewer: 20, 27 and 36 with gaps of 1 make 85 of the 86 pixels
            // between Back and Lip.
            var (top, height) = row switch { 0 => (Back, 20f), 1 => (Back + 21, 27f), _ => (Back + 49, 36f) };
            // Endless rows end where the first slab of the next period begins.
            var end = isEndless ? right - row * 37 : right + 60;
            for (float x = left - row * 37, width; x < end - 1; x += width)
            {
                width = 96 + random.Next(4) * 16;
                // The last slab is stretched or cut to meet the end, so no narrow rest remains.
                // With the end at 600, a slab of 128 at 440 would stop at 568, past 550, and
                // becomes 160 wide. On a piece with ends this happens 60 beyond the right edge,
                // outside the clip.
                if (x + width > end - 50) width = end - x;
                var colour = Stone.Mix(random.Next(2) == 0 ? Stone.Lite() : Stone.Dark(), random.NextSingle() * 0.28f);
                var slab = Shape.Rounded(x + 2, top + 1, width - 4, height - 2, 7);
                c.Fill(slab, colour.Dark(0.35f));
                c.Within(slab, s => s.Fill(slab.Moved(-2, -4), Fill.Down((0, colour.Lite(0.8f)), (1, colour))));
                if (random.Next(4) == 0)
                    c.Line(Shape.Path($"M{x + width * 0.4f} {top + 4}l8 {height * 0.4f}l-7 {height * 0.3f}"), colour.Dark(0.9f), 3, 0.8f);
            }
        }
        c.Restore();
        // It lies over the slabs that begin before the period does.
        Ledge(c, left, right, Stone, isEndless, before: 90);
        if (!isEndless) c.Line(Shape.Path($"M{left} {Lip}V{Back}H{right}V{Lip}"), Line, 5);
    }

    /// <summary>The front edge of what was built. That of an endless one has no ends.</summary>
    private void Ledge(SKCanvas c, float left, float right, SKColor colour, bool isEndless, float before = 2)
    {
        // An endless ledge is drawn 120 too long at both sides and then clipped, which cuts off
        // its rounded ends and their outline. One with ends juts out by 5.
        var over = isEndless ? 120 : 5;
        c.Save();
        if (isEndless) c.ClipRect(new SKRect(left - before, -200, right + 1, 200));
        c.Form(Shape.Rounded(left - over, Lip - 5, right - left + 2 * over, 25, 7), colour,
            new() { Line = 6, Ink = Line, Shade = new(0, 9), Rim = 0, Weight = new(0, 4) });
        c.Restore();
    }

    /// <summary>Courses of bricks that fill a shape.</summary>
    protected void DrawBricks(SKCanvas c, SKPath shape, SKColor colour, float height = 44)
    {
        var box = shape.Bounds;
        var random = new Random((int)box.Width);
        c.Fill(shape, Fill.Down((0, colour.Dark(0.7f)), (1, colour.Dark().Dark(0.9f))));
        c.Within(shape, x =>
        {
            // The rows cover the whole bounding box, and Within keeps them to the shape. Odd rows
            // start one brick height further left, so that the joints don't line up.
            for (var row = 0; box.Top + row * height < box.Bottom; row++)
                for (float at = box.Left - row % 2 * height, width; at < box.Right; at += width)
                {
                    width = height * (1.7f + random.Next(3) * 0.3f);
                    // Bricks darken with their distance from the top of the shape and are darkest
                    // from 900 pixels down; row 10 at a height of 44 gives 440 / 900, about 0.49.
                    var shade = Math.Min(1, row * height / 900);
                    var tone = colour.Dark(shade * 0.8f).Mix(colour.Dark(0.8f), random.NextSingle() * 0.3f);
                    var brick = Shape.Rounded(at + 2, box.Top + row * height + 2, width - 4, height - 4, 7);
                    x.Fill(brick, tone);
                    if (random.Next(3) == 0)
                        x.Line(Shape.Path($"M{at + 12} {box.Top + row * height + 11}h{width * 0.4f}"), tone.Lite(0.8f), 4, 0.8f);
                }
        });
    }

    private void DrawBridge(SKCanvas c, float width)
    {
        var dark = Wood.Dark(0.7f);
        // Trestles stand 300 apart; a bridge 600 wide has them at 60 and 360, and one of 80 or
        // less has none.
        for (var x = 60f; x < width - 20; x += 300)
        {
            foreach (var side in new[] { 0, 44 })
                c.Form(Shape.Rounded(x + side, Lip, 20, 220, 6), dark,
                    new() { Line = 6, Ink = Line, Shade = new(6, 0), Rim = 0, Weight = default });
            // The same cross is drawn twice, wide in the line colour and then narrow in wood,
            // which leaves an outline of 4 on both sides.
            c.Line(Shape.Path($"M{x + 8} {Lip + 40}L{x + 56} {Lip + 110}M{x + 56} {Lip + 40}L{x + 8} {Lip + 110}"), Line, 14);
            c.Line(Shape.Path($"M{x + 8} {Lip + 40}L{x + 56} {Lip + 110}M{x + 56} {Lip + 40}L{x + 8} {Lip + 110}"), dark, 6);
        }
        // The rail stands behind whoever walks here.
        var posts = Math.Max(1, (int)MathF.Round(width / 190));
        // Here posts counts the spans between posts; the loop after this one sets one post more.
        // At a width of 600 there are 3 spans, with posts at 10, 203, 397 and 590. Ropes come
        // first so that the posts cover their ends.
        for (var i = 0; i < posts; i++)
        {
            float from = 10 + i * (width - 20) / posts, to = 10 + (i + 1) * (width - 20) / posts;
            var rope = Shape.Path($"M{from} {Back - 62}Q{(from + to) / 2} {Back - 26} {to} {Back - 62}");
            c.Line(rope, Line, 13);
            c.Line(rope, Hex(0xE8C88A), 6);
        }
        for (var i = 0; i <= posts; i++)
        {
            var x = 10 + i * (width - 20) / posts;
            c.Form(Shape.Rounded(x - 10, Back - 84, 20, 104, 7), Wood,
                new() { Line = 5, Ink = Line, Shade = new(6, 0), Rim = 0, Weight = new(0, 2) });
        }
        // The deck comes last because it hides the feet of the rail posts and the tops of the
        // trestles.
        DrawPlanks(c, 0, width);
    }

    private void DrawDrawbridge(SKCanvas c, float width)
    {
        var iron = Hex(0x8E98D4);
        var flat = new FormStyle { Line = 5, Ink = Line, Shade = new(4, 5), Rim = 0, Weight = default };
        DrawPlanks(c, 0, width);
        foreach (var x in new[] { width * 0.2f, width * 0.55f, width - 40 })
        {
            c.Form(Shape.Rounded(x - 15, Back + 2, 30, Lip - Back + 22, 7), iron, flat);
            // The rivets lie at -28, 8 and 44, the last of them on the part of the band that hangs
            // over the lip.
            for (var y = Back + 20; y < Lip + 20; y += 36) c.Outlined(Shape.Ellipse(x, y, 5), Gold, Line, 3);
        }
        c.Form(Shape.Ellipse(8, Lip - 4, 30), iron, flat);
        c.Outlined(Shape.Ellipse(8, Lip - 4, 11), Gold, Line, 4);
    }

    private void DrawArches(SKCanvas c, float width)
    {
        var arches = Math.Max(1, (int)MathF.Round(width / 330));
        var span = width / arches;
        using var builder = new SKPathBuilder();
        builder.MoveTo(0, Lip);
        builder.LineTo(width, Lip);
        builder.LineTo(width, Lip + 170);
        // The outline has come down the right side, so the arches are cut from right to left, and
        // closing the path draws the left side. A width of 700 gives 2 arches with a span of 350
        // and openings of 282; the 34 left at each side make piers of 68 between arches and 34 at
        // the ends.
        for (var i = arches; i > 0; i--)
        {
            float right = i * span - 34, left = (i - 1) * span + 34;
            builder.LineTo(right, Lip + 170);
            builder.CubicTo(right, Lip + 24, left, Lip + 24, left, Lip + 170);
            builder.LineTo((i - 1) * span, Lip + 170);
        }
        builder.Close();
        var wall = builder.Detach();
        DrawBricks(c, wall, Stone, 36);
        c.Line(wall, Line, 6);
        for (var x = 0f; x < width - 30; x += 74)
            c.Form(Shape.Rounded(x + 4, Back - 26, 58, 34, 8), Stone.Dark(0.2f),
                new() { Line = 5, Ink = Line, Shade = new(4, 7), Rim = 0, Weight = default });
        DrawSlabs(c, 0, width);
    }

    private void DrawTower(SKCanvas c, float width, float deep)
    {
        for (var x = 6f; x < width - 40; x += 86)
            c.Form(Shape.Rounded(x, Back - 42, 56, 54, 8), Stone.Dark(0.25f),
                new() { Line = 6, Ink = Line, Shade = new(6, 8), Rim = 0, Weight = default });
        // The wall ends at deep, since thickness is measured from the line of the feet and not
        // from the lip.
        var wall = Shape.Rectangle(6, Lip, width - 12, deep - Lip);
        DrawBricks(c, wall, Stone);
        c.Within(wall, x => x.Fill(Shape.Rectangle(width * 0.72f, 0, width, deep + 50), Ink, 0.2f));
        c.Line(wall, Line, 7);
        // Below a width of 400 there is a single column in the middle, if the width is over 80. At
        // 600 the start is 300 % 260 + 40 = 80, which gives columns at 80 and 340. Rows begin at
        // 108 and stop early enough for a window to end above the foot of the wall.
        for (float x = width / 2 % 260 + (width < 400 ? 0 : 40); x < width - 40; x += 260)
            for (var y = Lip + 70; y < deep - 90; y += 250)
            {
                var window = Shape.Path($"M{x - 22} {y + 74}V{y + 22}Q{x} {y - 14} {x + 22} {y + 22}V{y + 74}z");
                c.Line(window, Line, 18);
                c.Line(window, Stone.Lite(0.7f), 9);
                c.Fill(window, Fill.Down((0, Hex(0xFFE48A)), (1, Hex(0xFF9A3C))));
                c.Line(Shape.Path($"M{x} {y + 4}V{y + 74}M{x - 22} {y + 42}H{x + 22}"), Line, 5);
                c.Line(window, Line, 4);
            }
        DrawSlabs(c, 0, width);
    }

    private void DrawHanging(SKCanvas c, float width)
    {
        foreach (var x in new[] { 26, width - 26 })
            for (var y = Back; y > Back - HighestBuilt + 20; y -= 30)
                c.Faded(Math.Clamp((y - Back + HighestBuilt - 20) / 260, 0, 1), link =>
                {
                    var ring = Shape.Ellipse(x, y, 8, 15);
                    link.Line(ring, Line, 11);
                    link.Line(ring, Hex(0xA9B2DC), 5);
                });
        DrawPlanks(c, 0, width);
        foreach (var x in new[] { 26, width - 26 })
            c.Form(Shape.Rounded(x - 14, Lip - 14, 28, 40, 8), Hex(0x9AA4D8),
                new() { Line = 5, Ink = Line, Shade = new(5, 5), Rim = 0, Weight = default });
    }

    private void DrawCarved(SKCanvas c, float width)
    {
        // The corners run clockwise from the top left, and the point in the middle hangs 100 below
        // the lip, within the 110 that Build allows.
        var block = Shape.Polygon(16, (8, Lip), (width - 8, Lip), (width - 30, Lip + 62), (width * 0.62f, Lip + 66),
            (width * 0.5f, Lip + 100), (width * 0.38f, Lip + 66), (30, Lip + 62));
        c.Form(block, Stone.Dark(0.35f), new()
        {
            Line = 7, Ink = Line, Shade = new(10, 12), Rim = 4,
            Details = x =>
            {
                for (var at = 60f; at < width - 40; at += 70)
                    x.Line(Shape.Path($"M{at} {Lip + 34}l12 12l12 -12l-12 -10z"), Stone.Lite(), 4, 0.75f);
            },
        });
        DrawSlabs(c, 0, width);
    }

    /// <summary>A piece of land that floats: its own ground above, a lump of earth below.</summary>
    private void DrawIsland(SKCanvas c, float width)
    {
        var random = new Random((int)width);
        var corners = new List<Corner> { (2, 0), (width - 2, 0), (width - 14, Lip + 30) };
        for (var x = width - 50; x > 50; x -= 64)
        {
            // This is 1 in the middle and 0 at the ends, which makes the lump deepest at its
            // centre: at most 34 + 80 + 25 = 139 below the lip, within the 150 that Build allows.
            var middle = 1 - MathF.Abs(x / width * 2 - 1);
            corners.Add((x, Lip + 34 + 80 * middle + random.Next(26)));
        }
        corners.Add((14, Lip + 30));
        var lump = Shape.Polygon(18, [.. corners]);
        c.At(1.5f, 4, x => x.Line(lump, Line, 9));
        // The lump serves as a window onto the front of the world's land, so a floating piece
        // shows the same ground as the land does.
        c.Within(lump, x => DrawFront(x, Highest, Lowest));
        c.Within(lump, x => x.Fill(Shape.Rectangle(0, 0, width, Lip + 60), Ink, 0.22f));
        c.Line(lump, Line, 7);
        // The window spans Back - 34 to Lip + 46, the same strip that MakeTop draws. Its cut ends
        // are then covered by the corner pieces, the right one mirrored.
        c.Within(Shape.Rounded(-4, Back - 34, width + 8, Lip - Back + 80, 26), DrawTop);
        Corner(GroundMaterial.Grass).Show(c);
        c.At(width, 0, x => Corner(GroundMaterial.Grass).Show(x), flip: true);
    }
}
