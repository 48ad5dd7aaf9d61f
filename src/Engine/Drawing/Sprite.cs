using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A named picture with a pivot, to be shown in the world or in the interface.</summary>
public sealed class Sprite(string name, Art art)
{
    /// <summary>World units and reference pixels: a view 14 units high fills 1080 pixels.</summary>
    public const float PixelsPerUnit = 1080f / 14;

    public string Name { get; set; } = name;
    public Art Art { get; } = art;

    /// <summary>
    /// The point that stands on the object's place, from the lower left (0, 0) to the upper right (1, 1): the drawing's
    /// own point 0, 0 when it has one, else the middle.
    /// </summary>
    public Vector2 Pivot { get; init; } = art.Origin == default
        ? new Vector2(0.5f)
        : new Vector2(art.Origin.X / art.Size.Width, 1 - art.Origin.Y / art.Size.Height);

    /// <summary>Widths of the edges that keep their shape when the sprite is shown sliced.</summary>
    public SKRect Border { get; init; }

    /// <summary>Size in world units.</summary>
    public Vector2 Size => new Vector2(Art.Size.Width, Art.Size.Height) / PixelsPerUnit;

    public bool IsDestroyed { get; private set; }

    public void Destroy() => IsDestroyed = true;

    /// <summary>Draws the picture into a rectangle of the canvas.</summary>
    public void Draw(SKCanvas canvas, SKRect target, SKPaint? paint = null) => Art.Show(canvas, target, paint);

    /// <summary>The same, with the light of an effect on it and on nothing beside it.</summary>
    public void Draw(SKCanvas canvas, SKRect target, SKPaint? paint, Material? material)
    {
        Draw(canvas, target, paint);
        material?.Light(canvas, target, Art);
    }
}
