/*
 * Draws its text as a picture centred on its object; the picture is made when bounds or drawing
 * first need it and kept until the text changes.
 */
using SkiaSharp;

namespace AdDirector;

/// <summary>A few signs in the world, round their object's place.</summary>
public sealed class AdWorldLabel : Renderer
{
    private readonly TextLook _look;
    private Art? _art;

    public AdWorldLabel(TextLook look) => (_look, Layer) = (look, Layers.Foreground + 1);

    public string Text
    {
        get;
        set
        {
            // Setting the same text again keeps the picture, so callers may assign it repeatedly
            // without a redraw.
            if (field != value) _art = null;
            field = value;
        }
    } = "";

    public override SKRect LocalBounds =>
        SKRect.Create(-Picture.Size.Width / 2, -Picture.Size.Height / 2, Picture.Size.Width, Picture.Size.Height);

    private Art Picture => _art ??= Dunmere.NumberArt.Draw(Text, _look);

    protected override void Draw(SKCanvas canvas, SKPaint? paint) => Picture.Show(canvas, paint: paint);
}
