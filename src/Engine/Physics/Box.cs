using System.Numerics;

namespace Engine;

/// <summary>An upright rectangle of the world, in units, y up.</summary>
public readonly record struct Box(float Left, float Bottom, float Right, float Top)
{
    public static Box Around(Vector2 middle, Vector2 size) =>
        new(middle.X - size.X / 2, middle.Y - size.Y / 2, middle.X + size.X / 2, middle.Y + size.Y / 2);

    public Vector2 Middle => new((Left + Right) / 2, (Bottom + Top) / 2);
    public Vector2 Size => new(Right - Left, Top - Bottom);

    /// <summary>Shares some area; rectangles that only lean on each other don't.</summary>
    public bool Overlaps(in Box other) => Left < other.Right && other.Left < Right && Bottom < other.Top && other.Bottom < Top;

    public bool Contains(Vector2 point) => point.X >= Left && point.X <= Right && point.Y >= Bottom && point.Y <= Top;

    public Box Moved(Vector2 by) => new(Left + by.X, Bottom + by.Y, Right + by.X, Top + by.Y);

    /// <summary>The smallest rectangle around both.</summary>
    public Box And(in Box other) =>
        new(MathF.Min(Left, other.Left), MathF.Min(Bottom, other.Bottom), MathF.Max(Right, other.Right), MathF.Max(Top, other.Top));

    /// <summary>Whether the straight way between two points leads through the rectangle.</summary>
    public bool Cuts(Vector2 from, Vector2 to)
    {
        var way = to - from;
        float enter = 0, leave = 1;
        return Clip(from.X, way.X, Left, Right, ref enter, ref leave) && Clip(from.Y, way.Y, Bottom, Top, ref enter, ref leave);
    }

    private static bool Clip(float from, float way, float low, float high, ref float enter, ref float leave)
    {
        if (way == 0) return from > low && from < high;
        var (a, b) = ((low - from) / way, (high - from) / way);
        enter = MathF.Max(enter, MathF.Min(a, b));
        leave = MathF.Min(leave, MathF.Max(a, b));
        return enter < leave;
    }
}
