using SkiaSharp;

namespace Engine;

/// <summary>
/// Runs the same game without a window: frames are stepped by hand, all clocks move with them, and the picture can be
/// looked at whenever it is wanted. Frames that nobody looks at aren't drawn.
/// </summary>
public sealed class HeadlessHost : IDisposable
{
    private SKSurface? _surface;

    public HeadlessHost(int width = 1280, int height = 720, DateTime? utcNow = null)
    {
        Time = new ManualClock(utcNow ?? new DateTime(2026, 1, 5, 12, 0, 0));
        Clock.Wall = Time;
        Resize(width, height);
    }

    /// <summary>The wall clock, which can be moved apart from the frames.</summary>
    public ManualClock Time { get; }

    /// <summary>Length of a frame. The default is one physics step.</summary>
    public double FrameSeconds { get; set; } = Clock.BasePhysicsStep;

    /// <summary>Answers the next draws of chance in this order; a draw beyond them is an error.</summary>
    public ScriptedChance Script(params double[] answers)
    {
        var chance = new ScriptedChance(answers);
        Chance.Source = chance;
        return chance;
    }

    public HeadlessHost Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            Time.Advance(TimeSpan.FromSeconds(FrameSeconds));
            GameLoop.Step(FrameSeconds);
        }
        return this;
    }

    /// <summary>Steps as many frames as fill the time.</summary>
    public HeadlessHost Wait(double seconds) => Step((int)Math.Ceiling(seconds / FrameSeconds - 0.001));

    /// <summary>Steps until the condition holds. Fails when it doesn't within so many seconds of the game's real time.</summary>
    public HeadlessHost Until(Func<bool> condition, double limit = 30, string? what = null)
    {
        var end = Clock.RealTime + limit;
        while (!condition())
        {
            if (Clock.RealTime > end) throw new TimeoutException($"{what ?? "The condition"} didn't come true within {limit} seconds.");
            Step();
        }
        return this;
    }

    /// <summary>Presses a widget as a player would, once he has seen it, and steps the frame in which that counts.</summary>
    public HeadlessHost Tap(string name)
    {
        while (Interface.NeedsALook(name)) Step();
        Interface.Tap(name);
        return Step();
    }

    public void Resize(int width, int height)
    {
        _surface?.Dispose();
        _surface = null;
        Screen.Report(width, height);
    }

    /// <summary>Draws the picture as the player would see it now.</summary>
    public SKImage Look()
    {
        _surface ??= SKSurface.Create(new SKImageInfo(Screen.Width, Screen.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        WorldPicture.DrawFrame(_surface.Canvas);
        return _surface.Snapshot();
    }

    /// <summary>
    /// Saves the picture. A bare name goes to the folder that the variable PICTURES names, and nowhere without it: tests
    /// call this on each screen that they visit, and it costs nothing until somebody wants to look.
    /// </summary>
    public HeadlessHost Picture(string path)
    {
        if (!Path.IsPathRooted(path))
        {
            if (Environment.GetEnvironmentVariable("PICTURES") is not { Length: > 0 } folder) return this;
            path = Path.Combine(folder, path);
        }
        if (!Path.HasExtension(path)) path += ".png";
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var image = Look();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        using var file = File.Create(path);
        data.SaveTo(file);
        return this;
    }

    public void Dispose() => _surface?.Dispose();
}
