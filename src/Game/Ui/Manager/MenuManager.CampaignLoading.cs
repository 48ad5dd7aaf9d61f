using System.Collections;

namespace Dunmere;

/// <summary>
/// The way into a campaign battle: its content is prepared behind the cover, becomes current, the scene arrives and takes
/// it, and then all of it stays or all of it goes. Whatever fails leads back to the hub.
/// </summary>
public sealed partial class MenuManager
{
    private const float PreviousUnloadSeconds = 45, SceneLoadSeconds = 60, BindSeconds = 5, StillLoadingSeconds = 15;
    private const int SceneLoadAttempts = 3;

    private Routine? _loadLevelRoutine;

    /// <summary>A battle is on its way: nothing may lift the cover before it has arrived or failed.</summary>
    public bool IsLoadingBattle => _loadLevelRoutine is { IsDone: false } || _loadArenaRoutine is { IsDone: false };

    public static string ResolveCampaignSceneName(int stage) => stage switch
    {
        <= 6 => "Level 1",
        <= 10 => "Level 2",
        11 => "Level 3",
        12 => "Level 4",
        _ => "Level 5",
    };

    public static bool IsCampaignScene(string name) => name.StartsWith("Level", StringComparison.Ordinal);

    /// <summary>Loads the battle of the selected stage. With the title screen over it, the battle stays behind.</summary>
    public void LoadLevel(bool startMenu)
    {
        if (!IsLoadingBattle) _loadLevelRoutine = StartRoutine(LoadCampaign(startMenu));
    }

    /// <summary>Called by a loaded battle whose enemies did not arrive.</summary>
    public void HandleBattleContentLoadFailure(string sceneName, string reason)
    {
        if (string.IsNullOrEmpty(sceneName) || !_battleContentRecoveryScenes.Add(sceneName)) return;
        Log.Error($"[MenuManager] Battle content failed in {sceneName}. {reason}");
        StabilityDiagnostics.Mark("scene", "battle_content_load_failed", sceneName);
        StartRoutine(RecoverFromContentFailure(sceneName));
    }

    private IEnumerator LoadCampaign(bool startMenu)
    {
        var stage = Logic.LevelItemActive;
        var scene = levelName = ResolveCampaignSceneName(stage);
        var hasArrived = false;
        try
        {
            yield return EnterCampaign(stage, scene, startMenu, () => hasArrived = true);
        }
        finally
        {
            // The one way back for all that fails, also for an error that nobody has thought of.
            if (!hasArrived && IsActiveAndEnabled)
            {
                RollBackContent(stage, scene);
                TryUnloadScene(scene);
                RecoverFromFailedLoad(startMenu);
            }
        }
    }

    private IEnumerator EnterCampaign(int stage, string scene, bool startMenu, Action arrived)
    {
        shutter.ShowContentLoading();
        yield return ContentLoadPolicy.WaitUntil(() => !_unloadingScenes.Any(IsCampaignScene), PreviousUnloadSeconds);
        if (FindObstacle() is var (message, mark))
        {
            Log.Error($"[EquipmentAddressables] Battle load cancelled because {message}");
            StabilityDiagnostics.Mark("scene", mark, scene);
            yield break;
        }

        // Content that is missing for good must not keep the player from the stages that he can play.
        var isGivenUp = false;
        yield return LoadContentStep(() => PrepareContent(stage, scene), () => IsContentPrepared(stage, scene), CancelPreparedContent,
            stale: () => isGivenUp, giveUp: () => isGivenUp = true);
        if (isGivenUp) yield break;
        UpdateCharacterUI();
        EquipmentArtRuntime.LogRuntimeDiagnostics("battle_art_ready");
        PrepareRun(stage);
        if (!ActivateContent(stage, scene)) yield break;

        var isBound = false;
        yield return LoadCampaignScene(scene, () => isBound = true);
        if (!isBound) yield break;
        if (!CommitContent(stage, scene))
        {
            Log.Error($"[MenuManager] Campaign content handoff failed after scene binding for {scene}.");
            yield break;
        }
        ArenaEnemyAddressableRuntime.Release();
        BeginRun(startMenu);
        arrived();
    }

    /// <summary>Shows the battle's screen, still covered: <see cref="StartPosition"/> lifts the cover when the enemies are there.</summary>
    private void BeginRun(bool startMenu)
    {
        ReportRunStart();
        if (startMenu) return;
        upgradeMenu.Hide();
        gameMenu.Show();
    }

    private (string Message, string Mark)? FindObstacle() =>
        _unloadingScenes.Any(IsCampaignScene) ? ("the previous level did not unload.", "battle_load_waiting_for_unload_timeout")
        : _loadingAdditiveScenes.Any(IsCampaignScene) ? ("a previous campaign scene load is still completing.",
            "battle_load_waiting_for_previous_load")
        : null;

    /// <summary>Back to the hub, ready for the next try.</summary>
    private void RecoverFromFailedLoad(bool startMenu = false)
    {
        gameMenu.Hide();
        if (!startMenu) upgradeMenu.Show();
        // A battle that began to open has taken this; without it the next one would never open.
        startMove = true;
        shutter.Hide();
        upgradeMenu.NotifyBattleLoadFailed();
    }

