using System.Runtime.Loader;
using Dunmere.StandIns;

namespace Dunmere.Desktop;

/// <summary>The game in its window, ready to run.</summary>
public static class GameWindow
{
    /// <summary>Throws a <see cref="HostException"/> with a sentence for the player when the machine lacks something.</summary>
    public static WindowHost Open(string data, bool waitForScreen = true)
    {
        NativeHeap.ShareAmongThreads();
        UseProfile(new FileInfo(Path.Combine(data, "start.profile")));
        _ = AssetFiles.Root;
        _ = Fonts.Default;
        Platform.DataFolder = data;
        Prefs.Store = new FilePreferenceStore(Path.Combine(data, "preferences"));
        SoundCache.Folder = Path.Combine(data, "sounds");
        // The driver takes its time over the window. Nothing else reads drawings or sounds meanwhile.
        var icon = Task.Run(static () =>
        {
            _ = SoundBank.All;
            return ArtLibrary.Get("icons/hero");
        });
        var window = new WindowHost("Dunmere", waitForScreen: waitForScreen);
        window.SetIcon(icon.GetAwaiter().GetResult());
        SoundManager.LoadSettings();
        SoundManager.Open();
        SoundManager.Preload(Sounds.Effects);
        Phone.StartGame();
        return window;
    }

    /// <summary>
    /// The runtime notes which code a start needs, and the next time has another core get it ready. It dies of a damaged file, so each
    /// is read in one start only, and the runtime writes a new one at the end.
    /// </summary>
    private static void UseProfile(FileInfo profile)
    {
        // One with this date was read before, and ended that start sooner than it could be deleted.
        if (profile.Exists && profile.LastWriteTimeUtc == DateTime.UnixEpoch) profile.Delete();
        else if (profile.Exists) profile.LastWriteTimeUtc = DateTime.UnixEpoch;
        AssemblyLoadContext.Default.SetProfileOptimizationRoot(profile.DirectoryName!);
        AssemblyLoadContext.Default.StartProfileOptimization(profile.Name);
        profile.Delete();
    }
}
