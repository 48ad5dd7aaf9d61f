namespace Dunmere;

/// <summary>The ways from the title screen and the story to the hub.</summary>
public sealed partial class MenuManager
{
    private bool _isCartoonUnloaded;

    /// <summary>The story of a first start has been told: the hub opens.</summary>
    public void CompleteFirstStartupComics(bool shutterAlreadyVisible)
    {
        if (Logic.FirstTime) return;
        Prefs.SetInt("GDPR", 1);
        startMove = true;
        Logic.FirstTime = true;
        Prefs.Save();
        if (shutterAlreadyVisible) OpenHub();
        else shutter.Show(OpenHub, delay: 0.5f);

        void OpenHub()
        {
            comicsMenu?.Hide();
            startMenu.Hide();
            upgradeMenu.Show();
            UpdateCharacterUI();
            RefreshPrestigeButtonAvailability();
            shutter.Hide(delay: 0.03f);
        }
    }

    /// <summary>Tells the story again.</summary>
    public void OpenComicsReplay() => comicsMenu?.ShowReplay(() =>
    {
        if (!upgradeMenu.onScene) upgradeMenu.Show();
    });

    /// <summary>Ends the moving story early.</summary>
    public void UnloadCartoon()
    {
        if (_isCartoonUnloaded) return;
        _isCartoonUnloaded = true;
        shutter.Show(() =>
        {
            MusicAddressableRuntime.StopPlayback();
            skipMenu.Hide();
            ShowHub();
        }, delay: 0.5f);
    }

    /// <summary>Leaves the title screen for the hub.</summary>
    public void StartMenuPlay() => shutter.Show(() =>
    {
        startMove = true;
        Logic.FirstTime = true;
        UnloadLevelFirst();
        startMenu.Hide();
        ShowHub();
    });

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
