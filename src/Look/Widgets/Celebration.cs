/*
 * Paints a full-size ground for a moment of triumph in a fixed order, dark tint, turning sun,
 * falling confetti, so that each lies over the one before. Begin restarts the time from which
 * OnDraw works out the sun's angle and, through DrawFlake, the place of each flake. No flake keeps
 * a state of its own: its index, the time and the widget's size decide where it is.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The ground of a feast: the picture behind goes dark, a sun turns slowly, and confetti comes down.</summary>
public sealed class Celebration : Widget
{
    private const int Flakes = 46;

    private static readonly Art Sun = Art.Draw(new SKRect(-620, -620, 620, 620), c =>
    {
        // The wedges stand 360 / 14, about 25.7 degrees, apart and are some 13 degrees wide, which
        // leaves gaps of about the same width.
        for (var i = 0; i < 14; i++)
            c.At(0, 0, x => x.Fill(Shape.Path("M0 0L-70 -620H70z"), Fill.Between(-620, 0, (0, Hex(0xFFE95C).Fade(0)), (1, Hex(0xFFD02A).Fade(0.75f)))), rotation: i * 360 / 14f);
        c.Fill(Shape.Ellipse(0, 0, 330),
            Fill.Round(0.5f, (0, Hex(0xFFFCE8)), (0.45f, Hex(0xFFE48A).Fade(0.8f)), (1, Hex(0xFFB81F).Fade(0))));
    });

    private static readonly Art[] Confetti =
    [
        .. new[] { Cape, Cloth, HeroHealth, Experience }.Select(colour => Flake(Shape.Rounded(-15, -9, 30, 18, 5), colour.Lite())),
        Flake(Shape.Star(0, 0, 20, 10, rounding: 3), Gold),
    ];

    private double _since;

    public Celebration() => Anchor = Anchor.Stretch;

    /// <summary>How far above the middle the sun stands.</summary>
    public float SunHeight { get; init; }

    public void Begin()
    {
        (_since, Opacity) = (Clock.RealTime, 0);
        // Opacity has just been set to 0, so a second showing fades in from nothing too.
        this.FadeTo(1, 0.35f);
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        var time = (float)(Clock.RealTime - _since);
        canvas.DrawColor(Ink.Fade(0.88f), SKBlendMode.SrcOver);
        canvas.Save();
        canvas.Translate(RectSize.Width / 2, RectSize.Height / 2 - SunHeight);
        canvas.RotateDegrees(time * 9 % 360);
        Sun.Show(canvas);
        canvas.Restore();
        for (var i = 0; i < Flakes; i++) DrawFlake(canvas, i, time);
    }

    /// <summary>Each flake has its own lane, height and pace, spread by irrational steps so that no pattern shows.</summary>
    private void DrawFlake(SKCanvas canvas, int i, float time)
    {
        var (lane, start, pace) = (i * 0.618034f % 1, i * 0.414214f % 1, 1 + i * 0.732051f % 1);
        // The way is 80 longer than the widget and begins 40 above it, so a flake wraps out of
        // sight: at a height of 1000 it falls from -40 to 1040 and starts again at the top.
        var way = RectSize.Height + 80;
        canvas.Save();
        canvas.Translate(lane * RectSize.Width + 26 * MathF.Sin(time * pace * 1.6f + i), (start * way + time * pace * 120) % way - 40);
        canvas.RotateDegrees(i * 47 + time * pace * 90);
        Confetti[i % Confetti.Length].Show(canvas);
        canvas.Restore();
    }

    private static Art Flake(SKPath shape, SKColor colour) =>
        Art.Draw(new SKRect(-24, -24, 24, 24), c => c.Outlined(shape, colour, Ink, 4));
}
