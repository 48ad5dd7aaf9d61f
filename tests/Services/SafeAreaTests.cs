/*
 * Checks how a widget's anchors follow the safe area of the screen. Screen.Report sets the size
 * and the area, and Show opens a canvas with one widget that carries the adjuster. An area
 * reported before Show counts from the start, while a later one is taken up by a refresh.
 */
using SkiaSharp;
using vendrel.ui;

namespace Services.Tests;

public sealed class SafeAreaTests : EngineTest
{
    private static Widget Show(SafeAreaAdjuster adjuster)
    {
        var widget = new Widget { Components = { adjuster } };
        Open(new Canvas { KeepsSafeArea = false, Children = { widget } });
        return widget;
    }

    [Fact]
    public void A_widget_keeps_clear_of_the_notch_on_the_sides_that_it_cares_for()
    {
        Screen.Report(2400, 1080, safeArea: new SKRectI(96, 0, 2328, 1080));
        var both = Show(new SafeAreaAdjuster());
        // Anchors are shares of the screen's width: 96 / 2400 = 0.04 and 2328 / 2400 = 0.97.
        Assert.Equal((0.04f, 0.97f), (both.Anchor.Left, both.Anchor.Right));
        var upright = Show(new SafeAreaAdjuster { adjustHorizontal = false });
        Assert.Equal((0f, 1f), (upright.Anchor.Left, upright.Anchor.Right));
    }

    [Fact]
    public void Nonsense_leaves_the_widget_where_it_was_and_the_truth_is_taken_later()
    {
        Screen.Report(2400, 1080, safeArea: new SKRectI(96, 0, 2400, 1080));
        var widget = Show(new SafeAreaAdjuster());
        // An area two pixels wide is no real one. The old anchor has to survive it for all 20
        // frames.
        Screen.Report(2400, 1080, safeArea: new SKRectI(0, 0, 2, 1080));
        Frames(20);
        Assert.Equal(0.04f, widget.Anchor.Left);
        Screen.Report(2400, 1080, safeArea: new SKRectI(48, 0, 2400, 1080));
        SafeAreaAdjuster.RefreshAllAfterDelay(widget.Get<SafeAreaAdjuster>(), 0.1f);
        // The delay of 0.1 seconds must not be over after 3 frames but must be after 13. At 60
        // frames a second that would be 0.05 and about 0.22 seconds. Then 48 / 2400 = 0.02 is
        // taken.
        Frames(3);
        Assert.Equal(0.04f, widget.Anchor.Left);
        Frames(10);
        Assert.Equal(0.02f, widget.Anchor.Left);
    }

    /// <summary>
    /// One pixel beyond either edge is let through and three are not. The last area lies inside the
    /// screen but is only two pixels wide.
    /// </summary>
    [Theory]
    [InlineData(-1, 2401, true)]
    [InlineData(-3, 2400, false)]
    [InlineData(0, 2403, false)]
    [InlineData(10, 12, false)]
    public void A_device_may_be_wrong_by_two_pixels(int left, int right, bool valid) =>
        Assert.Equal(valid, SafeAreaAdjuster.IsValidSafeArea(new SKRectI(left, 0, right, 1080), new SKSizeI(2400, 1080)));
}
