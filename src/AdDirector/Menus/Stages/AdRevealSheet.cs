using Dunmere;
using SkiaSharp;

namespace AdDirector;

/// <summary>Covers a board while something won is shown on it, and lets a light turn behind that.</summary>
/// <param name="light">Where the light stands, in shares of the sheet.</param>
internal sealed class AdRevealSheet(string name, Vector2 light) : Widget(name)
{
    private readonly Halo _halo = new(Palette.Gold);

    protected override bool FillsPlace => true;

    protected override void OnDraw(SKCanvas canvas)
    {
        var place = SKRect.Create(RectSize);
        Kit.Inset(canvas, place, 26);
        canvas.Save();
        canvas.ClipRect(place);
        _halo.Show(canvas, light.X * place.Width, light.Y * place.Height, 520);
        canvas.Restore();
    }
}
