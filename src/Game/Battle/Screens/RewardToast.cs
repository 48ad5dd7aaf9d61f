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

    /// <summary>Its place from above, so that none lies on another.</summary>
    public int Row
    {
        get;
        set
        {
            field = value;
            Margin = (0, 190 + value * (High + Gap), 24, 0);
        }
    }

    public void SetIcon(Sprite? icon) => _icon.Sprite = icon ?? _usual;

    /// <summary>In from the side, and out again before the time is over.</summary>
    public void SlideIn(float seconds)
    {
        Offset = new Vector2(Outside, 0);
        _icon.Punch(1.3f, 0.35f);
        Tween.Run(this, seconds, t => Offset = new Vector2(Outside * Away(t * seconds, seconds), 0), TweenChannel.Place)
            .With(Ease.Linear).Then(Reward.Finish);
    }

    /// <summary>How far outside it is after a time: 1 not to be seen, 0 in its place.</summary>
    private static float Away(float time, float seconds) =>
        time < Slides ? 1 - Ease.Overshoot(time / Slides) : Ease.In(MathF.Max(0, (time - seconds + Slides) / Slides));

    protected override void OnDraw(SKCanvas canvas) => Kit.Panel(canvas, SKRect.Create(RectSize), 28);
}
