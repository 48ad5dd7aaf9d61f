/*
 * Turns the tracked target's world X into a fill between 0 and 1 and shows which markers have been
 * reached. Prepare rebuilds the marker list and its start and end from the scene's points or the
 * own list, and both RebuildMarkers and UpdateProgress begin with it. UpdateProgress works out the
 * share and Show puts it on the fill and the markers. Only RebuildMarkers creates marker visuals,
 * so it must be called again when the number or type of markers changes. OnEnabled starts a new
 * run by clearing target, progress, start and victory.
 */
using static AdDirector.DunmereAdProgressMarkerType;

namespace AdDirector;

/// <summary>
/// Fills as the hero goes on. Its markers stand evenly however far apart they are in the world: the stage's progress points, or
/// without any its own list, laid out from where he started.
/// </summary>
public sealed class DunmereAdLevelProgressBar : Component
{
    private const string MarkerPrefix = "Marker_";

    public SceneObject? trackedTarget;
    public string? targetActorId = DunmereAdCombatActor.HeroId;
    public SceneObject? actorSearchRoot;
    public bool includeInactiveActors = true;
    public List<MarkerEntry?> markers = [new(Normal), new(Elite), new(Chest)];

    /// <summary>Counted from 1. An end of 0 is the last marker.</summary>
    public int startMarkerNumber = 1, endMarkerNumber;

    public bool neverDecreaseProgress = true;
    public float markerWorldSpacing = 8;
    public Widget? barRect, markersRoot;
    public Image? fillImage;
    public Template? defaultMarkerPrefab, bossMarkerPrefab, eliteMarkerPrefab, chestMarkerPrefab, secretMarkerPrefab;

    /// <summary>
    /// Runs parallel to _markers as of the last rebuild; a marker without a visual holds null so
    /// that the indices still match.
    /// </summary>
    private readonly List<MarkerVisual?> _visuals = [];
    private readonly List<(DunmereAdProgressMarkerType Type, float X)> _markers = [];
    private int _start, _end;
    private float? _progress, _runStartWorldX;
    private bool _resolvedVictory;
    private SceneObject? _resolvedTarget;

    public float Progress => _progress ?? 0;

    /// <summary>The bar is full from now on, wherever the hero stands.</summary>
    public void MarkResolvedVictory()
    {
        _resolvedVictory = true;
        UpdateProgress();
    }

    /// <summary>
    /// Only the first call of a run sets the start, and later ones leave it alone. If no target is
    /// found at that moment, the start is 0.
    /// </summary>
    public void CaptureRunStartWorldX() => _runStartWorldX ??= ResolveTarget()?.WorldPosition.X ?? 0;

    public void RebuildMarkers()
    {
        Prepare();
        foreach (var visual in _visuals) visual?.Rect.Destroy();
        // Also clears children that bear the marker prefix but aren't in _visuals.
        foreach (var left in markersRoot?.Children.Where(child => child.Name.StartsWith(MarkerPrefix, StringComparison.Ordinal)) ?? [])
            left.Destroy();
        _visuals.Clear();
        for (var i = 0; i < _markers.Count; i++) _visuals.Add(CreateVisual(i));
        Show();
    }

    public void UpdateProgress()
    {
        Prepare();
        // Fewer than two markers span no way, so the progress is 0. A victory gives the end
        // marker's share, which is 1 if that is the last marker. Without a target the hero counts
        // as standing at the start marker.
        var progress = _markers.Count < 2 ? 0
            : _resolvedVictory ? ShareOf(_end)
            : ProgressForWorldX(ResolveTarget()?.WorldPosition.X ?? _markers[_start].X);
        _progress = neverDecreaseProgress && _markers.Count > 1 ? Math.Max(progress, Progress) : progress;
        Show();
    }

    /// <summary>
    /// The spacing must stay above 0, or the own list's markers would share one X and
    /// ProgressForWorldX would skip every stretch between them.
    /// </summary>
    protected override void OnCreated() =>
        (startMarkerNumber, endMarkerNumber, markerWorldSpacing) =
            (Math.Max(startMarkerNumber, 1), Math.Max(endMarkerNumber, 0), Math.Max(markerWorldSpacing, 0.01f));

    /// <summary>
    /// The reset comes before RebuildMarkers, because Prepare captures the new run's start only
    /// while none is set.
    /// </summary>
    protected override void OnEnabled()
    {
        (_resolvedTarget, _progress, _runStartWorldX, _resolvedVictory) = (null, null, null, false);
        RebuildMarkers();
        UpdateProgress();
    }

    protected override void OnLateFrame() => UpdateProgress();

