using System.Runtime.InteropServices;
using Dunmere;
using Dunmere.Desktop;

DebugTraceFlags.ConfigureReleaseConsoleLogging();
try
{
    if (StagingOptions.Read(args) is { } staging) return Staging.Run(staging);

    using var data = DataFolder.Open(args);
    using var window = GameWindow.Open(data.Location);
    // Whoever ends the program from outside must not take the player's progress with it.
    using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
    using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
    window.Run();
    if (Prefs.Store.IsFailing) throw new HostException($"The latest progress could not be saved in '{Platform.DataFolder}'.");
    return 0;
}
catch (HostException error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}

static void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    AppState.RequestQuit();
}
