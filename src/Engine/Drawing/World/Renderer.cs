using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Shows something in the world at its object's place. What has a higher layer lies on top; in a layer the order
/// decides, and for equal orders the place in the scene's tree.
/// </summary>
public abstract class Renderer : Component
{
    public int Layer { get; set; }
    public int Order { get; set; }

    /// <summary>Multiplies the picture's colours; its alpha counts as opacity.</summary>
    public SKColor Colour { get; set; } = SKColors.White;

    public float Opacity { get; set; } = 1;
    public bool FlipX { get; set; }
    public bool FlipY { get; set; }

    /// <summary>Share of <see cref="FlashColour"/> in the picture, for a moment of being hit.</summary>
    public float Flash { get; set; }

    public SKColor FlashColour { get; set; } = SKColors.White;

    /// <summary>An effect that several renderers may share, with values of its own; none draws the plain picture.</summary>
    public Material? Material { get; set; }

    /// <summary>What the picture covers, in reference pixels round the object's place, y down. Empty when it isn't known.</summary>
    public virtual SKRect LocalBounds => SKRect.Empty;

    /// <summary>What it covers at this moment, where that is much less than it may.</summary>
    public virtual SKRect ShownBounds => LocalBounds;

    /// <summary>The picture is drawn from the world's origin on, wherever the object stands.</summary>
    internal virtual bool IsPlacedInWorld => false;

    /// <summary>What the picture covers in the world, in units, y up.</summary>
    public (Vector2 Min, Vector2 Max) Bounds
    {
        get
        {
            var matrix = Object.WorldMatrix;
            var bounds = LocalBounds;
            var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            for (var i = 0; i < 4; i++)
            {
                var corner =
                    new Vector2(i % 2 == 0 ? bounds.Left : bounds.Right, -(i < 2 ? bounds.Top : bounds.Bottom)) / Sprite.PixelsPerUnit;
                corner = Vector2.Transform(corner, matrix);
                (min, max) = (Vector2.Min(min, corner), Vector2.Max(max, corner));
            }
            return (min, max);
        }
    }

    /// <summary>The paint for a piece of the picture that is fainter than the rest. Holds until the next one is asked for.</summary>
    protected SKPaint? Faded(float opacity) => Paints.For(Colour, Opacity * opacity);

    /// <summary>
    /// Draws the picture. The canvas stands on the object's place and counts in reference pixels, y down;
    /// <paramref name="paint"/> brings opacity, colour and flash, or is none when the picture is shown as it is.
    /// </summary>
    protected internal abstract void Draw(SKCanvas canvas, SKPaint? paint);
}
