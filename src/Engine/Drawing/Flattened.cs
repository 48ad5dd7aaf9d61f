using SkiaSharp;

namespace Engine;

/// <summary>
/// Layers that lie still over much of the view, shown as one picture: each layer costs all its pixels in every frame. The
/// picture is made anew when the view changes, so this is not for anything that moves.
/// </summary>
public sealed class Flattened(Action<SKCanvas> draw)
{
    private SKRect _view;
    private Art? _art;

    public void Show(SKCanvas canvas, SKPaint? paint = null)
    {
        var view = canvas.LocalClipBounds;
        if (_art is null || view != _view) (_art, _view) = (Record(view), view);
        _art.Show(canvas, paint: paint);
    }

    private Art Record(SKRect view) => Art.Draw(view, canvas =>
    {
        canvas.ClipRect(view);
        draw(canvas);
    });
}

/// <summary>Renderers that stand still before a camera that stands still, as one.</summary>
public sealed class FlattenedRenderer(params Renderer[] layers) : Renderer
{
    private readonly Flattened _picture = new(canvas => Array.ForEach(layers, layer => layer.Draw(canvas, null)));

    protected internal override void Draw(SKCanvas canvas, SKPaint? paint) => _picture.Show(canvas, paint);
}
