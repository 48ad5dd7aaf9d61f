using SkiaSharp;

namespace Engine;

/// <summary>
/// Where a widget holds on to its parent: a point, or a stretch between two points, as shares of the parent's width and
/// height from its upper left corner. <see cref="Auto"/> fills the parent with groups and centres everything else.
/// </summary>
public readonly record struct Anchor
{
    private readonly bool _isSet;

    /// <summary>A stretch between two points of the parent; a point when both are the same.</summary>
    public Anchor(float left, float top, float right, float bottom)
    {
        (Left, Top, Right, Bottom) = (left, top, right, bottom);
        _isSet = true;
    }

    public Anchor(float x, float y) : this(x, y, x, y) { }

    public float Left { get; }
    public float Top { get; }
    public float Right { get; }
    public float Bottom { get; }

    public bool IsAuto => !_isSet;

    public static Anchor Auto => default;

    public static Anchor TopLeft => new(0, 0);
    public static Anchor TopCenter => new(0.5f, 0);
    public static Anchor TopRight => new(1, 0);
    public static Anchor LeftCenter => new(0, 0.5f);
    public static Anchor Center => new(0.5f, 0.5f);
    public static Anchor RightCenter => new(1, 0.5f);
    public static Anchor BottomLeft => new(0, 1);
    public static Anchor BottomCenter => new(0.5f, 1);
    public static Anchor BottomRight => new(1, 1);

    /// <summary>Fills the parent up to the margins.</summary>
    public static Anchor Stretch => new(0, 0, 1, 1);

    /// <summary>As wide as the parent, at its upper edge.</summary>
    public static Anchor StretchTop => new(0, 0, 1, 0);
    public static Anchor StretchMiddle => new(0, 0.5f, 1, 0.5f);
    public static Anchor StretchBottom => new(0, 1, 1, 1);

    /// <summary>As high as the parent, at its left edge.</summary>
    public static Anchor StretchLeft => new(0, 0, 0, 1);
    public static Anchor StretchRight => new(1, 0, 1, 1);
}

/// <summary>Distances from the four edges. One number stands for all, a pair for left and right, top and bottom.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public float Width => Left + Right;
    public float Height => Top + Bottom;

    public SKRect Shrink(SKRect rect) =>
        new(rect.Left + Left, rect.Top + Top, rect.Right - Right, rect.Bottom - Bottom);

    public static implicit operator Edges(float all) => new(all, all, all, all);
    public static implicit operator Edges((float Horizontal, float Vertical) pair) =>
        new(pair.Horizontal, pair.Vertical, pair.Horizontal, pair.Vertical);
    public static implicit operator Edges((float Left, float Top, float Right, float Bottom) all) =>
        new(all.Left, all.Top, all.Right, all.Bottom);
}

/// <summary>How things stand along an axis: at its start, in the middle, at its end, or filling it.</summary>
public enum Align { Start, Center, End, Stretch }
