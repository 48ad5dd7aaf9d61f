using SkiaSharp;

namespace Dunmere;

/// <summary>The wall at the back of a ditch. Its object lies in the middle of the ditch, at the height of the rim.</summary>
public sealed class BankRenderer : Renderer
{
    private readonly Terrain _terrain;
    private readonly SKRect _box;

    public BankRenderer(Terrain terrain, float width, float depth)
    {
        _terrain = terrain;
        _box = new SKRect(-width / 2, Terrain.Back, width / 2, depth);
        (Layer, Order, Colour) = (Layers.Background, 50, Palette.Hex(0xB4A8D8));
    }

    public override SKRect LocalBounds => _box with { Top = Terrain.Back - 40 };

    protected override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        // Smaller than the ground in front, as it is farther away.
        const float far = 0.5f;
        canvas.Save();
        canvas.ClipRect(LocalBounds);
        canvas.Translate(0, Terrain.Back * (1 - far));
        canvas.Scale(far);
        var seen = canvas.LocalClipBounds;
        canvas.Save();
        canvas.ClipRect(seen with { Top = 0 });
        Terrain.ShowRow(canvas, _terrain.Front, seen.Left, seen.Right, seen.Left, 400, paint);
        canvas.Restore();
        Terrain.ShowRow(canvas, _terrain.Top(GroundMaterial.Grass), seen.Left, seen.Right, seen.Left, 0, paint);
        canvas.Restore();
    }
}
