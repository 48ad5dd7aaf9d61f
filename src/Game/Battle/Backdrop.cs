using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>One layer of a backdrop: what it shows, and how fast it passes by.</summary>
public sealed record BackdropLayer(string Name, float Speed, params Renderer[] Content);

/// <summary>
/// The world behind and below the fighters. The object stands where the fighters' feet are; its layers count in the
/// pixels of the 1920x1080 picture, with the feet at 846.
/// </summary>
public sealed class Backdrop : SceneObject
{
    /// <summary>Height of the fighters' feet in the picture.</summary>
    public const float Feet = 846;

    public Backdrop(params IReadOnlyList<BackdropLayer> layers) : base("Backdrop")
    {
        for (var i = 0; i < layers.Count; i++)
        {
            var layer = new SceneObject(layers[i].Name)
            {
                Position = new Vector2(-960, Feet) / Sprite.PixelsPerUnit,
                Components = { new Parallax { Speed = new Vector2(layers[i].Speed, 1) } },
            };
            foreach (var content in layers[i].Content)
            {
                content.Layer = Layers.Background;
                content.Order = i;
                layer.Add(content);
            }
            Children.Add(layer);
        }
    }
}

/// <summary>A picture that fills the width of the view, however wide the window is: the sky, a veil of mist.</summary>
public sealed class WideRenderer(Art art) : Renderer
{
    protected override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        var seen = canvas.LocalClipBounds;
        var width = Math.Max(art.Size.Width, seen.Width);
        art.Show(canvas, SKRect.Create(seen.MidX - width / 2, -art.Origin.Y, width, art.Size.Height), paint);
    }
}
