using SkiaSharp;

namespace Engine;

/// <summary>A way to draw a renderer's picture that isn't the plain one.</summary>
public abstract class SpriteEffect
{
    private static readonly Dictionary<string, SpriteEffect> Known = new(StringComparer.Ordinal)
    {
        ["Custom/SpriteShineSweep"] = new SweepEffect("_Shine"),
        ["Custom/SpriteVitalSweep"] = new SweepEffect("_Vital"),
        ["Custom/SpriteOutline"] = new GlowEffect(),
        ["Custom/SpriteStencilMask"] = new StencilMaskEffect(),
        ["Custom/SpriteStencilTest"] = new StencilTestEffect(),
        ["Custom/GearOfferFrameShineUI"] = new SweepEffect("_Shine"),
    };

    internal static SpriteEffect? Named(string name) => Known.GetValueOrDefault(name);

    protected internal abstract void Draw(SKCanvas canvas, Renderer renderer, Material material, SKPaint? paint);

    /// <summary>The light alone, over a part of the interface that has been drawn already.</summary>
    protected internal virtual void Light(SKCanvas canvas, SKRect area, Material material) { }

    /// <summary>The light alone, on a picture that has been drawn already.</summary>
    protected internal virtual void Light(SKCanvas canvas, SKRect area, Material material, Art picture) { }
}

/// <summary>The picture with a band of light that runs over it again and again.</summary>
internal sealed class SweepEffect(string prefix) : SpriteEffect
{
    private readonly string _colour = prefix + "Color", _intensity = prefix + "Intensity", _width = prefix + "Width",
        _softness = prefix + "Softness", _speed = prefix + "Speed", _direction = prefix + "Direction", _offset = prefix + "Offset";

    private readonly SKPaint _band = new() { BlendMode = SKBlendMode.Plus };
    private readonly Dictionary<SKColor, SKPaint> _lights = [];
    private (SKColor, float, float) _made;

    protected internal override void Draw(SKCanvas canvas, Renderer renderer, Material material, SKPaint? paint)
    {
        if (!material.Has("_RenderBase") || material.Number("_RenderBase") > 0) renderer.Draw(canvas, paint);
        DrawLit(canvas, renderer.LocalBounds, material, renderer, static (c, renderer, _, light) => renderer.Draw(c, light));
    }

    protected internal override void Light(SKCanvas canvas, SKRect area, Material material, Art picture) =>
        DrawLit(canvas, area, material, picture, static (c, picture, area, light) => picture.Show(c, area, light));

    /// <summary>The picture once more within two strips, in two tones: layers for a soft mask would halve a battle's frame rate.</summary>
    private void DrawLit<T>(SKCanvas canvas, SKRect area, Material material, T picture, Action<SKCanvas, T, SKRect, SKPaint> draw)
    {
        if (WayOf(material) is not { } way) return;
        var (width, softness) = (WidthOf(material, _width), WidthOf(material, _softness));
        var colour = material.Colour(_colour).Fade(Math.Clamp(material.Number(_intensity), 0, 1));
        DrawStrip(softness / 2, width + softness, colour.Fade(0.5f));
        DrawStrip(softness, width, colour);

        void DrawStrip(float start, float length, SKColor light)
        {
            var own = canvas.TotalMatrix;
            canvas.Save();
            TurnToBand(canvas, area, material, way);
            canvas.ClipRect(SKRect.Create(start, -1, length, 2), antialias: true);
            canvas.SetMatrix(own);
            draw(canvas, picture, area, LightOf(light));
            canvas.Restore();
        }
    }

    private SKPaint LightOf(SKColor light)
    {
        if (_lights.TryGetValue(light, out var paint)) return paint;
        var added = SKColors.Black.Mix(light.WithAlpha(255), light.Alpha / 255f);
        return _lights[light] = new SKPaint { ColorFilter = SKColorFilter.CreateLighting(SKColors.White, added) };
    }

    protected internal override void Light(SKCanvas canvas, SKRect area, Material material)
    {
        if (WayOf(material) is { } way) DrawBand(canvas, area, material, way);
    }

