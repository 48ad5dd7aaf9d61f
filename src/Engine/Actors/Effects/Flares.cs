using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Short pictures of a scene: stars, numbers, coins. They are worked out from the time that has passed when they are
/// drawn; a scene without this component simply shows none.
/// </summary>
public sealed class Flares : Renderer
{
    private readonly record struct Flare(Art Art, FlareKind Kind, double Start, Vector2 At, float Size, int Side, float Seed);

    private static Flares? _current;
    private readonly Flare[] _ring = new Flare[160];
    private int _next;

    public Flares() => Layer = Layers.Foreground;

    /// <summary>Where flares are shown now, or none.</summary>
    public static Flares? Current => _current is { IsActiveAndEnabled: true } ? _current : null;

    internal override bool IsPlacedInWorld => true;

    protected internal override void OnEnabled() => _current = this;

    /// <summary>Shows a picture once at a place of the world; a negative side mirrors it.</summary>
    public void Show(Art art, FlareKind kind, Vector2 at, float size = 1, int side = 1, float delay = 0)
    {
        // Scatter is for the eye alone: it takes no draws from the chance source that rules depend on.
        var seed = _next * 0.618034f % 1;
        _ring[_next++ % _ring.Length] = new Flare(art, kind, Clock.Time + delay, at, size, side, seed);
    }

    protected internal override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        for (var i = 0; i < _ring.Length; i++)
        {
            ref readonly var flare = ref _ring[(_next + i) % _ring.Length];
            var age = (float)(Clock.Time - flare.Start);
            if (flare.Kind is null || age < 0 || age >= flare.Kind.Seconds) continue;
            var pose = flare.Kind.Pose(age, flare.Seed);
            canvas.Save();
            canvas.Translate(flare.At.X * Sprite.PixelsPerUnit + pose.Shift.X * flare.Side,
                -flare.At.Y * Sprite.PixelsPerUnit - pose.Shift.Y);
            canvas.RotateDegrees(-pose.Angle * flare.Side);
            canvas.Scale(pose.Scale * flare.Size * flare.Side * pose.Stretch, pose.Scale * flare.Size);
            flare.Art.Show(canvas, paint: Paints.For(Colour, Opacity * pose.Opacity));
            canvas.Restore();
        }
    }
}
