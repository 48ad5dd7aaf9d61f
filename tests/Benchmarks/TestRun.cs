using System.Diagnostics;

namespace Dunmere.Benchmarks;

/// <summary>All tests, as the command "test" runs them, with the build of what has changed since its last run.</summary>
internal sealed class TestRun : Measure
{
    public override int Order => 2;

    public override IEnumerable<Figure> Run()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "test")))
            folder = folder.Parent ?? throw new DirectoryNotFoundException("The command 'test' is not above this program.");
        var since = Stopwatch.GetTimestamp();
        using var tests = Process.Start(new ProcessStartInfo(Path.Combine(folder.FullName, "test")) { RedirectStandardOutput = true })!;
        var sum = tests.StandardOutput.ReadToEnd().TrimEnd().Split('\n')[^1];
        tests.WaitForExit();
        // A run that broke off is quick, and says nothing of the real one.
        var minutes = tests.ExitCode == 0 ? Stopwatch.GetElapsedTime(since).TotalMinutes : double.NaN;
        yield return new($"The whole test run: {sum}", minutes, 5, "min");
    }
}
