using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>The pixels of a drawing at one scale, as a part of a larger image.</summary>
internal sealed class Raster
{
    /// <summary>Empty pixels round the drawing, so that its edges stay smooth when it is turned.</summary>
    public const int Margin = 1;

    /// <summary>Turned patches don't meet exactly. A pixel that is drawn twice now and then isn't seen, but a gap would be.</summary>
    private const float Overlap = 0.01f;

    private static readonly List<SKRect> Pieces = [];

    public required float Scale { get; init; }
    public required ImageHolder Holder { get; set; }
    public required SKRect Source { get; set; }

    /// <summary>Where the first pixel lies, from the upper left corner of the picture. Empty edges are not kept.</summary>
    public required SKPointI Corner { get; init; }

    /// <summary>The parts of a large raster that are not empty, from its first pixel; none when they would save little.</summary>
    public required SKRectI[]? Patches { get; init; }

    /// <summary>The parts that hide what is behind them, as far as they are known.</summary>
    public required SKRectI[] Solids { get; init; }

    public bool Fits(float scale) => MathF.Abs(Scale - scale) < scale * 0.004f;

    /// <summary>For a raster that is shown upright in that place of the canvas, as it is.</summary>
    public void TellWhatItCovers(SKCanvas canvas, SKRect place)
    {
        if (Solids.Length == 0) return;
        var toView = ToView(canvas, place);
        SKRect seen = canvas.DeviceClipBounds;
        // A canvas that draws nothing rounds its clip outwards.
        if (seen.Width < Screen.Width || seen.Height < Screen.Height) seen.Inflate(-1, -1);
        foreach (var solid in Solids)
            if (SKRect.Intersect(Map(solid, toView), seen) is { IsEmpty: false } area) Occlusion.Add(area);
    }

    /// <summary>Shows it without its empty parts and what will be covered. Tells how many of its pixels that were.</summary>
    public float Draw(SKCanvas canvas, SKRect place, SKSamplingOptions sampling, SKPaint? paint, bool isUpright)
    {
        var (toCanvas, drawn) = (ToCanvas(place), 0f);
        ReadOnlySpan<SKRectI> patches = Patches is null ? [SKRectI.Create((int)Source.Width, (int)Source.Height)] : Patches.AsSpan();
        if (isUpright && Occlusion.Current is { } cover && ToView(canvas, place) is var toView
            && Matrix3x2.Invert(toView, out var fromView))
        {
            Pieces.Clear();
            foreach (var patch in patches) cover.Uncovered(Map(patch, toView), Pieces);
            foreach (var piece in Pieces) DrawPart(Map(piece, fromView));
        }
        else
        {
            foreach (var patch in patches) DrawPart(isUpright ? patch : SKRect.Inflate(patch, 0, Overlap));
        }
        return drawn;

        void DrawPart(SKRect part)
        {
            canvas.DrawImage(Holder.Image, SKRect.Create(Source.Location + part.Location, part.Size), Map(part, toCanvas), sampling, paint);
            drawn += part.Width * part.Height;
        }
    }

    private Matrix3x2 ToCanvas(SKRect place) => new(place.Width / Source.Width, 0, 0, place.Height / Source.Height, place.Left, place.Top);

    private Matrix3x2 ToView(SKCanvas canvas, SKRect place) => ToCanvas(place) * canvas.TotalMatrix.ToNumerics();

    private static SKRect Map(SKRect area, in Matrix3x2 upright) => new SKRect(
        area.Left * upright.M11 + upright.M31, area.Top * upright.M22 + upright.M32,
        area.Right * upright.M11 + upright.M31, area.Bottom * upright.M22 + upright.M32).Standardized;
}
