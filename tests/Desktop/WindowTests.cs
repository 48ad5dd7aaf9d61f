using System.Diagnostics;
using System.Runtime.InteropServices;
using SkiaSharp;
using vendrel.links;

namespace Dunmere.Desktop.Tests;

public sealed class WindowTests : IClassFixture<VirtualDisplay>, IDisposable
{
    private readonly List<LogLine> _lines = [];
    private readonly VirtualDisplay _display;

    public WindowTests(VirtualDisplay display)
    {
        _display = display;
        GameLoop.Reset();
        Log.Written += _lines.Add;
    }

    public void Dispose() => GameLoop.Reset();

    [Fact]
    public void The_game_is_drawn_in_a_real_window_at_each_of_its_sizes()
    {
        VillageScene.Define();
        Scenes.Load(VillageScene.Name);
        using var window = new WindowHost("Test", 960, 540);
        Assert.Empty(_lines);

        Frames(window, 4);
        AssertLooksLikeHeadless(window, "window");

        window.Resize(800, 600);
        Frames(window, 10);
        Assert.Equal((800, 600), (Screen.Width, Screen.Height));
        AssertLooksLikeHeadless(window, "window after a resize");
    }

    [Fact]
    public void Without_OpenGL_a_smaller_picture_fills_the_window()
    {
        VillageScene.Define();
        Scenes.Load(VillageScene.Name);
        using var window = new WindowHost("Test", 1600, 900, gpu: false);
        Frames(window, 3);
        Assert.Equal(LogLevel.Warning, Assert.Single(_lines).Level);
        Assert.Equal((960, 540), (Screen.Width, Screen.Height));
        AssertLooksLikeHeadless(window, "window without OpenGL");
    }

    [Fact]
    public void A_link_opens_in_the_players_browser()
    {
        // The system's way of opening addresses, replaced by one that writes them down.
        var folder = Directory.CreateTempSubdirectory().FullName;
        var (opener, seen) = (Path.Combine(folder, "xdg-open"), Path.Combine(folder, "seen"));
        File.WriteAllText(opener, $"#!/bin/sh\necho \"$1\" > '{seen}.new' && mv '{seen}.new' '{seen}'\n");
        Process.Start("chmod", ["+x", opener]).WaitForExit();
        var path = Environment.GetEnvironmentVariable("PATH");
        SetNative("PATH", $"{folder}:{path}", 1);
        try
        {
            using var window = new WindowHost("Test", 480, 270);
            Assert.True(new DeviceLinkOpener().Open("https://example.com/privacy?from=game"));
            Assert.True(SpinWait.SpinUntil(() => File.Exists(seen), TimeSpan.FromSeconds(20)));
            Assert.Equal("https://example.com/privacy?from=game", File.ReadAllText(seen).Trim());
        }
        finally
        {
            SetNative("PATH", path!, 1);
            Directory.Delete(folder, recursive: true);
        }
    }

    // .NET changes only its own copy of the environment, which other libraries don't see.
    [DllImport("libc", EntryPoint = "setenv")]
    private static extern int SetNative(string name, string value, int overwrite);

    [Fact]
    public void The_program_says_in_a_sentence_that_it_can_not_save()
    {
        var (code, text) = Run("--data", "/dev/null/data");
        Assert.Equal(1, code);
        Assert.Equal("The game can't save in '/dev/null/data'. Please make this folder writable, or choose another one: --data <folder>.", text.Trim());
    }

    private static void Frames(WindowHost window, int count)
    {
        for (var i = 0; i < count; i++) window.RunFrame();
    }

    /// <summary>The window's picture is the one that the same game draws without a window, but for single pixels.</summary>
    private static void AssertLooksLikeHeadless(WindowHost window, string name)
    {
        using var seen = SKBitmap.FromImage(window.Snapshot());
        if (Environment.GetEnvironmentVariable("PICTURES") is { Length: > 0 } folder)
            using (var file = File.Create(Path.Combine(folder, name + ".png"))) seen.Encode(file, SKEncodedImageFormat.Png, 90);

        Assert.Equal((Screen.Width, Screen.Height), (seen.Width, seen.Height));
        using var surface = SKSurface.Create(new SKImageInfo(seen.Width, seen.Height));
        WorldPicture.DrawFrame(surface.Canvas);
        using var expected = SKBitmap.FromImage(surface.Snapshot());
        double difference = 0;
        var count = 0;
        for (var y = 0; y < seen.Height; y += 7)
            for (var x = 0; x < seen.Width; x += 7, count++)
            {
                var (a, b) = (seen.GetPixel(x, y), expected.GetPixel(x, y));
                difference += Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue);
            }
        Assert.InRange(difference / count / 3, 0, 3);
    }

    private (int Code, string Text) Run(params string[] arguments)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(DataFolder).Assembly.Location, .. arguments]) { RedirectStandardError = true, RedirectStandardOutput = true };
        if (_display.Name is { } name) start.Environment["DISPLAY"] = name;
        using var program = Process.Start(start)!;
        var text = program.StandardError.ReadToEnd();
        program.WaitForExit();
        return (program.ExitCode, text);
    }
}
