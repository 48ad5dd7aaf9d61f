using System.Runtime.Loader;
using Dunmere.StandIns;

namespace Dunmere.Desktop;

/// <summary>The game in its window, ready to run.</summary>
public static class GameWindow
{
    private const string Profile = "start.profile";

    /// <summary>Throws a <see cref="HostException"/> with a sentence for the player when the machine lacks something.</summary>
    public static WindowHost Open(string data, bool waitForScreen = true)
    {
        // The runtime notes which code a start needs, and the next time has another core get it ready.
        AssemblyLoadContext.Default.SetProfileOptimizationRoot(data);
        AssemblyLoadContext.Default.StartProfileOptimization(Profile);
        // The runtime has read it by now, and writes a new one at the end. Should it be damaged, it fails one start and not each.
        File.Delete(Path.Combine(data, Profile));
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
}
