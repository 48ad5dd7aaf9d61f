/*
 * Drives the stages of a production and decides whether the capture counts as a success. The
 * sequencer's StageStarted leads to BeginStage, which checks index and scene and starts C_Stage;
 * that hands over to C_Fight or C_Menu, holds the result for a while and advances the sequencer to
 * the next stage. Require and Fail share the _failed flag, which ends each C_Until, so a routine
 * runs out by itself after a failure. BeginCapture resets all of this state and must come before
 * the first stage.
 */
using static AdDirector.DunmereAdProductionSnapshotUtility;

namespace AdDirector;

/// <summary>
/// Holds a sequencer's run against a plan: watches each fight, taps through each menu, keeps the evidence and advances. The first
/// thing that goes otherwise fails the production with a sentence, and a deadline makes a failure of every hang.
/// </summary>
public partial class DunmereAdProductionDirector : Component
{
    /// <summary>
    /// Covers the time before the first stage and between two stages; while one runs, its own
    /// timeoutSeconds applies.
    /// </summary>
    private const float SecondsBetweenStages = 90;

    public AdSequencePlayer? sequence;
    public DunmereAdProductionPlan? plan;

    /// <summary>
    /// Grows together with _evidence.stages, so the last entry of each describes the same stage.
    /// </summary>
    private readonly List<AdCaptureChapter> _chapters = [];
    private DunmereAdProductionEvidence _evidence = new();

    /// <summary>Written down before the first stage, so that a stage which writes into an expected build can't agree with itself.</summary>
    private Expected[] _expected = [];

    /// <summary>
    /// Not null means that a stage is unfinished, and BeginStage then refuses the next one.
    /// </summary>
    private Routine? _stageRoutine;
    private double _captureOrigin, _deadline;
    private bool _failed, _captureStarted;
    private int _activeIndex = -1;
    private DunmereAdCombatSetup? _heldCombatSetup;

    public bool IsHoldingStageOutcome { get; private set; }

    /// <summary>Why the production has failed; none while it hasn't.</summary>
    public string? Failure => _evidence.errors.FirstOrDefault();

    private float CaptureTime => (float)Math.Max(Clock.Time - _captureOrigin, 0);

    public virtual void OnCaptureStarted()
    {
        StopStage();
        BeginCapture();
    }

    /// <param name="json">The whole evidence.</param>
    public virtual bool ValidateCapture(out string json)
    {
        // An empty plan never succeeds, because at least one stage is expected. The flag is set
        // before the evidence is written, so the JSON carries it.
        _evidence.success = !_failed && _evidence.expectedStages > 0 && _evidence.completedStages == _evidence.expectedStages
            && _evidence.completedActions == _evidence.expectedActions && sequence is { IsPlaying: false, PlaybackFailureCount: 0 };
        json = Json.Write(_evidence, indented: true);
        return _evidence.success;
    }

    public virtual AdCaptureTimeline GetCaptureTimeline() => new() { chapters = [.. _chapters] };

    protected override void OnEnabled()
    {
        sequence ??= Get<AdSequencePlayer>();
        sequence?.StageStarted += BeginStage;
        Scenes.SceneLoaded += HoldFight;
    }

    /// <summary>
    /// A fight still held is released here, since no routine is left to do it.
    /// </summary>
    protected override void OnDisabled()
    {
        sequence?.StageStarted -= BeginStage;
        Scenes.SceneLoaded -= HoldFight;
        ReleaseFight();
        StopStage();
    }

    protected override void OnFrame()
    {
        if (_captureStarted && sequence is { IsPlaying: true } && Clock.Time > _deadline)
            Fail("Production timed out waiting for stage readiness, action completion, or outcome.");
    }

    private void HoldFight(Scene scene, bool isAdditive)
    {
        // After a failure scenes are no longer held, so a sequence that plays on isn't stuck at
        // its next fight.
        if (_failed || sequence is not { IsPlaying: true } || scene.Name != sequence.CurrentScenePath) return;
        _heldCombatSetup = scene.Find<DunmereAdCombatSetup>();
        _heldCombatSetup?.HoldForProductionObserver = true;
    }

    private void ReleaseFight()
    {
        _heldCombatSetup?.HoldForProductionObserver = false;
        _heldCombatSetup = null;
    }

    /// <summary>
    /// The observer is cleared first, because a routine stopped in the middle of a decision never
    /// reaches its own call to do so.
    /// </summary>
    private void StopStage()
    {
        ClearDecisionObserver();
        _stageRoutine?.Stop();
        _stageRoutine = null;
    }

    private void BeginCapture()
    {
        var stages = plan?.stages ?? [];
        (_captureOrigin, _captureStarted, _failed, _activeIndex) = (Clock.Time, true, false, -1);
        _deadline = Clock.Time + SecondsBetweenStages;
        _chapters.Clear();
        // Each decision and each reveal is one action: a menu with a reveal and three decisions,
        // followed by a fight without any, gives 4. A missing stage adds none, and BeginStage
        // fails on it later.
        _evidence = new()
        {
            expectedStages = stages.Length,
            expectedActions = stages.Sum(stage => stage is null ? 0 : stage.decisions.Length + (stage.revealActionId.IsBlank() ? 0 : 1)),
        };
        _expected = Array.ConvertAll(stages, stage => new Expected(
            Content(stage?.expectedInput), Content(stage?.expectedOutput), [.. (stage?.expectedAfterDecisions ?? []).Select(Content)]));
    }

