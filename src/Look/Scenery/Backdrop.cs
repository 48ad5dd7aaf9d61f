using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>One layer of a backdrop: what it shows, and how fast it passes by.</summary>
public sealed record BackdropLayer(string Name, float Speed, params Renderer[] Content)
{
    /// <summary>How fast it goes down when the way leads up. Far things sink less than near ones, and the sky not at all.</summary>
    public float Sinks { get; init; } = Speed == 0 ? 0 : 0.5f + Speed / 2;
}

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
                Components =
                {
                    new Parallax
                    {
                        Speed = new Vector2(layers[i].Speed, layers[i].Sinks),
                        RestHeight = (Feet - 540) / Sprite.PixelsPerUnit,
                    },
                },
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

/// <summary>
/// A picture that fills the width of the view, however wide the window is: it goes on as in a mirror.
/// </summary>
public sealed class WideRenderer(Art art) : Renderer
{
    protected override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        var seen = canvas.LocalClipBounds;
        var (width, height) = (art.Size.Width, art.Size.Height);
        // The outermost pixels of a picture are soft, so each copy reaches a little over its neighbour.
        var step = width - 12;
        var middle = -art.Origin.X + width / 2;
        var reach = (int)MathF.Ceiling(Math.Max(seen.Right - middle, middle - seen.Left) / step - 0.5f);
        for (var i = -reach; i <= reach; i++)
        {
            canvas.Save();
            canvas.Translate(middle + i * step, 0);
            if (i % 2 != 0) canvas.Scale(-1, 1);
            art.Show(canvas, SKRect.Create(-width / 2, -art.Origin.Y, width, height), paint);
            canvas.Restore();
        }
    }
}
