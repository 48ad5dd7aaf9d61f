using SkiaSharp;

namespace Engine;

/// <summary>A coloured band with a word on it, laid across the thing that it is about.</summary>
public class Ribbon : Widget
{
    private readonly Label _label = new() { Size = new(28, true, true), Align = Align.Center, MinSize = 16, Anchor = Anchor.Stretch };

    public Ribbon()
    {
        Height = 40;
        Padding = (14, 0, 14, 5);
        IgnoresInput = true;
        Children.Add(_label);
    }

    public Swatch Colours { get; set; } = Palette.Danger;

    /// <summary>An effect whose light runs over the band.</summary>
    public Material? Shine { get; set; }

    public string Text { get => _label.Text; set => _label.Text = value; }
    public Label Label => _label;

    protected override void OnDraw(SKCanvas canvas)
    {
        var place = SKRect.Create(RectSize);
        Kit.Ribbon(canvas, place, Colours);
        if (Shine is null) return;
        canvas.Save();
        canvas.ClipRect(SKRect.Inflate(place, -4, -3));
        Shine.Light(canvas, place);
        canvas.Restore();
    }
}
