using System.Runtime.InteropServices;
using Dunmere;
using Dunmere.Desktop;

DebugTraceFlags.ConfigureReleaseConsoleLogging();
try
{
    var data = Platform.DataFolder = DataFolder.Open(args);
    Prefs.Store = new FilePreferenceStore(Path.Combine(data, "preferences"));
    SoundCache.Folder = Path.Combine(data, "sounds");
    using var window = new WindowHost("Dunmere");
    SoundManager.LoadSettings();
    SoundManager.Open();
    SoundManager.Preload(Sounds.Effects);
    GameStart.Run(RemoteConfigStandIns.Install(data));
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
