using System.Runtime.InteropServices;
using Dunmere;
using Dunmere.Desktop;

DebugTraceFlags.ConfigureReleaseConsoleLogging();
try
{
    using var window = GameWindow.Open(args);
    // Whoever ends the program from outside must not take the player's progress with it.
    using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
    window.Run();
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
