/*
 * Shows one sprite plain, stretched in nine pieces or repeated, as DrawMode says. LocalBounds
 * turns pivot and size into a box in reference pixels round the object's place, and Draw fills
 * that same box, so the box by which WorldPicture leaves pictures out is the one that is drawn. A
 * missing or destroyed sprite has an empty box and draws nothing.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>How a sprite fills the size of its renderer.</summary>
public enum SpriteDrawMode
{
    /// <summary>In its own size.</summary>
    Simple,
    /// <summary>Stretched, with corners that keep their shape.</summary>
    Sliced,
    /// <summary>Repeated.</summary>
    Tiled,
}

/// <summary>Shows a sprite in the world.</summary>
public sealed class SpriteRenderer : Renderer
{
    private Sprite? _sprite;
    private Vector2 _size = Vector2.One;

    public SpriteRenderer() { }
    public SpriteRenderer(Sprite? sprite) => Sprite = sprite;

    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            _sprite = value;
            // In the other modes the size belongs to the caller. Whoever sets all three sets
            // DrawMode first and Size last, as RendererCopies does, or the sprite may overwrite
            // the size.
            if (DrawMode == SpriteDrawMode.Simple && value is not null) _size = value.Size;
        }
    }

    public SpriteDrawMode DrawMode { get; set; }

    /// <summary>Width and height in units. A new sprite changes it in simple mode only.</summary>
    public Vector2 Size { get => _size; set => _size = value; }

    public override SKRect LocalBounds
    {
        get
        {
            if (_sprite is not { IsDestroyed: false } sprite) return SKRect.Empty;
            var size = (DrawMode == SpriteDrawMode.Simple ? sprite.Size : _size) * Sprite.PixelsPerUnit;
            // The pivot counts upwards and the box downwards, hence 1 - Y. Pivot (0.5, 0) with 100
            // x 200 pixels gives -50 to 50 across and -200 to 0 down, so the picture stands on the
            // object's place.
            return SKRect.Create(-sprite.Pivot.X * size.X, -(1 - sprite.Pivot.Y) * size.Y, size.X, size.Y);
        }
    }

    protected internal override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        if (_sprite is not { IsDestroyed: false } sprite) return;
        var target = LocalBounds;
        switch (DrawMode)
        {
            case SpriteDrawMode.Sliced:
                DrawSliced(canvas, sprite, target, paint);
                break;
            case SpriteDrawMode.Tiled:
                DrawTiled(canvas, sprite, target, paint);
                break;
            default:
                sprite.Draw(canvas, target, paint);
                break;
        }
    }

    private static void DrawTiled(SKCanvas canvas, Sprite sprite, SKRect target, SKPaint? paint)
    {
        var size = sprite.Art.Size;
        // With a side of zero the loops below would never end.
        if (size.Width < 1 || size.Height < 1) return;
        canvas.Save();
        canvas.ClipRect(target);
        // The clip cuts the last tiles. The slack of 0.01 keeps rounding from adding one beyond
        // the edge: 300 pixels in tiles of 100 start at 0, 100 and 200.
        for (var y = target.Top; y < target.Bottom - 0.01f; y += size.Height)
            for (var x = target.Left; x < target.Right - 0.01f; x += size.Width)
                sprite.Draw(canvas, SKRect.Create(x, y, size.Width, size.Height), paint);
        canvas.Restore();
    }

    /// <summary>Nine pieces: corners as they are, edges and middle stretched.</summary>
    private static void DrawSliced(SKCanvas canvas, Sprite sprite, SKRect target, SKPaint? paint)
    {
        var size = sprite.Art.Size;
        var border = sprite.Border;
        Span<float> fromX = [0, border.Left, size.Width - border.Right, size.Width];
        Span<float> fromY = [0, border.Top, size.Height - border.Bottom, size.Height];
        Span<float> toX = [target.Left, target.Left + border.Left, target.Right - border.Right, target.Right];
        Span<float> toY = [target.Top, target.Top + border.Top, target.Bottom - border.Bottom, target.Bottom];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
            {
                var part = new SKRect(fromX[column], fromY[row], fromX[column + 1], fromY[row + 1]);
                var place = new SKRect(toX[column], toY[row], toX[column + 1], toY[row + 1]);
                // A border of zero leaves a piece without width or height, by which the stretch
                // would divide; a target smaller than its two borders leaves no room for the
                // middle.
                if (part.Width <= 0 || part.Height <= 0 || place.Width <= 0 || place.Height <= 0) continue;
                canvas.Save();
                canvas.ClipRect(place);
                var (stretchX, stretchY) = (place.Width / part.Width, place.Height / part.Height);
                // The whole sprite is drawn so large that the wanted part just fills the clip.
                // With 30 pixels, borders of 10 and a target from 0 to 100, the middle stretches
                // by 8, so the sprite is 240 wide and starts at 10 - 80 = -70.
                sprite.Draw(canvas,
                    SKRect.Create(place.Left - part.Left * stretchX, place.Top - part.Top * stretchY,
                        size.Width * stretchX, size.Height * stretchY),
                    paint);
                canvas.Restore();
            }
    }
}
