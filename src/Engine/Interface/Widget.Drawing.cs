using System.Numerics;
using SkiaSharp;

namespace Engine;

public partial class Widget
{
    /// <summary>How far outlines, shadows and badges may reach beyond the rectangle.</summary>
    private const float Overhang = 48;

    [ThreadStatic] private static SKPaint? _layerPaint;

    /// <summary>Draws the widget itself, below its children. The canvas stands on its upper left corner.</summary>
    protected virtual void OnDraw(SKCanvas canvas) { }

    /// <summary>Draws what lies above the children.</summary>
    protected virtual void OnDrawOver(SKCanvas canvas) { }

    /// <summary>Where the children may be seen, in the widget's own space; nothing when they are not cut off.</summary>
    protected internal virtual SKRect? Window => null;

    /// <summary>Moves all children, for things that are pressed or scrolled.</summary>
    protected internal virtual Vector2 ContentOffset => Vector2.Zero;

    /// <summary>Multiplies the scale in a movement of the widget's own.</summary>
    protected virtual float Swell => 1;

    private bool IsUpright => Scale == Vector2.One && Rotation == 0 && Swell == 1;

    /// <summary>From the widget's own space to its parent's.</summary>
    public Matrix3x2 ToParent => Placed(Scale * Swell);

    /// <summary>The same for the pointer: a thing that gives way or swells under it is hit where it lies at rest.</summary>
    private Matrix3x2 ToParentAtRest => Placed(Scale);

    /// <summary>From the widget's own space to its canvas.</summary>
    public Matrix3x2 ToCanvas => Parent is Widget above ? ToParent * above.ToCanvas : Matrix3x2.Identity;

    /// <summary>A point of this widget's space in the space of another widget of the same canvas.</summary>
    public Vector2 ConvertTo(Widget other, Vector2 point) =>
        Matrix3x2.Invert(other.ToCanvas, out var back) ? Vector2.Transform(point, ToCanvas * back) : point;

    /// <summary>The widget's middle on the canvas.</summary>
    public Vector2 Middle => Vector2.Transform(new Vector2(_rect.Width, _rect.Height) / 2, ToCanvas);

    private Matrix3x2 Placed(Vector2 scale)
    {
        var place = new Vector2(_rect.Left, _rect.Top) + Offset;
        if (Parent is Widget above) place += above.ContentOffset;
        if (scale == Vector2.One && Rotation == 0) return Matrix3x2.CreateTranslation(place);
        var pivot = (_pivot ?? new Vector2(0.5f)) * new Vector2(_rect.Width, _rect.Height);
        return Matrix3x2.CreateTranslation(-pivot) * Matrix3x2.CreateScale(scale)
            * Matrix3x2.CreateRotation(-Rotation * (MathF.PI / 180)) * Matrix3x2.CreateTranslation(pivot + place);
    }

    internal void Draw(SKCanvas canvas, SKRect visible)
    {
        if (_opacity <= 0 || Scale.X == 0 || Scale.Y == 0) return;
        LeaveCoverBehind();
        var matrix = ToParent;
        var saved = canvas.Save();
        if (IsUpright)
        {
            canvas.Translate(matrix.M31, matrix.M32);
            visible.Offset(-matrix.M31, -matrix.M32);
        }
        else
        {
            canvas.Concat(matrix.ToSkia());
            visible = canvas.LocalClipBounds;
        }
        if (_opacity < 1)
        {
            _layerPaint ??= new SKPaint();
            _layerPaint.Color = SKColors.White.WithAlpha((byte)MathF.Round(_opacity * 255));
            canvas.SaveLayer(SKRect.Intersect(Extent(), visible), _layerPaint);
        }
        DrawGuarded(canvas, over: false);
        if (Children.Count > 0) DrawChildren(canvas, visible);
        DrawGuarded(canvas, over: true);
        canvas.RestoreToCount(saved);
    }

    private void DrawGuarded(SKCanvas canvas, bool over)
    {
        var saved = canvas.SaveCount;
        try
        {
            if (over) OnDrawOver(canvas);
            else OnDraw(canvas);
        }
        catch (Exception error)
        {
            Report(error);
            canvas.RestoreToCount(saved);
        }
    }

    private void DrawChildren(SKCanvas canvas, SKRect visible)
    {
        var window = Window;
        if (window is { } frame)
        {
            canvas.Save();
            canvas.ClipRect(frame, antialias: true);
            visible.Intersect(frame);
        }
        var shift = ContentOffset;
        for (var i = 0; i < Children.Count; i++)
        {
            if (Children[i] is not Widget { Active: true } child || child is Canvas { StandsAlone: true }) continue;
            // Only things in rows and grids are left out: they have nothing that hangs far outside their rectangle.
            if (SkipsHidden && !Touches(child, visible, shift)) continue;
            child.Draw(canvas, visible);
        }
        if (window is not null) canvas.Restore();
    }

    /// <summary>True when children outside the visible part need no drawing.</summary>
    protected virtual bool SkipsHidden => false;

    private static bool Touches(Widget child, SKRect visible, Vector2 shift)
    {
        var (x, y) = (child._rect.Left + child.Offset.X + shift.X, child._rect.Top + child.Offset.Y + shift.Y);
        return x - Overhang < visible.Right && x + child._rect.Width + Overhang > visible.Left
            && y - Overhang < visible.Bottom && y + child._rect.Height + Overhang > visible.Top;
    }

    /// <summary>The part of the widget's space that it and everything below it may draw on.</summary>
    private SKRect Extent()
    {
        var all = SKRect.Create(_rect.Size);
        all.Inflate(Overhang, Overhang);
        for (var i = 0; i < Children.Count; i++)
            if (Children[i] is Widget { Active: true } child)
                all.Union(child.ToParent.ToSkia().MapRect(child.Extent()));
        return Window is { } window ? SKRect.Intersect(all, SKRect.Inflate(window, Overhang, Overhang)) : all;
    }
}