    /// <summary>Where the band is now, from before the picture to behind it; none in the pause that follows.</summary>
    private float? WayOf(Material material)
    {
        var reach = ReachOf(material);
        var way = (float)((Clock.Time * material.Number(_speed) + material.Number(_offset)) % 1) * 2 * (1 + reach) - reach;
        return way > 1 ? null : way;
    }

    private float ReachOf(Material material) => WidthOf(material, _width) + 2 * WidthOf(material, _softness);

    private static float WidthOf(Material material, string name) => Math.Clamp(material.Number(name), 0.01f, 1);

    private void DrawBand(SKCanvas canvas, SKRect area, Material material, float way)
    {
        if (area.IsEmpty) return;
        Prepare(material.Colour(_colour).Fade(Math.Clamp(material.Number(_intensity), 0, 1)), WidthOf(material, _width),
            WidthOf(material, _softness));
        canvas.Save();
        TurnToBand(canvas, area, material, way);
        canvas.DrawRect(SKRect.Create(0, -1, ReachOf(material), 2), _band);
        canvas.Restore();
    }

    /// <summary>Afterwards the band begins at x = 0, and the area's longer side is 1.</summary>
    private void TurnToBand(SKCanvas canvas, SKRect area, Material material, float way)
    {
        var direction = material[_direction];
        canvas.Translate(area.MidX, area.MidY);
        canvas.RotateRadians(MathF.Atan2(-direction.Y, direction.X));
        canvas.Scale(Math.Max(area.Width, area.Height));
        canvas.Translate(way - 0.5f, 0);
    }

    private void Prepare(SKColor colour, float width, float softness)
    {
        if (_made == (colour, width, softness)) return;
        _made = (colour, width, softness);
        var reach = width + 2 * softness;
        var clear = colour.WithAlpha(0);
        _band.Shader?.Dispose();
        _band.Shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(reach, 0),
            [clear, colour, colour, clear], [0, softness / reach, 1 - softness / reach, 1], SKShaderTileMode.Clamp);
    }
}

/// <summary>A soft light in the picture's outline, without the picture itself: it is drawn by a copy behind or before it.</summary>
internal sealed class GlowEffect : SpriteEffect
{
    private readonly SKPaint _paint = new();
    private readonly Action<SKCanvas, Art, RigLayer?> _drawPart;
    private (SKColor Colour, float Size, float Spread) _glow;

    public GlowEffect() => _drawPart = (canvas, art, _) => GlowOf(art).Show(canvas, paint: _paint);

    protected internal override void Draw(SKCanvas canvas, Renderer renderer, Material material, SKPaint? paint)
    {
        _glow = (material.Colour("_GlowColor").WithAlpha(255), Math.Clamp(MathF.Round(material.Number("_GlowSize")), 1, 64),
            Math.Clamp(material.Number("_GlowSpread"), 0, 1));
        var flicker = material.Number("_NoiseIntensity") is > 0 and var noise
            ? 1 - noise * (0.5f + 0.5f * MathF.Sin((float)Clock.Time * 9 * material["_NoiseScroll"].Length())) : 1;
        _paint.Color = SKColors.White.Fade(Math.Clamp(material.Number("_GlowOpacity"), 0, 1) * flicker);
        // Light that is only added would be lost before a bright sky, so the additive glow covers what is behind it.
        _paint.BlendMode = material.Number("_GlowBlend") > 0.5f ? SKBlendMode.Screen : SKBlendMode.SrcOver;
        if (renderer is SpriteRenderer { Sprite: { } sprite }) GlowOf(sprite.Art).Show(canvas, renderer.LocalBounds, _paint);
        else if (renderer is RigCopy figure) figure.DrawEach(canvas, _drawPart);
        else if (renderer is GroupSilhouette) renderer.Draw(canvas, _paint);
    }

    private Art GlowOf(Art art) => art.Glow(_glow.Colour, _glow.Size, _glow.Spread);
}
