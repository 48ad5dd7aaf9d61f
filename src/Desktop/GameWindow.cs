using Dunmere.StandIns;

namespace Dunmere.Desktop;

/// <summary>The game in its window, ready to run.</summary>
public static class GameWindow
{
    /// <summary>Throws a <see cref="HostException"/> with a sentence for the player when the machine lacks something.</summary>
    public static WindowHost Open(string data, bool waitForScreen = true)
    {
        _ = AssetFiles.Root;
        Platform.DataFolder = data;
        Prefs.Store = new FilePreferenceStore(Path.Combine(data, "preferences"));
        SoundCache.Folder = Path.Combine(data, "sounds");
        var window = new WindowHost("Dunmere", waitForScreen: waitForScreen);
        window.SetIcon(ArtLibrary.Get("icons/hero"));
        SoundManager.LoadSettings();
        SoundManager.Open();
        SoundManager.Preload(Sounds.Effects);
        Phone.StartGame();
        return window;
    }
}
