/*
 * Draws a chest over a halo and seven prize icons on an arch above it, their places worked out
 * anew from the clock at each draw.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>What the empty board shows: a chest in golden light, and around it, afloat, what battles bring.</summary>
internal sealed class TreasurePromise : Widget
{
    private static readonly Halo Light = new(Palette.Gold.Fade(0.55f));
    private static readonly string[] Prizes = ["coins", "armour", "atk", "crystal", "bow", "def", "potion-hp"];

    public TreasurePromise() => (Width, Height) = (300, 400);

    protected override void OnDraw(SKCanvas canvas)
    {
        var (x, y) = (RectSize.Width / 2, RectSize.Height - 130);
        // Half the parent's width less a margin, at most 380: a parent 800 wide gives 310. The
        // parent must be a Widget.
        var spread = Math.Min(((Widget)Parent!).RectSize.Width / 2 - 90, 380);
        Light.Show(canvas, x, y - 30, 290);
        Draw(canvas, "chest", x, y, 250);
        for (var i = 0; i < Prizes.Length; i++)
        {
            // Half a turn over seven icons: the first lies far left, the fourth at the top, the
            // last far right.
            var (sin, cos) = MathF.SinCos(MathF.PI * i / (Prizes.Length - 1));
            var bob = 9 * (float)Math.Sin(Clock.RealTime * 1.7 + i * 1.9);
            Draw(canvas, Prizes[i], x - cos * spread, y + 20 - sin * 250 + bob, 112);
        }
    }

    private static void Draw(SKCanvas canvas, string icon, float x, float y, float size) =>
        Icons.Get(icon).Draw(canvas, SKRect.Create(x - size / 2, y - size / 2, size, size));
}
