/*
 * Brings the player into the arena, or undoes the attempt completely. LoadLevelArena starts
 * LoadArena, which runs EnterArena: it prepares the manifest, music and scene art, makes the
 * latter two current, loads the scene, binds the art, waits for the generator and commits. Success
 * is signalled through the arrived callback alone, so an early end leaves hasArrived false and
 * LoadArena's finally block rolls back. The sets of loading and unloading scenes are shared with
 * the campaign's loading.
 */
using System.Collections;

namespace Dunmere;

/// <summary>
/// The way into the arena. It differs from the campaign's in one thing: which enemies come is drawn inside the scene, so
/// its generator loads them, and is waited for. Whatever fails leads back to the hub.
/// </summary>
public sealed partial class MenuManager
{
    private const float ArenaReadySeconds = 120, AfterArenaContentSeconds = 10;

    /// <summary>
    /// IsLoadingBattle looks at this and at the campaign's routine, so a request is dropped while
    /// either load runs.
    /// </summary>
    private Routine? _loadArenaRoutine;

    public void LoadLevelArena(bool startMenu)
    {
        if (!IsLoadingBattle) _loadArenaRoutine = StartRoutine(LoadArena(startMenu));
    }

    private IEnumerator LoadArena(bool startMenu)
    {
        // Read once before the load, so that a rollback names the values this attempt began with.
        var (number, tier) = (Logic.ArenaNumber, Logic.ArenaCycleTier);
        var hasArrived = false;
        try
        {
            yield return EnterArena(startMenu, () => hasArrived = true);
            // A failed attempt waits here for its scene to go, at most PreviousUnloadSeconds,
            // because the finally block then lifts the cover.
            if (!hasArrived && TryUnloadScene(ArenaScene))
                yield return ContentLoadPolicy.WaitUntil(() => !_unloadingScenes.Contains(ArenaScene), PreviousUnloadSeconds);
        }
        finally
        {
            // Also reached by an error that nobody has thought of.
            if (!hasArrived && IsActiveAndEnabled)
            {
                // Asked again because an exception skips the request above.
                TryUnloadScene(ArenaScene);
                ArenaEnemyAddressableRuntime.RollbackActivatedSelection(number, tier);
                MusicAddressableRuntime.RollbackActivatedBattle(ArenaScene);
                SceneArtAddressableRuntime.RollbackActivatedBattle(ArenaScene);
                RecoverFromFailedLoad(startMenu);
            }
        }
    }

