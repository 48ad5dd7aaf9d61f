/*
 * Draws a ring that shrinks smoothly between whole seconds, with a heart and a number in its
 * middle. It doesn't count by itself: the owner calls Set for each new second, and Share works out
 * the part in between from the real time.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The seconds that are left, on a beating heart in a ring that runs out.</summary>
internal sealed class Countdown : Widget
{
    private const float Radius = 112;

    private static readonly SKPaint Ring = new()
    {
        IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round, StrokeWidth = 16, Color = Progress,
    };

    private static readonly Art Back = Art.Draw(new SKRect(-Radius - 20, -Radius - 20, Radius + 20, Radius + 24), c =>
    {
        c.Fill(Shape.Ellipse(0, 2, Radius + 16), Ink);
        c.Fill(Shape.Ellipse(0, 0, Radius + 10), BarBack);
        c.Fill(Shape.Ellipse(0, 0, Radius - 12), Fill.Round(0.5f, (0, Edge), (1, Palette.Inset)));
    });

    private readonly Label _number = new()
    {
        Name = "SecondsLeft", Size = new TextSize(84, true), Anchor = Anchor.Center, Offset = new(0, -8),
    };
    private readonly Image _heart = new(Icons.Get("hp")) { Height = 172, Anchor = Anchor.Center, Offset = new(0, 6) };
    private readonly int _whole;
    private int _left;
    private double _since;

    /// <summary>
    /// The number of seconds must be above zero, since Share divides by it.
    /// </summary>
    public Countdown(int seconds)
    {
        (_whole, Width, Height) = (seconds, 2 * Radius, 2 * Radius);
        // The number is a child of the heart, so that it beats along when Set punches the heart.
        _heart.Children.Add(_number);
        Children.Add(_heart);
    }

    /// <summary>The share of the ring that is left.</summary>
    public float Share => (_left - Math.Clamp((float)(Clock.RealTime - _since), 0, Math.Min(1, _left))) / _whole;

    /// <param name="isRunning">The ring runs on by itself, as far as the next second.</param>
    public void Set(int seconds, bool isRunning = true)
    {
        (_left, _since) = (seconds, isRunning ? Clock.RealTime : double.PositiveInfinity);
        _number.Text = DunmereTextFormat.FormatWholeNumber(seconds);
        _heart.Punch(1.18f, 0.22f);
    }

    /// <summary>
    /// The arc starts at the top and sweeps clockwise. With 10 seconds in all, 7 left and 0.4 gone
    /// since Set, Share is 0.66 and the arc 237.6 degrees. It runs on for one second at most, then
    /// waits for the next Set.
    /// </summary>
    protected override void OnDraw(SKCanvas canvas)
    {
        Back.Show(canvas, Radius, Radius);
        canvas.DrawArc(SKRect.Create(1, 1, 2 * Radius - 2, 2 * Radius - 2), -90, 360 * Share, false, Ring);
    }
}
