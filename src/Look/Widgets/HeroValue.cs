using SkiaSharp;

namespace Dunmere;

/// <summary>One of the hero's values with its icon and short name. A new value is counted up to.</summary>
public sealed class HeroValue : Widget
{
    private readonly Label _value = new() { Size = 36, MinSize = 18, Text = "0" };
    private readonly Func<double, string> _write;
    private double _shown = double.NaN, _goal;

    public HeroValue(string icon, string nameKey, Func<double, string> write)
    {
        _write = write;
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
                        _value,
                    },
                },
            },
        });
    }

    public double Value
    {
        set
        {
            if (value == _goal && !double.IsNaN(_shown)) return;
            _goal = value;
            if (double.IsNaN(_shown) || !ActiveInHierarchy)
            {
                Show(value);
                return;
            }
            var from = _shown;
            Tween.Run(this, 0.45f, t => Show(from + (value - from) * t), TweenChannel.Number);
        }
    }

    public void Blink() => this.Punch(1.18f, 0.24f);

    protected override void OnDraw(SKCanvas canvas) => Kit.Pill(canvas, SKRect.Create(RectSize), 22);

    private void Show(double value)
    {
        _shown = value;
        _value.Text = _write(value);
    }
}
