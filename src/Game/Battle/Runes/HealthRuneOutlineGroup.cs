/*
 * Draws the collected pictures into one mask and shows it with a glow material through Composite,
 * a child object. Show sets up the composite and forgets the last bounds. OnFrame compares the
 * rune with _isActive, refreshes on a change, and lets RenderMask redraw the mask when it is due.
 * An optional overlay shows the mask for debugging.
 */
using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>The rune of life as one glow round a whole group of pictures, from a small mask. It looks at the rune in every frame.</summary>
public sealed class HealthRuneOutlineGroup() : HealthRuneGlow(new SKColor(51, 255, 51))
{
    public int minTextureSize = 128, maxTextureSize = 512, paddingPixels = 4;
    public float pixelsPerUnit = 100, boundsChangeThreshold = 0.005f;

    /// <summary>The mask is kept while the group keeps its bounds. Off for a figure, which moves within them.</summary>
    public bool dirtyUpdateMode = true;

    public bool showDebugMask, debugRenderSolid;
    public SKColor debugSolidColor = SKColors.Magenta;
    public float debugScale = 0.25f;
    public Vector2 debugOffset = new(10, 10);

    private SKRect? _lastRenderedBounds;
    private bool _isActive;
    private Canvas? _overlay;

    public GroupSilhouette Composite { get; } = new() { Enabled = false };

    public static void RefreshAll() => RefreshAll<HealthRuneOutlineGroup>();

    protected override void OnCreated() =>
        Object.Children.Add(new SceneObject("HealthRuneOutlineComposite") { Components = { Composite } });

    /// <summary>
    /// The overlay is added to the scene and not to this object, so it has to be destroyed
    /// separately.
    /// </summary>
    protected override void OnDestroyed() => _overlay?.Destroy();

    /// <summary>
    /// Sources are collected anew each time, and clearing the last bounds makes the next RenderMask
    /// draw even if nothing has moved. Without a material the composite stays off.
    /// </summary>
    protected override void Show(bool isOn)
    {
        (_isActive, _lastRenderedBounds, Composite.Sources) = (isOn, null, Collect());
        Composite.Material = isOn ? Glow() : null;
        (Composite.Enabled, Composite.Layer, Composite.Order) = (Composite.Material is not null, sortingLayer, sortingOrder);
    }

    protected override void OnFrame()
    {
        // This has to come before RenderMask, which needs the current sources and must see the
        // cleared bounds.
        if (IsRuneActive != _isActive) Refresh();
        if (_isActive || showDebugMask) RenderMask();
        if (showDebugMask && _overlay is null) Object.Scene!.Add(_overlay = Overlay());
        _overlay?.Active = showDebugMask;
    }

    private void RenderMask()
    {
        var bounds = Composite.MeasureSources();
        if (bounds.IsEmpty) Composite.Enabled = false;
        if (bounds.IsEmpty || (dirtyUpdateMode && _lastRenderedBounds is { } last && !HasChanged(last, bounds))) return;
        // Stored before the padding is added, because HasChanged compares it with unpadded bounds.
        _lastRenderedBounds = bounds;
        // Mask pixels for each unit of the bounds. The floor of 1 keeps the divisions below from
        // dividing by zero. With pixelsPerUnit 16 and paddingPixels 8, each side gains half a
        // world unit, which is 8 mask pixels again.
        var detail = Math.Max(pixelsPerUnit, 1) / Sprite.PixelsPerUnit;
        bounds.Inflate(paddingPixels / detail, paddingPixels / detail);
        (Composite.MaskColour, Composite.Softness) = debugRenderSolid ? (debugSolidColor, 0) : (glowColor, glowSize);
        Composite.Render(bounds, new SKSizeI(Side(bounds.Width), Side(bounds.Height)));

        // Width and height are clamped separately: 96 pixels become 128 with the default limits.
        // Math.Clamp throws if minTextureSize is above maxTextureSize.
        int Side(float length) => Math.Clamp((int)MathF.Ceiling(length * detail), minTextureSize, maxTextureSize);
    }

    /// <summary>
    /// Compares with the bounds last drawn, not those of the last frame, so a slow drift adds up
    /// until it passes the threshold. The threshold is in world units.
    /// </summary>
    private bool HasChanged(SKRect last, SKRect now)
    {
        var moved = new Vector2(now.MidX - last.MidX, now.MidY - last.MidY).Length();
        var grown = new Vector2(now.Width - last.Width, now.Height - last.Height).Length();
        return Math.Max(moved, grown) > Math.Max(boundsChangeThreshold, 0) * Sprite.PixelsPerUnit;
    }

    private Canvas Overlay() => new("RuneMask")
    {
        Order = short.MaxValue, IgnoresInput = true,
        Children =
        {
            new Column
            {
                Anchor = Anchor.TopLeft, Offset = debugOffset, Gap = 4,
                Children =
                {
                    new MaskView(this),
                    new Label(Describe),
                },
            },
        },
    };

    private string Describe() => $"Mask {Composite.MaskSize.Width}x{Composite.MaskSize.Height}, renderers: {Composite.Sources.Length}, "
        + $"active: {_isActive}, first: {Composite.Sources.FirstOrDefault()?.Object.Name ?? "none"}";

    private sealed class MaskView(HealthRuneOutlineGroup group) : Widget
    {
        protected override void OnRefresh() =>
            (Width, Height) = (group.debugScale * group.Composite.MaskSize.Width, group.debugScale * group.Composite.MaskSize.Height);

        protected override void OnDraw(SKCanvas canvas) => group.Composite.DrawMask(canvas, SKRect.Create(RectSize), null);
    }
}
