/*
 * Ties a run to its recording through one starting time: BeginRecordedStep notes it in every mode,
 * and both the written events and the waits of a replay are reckoned from there. While recording,
 * taps come in through RecordAction and advances through Advance, and both go into the open step.
 * In playback C_Replay reads a step back and starts its controls.
 */
using static AdDirector.Core.AdSequenceRecording;

namespace AdDirector.Core;

/// <summary>Writes down what an operator does, and does it again at the same seconds.</summary>
public sealed partial class AdSequencePlayer
{
    private RecordedStep? _recordedStep;
    private double _stepStartedAt;

    public int PlaybackFailureCount { get; private set; }
    public int ReplayedActionCount { get; private set; }

    private float SecondsInStep => (float)(Clock.Time - _stepStartedAt);

    /// <summary>Counts only while a stage is being recorded.</summary>
    public static void RecordAction(string? actionId)
    {
        if (!string.IsNullOrWhiteSpace(actionId)) _active?.Record(RecordedEventType.Action, actionId);
    }

    private void BeginRecordedStep(string path)
    {
        _stepStartedAt = Clock.Time;
        // Without an open step, as in the other modes, Record drops what it is given.
        _recordedStep = runMode == RunMode.Record ? recording?.AddStep(path) : null;
    }

    private void EndRecordedStep()
    {
        _recordedStep?.SetDuration(SecondsInStep);
        _recordedStep = null;
    }

    private void Record(RecordedEventType type, string? actionId) => _recordedStep?.AddEvent(new(SecondsInStep, type, actionId));

    private IEnumerator C_Replay(Scene stage, int index)
    {
        if (recording?.GetStep(index) is not { } step) yield break;
        foreach (var recorded in step.events)
        {
            // Waits only for what is left: at 1.5 seconds an event of 2.0 waits 0.5, so delays do
            // not add up.
            yield return AdWaitCommand.For(recorded.timeSeconds - SecondsInStep);
            if (recorded.type == RecordedEventType.Advance) yield break;
            if (recorded.type == RecordedEventType.Action) Replay(stage, recorded.actionId);
        }
        yield return AdWaitCommand.For(step.durationSeconds - SecondsInStep);
    }

    private void Replay(Scene stage, string? actionId)
    {
        // A control that is found but cannot be pressed now is a failure too, and the replay goes
        // on.
        if (FindRecordedAction(stage, actionId) is { CanReplay: true } control)
        {
            control.StartReplay();
            ReplayedActionCount++;
            return;
        }
        PlaybackFailureCount++;
        Log.Warning($"AdSequencePlayer could not replay action '{actionId}' in '{stage.Name}'.");
    }
}
