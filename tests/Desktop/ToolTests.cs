/*
 * Starts each program under tests/ that the README shows after --project, and demands some output
 * and an empty error stream. The README supplies the cases and ShortForms the arguments that keep
 * each run brief.
 */
using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Dunmere.Desktop.Tests;

public sealed class ToolTests : EngineTest
{
    /// <summary>What each of them does in a moment.</summary>
    private static readonly Dictionary<string, string> ShortForms = new()
    {
        ["tests/Balance"] = "--career 1 {} 1",
        ["tests/Benchmarks"] = "--list",
        ["tests/Sound"] = "coin",
    };

    /// <summary>The game itself has tests of its own.</summary>
    public static TheoryData<string> Named =>
    [
        .. Regex.Matches(File.ReadAllText(AssetFiles.PathOf("../README.md")), @"(?<=--project )tests/\S+").Select(m => m.Value).Distinct(),
    ];

    [Theory]
    [MemberData(nameof(Named))]
    public async Task A_program_that_the_readme_names_starts_and_has_something_to_say(string project)
    {
        // A program newly named in the README fails here until it has an entry above.
        Assert.True(ShortForms.TryGetValue(project, out var shortForm), $"{project} needs a short form here.");
        // Nothing is built here, so the programs must have been built beforehand.
        using var program = Process.Start(new ProcessStartInfo("dotnet", $"run --no-build --project {project} {shortForm}")
        {
            RedirectStandardError = true, RedirectStandardOutput = true, WorkingDirectory = AssetFiles.PathOf(".."),
        })!;
        // Reading starts before the error stream is awaited; otherwise a full output pipe could
        // block the program and the test.
        var said = program.StandardOutput.ReadToEndAsync();
        Assert.Equal("", await program.StandardError.ReadToEndAsync());
        Assert.NotEqual("", await said);
    }
}
