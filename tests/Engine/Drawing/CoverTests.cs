/*
 * Checks that a Cover cuts out of a picture what solid rectangles hide. Clear sets the canvas
 * size, Add takes the solids and Uncovered then fills the list of pieces, which the random test
 * samples by pixel and the other compares exactly.
 */
using SkiaSharp;

namespace Engine.Tests;

public sealed class CoverTests
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(333, 555)]
    [InlineData(100, 60)]
    public void Each_pixel_that_is_not_hidden_is_left_in_exactly_one_piece(int width, int height)
    {
        var random = new Random(width);
        var (cover, pieces) = (new Cover(), new List<SKRect>());
        for (var round = 0; round < 40; round++)
        {
            SKRect[] solids = [Anywhere(), Anywhere(), Anywhere()];
            var picture = Anywhere();
            cover.Clear(new SKSizeI(width, height));
            Array.ForEach(solids, cover.Add);
            pieces.Clear();

            cover.Uncovered(picture, pieces);

            for (var i = 0; i < 2000; i++)
            {
                var pixel = new SKPoint(random.Next(width) + 0.5f, random.Next(height) + 0.5f);
                var drawn = pieces.Count(piece => piece.Contains(pixel));
                // Two pieces may never share a pixel, but a hidden pixel may still be drawn once:
                // hiding less than possible is allowed, losing a visible pixel is not.
                if (!picture.Contains(pixel)) Assert.Equal(0, drawn);
                else Assert.InRange(drawn, solids.Any(solid => solid.Contains(pixel)) ? 0 : 1, 1);
            }
        }

        SKRect Anywhere() => new SKRect(Beyond(width), Beyond(height), Beyond(width), Beyond(height)).Standardized;
        // Runs from -0.2 to 1.2 lengths, for 1280 from -256 to 1536, so edges also fall outside
        // the canvas.
        float Beyond(int length) => (random.NextSingle() * 1.4f - 0.2f) * length;
    }

    [Fact]
    public void What_several_solids_hide_together_is_left_out()
    {
        var (cover, pieces) = (new Cover(), new List<SKRect>());
        cover.Clear(new SKSizeI(1280, 720));
        // The seam at 431.3 cuts through a pixel row, which only both solids together hide.
        cover.Add(new SKRect(-50, 240, 700, 431.3f));
        cover.Add(new SKRect(-50, 431.3f, 700, 900));
        cover.Add(new SKRect(650, 240, 1400, 900));

        cover.Uncovered(SKRect.Create(1280, 720), pieces);

        Assert.Equal([SKRect.Create(1280, 240)], pieces);
    }
}
