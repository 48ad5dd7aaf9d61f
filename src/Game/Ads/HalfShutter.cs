using SkiaSharp;

namespace Dunmere;

/// <summary>Dims all screens and takes the pointer while the game waits for an ad or for the store.</summary>
public sealed class HalfShutter : Canvas
{
    /// <summary>Over the screens and their toasts, under the cover.</summary>
    private const int OverScreens = 950;

    private const int Dots = 3;
    private const float DotRadius = 16, DotGap = 52, Hop = 26;

    private static readonly Art Dot = Art.Draw(
        new SKRect(-DotRadius - 4, -DotRadius - 4, DotRadius + 4, DotRadius + 4),
        canvas => canvas.Outlined(Shape.Ellipse(0, 0, DotRadius), Palette.Gold, Palette.Ink, 5));

    public HalfShutter() : base(nameof(HalfShutter)) => (Order, Active, KeepsSafeArea, BlocksInput) = (OverScreens, false, false, true);

    public void Show()
    {
        if (Active) return;
        (Active, Opacity) = (true, 0);
        this.FadeTo(1, 0.15f);
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        canvas.DrawColor(Palette.Shadow.WithAlpha(150), SKBlendMode.SrcOver);
        for (var i = 0; i < Dots; i++)
        {
            var height = Math.Max(0, (float)Math.Sin(Clock.RealTime * 7 - i * 0.8));
            Dot.Show(canvas, RectSize.Width / 2 + (i - (Dots - 1) / 2f) * DotGap, RectSize.Height / 2 - Hop * height);
        }
    }
}
