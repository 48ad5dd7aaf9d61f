using System.Diagnostics;
using AdDirector;
using AdDirector.Core;

namespace Dunmere.Benchmarks;

/// <summary>The staged production from its files to its verdict: without pictures, and in a real window.</summary>
internal sealed class StagedFilm : Measure
{
    private const AdLayoutFormat Format = AdLayoutFormat.Portrait9x16;

    public override IEnumerable<Figure> Run()
    {
        yield return new("The production without pictures", SecondsUnseen(), 2, "s");
        GameLoop.Reset();
        Log.Threshold = LogLevel.Error;
        yield return new("The same in a window, drawn at 1080x1920", FramesPerSecond(), 60, "fps", IsLeast: true);
    }

    private static double SecondsUnseen()
    {
        var start = Stopwatch.GetTimestamp();
        using var host = AdCapture.OpenHost(Format);
        Play(Begin(), () => host.Step());
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    private static double FramesPerSecond()
    {
        var shoot = Begin();
        var (width, height) = AdScreen.SizeOf(Format);
        using var window = new WindowHost("Benchmark", 506, 900, waitForScreen: false);
        window.FixPicture(width, height);
        var start = Stopwatch.GetTimestamp();
        return Play(shoot, window.RunFrame) / Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    private static AdShoot Begin() => new(AdFilm.All.First(film => film.PlanFile is not null), Format, AdSequencePlayer.RunMode.Manual);

    /// <returns>How many frames it took. A run that fails would be a short one, and is thrown.</returns>
    private static int Play(AdShoot shoot, Action frame)
    {
        var frames = 0;
        for (; !shoot.IsOver; frames++) frame();
        return shoot.Validate(out _, out var verdict) ? frames : throw new InvalidOperationException(verdict);
    }
}
