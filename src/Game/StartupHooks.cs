using vendrel.remoteconfig.bytebrew;
using vendrel.remoteconfig.firebase;

namespace Dunmere;

/// <summary>Everything that happens once in a run before the first scene, in this order.</summary>
public static class StartupHooks
{
    public static void Run()
    {
        ForgetLastRun();
        Log.Threshold = LogLevel.Warning;
        FirebaseRemoteConfigProvider.Register();
        ByteBrewRemoteConfigProvider.Register();
    }

    /// <summary>Clears what static classes remember. Matters where one process runs the game more than once.</summary>
    private static void ForgetLastRun()
    {
        Logic.ResetRuntimeCaches();
        MenuPresentationGate.ResetRuntimeState();
        DunmereUpdatePresentation.ResetRun();
        DunmereFirebaseStartup.Reset();
    }
}
