using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>
/// Flakes or sparks that fill the air of a backdrop. They are worked out from the time, and repeat in tiles that are too
/// large for anybody to notice.
/// </summary>
/// <param name="flake">The picture of one.</param>
/// <param name="wind">Reference pixels in a second, y down.</param>
/// <param name="count">How many there are in a tile.</param>
public sealed class Flurry(Art flake, Vector2 wind, int count = 50) : Renderer
{
    private const float Tile = 1500;

    protected override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        var seen = canvas.LocalClipBounds;
        for (var i = 0; i < count; i++)
        {
            // Near ones are larger and faster.
            var near = 0.5f + i * 0.618034f % 0.7f;
            var half = flake.Size.Width * near / 2;
            var left = First(i * 0.754878f * Tile + Clock.Time * wind.X * near + 24 * Math.Sin(Clock.Time * 1.3 + i), seen.Left);
            for (var y = First(i * 0.56984f * Tile + Clock.Time * wind.Y * near, seen.Top); y < seen.Bottom; y += Tile)
                for (var x = left; x < seen.Right; x += Tile) flake.Show(canvas, new SKRect(x - half, y - half, x + half, y + half), paint);
        }
    }

    /// <summary>The first copy of a place from an edge on.</summary>
    private static float First(double at, float edge) => (float)(at - Math.Floor((at - edge) / Tile) * Tile);
}
