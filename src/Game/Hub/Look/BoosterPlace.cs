using SkiaSharp;

namespace Dunmere;

/// <summary>The place of a booster in the hub. Until the player may use it, it shows what will stand there.</summary>
public sealed class BoosterPlace : Widget
{
    public BoosterPlace(string icon, string nameKey)
    {
        (Width, Height) = (340, 250);
        Padding = (24, 20);
        Children.Add(new Image(Icons.Get(icon)) { Height = 112, Anchor = Anchor.TopCenter, Margin = (0, 12, 0, 0), Opacity = 0.5f });
        Children.Add(new Image(Icons.Get("lock")) { Height = 64, Anchor = Anchor.TopCenter, Margin = (0, 44, 0, 0) });
        Children.Add(new Label(nameKey) { Size = 28, Colour = Palette.QuietText, Wraps = true, Align = Align.Center, Anchor = Anchor.StretchBottom, Height = 72 });
    }

    /// <summary>The player has found the booster.</summary>
    public bool IsUnlocked { get; set; }

    protected override void OnDraw(SKCanvas canvas) => Kit.Inset(canvas, SKRect.Create(RectSize), 26);
}
