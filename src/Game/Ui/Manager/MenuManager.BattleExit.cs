/*
 * Ends a battle and returns to the hub. UnloadActiveBattle picks LeaveArena or LeaveCampaign; both
 * stop the battle through EndBattle, swap the menus in ReturnToHub and save. The campaign's exit
 * and the recovery from a failed ad also start a watchdog, which follows the unloading or, if
 * there is none, reconciles the equipment art and lifts the cover itself. All of them work on
 * levelName, which must still name the battle being left.
 */
using System.Collections;

namespace Dunmere;

/// <summary>The way out of every battle.</summary>
public sealed partial class MenuManager
{
    private const float StillReturningSeconds = 12, LongestReturnSeconds = 60;

    private Routine? _levelReturnWatchdogRoutine;

    /// <summary>
    /// Any one sign is enough, so the arena counts as active while its scene is still loading or
    /// its generator still exists.
    /// </summary>
    public bool IsArenaBattleActive => levelName == ArenaScene || Scenes.Get(ArenaScene) is not null || GameRND.instance is not null;

    /// <summary>Unloads the battle and brings the hub back behind the cover.</summary>
    public void UnloadActiveBattle()
    {
        var scene = Scenes.Get(levelName);
        Log.Info($"[ZuvorErEvod] phase=unload_active_battle_enter levelName={levelName} arenaActive={IsArenaBattleActive} "
            + $"sceneValid={scene is not null} sceneLoaded={scene is { IsLoaded: true }} "
            + $"unloadTracked={_unloadingScenes.Contains(levelName)}");
        if (IsArenaBattleActive) LeaveArena();
        else LeaveCampaign();
        Log.Info("[ZuvorErEvod] phase=unload_active_battle_exit");
    }

    /// <summary>Covers the screen and leaves the campaign's battle.</summary>
    public void UnloadLevel() => StartRoutine(CoverAndLeave());

    /// <summary>The way through an ad has failed: the hub comes back, and the battle goes.</summary>
    public void RecoverFromInterstitialTransitionFailure()
    {
        StabilityDiagnostics.Mark("scene", "interstitial_return_recovery", levelName);
        EndBattle();
        gameMenu.Hide();
        loseMenu.Hide();
        winMenu?.Hide();
        arenaWinMenu?.Hide();
        upgradeMenu.Show();
        // EndBattle's result isn't needed here: the set tells whether an unloading is under way,
        // whoever started it.
        WatchReturn(levelName, _unloadingScenes.Contains(levelName));
    }

    private IEnumerator CoverAndLeave()
    {
        yield return Wait.PhysicsStep;
        shutter.Show(LeaveCampaign, delay: 0.2f);
    }

    private void LeaveCampaign()
    {
        // Must be read before ReturnToHub, which hides the lose menu.
        var wasLost = loseMenu.onScene;
        // EndBattle comes first in the condition so that it runs in every case; the second test
        // catches an unloading that began earlier.
        WatchReturn(levelName, EndBattle() || _unloadingScenes.Contains(levelName));
        ReturnToHub();
        RefreshPrestigeButtonAvailability();
        DataManager.instance?.RecordCampaignBattleCompleted();
        if (wasLost || DataManager.RuntimePlayerLost) TryShowPrestigeGateTutorial();
        Prefs.Save();
    }

    private void LeaveArena()
    {
        var wasLost = loseMenu.onScene;
        // The arena has no watchdog, so with no unloading to wait for, the cover is lifted right
        // here.
        if (!EndBattle() && !_unloadingScenes.Contains(levelName)) shutter.Hide();
        ReturnToHub();
        UpdateCharacterUI();
        RefreshPrestigeButtonAvailability();
        if (wasLost || DataManager.RuntimePlayerLost) TryShowPrestigeGateTutorial();
        Prefs.Save();
    }

