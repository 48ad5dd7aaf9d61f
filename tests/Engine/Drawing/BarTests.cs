/*
 * Draws a bar 400 wide and 40 high at several shares and reads one row of pixels through its
 * middle.
 */
using SkiaSharp;

namespace Engine.Tests;

public sealed class BarTests : EngineTest
{
    /// <summary>
    /// 0.05 makes a filling 20 wide, less than the bar's height, and 0.97 ends just 12 before the
    /// right end.
    /// </summary>
    [Theory]
    [InlineData(0.05f)]
    [InlineData(0.11f)]
    [InlineData(0.5f)]
    [InlineData(0.94f)]
    [InlineData(0.97f)]
    [InlineData(1)]
    public void A_bar_is_filled_without_a_gap_from_its_left_end_to_its_share(float share)
    {
        using var picture = new SKBitmap(500, 60);
        using var canvas = new SKCanvas(picture);

        Kit.Bar(canvas, SKRect.Create(50, 10, 400, 40), share, SKColors.Lime);

        var filled = Enumerable.Range(0, 500).Where(x => picture.GetPixel(x, 30).Green > 200).ToArray();
        Assert.InRange(filled[0], 50, 51);
        // For a share of 0.5 the end is due at 50 + 200 = 250, and 247 to 251 will do.
        Assert.InRange(filled[^1], 47 + 400 * share, 51 + 400 * share);
        // The count equals the distance from first to last only if no pixel between them is
        // missing.
        Assert.Equal(filled[^1] - filled[0] + 1, filled.Length);
    }
}
