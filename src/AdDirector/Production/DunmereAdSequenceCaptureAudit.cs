/*
 * Gathers evidence while a sequence plays and turns it into a verdict with a report. Each
 * StageCompleted event runs Inspect, which adds text to the evidence and overwrites the three
 * final fields, so these describe the latest stage that had a combat world. ValidateCapture only
 * reads them, with the sequence's counters and the two build snapshots, so it belongs after
 * playback. The sequence must be set before OnCreated, where the subscription is made.
 */
using System.Text;

namespace AdDirector;

/// <summary>Watches a sequence that is played back, and says afterwards whether its capture can be used.</summary>
public class DunmereAdSequenceCaptureAudit : Component
{
    public AdSequencePlayer? sequence;
    public DunmereAdBuildSnapshot? expectedAfterForge, actualAfterForge;
    public int expectedActions = 6;
    public bool requireFinalVictory;

    private readonly StringBuilder _evidence = new();
    private bool _finalAlive, _finalPendingWaves;
    /// <summary>
    /// Stays -1 until a combat world has been inspected; a victory needs exactly 0.
    /// </summary>
    private int _finalEnemies = -1;

    public virtual bool ValidateCapture(out string report)
    {
        // A missing snapshot counts as a mismatch. Of two present ones only the equipped items are
        // compared.
        var hasEquipment = expectedAfterForge is not null && actualAfterForge is not null
            && DunmereAdProductionSnapshotUtility.HaveSameJson(expectedAfterForge.equipped, actualAfterForge.equipped);
        var isClean = sequence is { PlaybackFailureCount: 0 } && sequence.ReplayedActionCount == expectedActions;
        var isVictory = _finalAlive && _finalEnemies == 0 && !_finalPendingWaves;
        report = $"{_evidence}Actions={sequence?.ReplayedActionCount}/{expectedActions}, replayFailures={sequence?.PlaybackFailureCount}, "
            + $"expectedEquipment={hasEquipment}, finalVictory={isVictory}";
        // The report names the victory in any case, but it decides only where requireFinalVictory
        // is set.
        return isClean && hasEquipment && (isVictory || !requireFinalVictory);
    }

    protected override void OnCreated() => sequence?.StageCompleted += Inspect;

    protected override void OnDestroyed() => sequence?.StageCompleted -= Inspect;

    private void Inspect(Scene stage, int index)
    {
        if (stage.Find<DunmereAdCombatWorld>(includeInactive: true) is not { } world) return;
        var hero = world.Hero;
        (_finalAlive, _finalEnemies, _finalPendingWaves) = (hero is { IsAlive: true }, world.CountAliveEnemies(), world.HasPendingSpawners);
        _evidence.AppendLine($"Step {index}: heroAlive={_finalAlive}, hp={hero?.currentHealth}, attack={hero?.attack}, "
            + $"enemiesAlive={_finalEnemies}, pendingWaves={_finalPendingWaves}");
        if (_finalEnemies > 0 && hero is not null)
            _evidence.AppendLine(world.DebugTargetSearchSnapshot(hero, routeRight: true, frontRange: 6, backRange: 30, null));
    }
}
