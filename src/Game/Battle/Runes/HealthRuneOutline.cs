/*
 * Gives each collected picture an outline copy of its own, all with the same glow material, and
 * rebuilds them from the list made at creation whenever Show runs.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>The rune of life as a glow round each single picture.</summary>
public sealed class HealthRuneOutline() : HealthRuneGlow(new SKColor(255, 51, 51))
{
    public bool overrideSorting;
    public int sortingOrderOffset = 1;

    private readonly RendererCopies _outlines = new("_Outline");
    private Renderer[] _activeRenderers = [];

    public static void RefreshAll() => RefreshAll<HealthRuneOutline>();

    protected override void OnCreated() => _activeRenderers = Collect();

    protected override void Show(bool isOn)
    {
        // Disabling comes first, so that no copy stays lit when the rune is off or the shader is
        // missing.
        _outlines.Disable();
        if (!isOn || Glow() is not { } glow) return;
        foreach (var source in _activeRenderers.Where(source => !source.IsDestroyed))
        {
            var copy = _outlines.Of(source);
            copy.Material = glow;
            (copy.Layer, copy.Order) = overrideSorting ? (sortingLayer, sortingOrder) : (source.Layer, source.Order + sortingOrderOffset);
        }
    }
}
