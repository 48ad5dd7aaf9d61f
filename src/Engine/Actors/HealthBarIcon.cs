using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A picture beside a health bar; it comes and goes with the bar.</summary>
public sealed class HealthBarIcon : Renderer
{
    private readonly HealthBar _bar;

    internal HealthBarIcon(HealthBar bar)
    {
        _bar = bar;
        (Layer, Order) = (bar.Layer, bar.Order + 1);
    }

    public Sprite? Sprite;

    /// <summary>The bar is visible, and its icons with it.</summary>
    public bool IsShown => _bar.Shown > 0;

    /// <summary>Width and height in units.</summary>
    public Vector2 Size = new(0.62f, 0.62f);

    public override SKRect LocalBounds =>
        SKRect.Create(-Size.X / 2 * Engine.Sprite.PixelsPerUnit, -Size.Y / 2 * Engine.Sprite.PixelsPerUnit,
        Size.X * Engine.Sprite.PixelsPerUnit, Size.Y * Engine.Sprite.PixelsPerUnit);

    protected internal override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        if (_bar.Shown > 0) Sprite?.Draw(canvas, LocalBounds, Paints.For(Colour, Opacity * _bar.Shown));
    }
}
