/*
 * Lists the hero's lesser stats as rows of icon and value, built once in the constructor. Show
 * then only switches rows on or off and writes their texts, and hides the whole widget when there
 * is nothing to list. Lines, _labels and the column's children share one index, so a row is found
 * by its stat's place in Lines.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>The hero's lesser stats, one line each. What he doesn't have takes no room.</summary>
public sealed class ExtraStats : Widget
{
    private static readonly (HeroStat Stat, string Icon)[] Lines =
        [(HeroStat.Crit, "crit"), (HeroStat.Regen, "regen"), (HeroStat.Leech, "leech"), (HeroStat.Burn, "burn"), (HeroStat.Arrow, "arrow")];

    private readonly Column _column = new() { Gap = 2, Align = Align.Start };
    private readonly Label[] _labels = new Label[Lines.Length];

    public ExtraStats()
    {
        Width = 160;
        Padding = (14, 8);
        Children.Add(_column);
        for (var i = 0; i < Lines.Length; i++)
        {
            _labels[i] = new Label { Size = 25 };
            _column.Children.Add(new Row
            {
                Gap = 10, Active = false,
                Children =
                {
                    new Image(Icons.Get(Lines[i].Icon)) { Width = 30, Height = 30 },
                    _labels[i],
                },
            });
        }
    }

    public void Show(float crit, float regen, float leech, float burn, int arrows)
    {
        // Has to keep the order of Lines, since values are matched to rows by index alone.
        ReadOnlySpan<float> values = [crit, regen, leech, burn, arrows];
        var isEmpty = true;
        for (var i = 0; i < Lines.Length; i++)
        {
            var isShown = values[i] != 0;
            isEmpty &= !isShown;
            _column.Children[i].Active = isShown;
            // Arrows are a count and the rest are shares. The count is written from the int, not
            // from its float copy, which would round large numbers.
            if (isShown)
                _labels[i].Text = Lines[i].Stat == HeroStat.Arrow
                    ? DunmereTextFormat.FormatWholeNumber(arrows)
                    : DunmereTextFormat.FormatPercent(values[i], "0.##");
        }
        Active = !isEmpty;
    }

    public void Blink(HeroStat stat)
    {
        var line = Array.FindIndex(Lines, entry => entry.Stat == stat);
        // A stat without a row, such as HP, gives -1 and is passed over.
        if (line >= 0) _column.Children[line].Punch(1.2f, 0.24f);
    }

    protected override void OnDraw(SKCanvas canvas) => Kit.Pill(canvas, SKRect.Create(RectSize), 22);
}
