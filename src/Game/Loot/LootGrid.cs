using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>The cells of the loot board, each over a dent that stays where it is while its card pops in or slides on.</summary>
public sealed class LootGrid() : Grid("LootCells")
{
    private int _rows;

    /// <summary>False leaves the board bare.</summary>
    public bool ShowsDents { get; set; }

    /// <summary>The board is so long, also where it has no cells.</summary>
    public int Rows { get => _rows; set => SetContent(ref _rows, value); }

    protected override SKSize OnMeasure(float availableWidth) =>
        base.OnMeasure(availableWidth) with { Height = Math.Max(0, Rows * (CellSize.Height + Gap) - Gap) };

    protected override void OnDraw(SKCanvas canvas)
    {
        if (!ShowsDents) return;
        var visible = canvas.LocalClipBounds;
        for (var i = 0; i < Children.Count; i++)
            if (Children[i] is Chest { Active: true } cell && !Covers(cell) && visible.IntersectsWith(cell.Rect))
                Kit.Inset(canvas, cell.Rect);
    }

    private static bool Covers(Chest cell) => !cell.IsEmpty && cell.Offset == Vector2.Zero && cell.Scale.X >= 1;
}
