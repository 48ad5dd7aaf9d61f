using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Finds the pixels of a picture that show something. An empty one takes as long to draw as any other.</summary>
public static class Coverage
{
    private const int BandHeight = 32, SolidHeight = 12, LeastArea = 160 * 160;
    private const uint Opaque = 0xFF000000;

    /// <summary>Each patch is one more thing to draw, so together they have to be clearly smaller than the whole.</summary>
    private const float GreatestShare = 0.85f;

    /// <summary>The box round all that shows, with a margin of empty pixels as far as the picture has them.</summary>
    public static SKRectI Box(SKPixmap picture, int margin) =>
        Box(picture, 0, picture.Height, margin) is { IsEmpty: false } box ? box : SKRectI.Create(1, 1);

    /// <summary>Bands that hold all that shows, and the pixels beside it, into which it is smoothed. None when they save little.</summary>
    public static SKRectI[]? Patches(SKPixmap picture)
    {
        if (picture.Width * picture.Height < LeastArea) return null;
        var patches = new List<SKRectI>();
        for (var top = 0; top < picture.Height; top += BandHeight)
        {
            var bottom = Math.Min(top + BandHeight, picture.Height);
            var box = Box(picture, Math.Max(top - 1, 0), Math.Min(bottom + 1, picture.Height), 1);
            if (box.IsEmpty) continue;
            if (patches is [.., var last] && (last.Left, last.Right, last.Bottom) == (box.Left, box.Right, top))
                patches[^1] = last with { Bottom = bottom };
            else patches.Add(box with { Top = top, Bottom = bottom });
        }
        return patches.Sum(patch => patch.Width * patch.Height) < GreatestShare * picture.Width * picture.Height ? [.. patches] : null;
    }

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