    private void BeginStage(Scene scene, int index)
    {
        // Stage 0 opens a capture by itself if none was started, or if the current one already has
        // stages, as when the sequence is replayed. Right after OnCaptureStarted there are no
        // stages yet, so that capture and its time origin are kept.
        if (index == 0 && (!_captureStarted || _evidence.stages.Count > 0)) BeginCapture();
        if (_failed || !Require(index >= 0 && index < plan?.stages.Length, "Sequence stage has no matching production plan entry.")) return;
        // After two completed stages only index 2 is accepted, and only once the routine of the
        // second has ended.
        var isNext = index == _evidence.completedStages && _stageRoutine is null;
        if (!Require(isNext, "Sequence advanced before the previous production stage completed.")) return;
        var stage = plan!.stages[index];
        var isPlanned = stage?.scenePath == scene.Name && scene.Name == sequence!.CurrentScenePath;
        if (!Require(isPlanned, "Loaded sequence scene does not match production plan.")) return;

        (_activeIndex, _deadline) = (index, Clock.Time + Math.Max(stage!.timeoutSeconds, 1));
        var (kind, now) = (stage.kind.ToString(), CaptureTime);
        _evidence.stages.Add(new() { label = stage.label, scenePath = scene.Name, kind = kind, startSeconds = now });
        _chapters.Add(new() { label = stage.label, scenePath = scene.Name, kind = kind, startSeconds = now, endSeconds = now });
        _stageRoutine = StartRoutine(C_Stage(scene, stage, _evidence.stages[^1]));
    }

    private IEnumerator C_Stage(Scene scene, DunmereAdProductionStage stage, DunmereAdProductionStageEvidence seen)
    {
        IsHoldingStageOutcome = false;
        // Gives BeginStage a frame to store the routine before the end of this method can clear
        // it.
        yield return null;
        var hasBuilds = stage is { expectedInput: not null, expectedOutput: not null };
        if (!Require(hasBuilds, "Production stages require independent expected input and output snapshots.")) yield break;
        yield return stage.kind == DunmereAdProductionStageKind.Combat ? C_Fight(scene, stage, seen) : C_Menu(scene, stage, seen);
        if (_failed) yield break;

        IsHoldingStageOutcome = true;
        // A failure cuts this delay short, and the Require below then ends the stage.
        yield return C_Delay(stage.holdSeconds);
        IsHoldingStageOutcome = false;
        var expected = _expected[_activeIndex];
        var isUnchanged = Content(stage.expectedInput) == expected.Input && Content(stage.expectedOutput) == expected.Output;
        if (!Require(isUnchanged, "An immutable expected snapshot changed during production.")) yield break;

        (seen.complete, _stageRoutine, _deadline) = (true, null, Clock.Time + SecondsBetweenStages);
        seen.endSeconds = _chapters[^1].endSeconds = CaptureTime;
        _evidence.completedStages++;
        // Comes last, because BeginStage demands a raised completedStages and a cleared
        // _stageRoutine, and could be called from in here.
        sequence!.Advance();
    }

    /// <summary>Every wait is this one, so that a failure ends them all.</summary>
    private IEnumerator C_Until(Func<bool> condition)
    {
        while (!_failed && !condition()) yield return null;
    }

    private IEnumerator C_Delay(float seconds)
    {
        // Not an iterator itself, so the end is fixed when the method is called and not at the
        // first step. Zero or less means no wait.
        var end = Clock.Time + seconds;
        return C_Until(() => Clock.Time >= end);
    }

    /// <summary>
    /// A missing build fails too, and what was seen is stored before the check so that the evidence
    /// keeps it.
    /// </summary>
    private bool ObserveInput(DunmereAdBuildSnapshot? build, DunmereAdProductionStageEvidence seen)
    {
        (seen.input, seen.inputMatches) = (Capture(build), build is not null && Content(build) == _expected[_activeIndex].Input);
        return Require(seen.inputMatches, "Observed stage input differs from its independently expected build.");
    }

    /// <param name="export">None for a stage that exports nothing.</param>
    private bool ObserveOutput(DunmereAdBuildSnapshot build, DunmereAdProductionStageEvidence seen, DunmereAdBuildSnapshot? export = null)
    {
        var expected = _expected[_activeIndex].Output;
        (seen.output, seen.outputMatches) = (Capture(build), Content(build) == expected);
        // A fight passes no export, which counts as a match.
        seen.exportMatches = export is null || Content(export) == expected;
        return Require(seen is { outputMatches: true, exportMatches: true },
            "Observed stage output or exported snapshot differs from its independently expected build.");
    }

    /// <summary>Whether the production goes on.</summary>
    private bool Require(bool holds, string otherwise)
    {
        if (!holds) Fail(otherwise);
        // Returns the state of the production and not the condition: a check that holds still
        // gives false after an earlier failure. Callers rely on this to leave.
        return !_failed;
    }

    private void Fail(string error)
    {
        // Only the first error is kept; those that follow from it while the routines run out are
        // dropped.
        if (_failed) return;
        ClearDecisionObserver();
        ReleaseFight();
        _failed = true;
        _evidence.errors.Add(error);
        // Before the first stage there is no entry to mark, and the error stands only in the list.
        if (_evidence.stages is [.., var last]) (last.error, last.endSeconds, _chapters[^1].endSeconds) = (error, CaptureTime, CaptureTime);
        Log.Error("Ad production failed: " + error);
    }

    /// <summary>
    /// Holds text instead of the snapshots, so changes made to the plan's objects during a stage
    /// don't reach it.
    /// </summary>
    private sealed record Expected(string? Input, string? Output, string?[] Decisions);
}
