/*
 * Shows one number or percentage beside an icon and hides itself at zero or below. Both public
 * methods format the value and pass it to Show, which decides on visibility and on the punch.
 */
using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>A small value with its icon; hidden while there is nothing to tell.</summary>
internal sealed class StatPill : Widget
{
    private readonly Label _value = new()
    {
        Size = 25, MinSize = 15, Anchor = Anchor.Stretch, Align = Align.Center, Margin = (38, 0, 10, 0),
    };

    public StatPill(string icon) : base("Stat " + icon)
    {
        (Width, Height, Active) = (112, 44, false);
        Children.Add(_value);
        Children.Add(new Image(Icons.Get(icon)) { Height = 44, Anchor = Anchor.LeftCenter, Offset = new Vector2(-4, 0) });
    }

    public void ShowNumber(int value) => Show(value > 0, DunmereTextFormat.FormatWholeNumber(value));
    public void ShowPercent(float value) => Show(value > 0, DunmereTextFormat.FormatPercent(value, "0.#"));

    private void Show(bool isShown, string text)
    {
        // Must compare before the next line overwrites the old state. It goes by the text, so a
        // change lost in rounding causes no punch.
        if (isShown && (!Active || text != _value.Text)) this.Punch();
        (Active, _value.Text) = (isShown, text);
    }

    protected override void OnDraw(SKCanvas canvas) => Kit.Pill(canvas, SKRect.Create(RectSize));
}
