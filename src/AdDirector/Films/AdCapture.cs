using System.Text.RegularExpressions;
using SkiaSharp;

namespace AdDirector;

/// <summary>Takes a run down without a window, at a fixed pace: numbered pictures, the evidence and the timeline.</summary>
public static partial class AdCapture
{
    public const int FramesPerSecond = 30;

    /// <summary>The size of the picture must be reported before any stage is built.</summary>
    public static HeadlessHost OpenHost(AdLayoutFormat format)
    {
        var (width, height) = AdScreen.SizeOf(format);
        // The first figure blinks when the clock starts, and the first picture is the one that a video is shown with.
        return new HeadlessHost(width, height) { FrameSeconds = 1.0 / FramesPerSecond }.Wait(0.2);
    }

    /// <summary>The names that a capture writes. Whatever else lies in its folder is somebody's.</summary>
    [GeneratedRegex(@"^(frame-\d{5,}\.jpg|evidence\.(txt|json)|timeline\.json)$")]
    private static partial Regex Own();

    /// <param name="every">Only one of so many frames becomes a picture.</param>
    /// <returns>Whether the run has passed.</returns>
    public static bool Run(HeadlessHost host, AdShoot shoot, string folder, int every, out string verdict)
    {
        Directory.CreateDirectory(folder);
        // An encoder would go on into the pictures that a longer run has left, and a reader would believe its evidence.
        foreach (var old in Directory.GetFiles(folder))
            if (Own().IsMatch(Path.GetFileName(old))) File.Delete(old);
        // The first picture is the one that the first stage arrives in.
        host.Until(() => shoot.HasBegun);
        for (var frame = 0; !shoot.IsOver; frame++, host.Step())
        {
            // The film ends on the last stage, and not on what is left when that has gone.
            if (frame % every != 0 || shoot.HasShownAll) continue;
            using var picture = host.Look();
            using var data = picture.Encode(SKEncodedImageFormat.Jpeg, 95);
            File.WriteAllBytes(Path.Combine(folder, $"frame-{frame / every:00000}.jpg"), data.AsSpan());
        }
        var isValid = shoot.Validate(out var evidence, out verdict);
        File.WriteAllText(Path.Combine(folder, shoot.Director is null ? "evidence.txt" : "evidence.json"), evidence);
        File.WriteAllText(Path.Combine(folder, "timeline.json"), Json.Write(shoot.Timeline, indented: true));
        return isValid;
    }
}
