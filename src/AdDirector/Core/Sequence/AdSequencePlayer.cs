using SkiaSharp;

namespace AdDirector.Core;

/// <summary>
/// Runs a video's stages one after the other, each a scene on top of the host scene in which this stands. A stage lasts until it is
/// advanced, or in playback as long as its recording.
/// </summary>
public sealed partial class AdSequencePlayer : Component
{
    public enum RunMode { Manual, Record, Playback }

    public bool playOnStart = true;
    public bool loop;
    public RunMode runMode;
    public AdSequenceRecording? recording;
    public bool clearRecordingOnPlay = true;
    public AdContextSelector? globalContextSelector;
    public bool overrideStageContextSelectors = true;
    public bool useFallbackCamera = true;
    public Camera? fallbackCamera;
    public SKColor fallbackCameraColor = SKColors.Black;
    public bool advanceWithKey = true;
    public Key advanceKey = Key.Space;
    public Step?[] steps = [];

    private static AdSequencePlayer? _active;

    private Routine? _run;

    /// <summary>A listener may begin a new run, and the old one ends only when that call returns.</summary>
    private int _runs;

    private bool _advanceRequested;

    /// <summary>With the stage's scene and the index of its step.</summary>
    public event Action<Scene, int>? StageStarted, StageCompleted;

    public static bool IsReplaying => _active is { runMode: RunMode.Playback };
    public static AdContext? ActiveContextForRecording => _active?.ActiveContext;

    /// <summary>How many stages a run has.</summary>
    public int StepCount => runMode == RunMode.Playback && recording is { steps.Count: > 0 } ? recording.steps.Count : steps.Length;

    public bool IsPlaying => _run is { IsDone: false };
    public int CurrentStepIndex { get; private set; } = -1;
    public string? CurrentScenePath { get; private set; }
    public AdContextSelector? GlobalContextSelector => globalContextSelector;

    /// <summary>That of the stage on screen; between stages, that of the selector.</summary>
    public AdContext? ActiveContext
    {
        get
        {
            var players = FindScene(CurrentScenePath)?.FindAll<AdSegmentPlayer>(includeInactive: true) ?? [];
            if (players.Select(player => player.ActiveContext).FirstOrDefault(found => found is not null) is { } own) return own;
            if (globalContextSelector is not { } selector) return null;
            return selector.TryResolve(AdContextUsage.Menu, out var context) || selector.TryResolve(AdContextUsage.Combat, out context)
                ? context
                : null;
        }
    }

    /// <summary>From the first step on. A stage that is on screen stays loaded.</summary>
    public void Play()
    {
        (PlaybackFailureCount, ReplayedActionCount) = (0, 0);
        PrepareCameras();
        Stop();
        _run = StartRoutine(C_Run());
    }

    /// <summary>A stage that is on screen stays loaded.</summary>
    public void Stop() => _run?.Stop();

    /// <summary>Ends the stage on screen. A playback goes by its recording alone.</summary>
    public void Advance()
    {
        if (!IsPlaying || runMode == RunMode.Playback) return;
        Record(AdSequenceRecording.RecordedEventType.Advance, null);
        _advanceRequested = true;
    }

    protected override void OnStart()
    {
        PrepareCameras();
        if (playOnStart) Play();
    }

    protected override void OnDisabled() => Stop();

    private static Scene? FindScene(string? path) =>
        string.IsNullOrWhiteSpace(path) ? null : Scenes.Get(path) ?? Scenes.Get(Path.GetFileNameWithoutExtension(path));

    private IEnumerator C_Run()
    {
        var (run, count) = (++_runs, StepCount);
        if (count == 0) yield break;
        TakeOver();
        try
        {
            do
            {
                var firstFrame = Clock.Frame;
                for (var i = 0; i < count; i++)
                    if (PathOf(i) is var path && !string.IsNullOrWhiteSpace(path)) yield return C_Step(path, i, run);
                // A loop in which no stage comes up would never let a frame end.
                if (loop && Clock.Frame == firstFrame) yield return null;
            }
            while (loop);
        }
        finally
        {
            if (run == _runs) Release();
        }
    }

    private void TakeOver()
    {
        _active = this;
        if (runMode == RunMode.Record && clearRecordingOnPlay) recording?.Clear();
        if (globalContextSelector is null) return;
        AdSegmentPlayer.GlobalContextSelector = globalContextSelector;
        AdSegmentPlayer.OverrideWithGlobalContextSelector = overrideStageContextSelectors;
    }

    /// <summary>What another sequencer has taken over meanwhile stays his.</summary>
    private void Release()
    {
        EndRecordedStep();
        (CurrentStepIndex, CurrentScenePath) = (-1, null);
        if (_active == this) _active = null;
        if (AdSegmentPlayer.GlobalContextSelector != globalContextSelector) return;
        (AdSegmentPlayer.GlobalContextSelector, AdSegmentPlayer.OverrideWithGlobalContextSelector) = (null, false);
    }

    private string? PathOf(int index)
    {
        var recorded = runMode == RunMode.Playback ? recording?.GetStep(index)?.scenePath : null;
        return string.IsNullOrWhiteSpace(recorded) ? steps.ElementAtOrDefault(index)?.ScenePath : recorded;
    }

    private IEnumerator C_Step(string path, int index, int run)
    {
        (CurrentStepIndex, CurrentScenePath) = (index, path);
        var name = Scenes.IsDefined(path) ? path : Path.GetFileNameWithoutExtension(path);
        if (Begin(() => Scenes.LoadAdditive(name)) is not { } load)
        {
            Log.Error($"AdSequencePlayer could not load scene '{path}'.");
            yield break;
        }
        yield return load;
        if (FindScene(path) is not { } stage)
        {
            Log.Error($"AdSequencePlayer loaded '{path}' but could not resolve the loaded scene.");
            yield break;
        }
        Scenes.MakeActive(stage);
        ImposeSelector(stage);

        BeginRecordedStep(path);
        StageStarted?.Invoke(stage, index);
        if (run != _runs) yield break;
        yield return runMode == RunMode.Playback ? C_Replay(stage, index) : C_WaitForAdvance();
        EndRecordedStep();
        StageCompleted?.Invoke(stage, index);
        if (run != _runs) yield break;
        if (Begin(() => Scenes.Unload(stage)) is { } unload) yield return unload;
    }

    /// <summary>None when the loader refuses.</summary>
    private static SceneOperation? Begin(Func<SceneOperation> operation)
    {
        try
        {
            return operation();
        }
        catch (InvalidOperationException)
        {
            return null;
        }
    }

    private void ImposeSelector(Scene stage)
    {
        if (globalContextSelector is null) return;
        foreach (var player in stage.FindAll<AdSegmentPlayer>(includeInactive: true))
            if (overrideStageContextSelectors || player.contextSelector is null) player.contextSelector = globalContextSelector;
    }

    private IEnumerator C_WaitForAdvance()
    {
        for (_advanceRequested = false; !_advanceRequested;)
        {
            if (advanceWithKey && Input.WentDown(advanceKey)) Advance();
            else yield return null;
        }
    }

    public sealed class Step
    {
        public string? scenePath;

        public string? ScenePath => scenePath;
    }
}
