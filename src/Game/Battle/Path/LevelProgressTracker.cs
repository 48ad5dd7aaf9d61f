/*
 * Measures each frame how far the player has come along the stage's path and announces the share
 * through a static event. ManualUpdate settles the stage first, because a new stage clears the
 * progress and decides which path is selected. Listeners hear of it when the share or the path has
 * changed.
 */
namespace Dunmere;

/// <summary>Tells how far the hero has come on his stage.</summary>
public sealed class LevelProgressTracker : Component
{
    private const int NoStage = int.MinValue;

    private int _lastStageIndex = NoStage;
    private Scene? _lastScene;
    /// <summary>
    /// Lies outside 0 to 1, so the first measurement is announced.
    /// </summary>
    private float _lastNotifiedProgress = -1;
    private LevelPath? _lastNotifiedPath;

    public static LevelProgressTracker? Instance { get; private set; }

    /// <summary>The share of the way, 0 to 1, and the path it was measured on.</summary>
    public static event Action<float, LevelPath>? ProgressChanged;

    public LevelPath? path;

    /// <summary>Paths that are asked before all others.</summary>
    public List<LevelPath> paths = [];

    public bool autoSelectPath = true;

    /// <summary>0 or more fixes the stage.</summary>
    public int stageIndexOverride = -1;

    public SceneObject? player;

    /// <summary>Who turns back loses nothing.</summary>
    public bool useMaxProgress = true;

    public float CurrentDistance { get; private set; }
    public float MaxDistance { get; private set; }
    public float Progress01 { get; private set; }

    /// <summary>
    /// Turns automatic selection off, or the next update could replace the path. Without a player
    /// given, the former one stays.
    /// </summary>
    public void SetManualPath(LevelPath? manualPath, SceneObject? trackedPlayer)
    {
        path = manualPath;
        player = trackedPlayer ?? player;
        autoSelectPath = false;
        _lastStageIndex = NoStage;
        _lastScene = Scenes.Active;
        ResetProgress();
    }

    public void ResetProgress() => MaxDistance = Progress01 = 0;

    protected override void OnEnabled()
    {
        Instance = this;
        _lastScene = Scenes.Active;
    }

    protected override void OnDisabled()
    {
        // Another tracker may have taken the place meanwhile and must keep it.
        if (Instance == this) Instance = null;
    }

    protected override void OnFrame() => ManualUpdate();

    /// <summary>Measures once.</summary>
    public void ManualUpdate()
    {
        if (!player.Exists()) player = Universe.instance?.player?.Object;
        // A fixed stage goes first. Otherwise the remembered one holds as long as the scene stays
        // active, so a change of Logic.LevelItemActive during it does not reset the progress.
        var stage = stageIndexOverride >= 0 ? stageIndexOverride
            : _lastStageIndex != NoStage && Scenes.Active == _lastScene ? _lastStageIndex
            : Logic.LevelItemActive;
        _lastScene = Scenes.Active;
        if (stage != _lastStageIndex)
        {
            _lastStageIndex = stage;
            ResetProgress();
        }
        if (autoSelectPath) SelectPath(stage);
        if (!path.Exists() || !player.Exists()) return;

        CurrentDistance = path.GetDistanceAlongPath(player.WorldPosition);
        // At 30 of 120 the progress is 0.25; back at 20 it remains 0.25 with useMaxProgress and
        // falls to about 0.17 without.
        MaxDistance = useMaxProgress ? Math.Max(MaxDistance, CurrentDistance) : CurrentDistance;
        Progress01 = path.TotalLength > 0 ? Math.Clamp(MaxDistance / path.TotalLength, 0, 1) : 0;
        if (SingleMath.Approximately(Progress01, _lastNotifiedProgress) && path == _lastNotifiedPath) return;
        (_lastNotifiedProgress, _lastNotifiedPath) = (Progress01, path);
        ProgressChanged?.Invoke(Progress01, path);
    }

    private void SelectPath(int stage)
    {
        if (path.Exists() && path.stageIndex == stage) return;
        // If neither the own list nor the enabled paths have one for the stage, the former path is
        // kept.
        path = paths.Find(p => p.Exists() && p.stageIndex == stage) ?? LevelPath.GetPathForStage(stage) ?? path;
    }

    /// <summary>
    /// Drops all subscribers too; they have to subscribe again.
    /// </summary>
    internal static void ResetStatics() => (Instance, ProgressChanged) = (null, null);
}
