/*
 * Carries the equipment art, enemies, music and scene art of a campaign battle through preparing,
 * activating and committing. PrepareContent loads them in turn, and IsContentPrepared tells
 * whether all of them are there. ActivateContent then switches enemies, music and scene art over,
 * and CommitContent makes that final. Until then CancelPreparedContent drops what is only
 * prepared, while RollBackContent takes back what is already active. PrepareRun and ReportRunStart
 * deal with the run itself: its static state and its quest events.
 */
using System.Collections;

namespace Dunmere;

/// <summary>What a campaign battle needs besides its scene, and the run that starts with it.</summary>
public sealed partial class MenuManager
{
    /// <summary>One after the other; what fails ends the chain, and the attempt with it.</summary>
    private static IEnumerator PrepareContent(int stage, string scene)
    {
        // A failure shows only in LastError, so it is read after each step before the next one
        // starts. The last step needs no such check, as nothing follows it; IsContentPrepared
        // covers its result.
        yield return EquipmentArtRuntime.ReconcileEquippedVisuals();
        if (HasFailed(EquipmentArtRuntime.LastError)) yield break;
        yield return LevelFiveEquipmentArt.PrepareForScene(scene);
        if (HasFailed(EquipmentArtRuntime.LastError)) yield break;
        yield return EnemyAddressableRuntime.PrepareStage(stage);
        if (HasFailed(EnemyAddressableRuntime.LastError)) yield break;
        yield return MusicAddressableRuntime.PrepareBattle(scene);
        if (HasFailed(MusicAddressableRuntime.LastError)) yield break;
        yield return SceneArtAddressableRuntime.PrepareBattle(scene);

        static bool HasFailed(string? error) => !string.IsNullOrEmpty(error);
    }

    private static bool IsContentPrepared(int stage, string scene) =>
        IsEquipmentArtReady && LevelFiveEquipmentArt.AreReadyForScene(scene) && EnemyAddressableRuntime.IsPreparedOrCurrent(stage)
        && MusicAddressableRuntime.IsPreparedOrCurrent(scene) && SceneArtAddressableRuntime.IsPreparedOrCurrent(scene);

    private static void CancelPreparedContent()
    {
        LevelFiveEquipmentArt.RollbackPreparedForScene();
        EnemyAddressableRuntime.CancelPreparedStage();
        MusicAddressableRuntime.CancelPreparedBattle();
        SceneArtAddressableRuntime.CancelPreparedBattle();
    }

    /// <summary>All of it or nothing.</summary>
    private static bool ActivateContent(int stage, string scene)
    {
        // Each level undoes only what was activated before it, in reverse order. If the scene art
        // refuses, the music is rolled back, then the enemies, then the level-five art, which has
        // no activation of its own and is dropped on every failure.
        if (EnemyAddressableRuntime.ActivatePreparedStage(stage))
        {
            if (MusicAddressableRuntime.ActivatePreparedBattle(scene))
            {
                if (SceneArtAddressableRuntime.ActivatePreparedBattle(scene)) return true;
                MusicAddressableRuntime.RollbackActivatedBattle(scene);
            }
            EnemyAddressableRuntime.RollbackActivatedStage(stage);
        }
        LevelFiveEquipmentArt.RollbackPreparedForScene();
        return false;
    }

    /// <summary>
    /// The first refusal ends the chain, so the parts after it stay uncommitted.
    /// </summary>
    private static bool CommitContent(int stage, string scene) =>
        LevelFiveEquipmentArt.CommitPreparedForScene(scene) && EnemyAddressableRuntime.CommitActivatedStage(stage)
        && MusicAddressableRuntime.CommitActivatedBattle(scene) && SceneArtAddressableRuntime.CommitActivatedBattle(scene);

    private static void RollBackContent(int stage, string scene)
    {
        EnemyAddressableRuntime.RollbackActivatedStage(stage);
        MusicAddressableRuntime.RollbackActivatedBattle(scene);
        SceneArtAddressableRuntime.RollbackActivatedBattle(scene);
        LevelFiveEquipmentArt.RollbackPreparedForScene();
    }

    private static void PrepareRun(int stage)
    {
        // The reset comes first so that it can't wipe the values set below. Stage 0 becomes
        // RuntimeStageIndex 1.
        DataManager.ResetStatics();
        DataManager.RuntimeStageIndex = stage + 1;
        var rules = DataManager.instance;
        // Without a DataManager the pattern doesn't match, and all three boosts stay off. The same
        // happens to a boost whose timer rule is on.
        DataManager.RuntimeDoubleDamageActive = rules is { useTimerDoubleDamage: false } && Logic.DoubleDamageCount > 0;
        DataManager.RuntimeDoubleHPActive = rules is { useTimerDoubleHP: false } && Logic.DoubleHPCount > 0;
        DataManager.RuntimeXpBoostActive = rules is { useTimerXPBoost: false } && (Logic.IapXp || Logic.BoostXPCount > 0);
    }

    private static void ReportRunStart()
    {
        QuestEventBus.Raise("fight_battle", 1);
        if (Logic.Iap1) QuestEventBus.Raise("booster_use_atk", 1);
        if (Logic.Iap2) QuestEventBus.Raise("booster_use_hp", 1);
        if (Logic.IapXp) QuestEventBus.Raise("booster_use_xp", 1);
        // Raised once, however many boosters are in use: Iap1 with IapXp gives atk, xp and a
        // single any.
        if (Logic.Iap1 || Logic.Iap2 || Logic.IapXp) QuestEventBus.Raise("booster_use_any", 1);
    }
}
