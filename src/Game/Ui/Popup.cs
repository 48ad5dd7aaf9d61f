using SkiaSharp;

namespace Dunmere;

/// <summary>The frame of a popup: a panel in the middle of the darkened screen, with a title and perhaps a way out.</summary>
public sealed class Popup : Widget
{
    private readonly Panel _panel;

    public Popup(string titleKey, Action? close = null)
    {
        Anchor = Anchor.Stretch;
        BlocksInput = true;
        Children.Add(_panel = new Panel(titleKey) { Anchor = Anchor.Center, TitleAlign = Align.Center, Padding = (40, 84, 40, 44) });
        if (close is null) return;
        _panel.Children.Add(new Button
        {
            Name = "ButtonClose", Icon = Icons.Get("close"), Style = ButtonStyle.Danger, Width = 68, Height = 68, Click = close,
            Anchor = Anchor.TopRight, Margin = (0, -104, -58, 0),
        });
    }

    /// <summary>What the popup holds.</summary>
    public Widget Content
    {
        init
        {
            value.Anchor = Anchor.Stretch;
            _panel.Children.Add(value);
            // The way out lies over the content.
            value.SetAsFirstSibling();
        }
    }

    public Panel Panel => _panel;

    /// <summary>Lets the panel jump out and the rest go dark.</summary>
    public void Open()
    {
        Opacity = 0;
        this.FadeTo(1, 0.12f);
        _panel.PopIn();
    }

    protected override void OnDraw(SKCanvas canvas) => canvas.DrawColor(Palette.Shadow.WithAlpha(170), SKBlendMode.SrcOver);
}
