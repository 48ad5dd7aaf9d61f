using SkiaSharp;

namespace Dunmere;

/// <summary>Bolts that strike one after the other. Only the bolt shines: a sky that flashes would hurt some eyes.</summary>
internal sealed class Lightning(params StripPiece[] bolts) : Renderer
{
    private const double Every = 4.3, Lasts = 0.35;

    protected override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        if (Clock.Time % Every > Lasts) return;
        var bolt = bolts[(int)(Clock.Time / Every) % bolts.Length];
        canvas.Save();
        canvas.Translate(bolt.X, bolt.Y);
        canvas.Scale(bolt.Flip ? -1 : 1, 1);
        bolt.Art.Show(canvas, paint: paint);
        canvas.Restore();
    }
}
