using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>A red light that sweeps over the hero as long as the rune of strength is in force.</summary>
public sealed class AttackRuneOutline : Component
{
    public const string ShineShader = "Custom/SpriteShineSweep";

    private static readonly List<AttackRuneOutline> Instances = [];

    private readonly Dictionary<Renderer, Material?> _originalMaterials = [];
    private Renderer[] _activeRenderers = [];
    private Material? _shineMaterial;

    public bool enableOutline = true;
    public SKColor shineColor = new(255, 46, 15);
    public float shineIntensity = 1.35f, shineWidth = 0.11f, shineSoftness = 0.08f, shineSpeed = 0.65f, shineOffset;
    public Vector2 shineDirection = new(0.86f, -0.5f);

    /// <summary>All pictures below the object shine, not only its own.</summary>
    public bool includeChildren = true;

    /// <summary>Asks every outline to look again whether the rune is in force.</summary>
    public static void RefreshAll()
    {
        for (var i = Instances.Count - 1; i >= 0; i--) Instances[i].Refresh();
    }

    public void Refresh()
    {
        if (enableOutline && Boosters.IsDoubleDamageActive) Apply();
        else Clear();
    }

    protected override void OnCreated() =>
        _activeRenderers = includeChildren ? [.. Object.AllInChildren<Renderer>()] : [.. Object.Components.OfType<Renderer>()];

    protected override void OnEnabled()
    {
        Instances.Add(this);
        Refresh();
    }

    protected override void OnDisabled()
    {
        Instances.Remove(this);
        Clear();
    }

    private void Apply()
    {
        if ((_shineMaterial ??= Material.Create(ShineShader)) is not { } shine)
        {
            Log.Warning($"AttackRuneOutline shader not found: {ShineShader}");
            return;
        }
        shine.Set("_ShineColor", shineColor);
        shine.Set("_ShineIntensity", shineIntensity);
        shine.Set("_ShineWidth", shineWidth);
        shine.Set("_ShineSoftness", shineSoftness);
        shine.Set("_ShineSpeed", shineSpeed);
        shine.Set("_ShineOffset", shineOffset);
        shine.Set("_ShineDirection", shineDirection.LengthSquared() > 0.001f ? Vector2.Normalize(shineDirection) : Vector2.UnitX);
        foreach (var renderer in _activeRenderers)
        {
            _originalMaterials.TryAdd(renderer, renderer.Material);
            renderer.Material = shine;
        }
    }

    private void Clear()
    {
        foreach (var (renderer, original) in _originalMaterials) renderer.Material = original;
        _originalMaterials.Clear();
    }
}
