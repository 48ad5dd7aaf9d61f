using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Engine;

/// <summary>A corner of a polygon, with a radius of its own when it has one.</summary>
public readonly record struct Corner(float X, float Y, float? Radius = null)
{
    public static implicit operator Corner((float X, float Y) at) => new(at.X, at.Y);
    public static implicit operator Corner((float X, float Y, float Radius) at) => new(at.X, at.Y, at.Radius);
}

/// <summary>Path data with numbers written into it, in the notation of SVG whatever the player's language is.</summary>
[InterpolatedStringHandler]
public ref struct PathData(int literals, int numbers)
{
    private DefaultInterpolatedStringHandler _text = new(literals, numbers, CultureInfo.InvariantCulture);

    public void AppendLiteral(string text) => _text.AppendLiteral(text);
    public void AppendFormatted(float number) => _text.AppendFormatted(number);
    public override string ToString() => _text.ToStringAndClear();
}

/// <summary>The few shapes that drawings are made of.</summary>
public static class Shape
{
    /// <summary>A shape in the notation of SVG paths.</summary>
    public static SKPath Path(string data) =>
        SKPath.ParseSvgPathData(data) ?? throw new FormatException($"'{data}' is no path.");

    /// <summary>The same with computed numbers in it.</summary>
    public static SKPath Path(ref PathData data) => Path(data.ToString());

    public static SKPath Ellipse(float x, float y, float radiusX, float? radiusY = null) =>
        Build(b =>
            b.AddOval(new SKRect(x - radiusX, y - (radiusY ?? radiusX), x + radiusX, y + (radiusY ?? radiusX)), SKPathDirection.Clockwise));

    public static SKPath Rectangle(float x, float y, float width, float height) =>
        Build(b => b.AddRect(SKRect.Create(x, y, width, height), SKPathDirection.Clockwise));

    public static SKPath Rounded(float x, float y, float width, float height, float radius) =>
        Rounded(SKRect.Create(x, y, width, height), radius);

    public static SKPath Rounded(SKRect box, float radius)
    {
        radius = Math.Min(radius, Math.Min(box.Width, box.Height) / 2);
        return Build(b => b.AddRoundRect(box, radius, radius, SKPathDirection.Clockwise));
    }

    /// <summary>A closed polygon with rounded corners.</summary>
    public static SKPath Polygon(float radius, params ReadOnlySpan<Corner> corners)
    {
        using var builder = new SKPathBuilder();
        for (var i = 0; i < corners.Length; i++)
        {
            var corner = corners[i];
            var from = Towards(corner, corners[(i + corners.Length - 1) % corners.Length], corner.Radius ?? radius);
            var to = Towards(corner, corners[(i + 1) % corners.Length], corner.Radius ?? radius);
            if (i == 0) builder.MoveTo(from);
            else builder.LineTo(from);
            builder.QuadTo(new SKPoint(corner.X, corner.Y), to);
        }
        builder.Close();
        return builder.Detach();

        static SKPoint Towards(Corner from, Corner to, float distance)
        {
            var way = new Vector2(to.X - from.X, to.Y - from.Y);
            var length = Math.Max(way.Length(), 0.001f);
            way *= Math.Min(distance, length * 0.48f) / length;
            return new SKPoint(from.X + way.X, from.Y + way.Y);
        }
    }

    /// <summary>A star with so many points; <paramref name="rounding"/> softens them.</summary>
    public static SKPath Star(float x, float y, float outer, float inner, int points = 5, float rotation = -90, float rounding = 0)
    {
        var corners = new Corner[points * 2];
        for (var i = 0; i < corners.Length; i++)
        {
            var (sin, cos) = MathF.SinCos((rotation + i * 180f / points) * MathF.PI / 180);
            var isPoint = i % 2 == 0;
            corners[i] = new Corner(x + (isPoint ? outer : inner) * cos, y + (isPoint ? outer : inner) * sin,
                isPoint ? rounding : rounding * 0.4f);
        }
        return Polygon(0, corners);
    }

    /// <summary>A soft line through all points, closed along <paramref name="foot"/>: hills, grass, water.</summary>
    public static SKPath Ridge(float foot, params ReadOnlySpan<Vector2> points)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(points[0].X, points[0].Y);
        Through(builder, points);
        builder.LineTo(points[^1].X, foot);
        builder.LineTo(points[0].X, foot);
        builder.Close();
        return builder.Detach();
    }

    /// <summary>Goes on from the first point in soft curves through the others.</summary>
    public static void Through(SKPathBuilder builder, ReadOnlySpan<Vector2> points)
    {
        for (var i = 0; i < points.Length - 1; i++)
        {
            var (from, to) = (points[i], points[i + 1]);
            var first = from + (to - points[Math.Max(0, i - 1)]) / 6;
            var second = to - (points[Math.Min(points.Length - 1, i + 2)] - from) / 6;
            builder.CubicTo(first.X, first.Y, second.X, second.Y, to.X, to.Y);
        }
    }

    /// <summary>The shape in another place.</summary>
    public static SKPath Moved(this SKPath shape, float x, float y)
    {
        var moved = new SKPath();
        shape.Transform(SKMatrix.CreateTranslation(x, y), moved);
        return moved;
    }

    private static SKPath Build(Action<SKPathBuilder> add)
    {
        using var builder = new SKPathBuilder();
        add(builder);
        return builder.Detach();
    }
}
