using Dunmere;
using Dunmere.Desktop;

Terminal.Join();
DebugTraceFlags.ConfigureReleaseConsoleLogging();
try
{
    if (StagingOptions.Read(args) is { } staging) return Staging.Run(staging);

    using var data = DataFolder.Open(args);
    using var window = GameWindow.Open(data.Location);
    // Whoever ends the program from outside must not take the player's progress with it.
    using var signals = new QuitSignals();
    window.Run();
    if (Prefs.Store.IsFailing) throw new HostException($"The latest progress could not be saved in '{Platform.DataFolder}'.");
    return 0;
}
catch (HostException error)
{
    Terminal.Complain("Dunmere", error.Message);
    return 1;
}
