using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Hears when the rectangle of its widget changes its size. Written by components.</summary>
public interface IRectListener
{
    void OnRectChanged();
}

public partial class Widget
{
    private Anchor _anchor;
    private Vector2? _pivot;
    private Edges _margin, _padding;
    private float _width = float.NaN, _height = float.NaN, _grow;
    private bool _inLayout = true;

    private SKRect _rect;
    private SKSize _preferred;
    private float _measuredFor = float.NaN;
    private bool _isStale = true, _isStaleBelow;

    /// <summary>Where the widget holds on to its parent. Rows, columns and grids use it only across their direction.</summary>
    public Anchor Anchor { get => _anchor; set => SetPlace(ref _anchor, value); }

    /// <summary>
    /// The widget's own point, from the upper left (0, 0) to the lower right (1, 1), that stands on the anchor and that it
    /// is scaled and turned about. Unless set, it stands on the anchor with the matching corner and turns about its middle.
    /// </summary>
    public Vector2? Pivot { get => _pivot; set => SetPlace(ref _pivot, value); }

    /// <summary>Free space around the widget: its distance from the edges that it is anchored to.</summary>
    public Edges Margin { get => _margin; set => SetPlace(ref _margin, value); }

    /// <summary>Space between the edges of the widget and its children.</summary>
    public Edges Padding { get => _padding; set => SetContent(ref _padding, value); }

    /// <summary>Wanted width; not a number when the content decides.</summary>
    public float Width { get => _width; set => SetPlace(ref _width, value); }

    /// <summary>Wanted height; not a number when the content decides.</summary>
    public float Height { get => _height; set => SetPlace(ref _height, value); }

    /// <summary>Share of the space that is left over in a row or column.</summary>
    public float Grow { get => _grow; set => SetPlace(ref _grow, value); }

    /// <summary>False takes the widget out of the row, column or grid around it; its anchor then places it.</summary>
    public bool InLayout { get => _inLayout; set => SetPlace(ref _inLayout, value); }

    /// <summary>The laid out place in the parent's space, before <see cref="Offset"/>, scale and rotation.</summary>
    public SKRect Rect => _rect;

    /// <summary>The laid out size.</summary>
    public SKSize RectSize => _rect.Size;

    /// <summary>The place for children, in the widget's own space.</summary>
    protected SKRect Inside => _padding.Shrink(SKRect.Create(_rect.Size));

    /// <summary>Raised when the laid out size has changed.</summary>
    public event Action? RectChanged;

    /// <summary>The size that the content asks for, padding included, when it may be as wide as given.</summary>
    protected virtual SKSize OnMeasure(float availableWidth)
    {
        var most = SKSize.Empty;
        for (var i = 0; i < Children.Count; i++)
        {
            if (Children[i] is not Widget { Active: true } child) continue;
            var size = child.Measure(availableWidth - _padding.Width - child._margin.Width);
            most.Width = Math.Max(most.Width, size.Width + child._margin.Width);
            most.Height = Math.Max(most.Height, size.Height + child._margin.Height);
        }
        return new SKSize(most.Width + _padding.Width, most.Height + _padding.Height);
    }

    /// <summary>Places the children inside the laid out size.</summary>
    protected virtual void OnArrange()
    {
        for (var i = 0; i < Children.Count; i++)
            if (Children[i] is Widget { Active: true } child) PlaceFreely(child, Inside);
    }

    protected virtual void OnRectChanged() { }

    /// <summary>True for groups, which fill their place unless an anchor says otherwise.</summary>
    protected virtual bool FillsPlace => GetType() == typeof(Widget);

    /// <summary>Tells that the content has changed and asks for another size.</summary>
    protected internal void InvalidateLayout()
    {
        var w = this;
        for (; ; w = (Widget)w.Parent!)
        {
            w._isStale = true;
            w._measuredFor = float.NaN;
            if (w.Parent is not Widget || !(float.IsNaN(w._width) || float.IsNaN(w._height))) break;
        }
        for (var above = w.Parent as Widget; above is { _isStaleBelow: false }; above = above.Parent as Widget)
            above._isStaleBelow = true;
    }