    private IEnumerator RecoverFromContentFailure(string scene)
    {
        yield return null;
        TryUnloadScene(scene);
        while (_unloadingScenes.Contains(scene)) yield return null;
        RollBackContent(Logic.LevelItemActive, scene);
        RecoverFromFailedLoad();
        _battleContentRecoveryScenes.Remove(scene);
    }

    /// <summary>Loads the scene and gives it its content; calls back when it has both.</summary>
    private IEnumerator LoadCampaignScene(string scene, Action bound)
    {
        for (var attempt = 1; attempt <= SceneLoadAttempts; attempt++)
        {
            // The gate of a battle opens once, so one that was left over can't be entered again.
            yield return DropScene(scene);
            while (_unloadingScenes.Contains(scene)) yield return null;

            var operation = StartCampaignSceneLoad(scene, attempt);
            if (operation is not null) yield return WaitForCampaignScene(scene, operation);
            _loadingAdditiveScenes.Remove(scene);
            if (operation is { IsDone: false })
            {
                operation.Completed += DiscardLateScene;
                Log.Error($"[MenuManager] Campaign scene load timed out for {scene}; the scene is discarded when it arrives.");
                StabilityDiagnostics.Mark("scene", "campaign_load_timeout", scene);
                yield break;
            }
            var isBound = false;
            if (operation?.Scene is { IsLoaded: true } loaded) yield return Bind(loaded, () => isBound = true);
            if (isBound)
            {
                bound();
                yield break;
            }
            yield return DropScene(scene);
            StabilityDiagnostics.Mark("scene", "campaign_load_attempt_failed", $"{scene}:{attempt}");
            if (attempt < SceneLoadAttempts) yield return Wait.RealSeconds(0.5f * (1 << (attempt - 1)));
        }
        Log.Error($"[MenuManager] Campaign scene failed after {SceneLoadAttempts} attempts: {scene}.");
    }

    private SceneOperation? StartCampaignSceneLoad(string scene, int attempt)
    {
        try
        {
            var operation = Scenes.LoadAdditive(scene);
            _loadingAdditiveScenes.Add(scene);
            return operation;
        }
        catch (InvalidOperationException refusal)
        {
            Log.Warning(
                $"[MenuManager] Campaign scene load attempt {attempt}/{SceneLoadAttempts} could not start for {scene}: {refusal.Message}");
            return null;
        }
    }

    private static IEnumerator WaitForCampaignScene(string scene, SceneOperation operation)
    {
        var nextWarning = Clock.RealTime + StillLoadingSeconds;
        var deadline = ContentLoadingClock.Now + SceneLoadSeconds;
        while (!operation.IsDone && ContentLoadingClock.Now < deadline)
        {
            if (Clock.RealTime >= nextWarning)
            {
                Log.Warning($"[MenuManager] Campaign scene {scene} is still loading; keeping the shutter visible.");
                StabilityDiagnostics.Mark("scene", "campaign_load_still_running", scene);
                nextWarning += StillLoadingSeconds;
            }
            yield return null;
        }
    }

    private IEnumerator DropScene(string scene)
    {
        if (_unloadingScenes.Contains(scene) || Scenes.Get(scene) is not { } leftover) yield break;
        SceneOperation? unload = null;
        try
        {
            unload = Scenes.Unload(leftover);
        }
        catch (InvalidOperationException refusal)
        {
            Log.Warning($"[MenuManager] Scene unload skipped for {scene}: {refusal.Message}");
        }
        if (unload is not null) yield return ContentLoadPolicy.WaitUntil(() => unload.IsDone, PreviousUnloadSeconds);
    }

    /// <summary>Waits until the scene has taken its enemies and its art.</summary>
    private static IEnumerator Bind(Scene scene, Action bound)
    {
        var deadline = ContentLoadingClock.Now + BindSeconds;
        var error = "";
        while (ContentLoadingClock.Now < deadline)
        {
            var isGearBound = LevelFiveEquipmentArt.TryBind(scene, out var gearError);
            if (gearError.Length > 0) error = gearError;
            if (!SceneArtAddressableRuntime.TryBind(scene, out var artError)) error = artError;
            else if (isGearBound && AreEnemiesReady(scene))
            {
                bound();
                yield break;
            }
            if (EnemiesBalancer.HasFailed) break;
            yield return null;
        }
        if (error.Length == 0 && !AreEnemiesReady(scene)) error = "Campaign enemies did not bind before the scene-content deadline.";
        Log.Error($"[EquipmentAddressables] Campaign scene content binding failed. {error}");
        StabilityDiagnostics.Mark("equipment", "campaign_scene_art_binding_failed", error);
    }

    private static bool AreEnemiesReady(Scene scene) =>
        EnemiesBalancer.IsReady && scene.Find<EnemiesBalancer>(includeInactive: true) == EnemiesBalancer.instance;

    /// <summary>Nobody waits for this battle any more: it must not start.</summary>
    private static void DiscardLateScene(SceneOperation operation)
    {
        if (operation.Scene is not { IsLoaded: true } late) return;
        foreach (var root in late.Roots) root.Active = false;
        Scenes.Unload(late);
        StabilityDiagnostics.Mark("scene", "timed_out_campaign_load_discarded", late.Name);
    }
}
