using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A colour at a place of a gradient, from 0 to 1.</summary>
public readonly record struct Stop(float At, SKColor Colour)
{
    public static implicit operator Stop((float At, SKColor Colour) stop) => new(stop.At, stop.Colour);
}

/// <summary>What a shape is filled with: one colour, or a gradient over the shape's own box or between two points.</summary>
public sealed class Fill
{
    private readonly SKColor[] _colours;
    private readonly float[] _places;
    private bool _isRadial;
    private bool _isOverShape;
    private Vector2 _from;
    private Vector2 _to;
    private float _radius;

    private Fill(ReadOnlySpan<Stop> stops)
    {
        _colours = new SKColor[stops.Length];
        _places = new float[stops.Length];
        for (var i = 0; i < stops.Length; i++) (_places[i], _colours[i]) = stops[i];
    }

    public static implicit operator Fill(SKColor colour) => new([(0, colour)]);

    /// <summary>From the top of the shape to its foot.</summary>
    public static Fill Down(params ReadOnlySpan<Stop> stops) => new(stops) { _isOverShape = true, _to = new(0, 1) };

    /// <summary>From one height of the drawing to another.</summary>
    public static Fill Between(float top, float foot, params ReadOnlySpan<Stop> stops) =>
        new(stops) { _from = new(0, top), _to = new(0, foot) };

    /// <summary>From one point of the drawing to another.</summary>
    public static Fill Between(Vector2 from, Vector2 to, params ReadOnlySpan<Stop> stops) => new(stops) { _from = from, _to = to };

    /// <summary>From the middle of the shape outwards; a radius of 0.5 reaches its edges.</summary>
    public static Fill Round(float radius, params ReadOnlySpan<Stop> stops) =>
        new(stops) { _isOverShape = true, _isRadial = true, _from = new(0.5f), _radius = radius };

    internal void Apply(SKPaint paint, SKRect shape, float opacity)
    {
        if (_colours.Length == 1)
        {
            paint.Color = _colours[0].Fade(opacity);
            return;
        }
        var place = _isOverShape ? new SKMatrix(shape.Width, 0, shape.Left, 0, shape.Height, shape.Top, 0, 0, 1) : SKMatrix.Identity;
        paint.Color = SKColors.White.Fade(opacity);
        paint.Shader = _isRadial
            ? SKShader.CreateRadialGradient(new SKPoint(_from.X, _from.Y), _radius, _colours, _places, SKShaderTileMode.Clamp, place)
            : SKShader.CreateLinearGradient(new SKPoint(_from.X, _from.Y), new SKPoint(_to.X, _to.Y), _colours,
                _places, SKShaderTileMode.Clamp, place);
    }
}
