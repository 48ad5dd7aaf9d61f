using SkiaSharp;

namespace Dunmere;

/// <summary>Days in rows of four. The last one takes what is left of its row: it is the prize of the week.</summary>
internal sealed class DayBoard : Widget
{
    private const int Columns = 4;
    private const float Gap = 20, CellHeight = 312;

    private List<Widget> Days => [.. Children.OfType<Widget>().Where(static day => day.Active)];

    protected override SKSize OnMeasure(float availableWidth) =>
        new(0, Math.Max(0, (Days.Count + Columns - 1) / Columns * (CellHeight + Gap) - Gap));

    protected override void OnArrange()
    {
        var days = Days;
        var step = (RectSize.Width + Gap) / Columns;
        foreach (var (i, day) in days.Index())
        {
            var (row, column) = Math.DivRem(i, Columns);
            var span = i == days.Count - 1 ? Columns - column : 1;
            PlaceFreely(day, SKRect.Create(column * step, row * (CellHeight + Gap), span * step - Gap, CellHeight));
        }
    }
}
