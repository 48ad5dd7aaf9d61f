/*
 * Lays out child widgets in equal cells, left to right and then downwards. Measuring and arranging
 * both ask Plan for the cell size, the columns and the number of cells, so they agree as long as
 * both get the same inner width. Children outside the layout take no cell.
 */
using SkiaSharp;

namespace Engine;

/// <summary>Puts its children into cells of one size, row after row.</summary>
public class Grid : Widget
{
    private int _columns;
    private float _gap;
    private SKSize _cell;

    public Grid(string name = "") : base(name) { }

    /// <summary>Number of columns; 0 takes as many as fit.</summary>
    public int Columns { get => _columns; set => SetContent(ref _columns, value); }

    public float Gap { get => _gap; set => SetContent(ref _gap, value); }

    /// <summary>Makes the cells wider until they fill the row.</summary>
    public bool Stretches { get; init; }

    /// <summary>Size of a cell; by default what the first child asks for.</summary>
    public SKSize CellSize { get => _cell; set => SetContent(ref _cell, value); }

    protected override bool FillsPlace => true;
    protected override bool SkipsHidden => true;

    protected override SKSize OnMeasure(float availableWidth)
    {
        var (cell, columns, count) = Plan(availableWidth - Padding.Width);
        // Rounds up: 7 children in 3 columns give (7 + 2) / 3 = 3 rows. Plan returns at least 1
        // column, so this can't divide by zero.
        var rows = (count + columns - 1) / columns;
        // The last gap is taken off again. With no children the width of one cell remains, but no
        // height.
        return new SKSize(
            Math.Min(columns, Math.Max(count, 1)) * (cell.Width + _gap) - _gap + Padding.Width,
            Math.Max(0, rows * (cell.Height + _gap) - _gap) + Padding.Height);
    }

    protected override void OnArrange()
    {
        var inside = Inside;
        var (cell, columns, _) = Plan(inside.Width);
        var index = 0;
        for (var i = 0; i < Children.Count; i++)
        {
            if (Children[i] is not Widget { Active: true } child) continue;
            if (!child.InLayout)
            {
                PlaceFreely(child, inside);
                continue;
            }
            // Hidden children don't advance the index, so they leave no hole.
            var (row, column) = (index / columns, index % columns);
            child.Place(SKRect.Create(inside.Left + column * (cell.Width + _gap), inside.Top + row * (cell.Height + _gap),
                cell.Width, cell.Height));
            index++;
        }
    }

    private (SKSize Cell, int Columns, int Count) Plan(float width)
    {
        var count = 0;
        var cell = _cell;
        for (var i = 0; i < Children.Count; i++)
        {
            if (Children[i] is not Widget { Active: true, InLayout: true } child) continue;
            if (count++ == 0 && cell.IsEmpty) cell = child.PreferredSize;
        }
        // Half a unit forgives rounding: 320 wide, cells of 100 and gap 10 give 330.5 / 110, so 3.
        // Without a finite width everything stands in one row.
        var columns = _columns > 0 ? _columns
            : float.IsFinite(width) && cell.Width > 0 ? Math.Max(1, (int)((width + _gap + 0.5f) / (cell.Width + _gap)))
            : Math.Max(1, count);
        // Only widens: fixed columns that are too wide still overflow.
        if (Stretches && float.IsFinite(width)) cell.Width = Math.Max(cell.Width, (width + _gap) / columns - _gap);
        return (cell, columns, count);
    }
}
