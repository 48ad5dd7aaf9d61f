using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>A plate at the right edge with an icon and perhaps an amount.</summary>
internal sealed class RewardToast : Widget
{
    private const float Slides = 0.22f, Outside = 420, High = 112, Gap = 12;

    private readonly Image _icon;
    private readonly Sprite _usual;

    public RewardToast(string name, string icon) : base(name)
    {
        _usual = Icons.Get(icon);
        var amount = new Label { Size = new TextSize(50, true), Anchor = Anchor.Stretch, Align = Align.Center, Margin = (96, 0, 20, 6) };
        _icon = new Image(_usual) { Height = 92, Anchor = Anchor.LeftCenter, Margin = (8, 0, 0, 6) };
        (Width, Height, Anchor, Active) = (300, High, Anchor.TopRight, false);
        Children.Add(amount);
        Children.Add(_icon);
        Add(Reward = new Reward { countText = amount });
    }

    public Reward Reward { get; }

    /// <summary>Its place from above.</summary>
    public int Row { get; private set; }

    public void SetIcon(Sprite? icon) => _icon.Sprite = icon ?? _usual;

    public void Appear(int row)
    {
        (Row, Margin) = (row, (0, 190 + row * (High + Gap), 24, 0));
        Active = false;
        Active = true;
        _icon.Punch(1.3f, 0.35f);
    }

    /// <summary>In from the side, and out again before the time is over.</summary>
    public void Slide(float age, float seconds) => Offset = new Vector2(Outside * Away(age, seconds), 0);

    /// <summary>How far outside it is after a time: 1 not to be seen, 0 in its place.</summary>
    private static float Away(float time, float seconds) =>
        time < Slides ? 1 - Ease.Overshoot(time / Slides) : Ease.In(MathF.Max(0, (time - seconds + Slides) / Slides));

    protected override void OnDraw(SKCanvas canvas) => Kit.Panel(canvas, SKRect.Create(RectSize), 28);
}
