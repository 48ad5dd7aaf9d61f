using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>What skies and distances are made of, in small pieces that repeat: they cost little memory however wide the view is.</summary>
public static class Skyline
{
    private const float Period = 1920;

    /// <summary>A chain of hills between two heights that fades into the haze at its foot. Little rounding makes crags of it.</summary>
    public static Strip Hills(SKColor colour, SKColor haze, float top, float low, int peaks, float rounding)
    {
        var foot = low + 190;
        var random = new Random((int)top + peaks);
        var step = Period / peaks / 2;
        var line = new Vector2[peaks * 2];
        for (var i = 0; i < line.Length; i++)
        {
            var off = random.NextSingle() * (low - top) * 0.45f;
            line[i] = new Vector2((i + random.NextSingle() * 0.6f) * step, i % 2 == 0 ? top + off : low - off * 0.5f);
        }
        var points = TerrainParts.Around(line, Period);
        var range = Shape.Polygon(rounding, [.. points.Select(p => new Corner(p.X, p.Y)), (2 * Period, foot + 400), (-Period, foot + 400)]);
        return BackdropLand.Row(Period, top, foot, c => c.Within(range, x =>
        {
            x.Fill(range, Fill.Between(top, foot, (0, colour.Dark(0.22f)), (1, haze)));
            x.Fill(range.Moved(-34, 10), Fill.Between(top, foot, (0, colour), (1, haze)));
        }));
    }

    public static Strip Stars(int count, int foot)
    {
        var random = new Random(count);
        var star = Art.Draw(new SKRect(-9, -9, 9, 9), c => c.Fill(Shape.Star(0, 0, 9, 2.6f, points: 4), Palette.Cream, 0.85f));
        float[] sizes = [0.4f, 0.4f, 0.6f, 1];
        return new Strip(2400,
            [.. Enumerable.Range(0, count).Select(i => new StripPiece(star, random.Next(2400), random.Next(-80, foot), sizes[i % 4]))]);
    }

    /// <summary>Something that is in the sky once, however wide the window is.</summary>
    public static Strip Alone(Art art, float x, float y) => new(1 << 16, new StripPiece(art, x, y));

    /// <summary>Long flat clouds, or banks of fog, that drift between two heights.</summary>
    public static Strip Streaks(SKColor colour, float top, float low, float drift)
    {
        var streak = Art.Draw(new SKRect(-300, -50, 300, 44), c => c.Faded(colour.Alpha / 255f, x =>
        {
            x.Fill(Shape.Rounded(-296, -14, 520, 34, 17), colour.WithAlpha(255));
            x.Fill(Shape.Rounded(-170, -46, 280, 44, 22), colour.WithAlpha(255));
            x.Fill(Shape.Rounded(-30, 12, 326, 28, 14), colour.WithAlpha(255));
        }));
        var middle = (top + low) / 2;
        return new Strip(2500, new(streak, 300, middle), new(streak, 900, top, 0.7f), new(streak, 1480, low), new(streak, 2100, top, 0.7f))
        {
            Drift = drift,
        };
    }

    /// <summary>A speck of light for a <see cref="Flurry"/>.</summary>
    public static Art Mote(SKColor colour, float radius = 12) => Art.Draw(new SKRect(-radius, -radius, radius, radius), c =>
        c.Fill(Shape.Ellipse(0, 0, radius), Fill.Round(0.5f, (0.22f, colour.Lite(2)), (0.42f, colour.Fade(0.5f)), (1, colour.Fade(0)))));
}
