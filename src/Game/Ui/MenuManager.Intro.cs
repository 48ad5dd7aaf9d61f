namespace Dunmere;

/// <summary>The ways from the title screen and the story to the hub.</summary>
public sealed partial class MenuManager
{
    /// <summary>Ends the battle that runs behind the title screen.</summary>
    public void UnloadLevelFirst()
    {
        MusicAddressableRuntime.StopPlayback();
        TryUnloadScene(levelName);
    }

    /// <summary>The hub under a cover that goes as soon as nothing is left to be cleaned up behind it.</summary>
    internal void ShowHub()
    {
        upgradeMenu.Show();
        if (_unloadingScenes.Count == 0) shutter.Hide();
    }
}
