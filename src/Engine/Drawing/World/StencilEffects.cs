using SkiaSharp;

namespace Engine;

/// <summary>Draws nothing, but marks the picture's shape with the number "_StencilRef" for what is drawn after it.</summary>
internal sealed class StencilMaskEffect : SpriteEffect
{
    /// <summary>The marks of the pass that is being drawn.</summary>
    public static readonly List<(Renderer Shape, SKMatrix Place, float Number)> Marks = [];

    protected internal override void Draw(SKCanvas canvas, Renderer renderer, Material material, SKPaint? paint) =>
        Marks.Add((renderer, canvas.TotalMatrix, material.Number("_StencilRef")));
}

/// <summary>The picture only where a shape has been marked with its "_StencilRef".</summary>
internal sealed class StencilTestEffect : SpriteEffect
{
    /// <summary>The picture of particles grows in steps of so many pixels, so that it seldom needs another size.</summary>
    private const int Step = 64;

    private readonly SKPaint _within = new() { BlendMode = SKBlendMode.SrcIn };

    protected internal override void Draw(SKCanvas canvas, Renderer renderer, Material material, SKPaint? paint)
    {
        var (number, own, area) = (material.Number("_StencilRef"), canvas.TotalMatrix, SKRect.Empty);
        if (!own.TryInvert(out var toOwn)) return;
        foreach (var (shape, place, marked) in StencilMaskEffect.Marks)
        {
            if (marked != number) continue;
            var one = toOwn.PreConcat(place).MapRect(shape.ShownBounds);
            area = area.IsEmpty ? one : SKRect.Union(area, one);
        }
        if (renderer is not Particles particles)
        {
            canvas.SaveLayer(area, null);
            DrawWithin(canvas);
            canvas.Restore();
            return;
        }
        area.Intersect(particles.MeasureFlying());
        if (area.IsEmpty) return;
        var picture = particles.Masked;
        if (canvas is not SKNoDrawCanvas && picture.IsDue)
        {
            var scale = new SKPoint(own.ScaleX, own.SkewY).Length;
            var size = new SKSizeI(InSteps(area.Width * scale), InSteps(area.Height * scale));
            DrawWithin(picture.Begin(canvas, SKRect.Create(area.Left, area.Top, size.Width / scale, size.Height / scale), size));
            picture.End();
        }
        picture.Show(canvas, picture.Area);

        void DrawWithin(SKCanvas empty)
        {
            foreach (var (shape, place, marked) in StencilMaskEffect.Marks)
            {
                if (marked != number) continue;
                empty.Save();
                empty.Concat(toOwn.PreConcat(place));
                shape.Draw(empty, null);
                empty.Restore();
            }
            empty.SaveLayer(_within);
            renderer.Draw(empty, paint);
            empty.Restore();
        }
    }

    private static int InSteps(float pixels) => Math.Clamp((int)MathF.Ceiling(pixels / Step), 1, Step) * Step;
}
