using System.Diagnostics;
using Dunmere.Desktop;

namespace Dunmere.Benchmarks;

/// <summary>From the start of the program to a hub that can be used, when it has been played before.</summary>
internal sealed class Startup : Measure
{
    /// <summary>With this argument the benchmark is the game itself, until its hub can be used.</summary>
    public const string Argument = "--start-the-game";

    public override IEnumerable<Figure> Run()
    {
        var data = Directory.CreateTempSubdirectory();
        // The first start ends here before its music is rendered, as a player's doesn't.
        RealGame.CopySounds(data.FullName);
        Start(data.FullName);
        var seconds = Start(data.FullName);
        data.Delete(recursive: true);
        yield return new("Second start to the hub", seconds, 2.5, "s");
    }

    private static double Start(string data)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, [Argument, DataFolder.Option, data]) { RedirectStandardOutput = true };
        using var game = Process.Start(start)!;
        var since = Stopwatch.GetTimestamp();
        while (game.StandardOutput.ReadLine() is { } line)
            if (line == Argument) break;
        var seconds = Stopwatch.GetElapsedTime(since).TotalSeconds;
        game.WaitForExit();
        return game.ExitCode == 0 ? seconds : throw new InvalidOperationException("The game doesn't start.");
    }

    public static void Play(string[] arguments)
    {
        Log.Threshold = LogLevel.Error;
        using var data = DataFolder.Open(arguments);
        using var window = GameWindow.Open(data.Location);
        Journey.Newcomer();
        while (!MenuManager.IsFirstInteractiveReady) window.RunFrame();
        Console.WriteLine(Argument);
        AppState.Quit();
    }
}
