/*
 * Checks the two readings of a picture's alpha: Patches must hold all that shows, and Solids may
 * hold only what is fully opaque. Both tests change single pixels of a plain bitmap and look for
 * them in the rectangles returned.
 */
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

        // The pixel at (40, 63) needs rows 62 to 64, each pixel in one patch alone; at the corners
        // the range is clamped to the picture.
        foreach (var at in shown)
            for (var y = Math.Max(at.Y - 1, 0); y <= Math.Min(at.Y + 1, 199); y++)
                for (var x = Math.Max(at.X - 1, 0); x <= Math.Min(at.X + 1, 299); x++)
                    Assert.Single(patches, patch => patch.Contains(x, y));
    }

    [Fact]
    public void Solids_keep_a_pixel_away_from_all_that_shines_through()
    {
        using var picture = new SKBitmap(301, 200);
        picture.Erase(SKColors.Black);
        SKPointI[] thin = [new(40, 12), new(120, 13), new(299, 100), new(150, 199)];
        foreach (var at in thin) picture.SetPixel(at.X, at.Y, SKColors.Black.WithAlpha(254));
        using var pixels = picture.PeekPixels();

        var solids = Coverage.Solids(pixels);

        foreach (var at in thin) Assert.DoesNotContain(solids, solid => SKRectI.Inflate(solid, 1, 1).Contains(at));
        // At least 95 percent must be found, and at most 299 by 198, the picture without a rim one
        // pixel wide.
        Assert.InRange(solids.Sum(solid => solid.Width * solid.Height), 0.95 * 301 * 200, 299 * 198);
    }
}
