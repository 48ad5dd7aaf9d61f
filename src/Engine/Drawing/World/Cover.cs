using SkiaSharp;

namespace Engine;

/// <summary>The part of a view that is hidden: for each row of its pixels, which of 128 columns.</summary>
public sealed class Cover
{
    private const int Columns = 128;

    /// <summary>What is left of a picture is cut in steps of so many rows. Each piece is one more thing to draw.</summary>
    private const int Step = 24;

    private UInt128[] _rows = [];
    private int _width;

    public SKSizeI View => new(_width, _rows.Length);

    private int ColumnWidth => (_width + Columns - 1) / Columns;

    /// <summary>Nothing is hidden, in a view of that size.</summary>
    public void Clear(SKSizeI view)
    {
        if (_rows.Length != view.Height) _rows = new UInt128[view.Height];
        Array.Clear(_rows);
        _width = view.Width;
    }

    public void CopyFrom(Cover other)
    {
        Clear(other.View);
        other._rows.CopyTo(_rows, 0);
    }

    /// <summary>Nothing shines through this area.</summary>
    public void Add(SKRect area)
    {
        var last = area.Right >= _width ? Columns : (int)MathF.Floor(area.Right / ColumnWidth);
        var columns = Between((int)MathF.Ceiling(area.Left / ColumnWidth), last);
        for (var y = Row(MathF.Round(area.Top)); y < Row(MathF.Round(area.Bottom)); y++) _rows[y] |= columns;
    }

    /// <summary>Adds pieces that hold all of an area that may be seen. They don't overlap, and are cut between pixels.</summary>
    public void Uncovered(SKRect area, List<SKRect> pieces)
    {
        var columns = Between((int)MathF.Floor(area.Left / ColumnWidth), (int)MathF.Ceiling(Math.Min(area.Right, _width) / ColumnWidth));
        var (top, foot) = (Row(MathF.Floor(area.Top)), Row(MathF.Ceiling(area.Bottom)));
        UInt128 open = 0;
        for (var y = top; y < foot; y += Step)
        {
            var next = columns & ~Hidden(y, Math.Min(y + Step, foot));
            if (next == open) continue;
            AddPieces(open, top, y, area, pieces);
            (open, top) = (next, y);
        }
        AddPieces(open, top, foot, area, pieces);
    }

    /// <summary>The columns that are hidden in all these rows, without slivers, which aren't worth a cut.</summary>
    private UInt128 Hidden(int top, int foot)
    {
        var hidden = UInt128.MaxValue;
        foreach (var row in _rows.AsSpan(top..foot)) hidden &= row;
        var inner = hidden & (hidden << 1) & (hidden >> 1);
        return inner | (inner << 1) | (inner >> 1);
    }

    private void AddPieces(UInt128 columns, int top, int foot, SKRect area, List<SKRect> pieces)
    {
        while (columns != 0)
        {
            var first = (int)UInt128.TrailingZeroCount(columns);
            var end = first + (int)UInt128.TrailingZeroCount(~(columns >> first));
            pieces.Add(SKRect.Intersect(area, new SKRect(first * ColumnWidth, top, end * ColumnWidth, foot)));
            columns &= ~Between(first, end);
        }
    }

    private int Row(float y) => (int)Math.Clamp(y, 0, _rows.Length);

    private static UInt128 Between(int first, int end)
    {
        (first, end) = (Math.Max(first, 0), Math.Min(end, Columns));
        return end <= first ? 0 : UInt128.MaxValue >> (Columns - (end - first)) << first;
    }
}
