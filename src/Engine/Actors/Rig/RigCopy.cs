using SkiaSharp;

namespace Engine;

/// <summary>
/// Shows a figure once more, in every pose that it takes, for an effect to work on. Its object stands where the figure does.
/// </summary>
public sealed class RigCopy(CharacterRig source) : Renderer
{
    private static readonly SKPaint Cut = new() { BlendMode = SKBlendMode.DstOut };

    private Action<SKCanvas, Art, RigLayer?>? _drawChosen;

    /// <summary>
    /// Only what is seen of these layers; none for all. Other parts cut their shape out, so this is for drawing into a layer.
    /// </summary>
    public IReadOnlySet<RigLayer>? Only { get; set; }

    public override SKRect LocalBounds => source.LocalBounds;

    protected internal override void Draw(SKCanvas canvas, SKPaint? paint) =>
        source.DrawParts(canvas, paint, Only is null ? null : _drawChosen ??= DrawChosen);

    internal void DrawEach(SKCanvas canvas, Action<SKCanvas, Art, RigLayer?> draw) => source.DrawParts(canvas, null, draw);

    private void DrawChosen(SKCanvas canvas, Art art, RigLayer? layer) =>
        art.Show(canvas, paint: layer is { } own && Only!.Contains(own) ? null : Cut);
}
