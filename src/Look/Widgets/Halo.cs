/*
 * Shows two prepared shadings, the turning rays and a still glow over them, both made for a radius
 * of 200 and scaled to the radius asked for.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>Rays of one colour that turn slowly behind something precious.</summary>
public sealed class Halo(SKColor colour)
{
    private const float Reach = 200;

    private readonly Shading _rays = Shading.Rays(12, Reach, 56, (0.25f, colour), (1, colour.Fade(0)));
    private readonly Shading _glow = Shading.Round(0.66f * Reach, (0, SKColors.White), (0.5f, colour.Fade(0.8f)), (1, colour.Fade(0)));

    public void Show(SKCanvas canvas, float x, float y, float radius)
    {
        // The remainder is taken before the cast to float, so the turning stays smooth however far
        // the clock has run.
        _rays.Show(canvas, x, y, radius / Reach, degrees: (float)(Clock.RealTime * 12 % 360));
        _glow.Show(canvas, x, y, radius / Reach);
    }
}
