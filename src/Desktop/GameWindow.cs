using System.Runtime.Loader;
using Dunmere.StandIns;

namespace Dunmere.Desktop;

/// <summary>The game in its window, ready to run.</summary>
public static class GameWindow
{
    /// <summary>Throws a <see cref="HostException"/> with a sentence for the player when the machine lacks or refuses something.</summary>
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
        try
        {
            if (profile.Exists && !Mark(profile)) profile.Delete();
            AssemblyLoadContext.Default.SetProfileOptimizationRoot(profile.DirectoryName!);
            AssemblyLoadContext.Default.StartProfileOptimization(profile.Name);
            profile.Delete();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The game starts more slowly without '{profile}': {error.Message}");
        }
    }

    /// <summary>
    /// Dates a profile as one that has been read. False when it had that date, since it ended its start sooner than it could be deleted,
    /// and for another user's file, which takes no date.
    /// </summary>
    private static bool Mark(FileInfo profile)
    {
        if (profile.LastWriteTimeUtc == DateTime.UnixEpoch) return false;
        try
        {
            profile.LastWriteTimeUtc = DateTime.UnixEpoch;
            return true;
        }
        catch (UnauthorizedAccessException)
        {
            return false;
        }
    }
}
