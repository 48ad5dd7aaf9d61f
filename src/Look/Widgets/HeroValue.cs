/*
 * Lays out an icon beside a column of two labels, a name above a number. The number's label reads
 * Value through a function, so setting the property is enough to change what is shown. Blink is
 * not tied to that: whoever sets the value calls it if the widget should jump.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>One of the hero's values with its icon and short name. A new value is counted up to.</summary>
public sealed class HeroValue : Widget
{
    public HeroValue(string icon, string nameKey)
    {
        (Width, Height) = (160, 72);
        Children.Add(new Row
        {
            Gap = 10, Padding = (12, 0),
            Children =
            {
                new Image(Icons.Get(icon)) { Width = 54, Height = 54 },
                new Column
                {
                    Grow = 1, Align = Align.Start, Pack = Align.Center, Gap = -6,
                    Children =
                    {
                        new Label(nameKey) { Size = 22, Colour = Palette.QuietText },
                        new Label(() => Value) { Size = 36, MinSize = 14, CountsUp = true },
                    },
                },
            },
        });
    }

    public int Value { get; set; }

    public void Blink() => this.Punch(1.18f, 0.24f);

    protected override void OnDraw(SKCanvas canvas) => Kit.Pill(canvas, SKRect.Create(RectSize), 22);
}
