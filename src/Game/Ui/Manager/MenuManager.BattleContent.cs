/*
 * Takes a campaign battle's content through its stages and sets the state of the run that uses it.
 * EnterCampaign calls these in order: PrepareContent, judged by IsContentPrepared, then
 * PrepareRun, ActivateContent and, once the scene has bound, CommitContent. CancelPreparedContent
 * drops a preparation, while RollBackContent also undoes an activation. The arena shares
 * PrepareRun, and ReportRunStart through BeginRun.
 */
using System.Collections;

namespace Dunmere;

/// <summary>What a campaign battle needs besides its scene, and the run that starts with it.</summary>
public sealed partial class MenuManager
{
    /// <summary>One after the other; what fails ends the chain, and the attempt with it.</summary>
    private static IEnumerator PrepareContent(int stage, string scene)
    {
        // Failures are read from LastError after each step. The last step needs no such check,
        // because IsContentPrepared examines the outcome of the whole chain.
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

    /// <summary>
    /// Content that is already current counts as well, so a stage can be played again without a
    /// fresh preparation.
    /// </summary>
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

    /// <summary>
    /// Stops at the first refusal, which may leave earlier parts activated; LoadCampaign's rollback
    /// covers that. The level five gear has no activation and goes from prepared straight to
    /// committed.
    /// </summary>
    private static bool ActivateContent(int stage, string scene) =>
        EnemyAddressableRuntime.ActivatePreparedStage(stage) && MusicAddressableRuntime.ActivatePreparedBattle(scene)
        && SceneArtAddressableRuntime.ActivatePreparedBattle(scene);

    private static bool CommitContent(int stage, string scene) =>
        LevelFiveEquipmentArt.CommitPreparedForScene(scene) && EnemyAddressableRuntime.CommitActivatedStage(stage)
        && MusicAddressableRuntime.CommitActivatedBattle(scene) && SceneArtAddressableRuntime.CommitActivatedBattle(scene);

    /// <summary>Puts back what was current before, and drops what was only prepared.</summary>
    private static void RollBackContent(int stage, string scene)
    {
        // Called for a failure at any point, so some of these parts may never have been activated.
        EnemyAddressableRuntime.RollbackActivatedStage(stage);
        MusicAddressableRuntime.RollbackActivatedBattle(scene);
        SceneArtAddressableRuntime.RollbackActivatedBattle(scene);
        LevelFiveEquipmentArt.RollbackPreparedForScene();
    }

    private static void PrepareRun(int stage)
    {
        DataManager.ResetBattleRun();
        DataManager.RuntimeStageIndex = stage + 1;
        var rules = DataManager.instance;
        // The count matters only when the booster isn't timed: three left with
        // useTimerDoubleDamage set still gives false. Without a DataManager instance the pattern
        // fails and the flag is false.
        DataManager.RuntimeDoubleDamageActive = rules is { useTimerDoubleDamage: false } && Logic.DoubleDamageCount > 0;
        DataManager.RuntimeDoubleHPActive = rules is { useTimerDoubleHP: false } && Logic.DoubleHPCount > 0;
        DataManager.RuntimeXpBoostActive = rules is { useTimerXPBoost: false } && (Logic.IapXp || Logic.BoostXPCount > 0);
        OfferDecisionService.ClearRunStateForNewBattle();
    }

    private static void ReportRunStart()
    {
        QuestEventBus.Raise("fight_battle", 1);
        if (Logic.Iap1) QuestEventBus.Raise("booster_use_atk", 1);
        if (Logic.Iap2) QuestEventBus.Raise("booster_use_hp", 1);
        if (Logic.IapXp) QuestEventBus.Raise("booster_use_xp", 1);
        // Raised once however many boosters are on: with all three, five events go out in total.
        if (Logic.Iap1 || Logic.Iap2 || Logic.IapXp) QuestEventBus.Raise("booster_use_any", 1);
    }
}
