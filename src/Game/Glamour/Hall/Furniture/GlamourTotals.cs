/*
 * Shows the collection's bonuses as a grid of labels, four to a row, with an icon and a number in
 * each. The labels are made from Stats in its order, and Write pairs the two again by position.
 * Nothing updates by itself: Write has to be called when the bonuses may have changed.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>What the whole collection adds to the hero. A value that grows swells for a moment.</summary>
internal sealed class GlamourTotals : Grid
{
    /// <summary>The sheet of the other screens, but for number 6: gold here, experience there.</summary>
    private static readonly IconSheet Sheet = new([.. Enumerable.Range(0, 16).Select(i => i == 6 ? Icons.Get("coin") : Icons.Main[i])]);

    /// <summary>
    /// Icon is an index into Sheet, and a flat value shares its icon with the percentage of the
    /// same stat. The values are functions, so each Write reads them afresh.
    /// </summary>
    private static readonly (string Name, int Icon, bool IsPercent, Func<float> Value)[] Stats =
    [
        ("hpFlat", 1, false, () => Logic.GlamourHPFlat),
        ("atkFlat", 2, false, () => Logic.GlamourATKFlat),
        ("defFlat", 3, false, () => Logic.GlamourDEFFlat),
        ("arrowFlat", 14, false, () => Logic.GlamourArrowFlat),
        ("hpPercent", 1, true, () => Logic.GlamourHPPercent),
        ("atkPercent", 2, true, () => Logic.GlamourATKPercent),
        ("defPercent", 3, true, () => Logic.GlamourDEFPercent),
        ("goldFind", 6, true, () => Logic.GlamourGoldFindPercent),
        ("critPercent", 7, true, () => Logic.GlamourCritPercent),
        ("regenPercent", 8, true, () => Logic.GlamourRegenPercent),
        ("leechPercent", 9, true, () => Logic.GlamourLeechPercent),
        ("burnPercent", 10, true, () => Logic.GlamourBurnPercent),
    ];

    private readonly Label[] _labels =
        [.. Stats.Select(stat => new Label
        {
            Name = $"{stat.Name}Text", Size = 27, MinSize = 18, Icons = Sheet, Anchor = Anchor.Stretch,
        })];

    public GlamourTotals()
    {
        (Columns, Gap, Stretches, CellSize) = (4, 8, true, new SKSize(100, 48));
        Children.Add(_labels.Select(label => new Inset { Radius = 14, Padding = (5, 0, 3, 0), Children = { label } }));
    }

    public void Write()
    {
        foreach (var (label, (_, icon, isPercent, read)) in _labels.Zip(Stats))
        {
            var value = read();
            // Flat values are cut, not rounded: 12.9 shows as 12.
            var text = $"<sprite={icon}>" + (isPercent ? DunmereTextFormat.FormatPercent(value, "0.##") : $"{(int)value}");
            // The first writing finds an empty label and doesn't swell. After that the shown texts
            // are compared, so a change too small for two decimals passes quietly, while a visible
            // fall swells as a rise does.
            if (label.Text.Length > 0 && label.Text != text) label.Punch(1.3f, 0.3f);
            (label.Text, label.Colour) = (text, value > 0 ? Palette.Text : Palette.Edge.Lite());
        }
    }
}
