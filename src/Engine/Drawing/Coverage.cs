using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Finds the pixels of a picture that show something. An empty one takes as long to draw as any other.</summary>
public static class Coverage
{
    private const int SliceHeight = 8, SolidHeight = 12, LeastArea = 160 * 160;
    private const uint Opaque = 0xFF000000;

    /// <summary>In pixels that could be filled instead: one more thing to draw, and each pixel of its width and height.</summary>
    private const int PatchCost = 1000, EdgeCost = 8;

    /// <summary>The box round all that shows, with a margin of empty pixels as far as the picture has them.</summary>
    public static SKRectI Box(SKPixmap picture, int margin) =>
        Box(picture, 0, picture.Height, margin) is { IsEmpty: false } box ? box : SKRectI.Create(1, 1);

    /// <summary>
    /// Bands that hold all that shows, and the pixels beside it, into which it is smoothed: those that are drawn quickest.
    /// None when that is the whole picture.
    /// </summary>
    public static SKRectI[]? Patches(SKPixmap picture)
    {
        if (picture.Width * picture.Height < 4 * PatchCost) return null;
        var slices = new SKRectI[(picture.Height + SliceHeight - 1) / SliceHeight];
        for (var i = 0; i < slices.Length; i++)
        {
            var (top, bottom) = (i * SliceHeight, Math.Min((i + 1) * SliceHeight, picture.Height));
            var box = Box(picture, Math.Max(top - 1, 0), Math.Min(bottom + 1, picture.Height), 1);
            if (!box.IsEmpty) slices[i] = box with { Top = top, Bottom = bottom };
        }
        // For the slices up to each one: the least that they cost, and the patch with which they end then.
        var best = new (int Cost, int First, SKRectI Patch)[slices.Length + 1];
        for (var end = 1; end <= slices.Length; end++)
        {
            var patch = slices[end - 1];
            best[end] = patch.IsEmpty ? (best[end - 1].Cost, end - 1, patch) : (int.MaxValue, 0, patch);
            for (var first = end - 1; first >= 0 && !patch.IsEmpty; first--)
            {
                if (!slices[first].IsEmpty) patch = SKRectI.Union(patch, slices[first]);
                if (best[first].Cost + CostOf(patch) is var cost && cost < best[end].Cost) best[end] = (cost, first, patch);
            }
        }
        var patches = new List<SKRectI>();
        for (var end = slices.Length; end > 0; end = best[end].First)
            if (!best[end].Patch.IsEmpty) patches.Add(best[end].Patch);
        return patches is [var only] && only == picture.Rect ? null : [.. patches];
    }

    private static int CostOf(SKRectI patch) => patch.Width * patch.Height + EdgeCost * (patch.Width + patch.Height) + PatchCost;

    /// <summary>Areas of a large picture through which nothing shines, even where it is smoothed with the pixels beside them.</summary>
    public static unsafe SKRectI[] Solids(SKPixmap picture)
    {
        var (pixels, width, height, rowBytes) = (picture.GetPixels(), picture.Width, picture.Height, picture.RowBytes);
        if (width * height < LeastArea) return [];
        var solids = new List<SKRectI>();
        var common = new uint[width];
        for (var top = 1; top < height - 1; top += SolidHeight)
        {
            var bottom = Math.Min(top + SolidHeight, height - 1);
            Array.Fill(common, Opaque);
            for (var y = top - 1; y <= bottom; y++) Intersect(common, new ReadOnlySpan<uint>((void*)(pixels + y * rowBytes), width));
            for (var left = 0; (left = Array.IndexOf(common, Opaque, left)) >= 0;)
            {
                var right = common.AsSpan(left).IndexOfAnyExcept(Opaque) is >= 0 and var length ? left + length : width;
                if (right - left > SolidHeight) solids.Add(new SKRectI(left + 1, top, right - 1, bottom));
                left = right;
            }
        }
        return [.. solids];
    }

    private static void Intersect(Span<uint> common, ReadOnlySpan<uint> row)
    {
        var x = 0;
        for (; x <= row.Length - Vector<uint>.Count; x += Vector<uint>.Count)
            (new Vector<uint>(common[x..]) & new Vector<uint>(row[x..])).CopyTo(common[x..]);
        for (; x < row.Length; x++) common[x] &= row[x];
    }

    private static unsafe SKRectI Box(SKPixmap picture, int from, int to, int margin)
    {
        var (pixels, width, rowBytes) = (picture.GetPixels(), picture.Width, picture.RowBytes);
        var (left, top, right, bottom) = (width, to, 0, 0);
        for (var y = from; y < to; y++)
        {
            var row = new ReadOnlySpan<uint>((void*)(pixels + y * rowBytes), width);
            if (row.IndexOfAnyExcept(0u) is not (>= 0 and var first)) continue;
            (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1));
            (top, bottom) = (Math.Min(top, y), y + 1);
        }
        if (right == 0) return SKRectI.Empty;
        return SKRectI.Intersect(new SKRectI(left - margin, top - margin, right + margin, bottom + margin), picture.Rect);
    }
}
