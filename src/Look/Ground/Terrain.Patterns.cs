using System.Numerics;
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Surfaces and fronts, one period wide, of which the grounds of several worlds are made.</summary>
public abstract partial class Terrain
{
    /// <summary>Something soft that hangs over the lip.</summary>
    protected void DrawTurf(SKCanvas c, SKColor colour, float hangs)
    {
        TerrainParts.Fringe(c, Period, Lip, seed: (int)hangs, colour, Line, Ink, hangs / 2, hangs);
        c.Fill(Shape.Rectangle(-2, Back, Period + 4, Lip - Back - 4),
            Fill.Down((0, colour.Lite(0.7f)), (0.5f, colour), (1, colour.Dark(0.2f))));
    }

    /// <summary>Three rows of tiles in two colours by turns, behind a moulding.</summary>
    protected void DrawTiles(SKCanvas c, SKColor one, SKColor other, SKColor moulding, float width)
    {
        ReadOnlySpan<float> rows = [Back, Back + 22, Back + 50, Lip];
        c.Save();
        c.ClipRect(new SKRect(-2, Back, Period + 2, Lip));
        for (var row = 0; row < 3; row++)
            for (var i = -2; i < Period / width + 2; i++)
            {
                float top = rows[row], foot = rows[row + 1], x = i * width;
                var tile = Shape.Path($"M{x - top / 2} {top}h{width}L{x + width - foot / 2} {foot}h{-width}z");
                var colour = (row + i) % 2 == 0 ? one : other;
                c.Outlined(tile, Fill.Down((0, colour.Lite(0.35f)), (1, colour)), one.Dark(0.6f), 2.5f);
            }
        c.Restore();
        c.Line(Shape.Path($"M-4 {Back}H{Period + 4}"), Line, 5);
        Ledge(c, 0, Period, moulding, isEndless: true);
    }

    /// <summary>Earth that darkens below the road.</summary>
    protected static void DrawEarth(SKCanvas c, float top, float foot, SKColor earth, SKColor deep) =>
        c.Fill(Shape.Rectangle(-2, top, Period + 4, foot - top), Fill.Between(0, 300, (0, earth), (1, deep)));

    /// <summary>Lets whatever has been drawn sink into the dark below the road.</summary>
    protected static void DrawDepth(SKCanvas c, float top, float foot, SKColor deep) =>
        c.Fill(Shape.Rectangle(0, top, Period, foot - top), Fill.Between(30, 330, (0, deep.Fade(0)), (1, deep.Fade(0.8f))));

    /// <summary>Rough blocks, heaped from below.</summary>
    protected void DrawBoulders(SKCanvas c, float top, float foot, SKColor rock, SKColor deep, float size)
    {
        DrawEarth(c, top, foot, rock.Dark(), deep);
        var random = new Random((int)size);
        for (var row = 0; top + row * size < foot; row++)
            for (var x = row % 2 * size * 0.8f; x < Period; x += size * 1.6f)
            {
                var y = top + row * size + random.Next(16);
                var block = TerrainParts.Lump(random, x + random.Next(20), y, size * 0.98f);
                var colour = rock.Mix(deep, Math.Clamp(y / 380, 0, 0.75f) + random.NextSingle() * 0.2f);
                c.Fill(block, colour.Dark(0.5f));
                c.Within(block, x => x.Fill(block.Moved(-6, -10), colour));
                c.Line(block, Line, 4, 0.7f);
            }
    }

    /// <summary>Waving layers of these colours, again and again.</summary>
    protected static void DrawStrata(SKCanvas c, float top, float foot, SKColor deep, params SKColor[] layers)
    {
        var random = new Random(19);
        var i = 0;
        c.Save();
        c.ClipRect(new SKRect(-2, top, Period + 2, foot));
        for (var y = top - 10; y < foot; y += 34 + random.Next(4) * 12, i++)
        {
            var wave = new Vector2[12];
            for (var k = 0; k < 12; k++) wave[k] = new Vector2(k * 160, y + 9 * MathF.Sin(k * MathF.Tau / 12 * (2 + i % 3) + i));
            var colour = layers[i % layers.Length].Mix(deep, Math.Clamp(y / 300, 0, 0.85f));
            c.Outlined(Shape.Ridge(y + 110, TerrainParts.Around(wave, Period)), colour, colour.Dark(0.4f), 4);
        }
        c.Restore();
    }

    /// <summary>A drawing of assets/art/worlds in rows, one of which is seen under the road. Loose ones lie as they fell.</summary>
    protected static void DrawRows(SKCanvas c, string drawing, float top, float foot, float apart, bool isLoose = false)
    {
        const float rowHeight = 260, underRoad = 146;
        var art = ArtLibrary.Get("worlds/" + drawing);
        var random = new Random((int)apart);
        for (var y = underRoad - MathF.Floor((underRoad - top) / rowHeight) * rowHeight; y < foot; y += rowHeight)
            for (var x = apart / 2; x < Period; x += apart)
                if (isLoose)
                    c.At(x + (random.NextSingle() - 0.5f) * apart / 2, y + random.Next(-24, 40), thing => art.Show(thing),
                        0.7f + random.NextSingle() * 0.3f, random.Next(-24, 24), random.Next(2) == 0);
                else art.Show(c, x, y);
    }

    /// <summary>Strews small things over the surface.</summary>
    protected static void Strew(SKCanvas c, int count, Action<SKCanvas> thing)
    {
        var random = new Random(count);
        for (var i = 0; i < count; i++)
        {
            var (x, y) = ((i + random.NextSingle()) * Period / count, Back + 14 + random.Next(60));
            var (scale, flip) = (0.7f + random.NextSingle() * 0.5f, random.Next(2) == 0);
            AtBothEnds(c, ends => ends.At(x, y, thing, scale, flip: flip));
        }
    }

    /// <summary>For what may reach beyond the right end: the next period begins with the rest of it.</summary>
    protected static void AtBothEnds(SKCanvas c, Action<SKCanvas> draw)
    {
        draw(c);
        c.At(-Period, 0, draw);
    }
}