    private IEnumerator EnterArena(bool startMenu, Action arrived)
    {
        shutter.ShowContentLoading();
        // Shared by the three steps: whichever gives up sets it, and the check after them ends the
        // attempt before any run state is touched.
        var isGivenUp = false;
        yield return Step(ArenaEnemyAddressableRuntime.PrepareManifest, () => ArenaEnemyAddressableRuntime.IsManifestLoaded);
        yield return Step(() => MusicAddressableRuntime.PrepareBattle(ArenaScene),
            () => MusicAddressableRuntime.IsPreparedOrCurrent(ArenaScene), MusicAddressableRuntime.CancelPreparedBattle);
        yield return Step(() => SceneArtAddressableRuntime.PrepareBattle(ArenaScene),
            () => SceneArtAddressableRuntime.IsPreparedOrCurrent(ArenaScene), SceneArtAddressableRuntime.CancelPreparedBattle);
        if (isGivenUp) yield break;
        PrepareRun(Logic.LevelItemActive);
        // From here on IsArenaBattleActive is true, even before the scene exists.
        levelName = ArenaScene;
        if (!MusicAddressableRuntime.ActivatePreparedBattle(ArenaScene) || !SceneArtAddressableRuntime.ActivatePreparedBattle(ArenaScene))
            yield break;

        Scene? scene = null;
        // The scene stays null when loading was refused, blocked or timed out.
        yield return LoadArenaScene(loaded => scene = loaded);
        if (scene is null) yield break;
        // Art that doesn't fit the scene now won't fit it later.
        var isBound = SceneArtAddressableRuntime.TryBind(scene, out var artError);
        // The wait ends for several reasons, so GameRND.IsReady is what decides afterwards.
        if (isBound) yield return WaitForGenerator(scene);
        if (!isBound || !GameRND.IsReady)
        {
            Log.Error("[MenuManager] Arena scene did not become ready before the content deadline. "
                + $"{ArenaEnemyAddressableRuntime.LastError} {artError}");
            StabilityDiagnostics.Mark("scene", "arena_content_not_ready", ArenaScene);
            yield break;
        }
        if (!MusicAddressableRuntime.CommitActivatedBattle(ArenaScene) || !SceneArtAddressableRuntime.CommitActivatedBattle(ArenaScene))
        {
            Log.Error("[MenuManager] Arena content handoff could not be committed.");
            yield break;
        }
        // The campaign's content is let go only after the commit; an attempt that fails earlier
        // returns to the hub with it still held.
        EnemyAddressableRuntime.ReleaseCurrentStage();
        EquipmentArtRuntime.ReleaseScope(EquipmentArtScope.CampaignPending);
        EquipmentArtRuntime.ReleaseScope(EquipmentArtScope.CampaignCurrent);
        arenaKillsCoins = 0;
        BeginRun(startMenu);
        // Must come last: it switches the rollback off, so an error in BeginRun still leads back
        // to the hub.
        arrived();

        IEnumerator Step(Func<IEnumerator?> prepare, Func<bool> ready, Action? discard = null) =>
            LoadContentStep(prepare, ready, discard, stale: () => isGivenUp, giveUp: () => isGivenUp = true);
    }

    private IEnumerator LoadArenaScene(Action<Scene?> loaded)
    {
        yield return ContentLoadPolicy.WaitUntil(() => !_unloadingScenes.Contains(ArenaScene), PreviousUnloadSeconds);
        // The wait may have run out instead of succeeding, so the unloading is checked again,
        // along with a load under way, a queued one and a scene still present.
        if (_unloadingScenes.Contains(ArenaScene) || _loadingAdditiveScenes.Contains(ArenaScene)
            || _queuedAdditiveLoads.Contains(ArenaScene) || Scenes.Get(ArenaScene) is not null)
            yield break;
        SceneOperation operation;
        // Only the start is inside the try, since C# allows no yield return in a try block that
        // has a catch.
        try
        {
            operation = Scenes.LoadAdditive(ArenaScene);
        }
        catch (InvalidOperationException refusal)
        {
            Log.Warning($"[ContentLoading] {refusal.Message}");
            yield break;
        }
        _loadingAdditiveScenes.Add(ArenaScene);
        yield return ContentLoadPolicy.WaitUntil(() => operation.IsDone, SceneLoadSeconds);
        // Removed after a timeout too; from then on the late scene belongs to DiscardLateScene,
        // which deactivates and unloads it.
        _loadingAdditiveScenes.Remove(ArenaScene);
        if (operation.IsDone)
        {
            loaded(operation.Scene);
            yield break;
        }
        operation.Completed += DiscardLateScene;
        Log.Error("[MenuManager] Arena scene load timed out; the scene is discarded when it arrives.");
    }

    /// <summary>While the generator loads, its own attempts and the player's patience are the limit.</summary>
    private static IEnumerator WaitForGenerator(Scene scene)
    {
        var deadline = ContentLoadingClock.Now + ArenaReadySeconds;
        while (scene.IsLoaded && GameRND.instance is not null && !GameRND.IsReady && !GameRND.HasFailed)
        {
            // Each pass that finds content being prepared moves the deadline, so preparing itself
            // never times out. If it ends at second 30, the limit becomes second 40 instead of the
            // initial 120.
            if (GameRND.IsPreparingContent) deadline = ContentLoadingClock.Now + AfterArenaContentSeconds;
            else if (ContentLoadingClock.Now >= deadline) yield break;
            yield return null;
        }
    }
}
