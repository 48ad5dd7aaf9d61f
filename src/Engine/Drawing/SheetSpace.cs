using SkiaSharp;

namespace Engine;

/// <summary>The free room on a square sheet. It fills from the top: each piece goes as far up as it fits.</summary>
public sealed class SheetSpace(int size)
{
    /// <summary>Room is given out in columns of so many pixels.</summary>
    private const int Column = 8;

    private readonly int[] _filled = new int[size / Column];

    /// <summary>The place for one more piece, or none when the sheet has no room for it.</summary>
    public SKRectI? Take(int width, int height)
    {
        var columns = (width + Column - 1) / Column;
        var (first, top) = (0, size);
        for (var i = 0; i + columns <= _filled.Length; i++)
        {
            var lowest = 0;
            foreach (var filled in _filled.AsSpan(i, columns)) lowest = Math.Max(lowest, filled);
            if (lowest < top) (first, top) = (i, lowest);
        }
        if (top + height > size) return null;
        _filled.AsSpan(first, columns).Fill(top + height);
        return SKRectI.Create(first * Column, top, width, height);
    }
}
