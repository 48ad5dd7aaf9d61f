using Dunmere;
using Dunmere.Desktop;

try
{
    Prefs.Store = new FilePreferenceStore(Path.Combine(DataFolder.Open(args), "preferences"));
    GameStart.ResetStatics();
    GameStart.DefineAssets();
    VillageScene.Define();

    using var window = new WindowHost("Dunmere");
    Scenes.Load(VillageScene.Name);
    window.Run();
    return 0;
}
catch (HostException error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
