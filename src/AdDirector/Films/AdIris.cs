/*
 * Covers the picture in ink from a stage's completion until the next one starts, then widens a
 * round hole for 0.3 seconds; the sequencer's events set the time that the drawing reads.
 */
using SkiaSharp;

namespace AdDirector;

/// <summary>Hides the frames in which stages swap, and opens on the next one from the middle.</summary>
internal sealed class AdIris : Canvas
{
    private const float Seconds = 0.3f;

    private double _opensAt = double.MinValue;

    public AdIris(AdSequencePlayer sequence) : base("Iris")
    {
        (Order, IgnoresInput, KeepsSafeArea) = (30000, true, false);
        sequence.StageCompleted += (_, _) => _opensAt = double.MaxValue;
        // The first stage opens uncovered, because Min keeps the initial MinValue; later it
        // replaces MaxValue with the present time.
        sequence.StageStarted += (_, _) => _opensAt = Math.Min(_opensAt, Clock.Time);
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        var share = (float)Math.Clamp((Clock.Time - _opensAt) / Seconds, 0, 1);
        if (share >= 1) return;
        var reach = new Vector2(RectSize.Width, RectSize.Height).Length() / 2;
        // The ring's inner edge lies at reach * share: shut at 0, beyond the corners at 1.
        using var ink = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 2 * reach, Color = Palette.Ink };
        canvas.DrawCircle(RectSize.Width / 2, RectSize.Height / 2, reach * (1 + share), ink);
    }
}
