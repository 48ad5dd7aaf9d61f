using System.Diagnostics;

namespace Dunmere.Benchmarks;

/// <summary>All tests, as the command "test" runs them.</summary>
internal sealed class TestRun : Measure
{
    public override int Order => 1;

    public override IEnumerable<Figure> Run()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "test")))
            folder = folder.Parent ?? throw new DirectoryNotFoundException("The command 'test' is not above this program.");
        var since = Stopwatch.GetTimestamp();
        using var tests = Process.Start(new ProcessStartInfo(Path.Combine(folder.FullName, "test")) { RedirectStandardOutput = true })!;
        tests.StandardOutput.ReadToEnd();
        tests.WaitForExit();
        yield return new("The whole test run", Stopwatch.GetElapsedTime(since).TotalMinutes, 5, "min");
    }
}
