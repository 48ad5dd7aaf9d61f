namespace Dunmere;

/// <summary>Hands a file on to the player's other programs: its folder opens, ready to copy or attach it from.</summary>
public static class DebugSaveShareBridge
{
    public static void Share(string? path)
    {
        if (!File.Exists(path)) Log.Warning("[DebugSave] Export file was not found.");
        else Browser.Show(new Uri(Path.GetDirectoryName(Path.GetFullPath(path))!).AbsoluteUri);
    }
}
