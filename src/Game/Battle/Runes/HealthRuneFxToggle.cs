/*
 * Lays a green sweep over the cape and armour of a rig while the double health boost is active,
 * and can switch a separate object with it. RuneEffect calls Show when the component is enabled,
 * disabled or refreshed. Show sets fxObject first, then either lets ApplySweep dress a copy of the
 * rig or disables that copy.
 */
using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>The rune of life as a green light that rises over what the hero wears, and perhaps as an object of its own.</summary>
public sealed class HealthRuneFxToggle : RuneEffect
{
    public const string VitalShader = "Custom/SpriteVitalSweep";

    public SceneObject? fxObject;
    public bool activeWhenEnabled = true, useLegacyFxObject, applyEquipmentShine = true, includeShield, includeWeapons;
    public SKColor vitalColor = new(46, 255, 97);
    public float vitalIntensity = 0.75f, vitalWidth = 0.28f, vitalSoftness = 0.22f, vitalSpeed = 0.42f, vitalOffset;
    public Vector2 vitalDirection = new(0.35f, 1);

    private readonly RendererCopies _sweep = new("_Sweep");
    private Material? _material;

    protected override bool IsRuneActive => Boosters.IsDoubleHPActive;

    public static void RefreshAll() => RefreshAll<HealthRuneFxToggle>();

    protected override void Show(bool isOn)
    {
        if (fxObject is null) return;
        // Without useLegacyFxObject the object stays hidden. With it, activeWhenEnabled = false
        // turns the sense round: rune off gives false == false, so the object shows.
        fxObject.Active = useLegacyFxObject && isOn == activeWhenEnabled;
        if (isOn && applyEquipmentShine) ApplySweep();
        else _sweep.Disable();
    }

    private void ApplySweep()
    {
        // The rig is looked up first, so no material is created for a figure without one. A
        // created material is kept for later calls.
        if (Object.AllInChildren<CharacterRig>().FirstOrDefault() is not { } rig || (_material ??= Create(VitalShader)) is not { } vital)
            return;
        vital.Set("_VitalColor", vitalColor);
        vital.Set("_VitalIntensity", vitalIntensity);
        vital.Set("_VitalWidth", vitalWidth);
        vital.Set("_VitalSoftness", vitalSoftness);
        vital.Set("_VitalSpeed", vitalSpeed);
        vital.Set("_VitalOffset", vitalOffset);
        // A direction of almost no length can't be normalised, so it becomes (0, 1). The default
        // (0.35, 1) becomes about (0.33, 0.94).
        vital.Set("_VitalDirection", vitalDirection.LengthSquared() > 0.001f ? Vector2.Normalize(vitalDirection) : Vector2.UnitY);
        vital.Set("_RenderBase", 0f);
        HashSet<RigLayer> worn = [RigLayer.Cape, RigLayer.Armor];
        if (includeShield) worn.Add(RigLayer.Shield);
        if (includeWeapons) worn.UnionWith([RigLayer.MeleeWeapon1H, RigLayer.Bow]);
        var copy = (RigCopy)_sweep.Of(rig);
        (copy.Only, copy.Material, copy.Layer, copy.Order) = (worn, vital, rig.Layer, rig.Order);
    }
}