    /// <summary>True when this has started the unloading. Whatever becomes of it: nobody fights on behind the hub.</summary>
    private bool EndBattle()
    {
        // Unloading takes time, so the roots are switched off at once. The loop runs over a copy,
        // which changes to the scene's roots can't disturb; a missing scene gives an empty one.
        foreach (var root in Scenes.Get(levelName)?.Roots.ToArray() ?? []) root.Active = false;
        MusicAddressableRuntime.StopPlayback();
        return TryUnloadScene(levelName);
    }

    private void ReturnToHub()
    {
        gameMenu.Hide();
        loseMenu.Hide();
        upgradeMenu.Show();
        SyncCountModeBoosterRuntimeStateAfterBattle();
    }

    /// <summary>Boosters that count battles are on while some are left.</summary>
    public void SyncCountModeBoosterRuntimeStateAfterBattle()
    {
        // Without a DataManager instance the flags keep their values. Otherwise a timed booster is
        // set to false, and a counted one is on with its Iap flag even at a count of zero.
        if (DataManager.instance is not { } rules) return;
        DataManager.RuntimeDoubleDamageActive = !rules.useTimerDoubleDamage && (Logic.Iap1 || Logic.DoubleDamageCount > 0);
        DataManager.RuntimeDoubleHPActive = !rules.useTimerDoubleHP && (Logic.Iap2 || Logic.DoubleHPCount > 0);
        DataManager.RuntimeXpBoostActive = !rules.useTimerXPBoost && (Logic.IapXp || Logic.BoostXPCount > 0);
    }

    private void WatchReturn(string scene, bool isUnloading)
    {
        // A watchdog that is still running is kept, and the new scene and flag are ignored.
        if (_levelReturnWatchdogRoutine is not { IsDone: false })
            _levelReturnWatchdogRoutine = StartRoutine(KeepCoverUntilReturned(scene, isUnloading));
    }

    private IEnumerator KeepCoverUntilReturned(string scene, bool isUnloading)
    {
        var nextWarning = Clock.RealTime + StillReturningSeconds;
        var deadline = Clock.RealTime + LongestReturnSeconds;
        // Null means that an unloading is being watched; otherwise this routine is what the loop
        // waits for.
        var cleanup = isUnloading ? null : StartRoutine(ReconcileArtAfterUnload("menu_after_skipped_unload"));
        while (cleanup is null ? _unloadingScenes.Contains(scene) : !cleanup.IsDone)
        {
            if (Clock.RealTime >= nextWarning)
            {
                Log.Warning(cleanup is null
                    ? $"[MenuManager] Level return is still cleaning up {scene}; keeping the shutter visible."
                    : $"[MenuManager] Skipped-unload reconciliation is still running for {scene}; keeping the shutter visible.");
                StabilityDiagnostics.Mark("scene",
                    cleanup is null ? "level_return_still_running" : "skipped_unload_reconcile_still_running", scene);
                // Counted from now, so a long stall gives one warning afterwards and not a burst
                // of them.
                nextWarning = Clock.RealTime + StillReturningSeconds;
            }
            // A scene that never goes must not keep the player under the cover for ever. Once it has gone, what is left is
            // the loading of art, whose question to the player must stay on the screen.
            if (cleanup is null && Clock.RealTime >= deadline && Scenes.Get(scene) is not null)
            {
                Log.Error(
                    $"[MenuManager] {scene} did not unload within {LongestReturnSeconds} seconds; the hub opens without waiting for it.");
                shutter.Hide();
                yield break;
            }
            yield return null;
        }
        // Lifts the cover only after its own cleanup; when an unloading was watched, a normal end
        // leaves the cover alone.
        if (cleanup is not null) shutter.Hide();
    }

    private IEnumerator ReconcileArtAfterUnload(string checkpoint)
    {
        // The art has to be reconciled before the character is drawn again.
        yield return LoadEquipmentArt(EquipmentArtRuntime.ReconcileCurrent);
        UpdateCharacterUI();
        EquipmentArtRuntime.LogRuntimeDiagnostics(checkpoint);
    }
}
