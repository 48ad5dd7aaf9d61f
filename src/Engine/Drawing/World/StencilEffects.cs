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
    private readonly SKPaint _within = new() { BlendMode = SKBlendMode.SrcIn };

    protected internal override void Draw(SKCanvas canvas, Renderer renderer, Material material, SKPaint? paint)
    {
        var (number, own, area) = (material.Number("_StencilRef"), canvas.TotalMatrix, SKRect.Empty);
        foreach (var (shape, place, marked) in StencilMaskEffect.Marks)
            if (marked == number)
                area = area.IsEmpty ? place.MapRect(shape.LocalBounds) : SKRect.Union(area, place.MapRect(shape.LocalBounds));
        if (renderer is Particles particles) area.Intersect(own.MapRect(particles.MeasureFlying()));
        if (area.IsEmpty) return;
        canvas.ResetMatrix();
        canvas.SaveLayer(area, null);
        foreach (var (shape, place, marked) in StencilMaskEffect.Marks)
        {
            if (marked != number) continue;
            canvas.SetMatrix(place);
            shape.Draw(canvas, null);
        }
        canvas.ResetMatrix();
        canvas.SaveLayer(area, _within);
        canvas.SetMatrix(own);
        renderer.Draw(canvas, paint);
        canvas.Restore();
        canvas.Restore();
    }
}
