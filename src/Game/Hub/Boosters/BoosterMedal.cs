using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>
/// The picture of a booster: afloat when it is ready, in turning light while it works, grey in a ring that fills while it rests.
/// </summary>
public sealed class BoosterMedal : Widget
{
    /// <summary>The size in which it is drawn; it is shown as high as its place.</summary>
    private const float Diameter = 140;

    private static readonly Art Dial = Art.Draw(new SKRect(-72, -72, 72, 72), c => c.Line(Shape.Ellipse(0, 0, 61), Ink, 16));
    private static readonly Halo ReadyLight = new(Hex(0xC9BCF5)), ActiveLight = new(Hex(0xFFF3A0));

    private static readonly SKPaint Hand = new()
    {
        IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 9, StrokeCap = SKStrokeCap.Round, Color = Shield,
    };

    private static readonly SKPaint Grey = new()
    {
        ColorFilter = SKColorFilter.CreateColorMatrix(
        [
            0.2f, 0.4f, 0.08f, 0, 0.08f,
            0.19f, 0.38f, 0.08f, 0, 0.05f,
            0.2f, 0.4f, 0.08f, 0, 0.2f,
            0, 0, 0, 1, 0,
        ]),
    };

    public Sprite? Icon { get; set; }
    public Material? ActiveMaterial { get; set; }
    public BoosterState State { get; set; }
    public float Rested { get; set; }

    protected override void OnDraw(SKCanvas canvas)
    {
        canvas.Save();
        canvas.Translate(RectSize.Width / 2, RectSize.Height / 2);
        canvas.Scale(Math.Min(RectSize.Height / Diameter, 1.3f));
        if (State is BoosterState.Cooling or BoosterState.Useless) DrawResting(canvas);
        else DrawLit(canvas, isActive: State != BoosterState.Ready);
        canvas.Restore();
    }

    private void DrawResting(SKCanvas canvas)
    {
        Dial.Show(canvas);
        canvas.DrawArc(new SKRect(-61, -61, 61, 61), -90, Math.Max(360 * Rested, 1), useCenter: false, Hand);
        Icon?.Draw(canvas, new SKRect(-42, -42, 42, 42), Grey);
    }

    private void DrawLit(SKCanvas canvas, bool isActive)
    {
        (isActive ? ActiveLight : ReadyLight).Show(canvas, 0, 0, isActive ? 112 : 92);
        canvas.Translate(0, 4 * (float)Math.Sin(Clock.RealTime * 2.6));
        Icon?.Draw(canvas, new SKRect(-60, -60, 60, 60), null, isActive ? ActiveMaterial : null);
    }
}
