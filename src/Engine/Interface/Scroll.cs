using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Directions in which a content may be moved.</summary>
[Flags]
public enum ScrollAxes { Vertical = 1, Horizontal = 2, Both = 3 }

/// <summary>A window onto a larger content, moved by dragging or with the wheel. Only what can be seen is drawn.</summary>
public class Scroll : Widget, IDragListener, IWheelListener
{
    private const float Friction = 4.5f, WheelStep = 150, GlideSpeed = 240, BarWidth = 12, BarRoom = 32;

    /// <summary>The frames of the cells reach a little over their rectangles, and more so while they swell.</summary>
    private const float Bleed = 14;

    private static readonly SKPaint BarPaint = new() { IsAntialias = true };

    private Vector2 _at, _speed, _dragged;
    private bool _isDragged;

    public Scroll(string name = "") : base(name) { }

    public ScrollAxes Axes { get; init; } = ScrollAxes.Vertical;

    /// <summary>Shows how far the content is scrolled, at the right edge.</summary>
    public bool ShowsBar { get; init; } = true;

    /// <summary>What is scrolled. Setting it destroys the old content and shows the new one from its start.</summary>
    public Widget? Content
    {
        get => Children.Count > 0 ? Children[0] as Widget : null;
        set
        {
            while (Children.Count > 0)
            {
                var old = Children[0];
                old.Destroy();
                old.Active = false;
                Children.Detach(old);
            }
            _at = _speed = Vector2.Zero;
            Children.Add(value);
        }
    }

    /// <summary>The width that the content has for itself.</summary>
    public float ContentWidth => ViewWidth;

    /// <summary>How far the content may move.</summary>
    public SKSize Range => Content is { } content
        ? new SKSize(Math.Max(0, content.RectSize.Width - ViewWidth), Math.Max(0, content.RectSize.Height - RectSize.Height))
        : SKSize.Empty;

    /// <summary>1 shows the upper end of the content, 0 the lower one.</summary>
    public float VerticalPosition
    {
        get => Range.Height > 0 ? 1 - Math.Clamp(_at.Y / Range.Height, 0, 1) : 1;
        set => MoveTo(new Vector2(_at.X, (1 - value) * Range.Height));
    }

    /// <summary>0 shows the left end of the content, 1 the right one.</summary>
    public float HorizontalPosition
    {
        get => Range.Width > 0 ? Math.Clamp(_at.X / Range.Width, 0, 1) : 0;
        set => MoveTo(new Vector2(value * Range.Width, _at.Y));
    }

    public void StopMovement()
    {
        _speed = Vector2.Zero;
        Tween.Cancel(this, TweenChannel.Place);
    }

    /// <summary>Brings something inside the content to the middle, as far as the content reaches.</summary>
    public void Center(Widget target, float seconds = 0)
    {
        LayoutNow();
        if (Content is not { } content) return;
        var middle = target.ConvertTo(content, new Vector2(target.RectSize.Width, target.RectSize.Height) / 2);
        var goal = Keep(middle - new Vector2(ViewWidth, RectSize.Height) / 2);
        StopMovement();
        var from = _at;
        if (seconds <= 0) _at = goal;
        else if (from != goal) Tween.Run(this, seconds, Glide, TweenChannel.Place);

        void Glide(float way)
        {
            _at = Vector2.Lerp(from, goal, way);
            // The player aims at what lay there before. What passes by and what comes to rest has to be seen first.
            Renew();
        }
    }

    /// <summary>True while the middle of something inside the content can be seen, or will be once it has slid to its place.</summary>
    public bool Shows(Widget target)
    {
        var middle = target.ConvertTo(this, new Vector2(target.RectSize.Width, target.RectSize.Height) / 2) - target.Offset;
        return SKRect.Create(RectSize).Contains(middle.X, middle.Y);
    }

