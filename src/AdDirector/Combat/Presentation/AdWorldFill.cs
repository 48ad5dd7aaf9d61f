using SkiaSharp;

namespace AdDirector;

/// <summary>One layer of a bar in the world: a rounded strip in its colour, filled from the left.</summary>
public sealed class AdWorldFill : Renderer
{
    private static readonly SKPaint Brush = new() { IsAntialias = true };

    /// <summary>In pixels of the reference picture.</summary>
    public SKSize Size = new(150, 20);

    public float Amount = 1;

    public AdWorldFill() => Layer = Layers.Foreground;

    public override SKRect LocalBounds => SKRect.Create(-Size.Width / 2, -Size.Height / 2, Size.Width, Size.Height);

    protected override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        Brush.Color = Colour.Fade(Opacity);
        canvas.DrawRoundRect(LocalBounds with { Right = LocalBounds.Left + Size.Width * Amount }, Size.Height / 2, Size.Height / 2, Brush);
    }
}
