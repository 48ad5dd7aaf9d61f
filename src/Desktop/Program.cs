using Dunmere;
using Dunmere.Desktop;

try
{
    var data = DataFolder.Open(args);
    Prefs.Store = new FilePreferenceStore(Path.Combine(data, "preferences"));
    SoundCache.Folder = Path.Combine(data, "sounds");
    GameStart.ResetStatics();
    GameStart.DefineAssets();
    VillageScene.Define();

    using var window = new WindowHost("Dunmere");
    SoundManager.LoadSettings();
    SoundManager.Open();
    SoundManager.Preload(Sounds.Effects);
    Scenes.Load(VillageScene.Name);
    window.Run();
    return 0;
}
catch (HostException error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
