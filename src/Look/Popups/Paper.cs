/*
 * Shows a rounded cream sheet from a picture drawn once at the widget's size, and draws it anew
 * when RectSize changes, so that a frame in which the size stays costs a single image.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>The light ground of words that are to be read at leisure.</summary>
public sealed class Paper : Widget
{
    private Art? _sheet;

    protected override void OnDraw(SKCanvas canvas)
    {
        if (_sheet is null || _sheet.Size != RectSize) _sheet = Art.Draw(SKRect.Create(RectSize), 6, DrawSheet);
        _sheet.Show(canvas);
    }

    private void DrawSheet(SKCanvas canvas)
    {
        var sheet = Shape.Rounded(SKRect.Create(RectSize), 20);
        canvas.Fill(sheet, Palette.Cream.Dark(0.3f));
        canvas.Within(sheet, c => c.Fill(sheet.Moved(0, -9), Palette.Cream));
        canvas.Line(sheet, Palette.Ink, 5);
    }
}
