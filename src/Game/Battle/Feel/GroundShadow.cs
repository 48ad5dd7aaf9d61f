using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>The shadow on the ground below a fighter. It stays down there when he jumps, and grows smaller.</summary>
public sealed class GroundShadow : Renderer
{
    private const float Highest = 7;

    private readonly float _width;

    /// <param name="width">Width of the fighter, in units.</param>
    public GroundShadow(float width)
    {
        _width = width * 1.25f;
        Order = -20;
    }

    protected override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        var feet = Object.WorldPosition;
        if (Floor.HeightBelow(feet) is not { } ground) return;
        var height = feet.Y - ground;
        if (height > Highest) return;
        canvas.Translate(0, height * Sprite.PixelsPerUnit);
        canvas.Scale(_width * Sprite.PixelsPerUnit / FighterArt.Shadow.Size.Width * (1 - 0.6f * height / Highest));
        FighterArt.Shadow.Show(canvas, paint: paint);
    }
}
