using SkiaSharp;

namespace Engine.Tests;

public sealed class CoverageTests
{
    [Fact]
    public void Patches_hold_each_pixel_that_shows_and_its_neighbours_exactly_once()
    {
        using var picture = new SKBitmap(300, 200);
        picture.Erase(SKColors.Empty);
        // At the corners, on both sides of a band's border, and as faint as a pixel can be.
        SKPointI[] shown = [new(0, 0), new(299, 199), new(40, 63), new(250, 128), new(120, 140)];
        foreach (var at in shown) picture.SetPixel(at.X, at.Y, SKColors.Black.WithAlpha(1));
        using var pixels = picture.PeekPixels();

        var patches = Coverage.Patches(pixels)!;

        foreach (var at in shown)
            for (var y = Math.Max(at.Y - 1, 0); y <= Math.Min(at.Y + 1, 199); y++)
                for (var x = Math.Max(at.X - 1, 0); x <= Math.Min(at.X + 1, 299); x++)
                    Assert.Single(patches, patch => patch.Contains(x, y));
    }
}