    protected internal override void OnChildrenChanged() => InvalidateLayout();

    /// <summary>Lays out everything that has changed on this widget's canvas, now.</summary>
    public void LayoutNow()
    {
        var root = this;
        while (root.Parent is Widget above) root = above;
        root.LayoutTree();
    }

    /// <summary>The size that the widget asks for.</summary>
    public SKSize PreferredSize => Measure(float.PositiveInfinity);

    /// <summary>The size that the widget asks for when it may be as wide as given.</summary>
    public SKSize Measure(float availableWidth)
    {
        if (_measuredFor == availableWidth) return _preferred;
        var content = float.IsNaN(_width) || float.IsNaN(_height)
            ? OnMeasure(float.IsNaN(_width) ? availableWidth : _width)
            : SKSize.Empty;
        _preferred = new SKSize(float.IsNaN(_width) ? content.Width : _width, float.IsNaN(_height) ? content.Height : _height);
        _measuredFor = availableWidth;
        return _preferred;
    }

    internal void LayoutTree()
    {
        // A callback may change the layout again. It gets some more rounds to come to rest.
        for (var round = 0; round < 8 && (_isStale || _isStaleBelow); round++) LayoutOnce();
    }

    private void LayoutOnce()
    {
        var wasStale = _isStale;
        _isStale = _isStaleBelow = false;
        if (wasStale) ArrangeGuarded();
        for (var i = 0; i < Children.Count; i++)
            if (Children[i] is Widget { Active: true } child && (child._isStale || child._isStaleBelow))
                child.LayoutOnce();
    }

    private void ArrangeGuarded()
    {
        try
        {
            OnArrange();
        }
        catch (Exception error)
        {
            Report(error);
        }
    }

    /// <summary>Puts the widget into a rectangle of its parent.</summary>
    protected internal void Place(SKRect rect)
    {
        var isResized = rect.Size != _rect.Size;
        _rect = rect;
        if (!isResized) return;
        _isStale = true;
        OnRectChanged();
        Listeners.Tell(RectChanged);
        for (var i = 0; i < Components.Count; i++)
            if (Components[i] is IRectListener listener) listener.OnRectChanged();
    }

    /// <summary>Places a child by its anchor, as in a group.</summary>
    protected static void PlaceFreely(Widget child, SKRect inside)
    {
        var anchor = !child._anchor.IsAuto ? child._anchor : child.FillsPlace ? Anchor.Stretch : Anchor.Center;
        var size = anchor.Left < anchor.Right && anchor.Top < anchor.Bottom
            ? SKSize.Empty
            : child.Measure(anchor.Left < anchor.Right
                ? inside.Width * (anchor.Right - anchor.Left) - child._margin.Width
                : inside.Width - child._margin.Width);
        var (left, right) = Span(inside.Left, inside.Width, anchor.Left, anchor.Right, child._margin.Left,
            child._margin.Right, size.Width, child._pivot?.X);
        var (top, bottom) = Span(inside.Top, inside.Height, anchor.Top, anchor.Bottom, child._margin.Top,
            child._margin.Bottom, size.Height, child._pivot?.Y);
        child.Place(new SKRect(left, top, right, bottom));
    }

    private static (float From, float To) Span(float start, float length, float from, float to,
        float before, float after, float size, float? pivot)
    {
        if (from < to) return (start + length * from + before, Math.Max(start + length * from + before, start + length * to - after));
        var at = start + length * from + before * (1 - from) - after * from - size * (pivot ?? from);
        return (at, at + size);
    }

    private void SetPlace<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        _measuredFor = float.NaN;
        (Parent as Widget)?.InvalidateLayout();
    }

    /// <summary>Sets a field that the size or the inner layout depends on.</summary>
    protected void SetContent<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        InvalidateLayout();
    }
}
