using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// An effect with its named values: numbers, directions and colours, each as up to four floats. Renderers that share the
/// material change together.
/// </summary>
public sealed class Material
{
    private readonly SpriteEffect _effect;
    private readonly Dictionary<string, Vector4> _values = new(StringComparer.Ordinal);

    private Material(string name, SpriteEffect effect)
    {
        Name = name;
        _effect = effect;
    }

    /// <summary>The effect's name.</summary>
    public string Name { get; }

    public Vector4 this[string name] { get => _values.GetValueOrDefault(name); set => _values[name] = value; }

    public bool Has(string name) => _values.ContainsKey(name);
    public float Number(string name) => this[name].X;
    public void Set(string name, float value) => this[name] = new Vector4(value, 0, 0, 0);
    public void Set(string name, Vector2 value) => this[name] = new Vector4(value, 0, 0);
    public void Set(string name, SKColor colour) => this[name] = new Vector4(colour.Red, colour.Green, colour.Blue, colour.Alpha) / 255;

    public SKColor Colour(string name)
    {
        var c = Vector4.Clamp(this[name], Vector4.Zero, Vector4.One) * 255;
        return new SKColor((byte)c.X, (byte)c.Y, (byte)c.Z, (byte)c.W);
    }

    /// <summary>A new material with the effect of that name; none when there is no such effect.</summary>
    public static Material? Create(string effect) => SpriteEffect.Named(effect) is { } found ? new Material(effect, found) : null;

    /// <summary>Draws the effect's light over a part of the interface. What it may fall on is for the caller to clip.</summary>
    public void Light(SKCanvas canvas, SKRect area) => _effect.Light(canvas, area, this);

    /// <summary>Draws the effect's light on a picture that has been shown in that area, and on nothing beside it.</summary>
    public void Light(SKCanvas canvas, SKRect area, Art picture) => _effect.Light(canvas, area, this, picture);

    internal void Draw(SKCanvas canvas, Renderer renderer, SKPaint? paint) => _effect.Draw(canvas, renderer, this, paint);
}
