/*
 * Checks where widgets end up once a canvas is laid out, and whether a canvas is drawn when a
 * higher one hides it. A test builds widgets, hands them to Open, changes the screen or a widget,
 * and then compares Rect or a pixel, running Frames first where the change needs a frame to
 * arrive. Rect is measured within the parent, in canvas units rather than in pixels of the window.
 */
using SkiaSharp;

namespace Engine.Tests;

public sealed class LayoutTests : EngineTest
{
    /// <summary>
    /// The canvas is 1080 units high in each case, so widths scale by 1080 / height: 800 * 1080 /
    /// 600 = 1440. A notch is taken off first: (1200 - 50) * 1080 / 540 = 2300.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 0, 1920)]
    [InlineData(800, 600, 0, 1440)]
    [InlineData(1200, 540, 50, 2300)]
    public void A_corner_holds_at_every_size_of_the_window_and_clear_of_a_notch(int width, int height, int notch, float right)
    {
        var corner = new Widget { Anchor = Anchor.BottomRight, Width = 100, Height = 50, Margin = 20 };
        Open(new Canvas { Children = { corner } });
        Screen.Report(width, height, safeArea: new SKRectI(0, 0, width - notch, height));
        Frames(1);
        Assert.Equal(right - 20, corner.Rect.Right, 2);
        Assert.Equal(1060, corner.Rect.Bottom, 2);
    }

    [Theory]
    [InlineData(1, 0, false)]
    [InlineData(0.5f, 0, true)]
    [InlineData(1, 50, true)]
    public void What_lies_under_an_opaque_canvas_is_drawn_only_where_it_could_be_seen(float opacity, int notch, bool isDrawn)
    {
        var red = new Image { Anchor = Anchor.Stretch, Colour = SKColors.Red };
        // The upper canvas has no children and paints nothing, so red shows whenever the lower
        // canvas is drawn at all.
        Open(new Canvas { Children = { red } }, new Canvas { IsOpaque = true, Opacity = opacity });
        Screen.Report(320, 180, safeArea: new SKRectI(0, 0, 320 - notch, 180));
        using var picture = new SKBitmap(320, 180);
        using var canvas = new SKCanvas(picture);
        WorldPicture.DrawFrame(canvas);
        Assert.Equal(isDrawn, picture.GetPixel(100, 90) == SKColors.Red);
    }

    [Fact]
    public void Rows_and_grids_close_up_at_once_when_asked()
    {
        Widget first = Box(), grows = Box(), last = Box();
        grows.Grow = 1;
        var grid = new Grid { Columns = 2, Gap = 10, CellSize = new(100, 50), Children = { Box(), Box(), Box() } };
        Open(new Canvas
        {
            Children =
            {
                new Row { Anchor = Anchor.Center, Width = 500, Gap = 10, Children = { first, grows, last } },
                grid,
            },
        });
        // The growing box gets what the others leave: 500 - 2 * 100 - 2 * 10 = 280, from 110 to
        // 390. The third grid cell begins the second line, at 50 + 10 = 60.
        Assert.Equal((110, 390, 400), (grows.Rect.Left, grows.Rect.Right, last.Rect.Left));
        Assert.Equal(new SKPoint(0, 60), ((Widget)grid.Children[2]).Rect.Location);

        first.Active = grid.Children[0].Active = false;
        // No frame runs after the switch, and the row must have closed up too although the call is
        // made on the grid. An inactive child gives up its gap as well as its width.
        grid.LayoutNow();
        Assert.Equal((0, 390), (grows.Rect.Left, grows.Rect.Right));
        Assert.Equal(new SKPoint(110, 0), ((Widget)grid.Children[2]).Rect.Location);
    }

    [Fact]
    public void Who_hears_of_a_new_size_may_change_it_again()
    {
        var square = Box();
        Open(new Canvas { Children = { square } });
        // Added after Open, so the first layout is not recorded. The handler sees 200x50 and sets
        // the height to 200, which calls it again with 200x200; setting the same height then ends
        // the chain.
        square.RectChanged += () =>
        {
            Seen.Add($"{square.RectSize.Width}x{square.RectSize.Height}");
            square.Height = square.RectSize.Width;
        };
        square.Width = 200;
        Frames(1);
        Assert.Equal(["200x50", "200x200"], Seen);
    }

    [Fact]
    public void A_list_brings_a_row_into_its_middle()
    {
        var rows = new Column { Gap = 0, Children = { Enumerable.Range(0, 40).Select(_ => Box()) } };
        var list = new Scroll { Width = 200, Height = 300, Anchor = Anchor.Center, Content = rows };
        Open(new Canvas { Children = { list } });
        var row = (Widget)rows.Children[20];
        Assert.False(list.Shows(row));

        list.Center(row);
        Frames(1);
        Assert.Equal(list.Middle.Y, row.Middle.Y, 1);
        Assert.True(list.Shows(row));
    }

    private static Widget Box() => new() { Anchor = Anchor.Center, Width = 100, Height = 50 };
}
