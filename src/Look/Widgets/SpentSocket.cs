using SkiaSharp;

namespace Dunmere;

/// <summary>The hollow that a button leaves behind with its last use: its faint picture and a nought.</summary>
public sealed class SpentSocket : Widget
{
    public SpentSocket(Widget spent, string icon, Func<bool> isSpent) : base("Spent " + spent.Name)
    {
        (Width, Height, Anchor, Margin) = (spent.Width, spent.Height, spent.Anchor, spent.Margin);
        (IgnoresInput, ShowWhen) = (true, isSpent);
        Children.Add(new Image(Icons.Get(icon)) { Height = Height * 0.6f, Opacity = 0.35f, Anchor = Anchor.Center });
        Children.Add(new Label
        {
            Text = "0", Size = new TextSize(30, true), Colour = Palette.QuietText, Anchor = Anchor.TopRight, Margin = (0, 4, 16, 0),
        });
    }

    protected override void OnDraw(SKCanvas canvas) => Kit.Pill(canvas, SKRect.Create(RectSize), radius: 30);
}
