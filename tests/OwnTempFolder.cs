using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Engine.Tests;

/// <summary>
/// What this program, and whoever it starts, leaves in the system's folder for temporary files lies in a folder of its own
/// there, which goes with it.
/// </summary>
internal static class OwnTempFolder
{
    private const string Prefix = "dunmere-tests-";

    private static Process? _broom;

    [ModuleInitializer]
    internal static void Set()
    {
        if (OperatingSystem.IsWindows() || Path.GetTempPath().Contains(Prefix)) return;
        var folder = Directory.CreateTempSubdirectory(Prefix).FullName;
        Environment.SetEnvironmentVariable("TMPDIR", folder);
        // Who runs tests kills their program once it has told its results. So another clears up, when the end of this one ends its input.
        _broom = Process.Start(new ProcessStartInfo("sh", ["-c", "trap '' INT HUP; cat; rm -rf \"$0\"", folder])
        {
            RedirectStandardInput = true,
        });
    }
}
