/*
 * Lends the hero's renderers one shared shine material while the rune is active and gives them
 * back their own afterwards. Show switches between Apply, which notes each material before
 * replacing it, and Clear, which restores what was noted.
 */
using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>A red light that sweeps over the hero as long as the rune of might is in force.</summary>
public sealed class AttackRuneOutline : RuneEffect
{
    public const string ShineShader = "Custom/SpriteShineSweep";

    private readonly Dictionary<Renderer, Material?> _originalMaterials = [];
    /// <summary>
    /// Gathered once in OnCreated; renderers added later do not shine.
    /// </summary>
    private Renderer[] _activeRenderers = [];
    private Material? _shineMaterial;

    /// <summary>Shown as long as the rune: the light itself comes and goes.</summary>
    public SceneObject? fxObject;

    public bool enableOutline = true;
    public SKColor shineColor = new(255, 46, 15);
    public float shineIntensity = 1.35f, shineWidth = 0.11f, shineSoftness = 0.08f, shineSpeed = 0.65f, shineOffset;
    public Vector2 shineDirection = new(0.86f, -0.5f);

    /// <summary>All pictures below the object shine, not only its own.</summary>
    public bool includeChildren = true;

    protected override bool IsRuneActive => enableOutline && Boosters.IsDoubleDamageActive;

    public static void RefreshAll() => RefreshAll<AttackRuneOutline>();

    protected override void Show(bool isOn)
    {
        fxObject?.Active = isOn;
        if (isOn) Apply();
        else Clear();
    }

    protected override void OnCreated() =>
        _activeRenderers = includeChildren ? [.. Object.AllInChildren<Renderer>()] : [.. Object.Components.OfType<Renderer>()];

    private void Apply()
    {
        // The material is made at first use and kept. If none can be made, the renderers stay
        // untouched. The shine fields are copied here, so changing one takes effect at the next
        // Apply.
        if ((_shineMaterial ??= Create(ShineShader)) is not { } shine) return;
        shine.Set("_ShineColor", shineColor);
        shine.Set("_ShineIntensity", shineIntensity);
        shine.Set("_ShineWidth", shineWidth);
        shine.Set("_ShineSoftness", shineSoftness);
        shine.Set("_ShineSpeed", shineSpeed);
        shine.Set("_ShineOffset", shineOffset);
        // A vector of no length cannot be normalized, so a very short one gives way to a sweep
        // along the x axis.
        shine.Set("_ShineDirection", shineDirection.LengthSquared() > 0.001f ? Vector2.Normalize(shineDirection) : Vector2.UnitX);
        foreach (var renderer in _activeRenderers)
        {
            // TryAdd keeps the first entry: a second Apply without a Clear would otherwise note
            // the shine as the original.
            _originalMaterials.TryAdd(renderer, renderer.Material);
            renderer.Material = shine;
        }
    }

    private void Clear()
    {
        foreach (var (renderer, original) in _originalMaterials) renderer.Material = original;
        // Emptied so that the next Apply notes the materials in use by then.
        _originalMaterials.Clear();
    }
}
