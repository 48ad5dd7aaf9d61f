/*
 * Holds the settings of a health glow and turns them into one outline material. A derived class
 * collects its pictures with Collect and asks Glow for the material from its own Show. The light
 * counts as on only while enableOutline is set and the double health boost is active.
 */
using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>What the two outlines of the rune of life share: the pictures that they follow, and their light.</summary>
public abstract class HealthRuneGlow(SKColor colour) : RuneEffect
{
    public enum GlowBlendMode { Additive, Screen }

    public const string OutlineShader = "Custom/SpriteOutline";

    public bool enableOutline = true, includeChildren = true;
    public Renderer[] renderers = [];
    public SKColor glowColor = colour;
    public float glowSize = 4, glowSpread = 0.4f, glowOpacity = 1;
    public GlowBlendMode glowBlendMode;

    /// <summary>How much the light flickers, and how fast.</summary>
    public float noiseIntensity = 0.5f;

    public Vector2 noiseScroll = new(0, 0.6f);
    public int sortingLayer, sortingOrder;

    private Material? _material;

    protected override bool IsRuneActive => enableOutline && Boosters.IsDoubleHPActive;

    protected Renderer[] Collect() => RendererCopies.Collect(Object, renderers, includeChildren);

    /// <summary>
    /// The material is created once, but its values are written on every call, so a changed field
    /// shows after the next Refresh. Null means that the shader was not found, and callers must
    /// then draw nothing.
    /// </summary>
    protected Material? Glow()
    {
        if ((_material ??= Create(OutlineShader)) is not { } glow) return null;
        glow.Set("_GlowColor", glowColor);
        glow.Set("_GlowSize", glowSize);
        glow.Set("_GlowSpread", glowSpread);
        glow.Set("_GlowOpacity", glowOpacity);
        glow.Set("_GlowBlend", (float)glowBlendMode);
        glow.Set("_NoiseScroll", noiseScroll);
        glow.Set("_NoiseIntensity", noiseIntensity);
        return glow;
    }
}
