/*
 * Paints one red gradient strip at the left edge and its mirror image at the right, only while the
 * player's Distress reports IsLow; with no player it stays hidden.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>Red that throbs at both edges of the screen while the hero is near his end.</summary>
public sealed class DistressEdges : Widget
{
    private const float Reach = 300;

    private static readonly SKPaint Glow = new()
    {
        Shader = SKShader.CreateLinearGradient(
            default, new SKPoint(Reach, 0), [Palette.EnemyHealth, Palette.EnemyHealth.Fade(0.3f), Palette.EnemyHealth.Fade(0)],
            SKShaderTileMode.Clamp),
    };

    public DistressEdges() : base("Distress")
    {
        (Anchor, IgnoresInput) = (Anchor.Stretch, true);
        ShowWhen = static () => OfHero is { IsLow: true };
    }

    private static Distress? OfHero => Universe.instance?.player?.Get<Distress>();

    protected override void OnDraw(SKCanvas canvas)
    {
        // The paint's alpha scales the whole gradient: 0.4 at a pulse of 0, 0.85 at 1.
        Glow.Color = SKColors.White.Fade(0.4f + 0.45f * (OfHero?.Pulse ?? 0));
        canvas.DrawRect(0, 0, Reach, RectSize.Height, Glow);
        canvas.Save();
        // Flips about the middle, so x becomes width - x and 0 to 300 lands on the right edge.
        canvas.Scale(-1, 1, RectSize.Width / 2, 0);
        canvas.DrawRect(0, 0, Reach, RectSize.Height, Glow);
        canvas.Restore();
    }
}
