using static AdDirector.Core.AdSequencePlayer;

namespace AdDirector;

/// <summary>
/// One run of a film in one format: the host scene with its sequencer, and whoever judges the run. That is the director where there
/// is a plan, and the audit when a recording is played back.
/// </summary>
public sealed class AdShoot
{
    private const string HostScene = "AdHost";
    private const int MusicId = 1;

    private readonly List<AdCaptureChapter> _chapters = [];
    private readonly DunmereAdSequenceCaptureAudit? _audit;
    private readonly SoundClip _menuMusic = new("music-menu");
    private readonly Dictionary<string, SoundClip> _music;
    private double _origin;

    /// <summary>Throws an <see cref="InvalidDataException"/> for a mistake in a file. The run begins with the next frames.</summary>
    /// <param name="recordingFile">To be played back in place of the film's own.</param>
    public AdShoot(AdFilm film, AdLayoutFormat format, RunMode mode, string? recordingFile = null)
    {
        _music = AdFilm.DefineStages();
        var plan = film.PlanFile is null ? null : AdFiles.ReadPlan(film.PlanFile);
        var own = film.RecordingFile is null ? null : AdFiles.ReadRecording(film.RecordingFile);
        var scenes = plan?.stages.Select(stage => stage!.scenePath) ?? own!.steps.Select(step => step.scenePath);
        Sequence = new()
        {
            runMode = mode, globalContextSelector = AdFraming.Selector(format), fallbackCameraColor = Palette.Ink,
            steps = [.. scenes.Select(scene => new Step { scenePath = scene })],
            recording = mode != RunMode.Playback ? new() : recordingFile is null ? own : AdFiles.ReadRecording(recordingFile),
        };
        if (mode == RunMode.Playback) _audit = Audit(Sequence);
        else if (plan is not null) (Director, Sequence.advanceWithKey) = (new() { plan = plan }, false);
        Sequence.StageStarted += BeginChapter;
        Sequence.StageCompleted += EndChapter;
        Scenes.Define(HostScene, scene => scene.Add(Host()));
        Scenes.Load(HostScene);
    }

    public AdSequencePlayer Sequence { get; }
    public DunmereAdProductionDirector? Director { get; }
    public IEnumerable<SoundClip> Music => Sequence.steps.Select(step => _music.GetValueOrDefault(step!.scenePath!, _menuMusic));
    public bool HasBegun => _chapters.Count > 0;
    public bool HasShownAll { get; private set; }
    public bool IsOver => Director?.Failure is not null || (HasBegun && !Sequence.IsPlaying);
    public AdCaptureTimeline Timeline => Director?.GetCaptureTimeline() ?? new() { chapters = [.. _chapters] };

    /// <summary>The verdict on a run that is over. An operator's own run has no judge, and only ends.</summary>
    /// <param name="evidence">The director's document or the audit's report.</param>
    /// <param name="verdict">One line for whoever has started the run.</param>
    public bool Validate(out string evidence, out string verdict)
    {
        evidence = "";
        var isValid = Director?.ValidateCapture(out evidence) ?? _audit?.ValidateCapture(out evidence) ?? true;
        var reason = Director is null ? evidence.Split('\n')[^1] : Director.Failure ?? "The production has not ended.";
        var word = Director is null && _audit is null ? "Ended" : "Passed";
        verdict = isValid ? Invariant($"{word}: {_chapters.Count} stages in {_chapters[^1].endSeconds:0.0} seconds.") : $"Failed: {reason}";
        return isValid;
    }

    /// <summary>Each recorded tap has to be made again, and both films come from the anvil with the same gear.</summary>
    private static DunmereAdSequenceCaptureAudit Audit(AdSequencePlayer sequence) => new()
    {
        sequence = sequence, requireFinalVictory = true, expectedAfterForge = AdBuilds.Read("forged"),
        expectedActions = sequence.recording!.steps.SelectMany(step => step.events)
            .Count(recorded => recorded.type == AdSequenceRecording.RecordedEventType.Action),
    };

    private SceneObject Host() => new(HostScene)
    {
        Components = { Sequence, Director, _audit, new AdTapFeedbackInput() },
        Children =
        {
            new SceneObject(FallbackCameraName) { Components = { new Camera { IsMain = false } } },
            new AdIris(Sequence),
        },
    };

    private static DunmereAdProductionStageKind KindOf(Scene stage) => stage.Find<DunmereAdMenuStageSetup>()?.SceneType switch
    {
        DunmereAdMenuStageSetup.MenuSceneType.LootDropEquip => DunmereAdProductionStageKind.Loot,
        DunmereAdMenuStageSetup.MenuSceneType.Anvil => DunmereAdProductionStageKind.Anvil,
        DunmereAdMenuStageSetup.MenuSceneType.Glamour => DunmereAdProductionStageKind.Glamour,
        _ => DunmereAdProductionStageKind.Combat,
    };

    private void BeginChapter(Scene stage, int index)
    {
        if (index == 0)
        {
            _origin = Clock.Time;
            // He hears of the stage after this, so that his seconds begin with the same picture.
            Director?.OnCaptureStarted();
        }
        var (kind, now) = ($"{KindOf(stage)}", (float)(Clock.Time - _origin));
        _chapters.Add(new() { label = stage.Name, scenePath = stage.Name, kind = kind, startSeconds = now });
        SoundManager.CrossFade(_music.GetValueOrDefault(stage.Name, _menuMusic), MusicId, 0.4f);
    }

    private void EndChapter(Scene stage, int index)
    {
        _chapters[^1].endSeconds = (float)(Clock.Time - _origin);
        HasShownAll = index == Sequence.StepCount - 1;
        if (stage.Find<DunmereAdAnvilPresenter>() is not null)
            _audit?.actualAfterForge = stage.Find<DunmereAdMenuStageSetup>()?.GetWorkingSnapshot();
    }
}
