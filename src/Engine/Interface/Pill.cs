/*
 * Lays a label and an optional icon over a drawn field, and adds a button once More is assigned.
 * The label does the work for Value: it asks the function each frame and counts up or down to a
 * changed number. Before and After give the room kept free at the two ends; measuring and
 * arranging both read them, so the width asked for matches the label's margins.
 */
using SkiaSharp;

namespace Engine;

/// <summary>A value on a dark field, with an icon that hangs over its left end and perhaps a button to get more.</summary>
public class Pill : Widget
{
    private readonly Image _icon = new() { Height = 66, Anchor = Anchor.LeftCenter, Offset = new(-13, 0) };
    private readonly Label _label = new() { Size = TextSize.Value, Align = Align.Center, Anchor = Anchor.Stretch, CountsUp = true };
    private Button? _more;

    public Pill()
    {
        Children.Add(_label);
        Children.Add(_icon);
        _icon.Active = false;
        Height = 52;
    }

    public Pill(Sprite? icon, Func<long> value) : this()
    {
        Icon = icon;
        Value = value;
    }

    public Sprite? Icon
    {
        get => _icon.Sprite;
        set
        {
            _icon.Sprite = value;
            _icon.Active = value is not null;
        }
    }

    /// <summary>Asked every frame. A changed number runs to its new value.</summary>
    public Func<long>? Value { get => _label.Number; set => _label.Number = value; }

    public string Text { get => _label.Text; set => _label.Text = value; }
    public Label Label => _label;
    public Image Image => _icon;

    /// <summary>The green plus at the right end.</summary>
    public Action? More
    {
        get => _more?.Click;
        set
        {
            // The first assignment, even of null, makes the button; later ones only swap its
            // handler, so After stays at 62.
            if (_more is null)
                Children.Add(_more = new Button
                {
                    Name = $"{Name}More", Style = ButtonStyle.Pay, Width = 48, Height = 48, Padding = 0,
                    Anchor = Anchor.RightCenter, Margin = (0, 0, 2, 0), Children = { new Cross { Width = 30, Height = 30 } },
                });
            _more.Click = value;
        }
    }

    /// <summary>
    /// A label 40 wide with icon and button gives 40 + 62 + 62 = 164; with neither, 84 is raised to
    /// 110.
    /// </summary>
    protected override SKSize OnMeasure(float availableWidth) =>
        new(Math.Max(110, _label.PreferredSize.Width + Before + After), Height);

    protected override void OnArrange()
    {
        // Renewed before the base arranges, because the icon may have come or gone since the last
        // pass.
        _label.Margin = (Before, 0, After, 0);
        base.OnArrange();
    }

    protected override void OnDraw(SKCanvas canvas) => Kit.Pill(canvas, SKRect.Create(RectSize));

    private float Before => _icon.Active ? 62 : 20;
    private float After => _more is null ? 24 : 62;

    private sealed class Cross : Widget
    {
        protected override void OnDraw(SKCanvas canvas) => Kit.Plus(canvas, SKRect.Create(RectSize));
    }
}
