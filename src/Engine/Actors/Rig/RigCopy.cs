using SkiaSharp;

namespace Engine;

/// <summary>
/// Shows a figure once more, in every pose that it takes, for an effect to work on. Its object stands where the figure does.
/// </summary>
public sealed class RigCopy(CharacterRig source) : Renderer
{
    private Action<SKCanvas, Art, RigLayer?>? _drawChosen;
    private SKPaint? _paint;

    /// <summary>The layers that take the effect; none for all. The other parts are drawn plain, to cover what they cover.</summary>
    public IReadOnlySet<RigLayer>? Only { get; set; }

    public override SKRect LocalBounds => source.LocalBounds;

    public override SKRect ShownBounds => source.ShownBounds;

    protected internal override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        _paint = paint;
        source.DrawParts(canvas, paint, Only is null ? null : _drawChosen ??= DrawChosen);
    }

    internal void DrawEach(SKCanvas canvas, Action<SKCanvas, Art, RigLayer?> draw) => source.DrawParts(canvas, null, draw);

    private void DrawChosen(SKCanvas canvas, Art art, RigLayer? layer) =>
        art.Show(canvas, paint: layer is { } own && Only!.Contains(own) ? _paint : null);
}
