/*
 * Draws details for grounds that repeat after a period, mostly by building an outline, clipping to
 * it and painting a shifted copy inside, which leaves a darker rim. Around supplies neighbours
 * beyond both ends so that the curves of Fringe and Way join up, while Blades ends its row exactly
 * at the period and Stones stays clear of the ends. Lump makes single stones from the caller's
 * Random, so the order of calls on that object decides the shapes.
 */
using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>Details that several kinds of ground share.</summary>
internal static class TerrainParts
{
    /// <summary>The points of a row with their neighbours from the rows before and after it.</summary>
    public static Vector2[] Around(IReadOnlyList<Vector2> line, float period)
    {
        // A row must not hold a point at the period itself, because the shifted copy of the point
        // at 0 lands there. With a period of 1920, points at 0 and 1640 become -1920, -280, 0,
        // 1640, 1920 and 3560.
        var shift = new Vector2(period, 0);
        return [.. line.Select(p => p - shift), .. line, .. line.Select(p => p + shift)];
    }

    /// <summary>The scalloped edge where something soft hangs over the front, with its shadow.</summary>
    public static void Fringe(SKCanvas c, float period, float lip, int seed, SKColor colour, SKColor ink,
        SKColor shadow, float least, float most)
    {
        const int Narrowest = 40;
        var random = new Random(seed);
        var edge = new List<Vector2>();
        for (var x = 0f; x < period;)
        {
            float width = Narrowest + random.Next(4) * 14;
            // A rest narrower than 40 is added to this scallop, so the row ends exactly at the
            // period: at 1830 a width of 54 would leave 36, and the scallop becomes 90 wide.
            if (period - x - width < Narrowest) width = period - x;
            var depth = least + (most - least) * random.NextSingle();
            // The end of a scallop is left out, since the next one starts there; after the last
            // one, the copy from Around provides it.
            edge.AddRange(
            [
                new(x, lip),
                new(x + width * 0.22f, lip + depth * 0.82f),
                new(x + width * 0.5f, lip + depth),
                new(x + width * 0.78f, lip + depth * 0.82f),
            ]);
            x += width;
        }
        var hanging = Shape.Ridge(-18, Around(edge, period));
        c.Within(Shape.Rectangle(-2, -48, period + 4, 200), x =>
        {
            // The shadow must come before the fringe, which covers all but the part that shows 14
            // lower.
            x.Fill(hanging.Moved(0, 14), shadow, 0.5f);
            x.Outlined(hanging, colour.Dark(0.55f), ink, 6);
            x.Within(hanging, y => y.Fill(hanging.Moved(0, -10), colour.Dark(0.3f)));
        });
    }

    /// <summary>A worn way in the middle of the ground.</summary>
    public static void Way(SKCanvas c, float period, SKColor colour)
    {
        Vector2[] upper = [new(0, -14), new(260, -20), new(560, -12), new(900, -22), new(1300, -12), new(1640, -20)];
        Vector2[] lower = [new(0, 20), new(260, 26), new(560, 18), new(900, 26), new(1300, 16), new(1640, 26)];
        using var builder = new SKPathBuilder();
        var back = Around(lower, period);
        // The lower edge is walked backwards so that the outline goes out along the top and
        // returns along the bottom; in the same direction it would cross itself.
        Array.Reverse(back);
        var there = Around(upper, period);
        builder.MoveTo(there[0].X, there[0].Y);
        Shape.Through(builder, there);
        builder.LineTo(back[0].X, back[0].Y);
        Shape.Through(builder, back);
        builder.Close();
        var way = builder.Detach();
        c.Within(Shape.Rectangle(-2, -66, period + 4, 120), x =>
        {
            x.Fill(way, colour.Dark(0.28f));
            x.Within(way, y => y.Fill(way.Moved(0, -9), colour));
            var random = new Random(10);
            // Speckles are centred between -6 and 16, inside the nearest points of the two edges,
            // -12 and 16.
            for (var i = 0; i < 40; i++)
                x.Fill(Shape.Ellipse(random.NextSingle() * period, -6 + random.NextSingle() * 22, 4 + random.NextSingle() * 7,
                    2 + random.NextSingle() * 1.6f),
                    colour.Dark(0.5f), 0.55f);
        });
    }

    /// <summary>A row of blades along the back edge.</summary>
    public static void Blades(SKCanvas c, float period, float top, SKColor colour, float height)
    {
        var random = new Random(12);
        using var teeth = new SKPathBuilder();
        teeth.MoveTo(0, top + 8);
        for (var x = 0f; x < period;)
        {
            // The last blade is cut to the room that is left, so the row stops exactly at the
            // period.
            float width = Math.Min(16 + random.Next(3) * 6, period - x), high = height * (0.5f + random.NextSingle() * 0.5f);
            teeth.QuadTo(x + width * 0.3f, top - 2, x + width * 0.35f, top - high);
            teeth.QuadTo(x + width * 0.6f, top, x + width, top + 2);
            x += width;
        }
        teeth.LineTo(period, top + 12);
        teeth.LineTo(0, top + 12);
        teeth.Close();
        c.Fill(teeth.Detach(), colour);
    }

    /// <summary>Stones in the earth, paler near the road and darker below.</summary>
    public static void Stones(SKCanvas c, float period, float top, float foot, SKColor near, SKColor deep, int count)
    {
        var random = new Random(9);
        for (var i = 0; i < count; i++)
        {
            // The margin of 40 keeps stones whole at the seam: the largest size is just under 34,
            // and Lump reaches at most 1.15 times that, about 39.
            float x = 40 + random.NextSingle() * (period - 80), y = top + random.NextSingle() * (foot - top),
                size = 14 + random.NextSingle() * 20;
            // The colour follows the height below the feet, not below top: halfway at 100, fully
            // deep from 200 on.
            var colour = near.Mix(deep, Math.Clamp(y / 200, 0, 1));
            var stone = Lump(random, x, y, size);
            c.Fill(stone, colour.Dark(0.5f), 0.8f);
            c.Within(stone, s => s.At(-3, -5, t => t.Fill(stone, colour, 0.8f)));
        }
    }

    /// <summary>An uneven stone.</summary>
    public static SKPath Lump(Random random, float x, float y, float size)
    {
        // The upper bound is exclusive, so a stone has 5 or 6 corners. It takes 12 or 14 numbers
        // from the shared Random; taking more or fewer would change whatever the caller draws
        // next.
        var corners = new Corner[random.Next(5, 7)];
        var turn = random.NextSingle() * 3;
        for (var k = 0; k < corners.Length; k++)
        {
            var (sin, cos) = MathF.SinCos(k * MathF.Tau / corners.Length + turn);
            // Corners lie at 0.8 to 1.15 times the size, flattened to 0.68 in height: a size of 30
            // reaches 24 to 34.5 across and about 16 to 23 up or down.
            corners[k] = (x + size * (0.8f + random.NextSingle() * 0.35f) * cos,
                y + size * 0.68f * (0.8f + random.NextSingle() * 0.35f) * sin);
        }
        return Shape.Polygon(9, corners);
    }
}