    /// <summary>While the content glides, a press stops it instead of reaching what happens to pass by.</summary>
    internal override Widget? Hit(Vector2 point) => base.Hit(point) is { } hit ? _speed.Length() > GlideSpeed ? this : hit : null;

    protected override bool FillsPlace => true;
    protected internal override SKRect? Window => SKRect.Inflate(SKRect.Create(RectSize), Bleed, Bleed);
    protected internal override Vector2 ContentOffset => -_at;

    private float ViewWidth => RectSize.Width - (HasBar ? BarRoom : 0);
    private bool HasBar => ShowsBar && Axes == ScrollAxes.Vertical;

    protected override void OnRefresh()
    {
        var seconds = Math.Max(Clock.UnscaledDeltaTime, 0.001f);
        if (_isDragged)
        {
            _speed = Vector2.Lerp(_speed, _dragged / seconds, 0.5f);
            _dragged = Vector2.Zero;
            return;
        }
        if (_speed == Vector2.Zero) return;
        if (Input.PointerWentDown && Interface.Hit(Interface.FromPixels(Input.PointerPixel)) == this)
        {
            StopMovement();
            // The second half of a double click is not meant for what has come to rest there.
            Renew();
            return;
        }
        var goal = _at + _speed * seconds;
        _at = Keep(goal);
        if (_at.X != goal.X) _speed.X = 0;
        if (_at.Y != goal.Y) _speed.Y = 0;
        _speed *= MathF.Exp(-Friction * seconds);
        if (_speed.Length() < 8) _speed = Vector2.Zero;
    }

    protected override void OnArrange()
    {
        if (Content is not { Active: true } content) return;
        var size = content.Measure(Axes == ScrollAxes.Vertical ? ViewWidth : float.PositiveInfinity);
        content.Place(SKRect.Create(
            Axes.HasFlag(ScrollAxes.Horizontal) ? Math.Max(size.Width, RectSize.Width) : ViewWidth,
            Axes.HasFlag(ScrollAxes.Vertical) ? Math.Max(size.Height, RectSize.Height) : RectSize.Height));
        _at = Keep(_at);
    }

    protected override void OnDrawOver(SKCanvas canvas)
    {
        if (!HasBar || Range.Height <= 0 || Content is not { } content) return;
        var (left, height) = (RectSize.Width - BarWidth, RectSize.Height);
        var thumb = Math.Max(48, height * height / content.RectSize.Height);
        DrawBar(0, height, Palette.Inset.Mix(Palette.Ink, 0.3f));
        DrawBar((height - thumb) * (1 - VerticalPosition), thumb, Palette.Hex(0xA594F0));

        void DrawBar(float top, float length, SKColor colour)
        {
            BarPaint.Color = colour;
            canvas.DrawRoundRect(left, top, BarWidth, length, BarWidth / 2, BarWidth / 2, BarPaint);
        }
    }

    void IDragListener.OnDragBegin(PointerEvent e)
    {
        StopMovement();
        _isDragged = true;
    }

    void IDragListener.OnDrag(PointerEvent e)
    {
        var before = _at;
        _at = Keep(_at - e.Delta);
        _dragged += _at - before;
    }

    void IDragListener.OnDragEnd(PointerEvent e) => _isDragged = false;

    void IWheelListener.OnWheel(PointerEvent e)
    {
        var along = Axes == ScrollAxes.Horizontal ? Vector2.UnitX : Vector2.UnitY;
        _speed -= along * e.Wheel * WheelStep * Friction;
    }

    private void MoveTo(Vector2 at)
    {
        StopMovement();
        _at = Keep(at);
    }

    private Vector2 Keep(Vector2 at)
    {
        var range = Range;
        return new Vector2(
            Axes.HasFlag(ScrollAxes.Horizontal) ? Math.Clamp(at.X, 0, range.Width) : 0,
            Axes.HasFlag(ScrollAxes.Vertical) ? Math.Clamp(at.Y, 0, range.Height) : 0);
    }
}
