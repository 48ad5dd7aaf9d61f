using System.Collections;

namespace Dunmere;

/// <summary>Keeps book of the scenes that come and go on top of the main one.</summary>
public sealed partial class MenuManager
{
    private readonly HashSet<string> _loadingAdditiveScenes = new(StringComparer.Ordinal);
    private readonly HashSet<string> _unloadingScenes = new(StringComparer.Ordinal);
    private readonly HashSet<string> _queuedAdditiveLoads = new(StringComparer.Ordinal);
    private readonly HashSet<string> _battleContentRecoveryScenes = new(StringComparer.Ordinal);

    /// <summary>Starts to unload a scene. False when there is nothing to unload or that has begun already.</summary>
    public bool TryUnloadScene(string sceneName)
    {
        if (string.IsNullOrEmpty(sceneName) || Scenes.Get(sceneName) is not { IsLoaded: true } scene || !_unloadingScenes.Add(sceneName))
            return false;
        try
        {
            StartRoutine(CompleteUnload(sceneName, Scenes.Unload(scene)));
            return true;
        }
        catch (InvalidOperationException refusal)
        {
            _unloadingScenes.Remove(sceneName);
            Log.Warning($"[MenuManager] Scene unload skipped for {sceneName}: {refusal.Message}");
            StabilityDiagnostics.Mark("scene", "unload_skipped", sceneName);
            return false;
        }
    }

    /// <summary>Starts to load a scene on top of the others; while its last load is still going, as soon as that has gone.</summary>
    public bool TryLoadAdditiveScene(string sceneName)
    {
        if (string.IsNullOrEmpty(sceneName) || _loadingAdditiveScenes.Contains(sceneName) || _queuedAdditiveLoads.Contains(sceneName))
            return false;
        if (_unloadingScenes.Contains(sceneName))
        {
            _queuedAdditiveLoads.Add(sceneName);
            StartRoutine(LoadAfterUnload(sceneName));
            return true;
        }
        if (Scenes.Get(sceneName) is not null) return false;
        _loadingAdditiveScenes.Add(sceneName);
        try
        {
            Scenes.LoadAdditive(sceneName);
            return true;
        }
        catch (InvalidOperationException refusal)
        {
            _loadingAdditiveScenes.Remove(sceneName);
            Log.Warning($"[MenuManager] Additive scene load skipped for {sceneName}: {refusal.Message}");
            StabilityDiagnostics.Mark("scene", "load_additive_skipped", sceneName);
            return false;
        }
    }

    private IEnumerator LoadAfterUnload(string scene)
    {
        do yield return null;
        while (_unloadingScenes.Contains(scene));
        if (_queuedAdditiveLoads.Remove(scene)) TryLoadAdditiveScene(scene);
    }

    private IEnumerator CompleteUnload(string scene, SceneOperation operation)
    {
        yield return operation;
        if (IsCampaignScene(scene)) yield return ReconcileArtAfterUnload("menu_after_unload_cleanup");
        _unloadingScenes.Remove(scene);
        // The next battle may have been waiting for this one to go: the cover is its own now.
        if ((IsCampaignScene(scene) || scene == ArenaScene) && !IsLoadingBattle) shutter.Hide();
    }

    private void HandleSceneLoaded(Scene scene, bool isAdditive) => _loadingAdditiveScenes.Remove(scene.Name);

    private void HandleSceneUnloaded(Scene scene)
    {
        if (scene.Name is "HelpContent" or "SettingsContent" or "RateContent") return;
        _loadingAdditiveScenes.Remove(scene.Name);
        if (!IsCampaignScene(scene.Name) && !IsLoadingBattle) shutter.Hide();
    }
}
