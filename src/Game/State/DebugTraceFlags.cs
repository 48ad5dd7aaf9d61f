namespace Dunmere;

/// <summary>Switches for developers.</summary>
public static class DebugTraceFlags
{
    /// <summary>The hero takes no damage.</summary>
    public static bool GodMode
    {
        get => Prefs.GetInt("debug.godMode") == 1;
        set
        {
            Prefs.SetInt("debug.godMode", value ? 1 : 0);
            Prefs.Save();
        }
    }

    /// <summary>Keeps the console to warnings and errors. Runs once at start-up.</summary>
    public static void ConfigureReleaseConsoleLogging() => Log.Threshold = LogLevel.Warning;
}
