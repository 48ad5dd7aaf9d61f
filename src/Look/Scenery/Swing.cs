using SkiaSharp;

namespace Dunmere;

/// <summary>A drawing in a backdrop that turns round its point 0, 0, and comes again after a period: a wheel, a pendulum.</summary>
/// <param name="piece">What turns, and where.</param>
/// <param name="period">After so many reference pixels there is another one.</param>
/// <param name="angle">Its degrees at a time in seconds.</param>
public sealed class Swing(StripPiece piece, float period, Func<double, double> angle) : Renderer
{
    protected override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        var seen = canvas.LocalClipBounds;
        var reach = piece.Art.Size.Width * piece.Scale;
        for (var x = piece.X + MathF.Ceiling((seen.Left - reach - piece.X) / period) * period; x < seen.Right + reach; x += period)
        {
            canvas.Save();
            canvas.Translate(x, piece.Y);
            canvas.RotateDegrees((float)(angle(Clock.Time) % 360));
            canvas.Scale(piece.Scale);
            piece.Art.Show(canvas, paint: paint);
            canvas.Restore();
        }
    }
}