    private SceneObject? ResolveTarget()
    {
        if (trackedTarget.Exists()) return trackedTarget;
        // The found target is kept while it exists; once it is gone, the search runs again.
        if (_resolvedTarget.Exists() || targetActorId.IsBlank()) return _resolvedTarget;
        var root = actorSearchRoot ?? this.FindNearest<DunmereAdAdapter>()?.actorRoot;
        var actors = root?.AllInChildren<DunmereAdCombatActor>(includeInactiveActors)
            ?? Scenes.FindAll<DunmereAdCombatActor>(includeInactiveActors);
        // The search over all scenes can meet an actor with the same id elsewhere, so only one
        // from the bar's own scene counts.
        return _resolvedTarget = actors.FirstOrDefault(actor => actor.actorId == targetActorId
            && actor.Object.Scene == Object.Scene)?.Object;
    }

    /// <summary>In each frame anew, so that a point which is moved counts at once.</summary>
    private void Prepare()
    {
        barRect ??= (Object.Name == "slider" ? Object : Object.FindDeep("slider")) as Widget;
        markersRoot ??= barRect;
        fillImage ??= Object.FindDeep("fill") as Image;
        CaptureRunStartWorldX();
        _markers.Clear();
        _markers.AddRange(Object.Scene!.FindAll<DunmereAdLevelProgressPoint>(includeInactive: true)
            .OrderBy(point => point.Object.WorldPosition.X).ThenBy(point => point.Object.SiblingIndex)
            .Select(point => (point.markerType, point.Object.WorldPosition.X)));
        (_start, _end) = (0, Math.Max(_markers.Count - 1, 0));
        // With points in the scene the way runs from the first to the last, and the start and end
        // numbers aren't used.
        if (_markers.Count > 0 || markers.Count == 0) return;
        // Numbers count from 1 and indices from 0, and the end can't lie before the start. Three
        // markers with the numbers 1 and 0 give the indices 0 and 2.
        _start = Math.Clamp(startMarkerNumber - 1, 0, markers.Count - 1);
        _end = Math.Clamp((endMarkerNumber > 0 ? endMarkerNumber : markers.Count) - 1, _start, markers.Count - 1);
        // The start marker lies where the run began: with a start index of 1, a run start of 10
        // and a spacing of 8, the markers are at 2, 10 and 18.
        for (var i = 0; i < markers.Count; i++)
            _markers.Add((markers[i]?.markerType ?? Normal, _runStartWorldX!.Value + markerWorldSpacing * (i - _start)));
    }

    /// <summary>
    /// Three markers have the shares 0, 0.5 and 1. The cap covers a visual whose index lies beyond
    /// a list that has since become shorter.
    /// </summary>
    private float ShareOf(int marker) => _markers.Count < 2 ? 0 : Math.Min((float)marker / (_markers.Count - 1), 1);

    /// <summary>
    /// Takes the stretch nearest to x and goes the same part of the way between its two shares.
    /// With markers at 0, 8 and 24, an x of 16 is halfway along the second stretch and gives 0.75.
    /// An x outside the way is held at its nearer end.
    /// </summary>
    private float ProgressForWorldX(float x)
    {
        var (progress, nearest) = (ShareOf(_start), float.MaxValue);
        for (var i = _start; i < _end; i++)
        {
            var (from, to) = (_markers[i].X, _markers[i + 1].X);
            // Two markers at one X have no length to divide by; the progress jumps over their
            // stretch.
            if (from == to) continue;
            var share = Math.Clamp((x - from) / (to - from), 0, 1);
            var distance = Math.Abs(x - float.Lerp(from, to, share));
            if (distance < nearest) (progress, nearest) = (float.Lerp(ShareOf(i), ShareOf(i + 1), share), distance);
        }
        return progress;
    }

    /// <summary>
    /// Falls back to the default template for a type without its own. A lone marker goes to the
    /// middle, as its share of 0 would put it at the left edge.
    /// </summary>
    private MarkerVisual? CreateVisual(int index)
    {
        var own = _markers[index].Type switch
        {
            Boss => bossMarkerPrefab,
            Elite => eliteMarkerPrefab,
            Chest => chestMarkerPrefab,
            Secret => secretMarkerPrefab,
            _ => null,
        };
        if ((own ?? defaultMarkerPrefab) is not { } template || markersRoot is null || template.Create() is not Widget rect) return null;
        (rect.Name, rect.Active) = ($"{MarkerPrefix}{index + 1}_{template.Name}", true);
        (rect.Anchor, rect.Pivot) = (new Anchor(_markers.Count == 1 ? 0.5f : ShareOf(index), 0.5f), new Vector2(0.5f));
        markersRoot.Children.Add(rect);
        return new MarkerVisual(rect, rect.FindDeep("Reached"), rect.FindDeep("Unreached"));
    }

    private void Show()
    {
        fillImage?.Filled = Progress;
        for (var i = 0; i < _visuals.Count; i++)
        {
            // Markers before the start count as reached whatever the progress.
            var isReached = i < _start || Progress >= ShareOf(i);
            _visuals[i]?.Reached?.Active = isReached;
            _visuals[i]?.Unreached?.Active = !isReached;
        }
    }

    public sealed record MarkerEntry(DunmereAdProgressMarkerType markerType);

    private sealed record MarkerVisual(Widget Rect, SceneObject? Reached, SceneObject? Unreached);
}
