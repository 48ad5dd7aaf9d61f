using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>How a form is lit. The defaults suit a character's body; small parts take a thinner line and a shorter shade.</summary>
public sealed record FormStyle
{
    /// <summary>Width of the outline.</summary>
    public float Line { get; init; } = 9;

    /// <summary>How far the light tone is pushed up and to the left, which is the size of the shadow beside it.</summary>
    public Vector2 Shade { get; init; } = new(11, 12);

    /// <summary>Width of the cool light along the right edge; 0 leaves it away.</summary>
    public float Rim { get; init; } = 4.5f;

    /// <summary>How far the second, lower outline hangs below the first one; zero leaves it away.</summary>
    public Vector2 Weight { get; init; } = new(1.5f, 3);

    public SKColor? RimColour { get; init; }
    public SKColor? ShadowColour { get; init; }
    public SKColor? LightColour { get; init; }
    public SKColor Ink { get; init; } = Palette.Ink;

    /// <summary>The lit part, when it isn't the shape itself moved aside: a blade's one side.</summary>
    public SKPath? Lit { get; init; }

    /// <summary>Details on the form. They end at its outline.</summary>
    public Action<SKCanvas>? Details { get; init; }
}

/// <summary>
/// How everything in the game is drawn: a few plain shapes, each with an ink outline that is heavier underneath, two
/// tones, a rim light from the right and the key light from the top left. A change here restyles the whole game.
/// </summary>
public static partial class Recipe
{
    private static readonly SKColor RimLight = Palette.Hex(0xC9C2FF);

    public static void Fill(this SKCanvas canvas, SKPath shape, Fill fill, float opacity = 1, float blur = 0)
    {
        using var paint = new SKPaint { IsAntialias = true };
        fill.Apply(paint, shape.Bounds, opacity);
        using var soft = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        paint.MaskFilter = soft;
        canvas.DrawPath(shape, paint);
        paint.Shader?.Dispose();
    }

    /// <summary>A line along the shape, with round ends and joins.</summary>
    public static void Line(this SKCanvas canvas, SKPath shape, Fill fill, float width, float opacity = 1, SKPathEffect? dashes = null)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width,
            StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round, PathEffect = dashes,
        };
        fill.Apply(paint, shape.Bounds, opacity);
        canvas.DrawPath(shape, paint);
        paint.Shader?.Dispose();
    }

    /// <summary>A flat shape with its outline, as things in the background have it.</summary>
    public static void Outlined(this SKCanvas canvas, SKPath shape, Fill fill, SKColor ink, float line)
    {
        canvas.Fill(shape, fill);
        canvas.Line(shape, ink, line);
    }

    /// <summary>Draws the inside of a shape only.</summary>
    public static void Within(this SKCanvas canvas, SKPath shape, Action<SKCanvas> draw)
    {
        canvas.Save();
        canvas.ClipPath(shape, SKClipOperation.Intersect, true);
        draw(canvas);
        canvas.Restore();
    }

    /// <summary>Draws something in another place and size.</summary>
    public static void At(this SKCanvas canvas, float x, float y, Action<SKCanvas> draw, float scale = 1,
        float rotation = 0, bool flip = false)
    {
        canvas.Save();
        canvas.Translate(x, y);
        if (rotation != 0) canvas.RotateDegrees(rotation);
        canvas.Scale(flip ? -scale : scale, scale);
        draw(canvas);
        canvas.Restore();
    }

    /// <summary>Draws something as a whole with an opacity.</summary>
    public static void Faded(this SKCanvas canvas, float opacity, Action<SKCanvas> draw)
    {
        using var paint = new SKPaint { Color = SKColors.White.Fade(opacity) };
        canvas.SaveLayer(paint);
        draw(canvas);
        canvas.Restore();
    }

    /// <summary>The house recipe, from below: heavy line, rim light, shadow tone, light tone, details, outline.</summary>
    public static void Form(this SKCanvas canvas, SKPath shape, SKColor colour, FormStyle? style = null)
    {
        style ??= Standard;
        var shadow = style.ShadowColour ?? colour.Dark();
        if (style.Weight != Vector2.Zero)
            canvas.At(style.Weight.X, style.Weight.Y, c => c.Outlined(shape, style.Ink, style.Ink, style.Line));
        canvas.Within(shape, c =>
        {
            var rim = style.Rim > 0 ? style.Rim + style.Line / 2 : 0;
            if (rim > 0) c.Fill(shape, style.RimColour ?? colour.Mix(shadow, 0.3f).Mix(RimLight, 0.42f));
            c.At(-rim, -rim * 0.45f, x => x.Fill(shape, shadow));
            var light = Engine.Fill.Down((0, style.LightColour ?? colour.Lite(0.75f)), (0.75f, colour));
            if (style.Lit is { } lit) c.Fill(lit, light);
            else c.At(-style.Shade.X - rim * 0.6f, -style.Shade.Y - rim * 0.4f, x => x.Fill(shape, light));
            style.Details?.Invoke(c);
        });
        canvas.Line(shape, style.Ink, style.Line);
    }

    private static readonly FormStyle Standard = new();
}
