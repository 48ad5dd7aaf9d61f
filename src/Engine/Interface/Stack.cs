using SkiaSharp;

namespace Engine;

/// <summary>Puts its children one beside the other, from left to right.</summary>
public class Row : Stack
{
    public Row(string name = "") : base(name) { }

    private protected override bool IsColumn => false;
}

/// <summary>Puts its children one below the other.</summary>
public class Column : Stack
{
    public Column(string name = "") : base(name) { }

    private protected override bool IsColumn => true;
}

/// <summary>Takes the free space of a row or column, and so pushes its neighbours apart.</summary>
public sealed class Spacer : Widget
{
    public Spacer(float grow = 1) => Grow = grow;

    protected override bool FillsPlace => false;
}

/// <summary>What rows and columns have in common. "Along" is their own direction, "across" the other one.</summary>
public abstract class Stack : Widget
{
    private float _gap;
    private Align _align = Align.Center, _pack;

    private protected Stack(string name) : base(name) { }

    private protected abstract bool IsColumn { get; }

    /// <summary>Space between two children.</summary>
    public float Gap { get => _gap; set => SetContent(ref _gap, value); }

    /// <summary>Where children stand across the direction, unless their own anchor says so.</summary>
    public Align Align { get => _align; set => SetContent(ref _align, value); }

    /// <summary>Where all children stand together when there is more room than they need.</summary>
    public Align Pack { get => _pack; set => SetContent(ref _pack, value); }

    protected override bool FillsPlace => true;
    protected override bool SkipsHidden => true;

    protected override SKSize OnMeasure(float availableWidth)
    {
        Span<float> lengths = Children.Count <= 256 ? stackalloc float[Children.Count] : new float[Children.Count];
        var inner = availableWidth - Padding.Width;
        var used = Lengths(lengths, new SKSize(inner, float.PositiveInfinity));
        var across = 0f;
        for (var i = 0; i < lengths.Length; i++)
        {
            if (!Takes(i, out var child)) continue;
            var size = child.Measure(IsColumn ? inner - child.Margin.Width : lengths[i]);
            across = Math.Max(across, IsColumn ? size.Width + child.Margin.Width : size.Height + child.Margin.Height);
        }
        return IsColumn
            ? new SKSize(across + Padding.Width, used + Padding.Height)
            : new SKSize(used + Padding.Width, across + Padding.Height);
    }

    protected override void OnArrange()
    {
        Span<float> lengths = Children.Count <= 256 ? stackalloc float[Children.Count] : new float[Children.Count];
        var inside = Inside;
        var free = (IsColumn ? inside.Height : inside.Width) - Lengths(lengths, inside.Size);
        var pen = (IsColumn ? inside.Top : inside.Left)
            + Math.Max(0, free) * (_pack switch { Align.Center => 0.5f, Align.End => 1, _ => 0 });
        for (var i = 0; i < lengths.Length; i++)
        {
            if (!Takes(i, out var child))
            {
                if (Children[i] is Widget { Active: true } loose) PlaceFreely(loose, inside);
                continue;
            }
            var margin = child.Margin;
            if (IsColumn)
            {
                pen += margin.Top;
                var (from, to) = Across(child, child.Anchor.Left, child.Anchor.Right, inside.Left + margin.Left,
                    inside.Right - margin.Right,
                    child.Measure(inside.Width - margin.Width).Width);
                child.Place(new SKRect(from, pen, to, pen + lengths[i]));
                pen += lengths[i] + margin.Bottom + _gap;
            }
            else
            {
                pen += margin.Left;
                var (from, to) = Across(child, child.Anchor.Top, child.Anchor.Bottom, inside.Top + margin.Top,
                    inside.Bottom - margin.Bottom,
                    child.Measure(lengths[i]).Height);
                child.Place(new SKRect(pen, from, pen + lengths[i], to));
                pen += lengths[i] + margin.Right + _gap;
            }
        }
    }

    private bool Takes(int index, out Widget child)
    {
        child = (Children[index] as Widget)!;
        return child is { Active: true, InLayout: true };
    }

    private bool Gives(Widget child) => !IsColumn && (child is Label || child.Grow > 0);

    private (float From, float To) Across(Widget child, float low, float high, float from, float to, float size)
    {
        if (child.Anchor.IsAuto)
            (low, high) = _align switch { Align.Start => (0, 0), Align.Center => (0.5f, 0.5f), Align.End => (1f, 1f), _ => (0, 1) };
        if (low < high) return (from, to);
        if (child is Label) size = Math.Min(size, to - from);
        var at = from + (to - from - size) * low;
        return (at, at + size);
    }

    /// <summary>
    /// The length of each child along the direction, and of all together with gaps and margins. What is left over goes to
    /// those that grow; in a row that is too short, texts and those that grow give way.
    /// </summary>
    private float Lengths(Span<float> lengths, SKSize inside)
    {
        float used = 0, grow = 0, giving = 0;
        var count = 0;
        for (var i = 0; i < lengths.Length; i++)
        {
            if (!Takes(i, out var child)) continue;
            count++;
            var margin = child.Margin;
            lengths[i] = IsColumn ? child.Measure(inside.Width - margin.Width).Height : child.PreferredSize.Width;
            used += lengths[i] + (IsColumn ? margin.Height : margin.Width);
            grow += child.Grow;
            if (Gives(child)) giving += lengths[i];
        }
        used += _gap * Math.Max(0, count - 1);
        var free = (IsColumn ? inside.Height : inside.Width) - used;
        if (!float.IsFinite(free)) return used;
        for (var i = 0; i < lengths.Length; i++)
        {
            if (!Takes(i, out var child)) continue;
            var change = free > 0 && grow > 0 ? free * child.Grow / grow
                : free < 0 && giving > 0 && Gives(child) ? Math.Max(-lengths[i], free * lengths[i] / giving)
                : 0;
            lengths[i] += change;
            used += change;
        }
        return used;
    }
}
