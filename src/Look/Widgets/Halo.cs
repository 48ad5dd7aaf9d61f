using SkiaSharp;

namespace Dunmere;

/// <summary>Rays of one colour that turn slowly behind something precious.</summary>
public sealed class Halo(SKColor colour)
{
    private const float Reach = 200;

    private readonly Art _rays = Art.Draw(new SKRect(-Reach, -Reach, Reach, Reach), c =>
    {
        var ray = Fill.Between(-Reach, 0, (0, colour.Fade(0)), (0.75f, colour));
        for (var i = 0; i < 12; i++) c.At(0, 0, x => x.Fill(Shape.Path($"M0 0L-28 {2 - Reach}H28z"), ray), rotation: i * 30);
        c.Fill(Shape.Ellipse(0, 0, 0.66f * Reach), Fill.Round(0.5f, (0, SKColors.White), (0.5f, colour.Fade(0.8f)), (1, colour.Fade(0))));
    });

    public void Show(SKCanvas canvas, float x, float y, float radius)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees((float)(Clock.RealTime * 12 % 360));
        _rays.Show(canvas, new SKRect(-radius, -radius, radius, radius));
        canvas.Restore();
    }
}
