/*
 * Checks how SVG files and drawings made in code become pictures. Tests of the file reader write a
 * small SVG into a temporary asset root, ask ArtLibrary for it by name, or by "file#group", and
 * look at single pixels or at the log. The others build an Art from a drawing callback, or test
 * the sheet that pictures are packed into. ArtLibrary.Get answers a broken file with a mark and a
 * logged error instead of an exception, so an empty log is part of the proof.
 */
using SkiaSharp;

namespace Engine.Tests;

public sealed class ArtTests : EngineTest
{
    /// <summary>
    /// With a single stop, the gradient is plain red wherever it is used, so an exact pixel can be
    /// asserted.
    /// </summary>
    private const string Gradient = "<linearGradient id='g'><stop offset='0' stop-color='red'/></linearGradient>";

    [Theory]
    [InlineData("<svg viewBox='0 0 10 10'>\n<path d='M0 0L9 9z'></svg>", "(2,")]
    [InlineData("<svg viewBox='0 0 10 10'>\n\n<path d='M0 0 Lx'/></svg>", "(3,7): path, d: ")]
    [InlineData("<svg viewBox='0 0 10 10'>\n<path fill='url(#h)' d='M0 0L9 9z'/></svg>", "(2,7): path, fill: There is no 'h'.")]
    [InlineData("<svg class='forms' viewBox='0 0 10 10'>\n<path class='form' fill='reddish' d='M0 0L9 9z'/></svg>",
        "(2,20): path, fill: 'reddish' is no colour.")]
    [InlineData("<svg class='forms' viewBox='0 0 10 10'>\n<g transform='turn(4)'/></svg>", "(2,4): g, transform: 'turn(4)' can't be read.")]
    [InlineData("<svg class='forms' viewBox='0 0 10 10'>\n<path class='form' data-rim=' ' d='M0 0L9 9z'/></svg>",
        "(2,20): path, data-rim: A number is needed.")]
    [InlineData("<svg class='forms' viewBox='0 0 10 10'>\n<path class='form' data-rim='NaN' d='M0 0L9 9z'/></svg>",
        "(2,20): path, data-rim: 'NaN' is no number.")]
    [InlineData("<svg xmlns='http://www.w3.org/2000/svgs' viewBox='0 0 10 10'><path d='M0 0L9 9z'/></svg>",
        "(1,2): svg: The namespace has")]
    [InlineData("<svg><path d='M0 0L9 9z'/></svg>", "viewBox")]
    [InlineData(null, "There is no such file.")]
    public void A_broken_drawing_is_told_once_with_its_place_and_shown_as_a_mark(string? text, string told)
    {
        var folder = Directory.CreateTempSubdirectory();
        Directory.CreateDirectory(Path.Combine(folder.FullName, "art"));
        if (text is not null) File.WriteAllText(Path.Combine(folder.FullName, "art", "thing.svg"), text);
        AssetFiles.Root = folder.FullName;

        Assert.Same(ArtLibrary.Missing, ArtLibrary.Get("thing"));
        // The second request gives the same mark without a second line in the log.
        Assert.Same(ArtLibrary.Missing, ArtLibrary.Get("thing"));

        var line = Assert.Single(Lines);
        Assert.Equal(LogLevel.Error, line.Level);
        Assert.Contains("assets/art/thing.svg", line.Message);
        Assert.Contains(told, line.Message);
        folder.Delete(recursive: true);
    }

    [Fact]
    public void A_large_drawing_has_no_seams_and_keeps_what_its_parts_paint_beyond_their_bounds()
    {
        var veil = SKColors.Red.WithAlpha(128);
        // The part says it is 600 high but paints down to 1000, and those last 400 rows must not
        // be cut off.
        var part = Art.Draw(1000, 600, c => c.Fill(Shape.Rectangle(0, 0, 1000, 1000), veil));
        using var picture = new SKBitmap(1000, 1000);
        using var canvas = new SKCanvas(picture);
        canvas.Clear();

        Art.Draw(1000, 1000, c => part.Show(c)).Show(canvas);

        // A half transparent colour gives seams away: where two pieces overlapped, alpha would
        // rise from 128 to about 192, and a gap would leave it lower. One single colour down the
        // whole column rules out both.
        Assert.Equal([veil], Enumerable.Range(0, 1000).Select(row => picture.GetPixel(500, row)).Distinct());
    }

    [Fact]
    public void A_release_lets_go_of_unused_drawings_and_keeps_the_others_the_same()
    {
        var used = ArtLibrary.Get("icons/hero");
        // The drawing is fetched in a function of its own, so no variable of this test keeps it
        // alive; "used" does that for the other one.
        var unused = Unused();

        // The library has to let go first; only then can the collector take the drawing.
        Housekeeping.Release();
        GC.Collect();

        Assert.False(unused.IsAlive);
        Assert.Same(used, ArtLibrary.Get("icons/hero"));

        // Nothing else in these tests shows it.
        static WeakReference Unused() => new(ArtLibrary.Get("forge/spark"));
    }

