/*
 * Shows a round glow with slowly turning rays, starting when Begin is called. Draw works out
 * everything from the time since then: both grow for 2.4 seconds, after which only the turning
 * goes on.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The light that breaks into a dark place: it opens round its object, behind all who stand there.</summary>
public sealed class Daybreak : Renderer
{
    private const float Opens = 2.4f, Turns = 3;

    private static readonly Shading Glow = Shading.Round(1150,
        (0, Hex(0xFFF6D0).Fade(0.95f)), (0.28f, Hex(0xFFDC8A).Fade(0.72f)), (0.62f, Hex(0xFF9E62).Fade(0.3f)), (1, Hex(0xFF7A6A).Fade(0)));

    private static readonly Shading Rays = Shading.Rays(15, 1500, 300,
        (0, Hex(0xFFF6C8).Fade(0.6f)), (0.5f, Hex(0xFFD88A).Fade(0.22f)), (1, Hex(0xFFB070).Fade(0)));

    /// <summary>
    /// Until Begin the age is far below zero, so Draw leaves at once. A second Begin starts the
    /// opening over.
    /// </summary>
    private double _begun = double.MaxValue;

    public Daybreak() => (Layer, Order) = (Layers.Background, 50);

    public void Begin() => _begun = Clock.Time;

    protected override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        var age = (float)(Clock.Time - _begun);
        if (age <= 0) return;
        var opened = Ease.InOut(MathF.Min(1, age / Opens));
        Glow.Show(canvas, scale: opened);
        Rays.Show(canvas, scale: opened, degrees: age * Turns);
    }
}
