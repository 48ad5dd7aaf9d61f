/*
 * Draws the hero icon at six sizes and compares the largest with the icon file that is shipped. On
 * request the same drawings are written as a new icon file, so the file can be renewed from here
 * when the art changes.
 */
using SkiaSharp;

namespace Dunmere.Desktop.Tests;

/// <summary>Where PICTURES names a folder, the icon is left there as it should be.</summary>
public sealed class ProgramIconTests : EngineTest
{
    [Fact]
    public void The_program_file_has_the_same_icon_as_the_window()
    {
        // The largest comes last, because the comparison below takes the last one.
        var pictures = new[] { 16, 24, 32, 48, 64, 256 }.Select(Draw).ToList();
        if (Environment.GetEnvironmentVariable("PICTURES") is { Length: > 0 } folder)
            Write(Path.Combine(folder, "Dunmere.ico"), pictures);

        using var shipped = SKBitmap.Decode(AssetFiles.PathOf("../src/Desktop/Dunmere.ico"));
        using var expected = SKBitmap.FromImage(pictures[^1]);
        Assert.Equal((expected.Width, expected.Height), (shipped.Width, shipped.Height));
        // Red and alpha stand for the whole pixel. The average may be off by 3, so small
        // differences in drawing pass.
        var differences = shipped.Pixels.Zip(expected.Pixels, (a, b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Alpha - b.Alpha));
        Assert.InRange(differences.Average(), 0, 3);
    }

    private static SKImage Draw(int size)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size, size));
        // At 256 the edge is 15 and leaves 226 for the picture; at 16 it is 1 and leaves 14.
        var edge = MathF.Round(size * 0.06f);
        ArtLibrary.Get("icons/hero").Show(surface.Canvas, SKRect.Create(edge, edge, size - 2 * edge, size - 2 * edge));
        return surface.Snapshot();
    }

    /// <summary>A list of places, and then the pictures themselves.</summary>
    private static void Write(string path, List<SKImage> pictures)
    {
        var files = pictures.ConvertAll(picture => picture.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        using var file = new BinaryWriter(File.Create(path));
        foreach (var number in new[] { 0, 1, pictures.Count }) file.Write((short)number);
        // The pictures begin behind a head of 6 bytes and 16 bytes for each entry: with six of
        // them at 102. The loop then moves on by the length of each file.
        var at = 6 + 16 * pictures.Count;
        for (var i = 0; i < pictures.Count; at += files[i++].Length)
        {
            // A side of 256 is written as 0.
            file.Write([(byte)pictures[i].Width, (byte)pictures[i].Height, 0, 0, 1, 0, 32, 0]);
            file.Write(files[i].Length);
            file.Write(at);
        }
        // In the order of the entries, or their offsets would point to the wrong pictures.
        files.ForEach(file.Write);
    }
}