    [Fact]
    public void A_group_of_a_file_is_cut_to_what_it_covers_and_keeps_its_place()
    {
        var folder = Directory.CreateTempSubdirectory();
        Directory.CreateDirectory(Path.Combine(folder.FullName, "art"));
        File.WriteAllText(Path.Combine(folder.FullName, "art", "rig.svg"),
            $"<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 200 200'><defs>{Gradient}</defs><g id='body'><rect width='200' "
                + $"height='200'/></g>"
            + "<g id='eye' display='none'><rect x='120' y='40' width='20' height='20' fill='url(#g)'/></g></svg>");
        AssetFiles.Root = folder.FullName;

        using var bitmap = new SKBitmap(200, 200);
        using var canvas = new SKCanvas(bitmap);
        // The group is drawn although the file hides it with display='none', since it is asked for
        // by name.
        var eye = ArtLibrary.Get("rig#eye");
        eye.Show(canvas);

        Assert.None(Lines);
        // The eye is 20 wide in a drawing of 200, so a width under 40 shows that it was cut to its
        // own bounds.
        Assert.True(eye.Size.Width < 40);
        Assert.Equal(SKColors.Red, bitmap.GetPixel(130, 50));
        // This point lies on the body but beside the eye, so it stays empty if only the eye is
        // drawn.
        Assert.Equal(0, bitmap.GetPixel(100, 50).Alpha);
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Plain_shapes_of_the_class_form_are_lit_and_outlined_also_where_they_are_used_again()
    {
        var folder = Directory.CreateTempSubdirectory();
        Directory.CreateDirectory(Path.Combine(folder.FullName, "art"));
        File.WriteAllText(Path.Combine(folder.FullName, "art", "shield.svg"), """
            <svg xmlns='http://www.w3.org/2000/svg' class='forms' viewBox='0 0 200 200'>
            <defs><g class='form' id='plate'><path fill='#FF0000' d='M50 50H150V150H50z'/>
            <circle cx='150' cy='100' r='20' fill='#0000FF'/></g></defs>
            <g id='icon' display='none' data-box='0 0 100 100' data-outline='10'><use href='#plate' transform='scale(.5)'/></g>
            </svg>
            """);
        AssetFiles.Root = folder.FullName;

        using var bitmap = new SKBitmap(100, 100);
        using var canvas = new SKCanvas(bitmap);
        ArtLibrary.Get("shield#icon").Show(canvas);

        Assert.None(Lines);
        // At half scale the plate covers 25 to 75 both ways. Both points lie on it and outside the
        // circle, so only the light makes them differ.
        var (lit, shade) = (bitmap.GetPixel(35, 60), bitmap.GetPixel(60, 71));
        Assert.True(lit.Red > shade.Red + 40 && lit.Red > 240);
        Assert.Equal(Palette.Hex(0x0000FF), bitmap.GetPixel(70, 50));
        // What lies on a form ends at its outline, which is as wide as the group wants it.
        Assert.Equal(Palette.Ink, bitmap.GetPixel(80, 50));
        // The circle reaches x = 85, so without the cut at the plate's outline this pixel would be
        // blue.
        Assert.Equal(0, bitmap.GetPixel(84, 50).Alpha);
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Every_drawing_of_the_game_can_be_read()
    {
        // The slice takes off "art/" and ".svg", so "art/icons/hero.svg" is asked for as
        // "icons/hero".
        foreach (var file in AssetFiles.List("art", "*.svg")) ArtLibrary.Get(file[4..^4]);
        Assert.None(Lines);
    }

    [Fact]
    public void A_drawing_is_rasterised_once_and_shown_without_garbage()
    {
        using var surface = SKSurface.Create(new SKImageInfo(100, 100));
        var canvas = surface.Canvas;
        var drawn = 0;
        var art = Art.Draw(50, 50, c =>
        {
            drawn++;
            c.Fill(Shape.Ellipse(25, 25, 20), SKColors.Green);
        });
        // The first showing rasterises the drawing and may allocate, so it happens before the
        // count begins.
        art.Show(canvas);
        // The count is for this thread alone, so work on other threads can't disturb it.
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 1000; i++) art.Show(canvas, i % 50, 0);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(1, drawn);
    }

    [Fact]
    public void Pictures_of_mixed_sizes_fill_a_sheet_well_and_never_lie_on_each_other()
    {
        // The fixed seed gives the same sizes in each run, so the share filled at the end doesn't
        // vary by chance.
        var (space, random, places) = (new SheetSpace(1024), new Random(1), new List<SKRectI>());
        for (var i = 0; i < 200; i++)
            if (space.Take(random.Next(10, 250), random.Next(10, 250)) is { } place)
            {
                Assert.True(SKRectI.Create(1024, 1024).Contains(place));
                Assert.DoesNotContain(places, place.IntersectsWith);
                places.Add(place);
            }
        Assert.InRange(places.Sum(place => place.Width * place.Height) / (1024f * 1024), 0.65f, 1);
    }
}
