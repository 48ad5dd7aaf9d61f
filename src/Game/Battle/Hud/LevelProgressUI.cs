/*
 * Turns the progress that LevelProgressTracker reports into the fill of a bar and the state of the
 * marks on it. Bind subscribes to the tracker's static event, and the first report for a new path
 * makes BuildMarkers create a mark for each candidate that has a template. UpdateMarkersImmediate
 * then places them and notes pairs of progress and place, between which GetFillAmount
 * interpolates. So the marks must be built and placed before the fill is worked out. A change of
 * the root's size places them anew.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>
/// The bar that shows how far the hero has come, with a mark for everything worth telling on his way. Wherever the marks
/// are put, the bar is filled so that it reaches each of them when he does.
/// </summary>
public sealed class LevelProgressUI : Component
{
    /// <summary>
    /// This list, _markerProgress and _markerViews share one index, in order of creation, which
    /// need not be the order along the path. Add to all three or to none.
    /// </summary>
    private readonly List<Widget> _markers = [];
    private readonly List<float> _markerProgress = [];
    private readonly List<LevelProgressMarkerView> _markerViews = [];
    /// <summary>
    /// Matching points of a line made of straight pieces, from (0, 0) to (1, 1), with the marks
    /// between: a progress and the place on the bar that belongs to it.
    /// </summary>
    private readonly List<float> _fillMapProgress = [], _fillMapUniform = [];
    /// <summary>
    /// The path the present marks were built for; a report with another one builds them again.
    /// </summary>
    private LevelPath? _lastPath;
    /// <summary>
    /// Keeps OnFrame from adding the handler a second time, which would run it twice for each
    /// report.
    /// </summary>
    private bool _subscribed;

    /// <summary>The one that measures; found when it is not set.</summary>
    public LevelProgressTracker? tracker;

    public required Bar fillImage;

    /// <summary>Marks are placed over its width.</summary>
    public required Widget markersRoot;

    /// <summary>Makes the mark of a type; the default serves where a type has none.</summary>
    public Func<Widget>? defaultMarkerPrefab, bossMarkerPrefab, eliteMarkerPrefab, chestMarkerPrefab, secretMarkerPrefab;

    /// <summary>
    /// The path's points or the markers list supply the marks. autoFindMarkers and
    /// includeInactiveMarkers count when the points are not used.
    /// </summary>
    public bool forceUniformSpacing = true, includeNormalMarkers = true, usePathPointsAsMarkers = true,
        autoFindMarkers = true, includeInactiveMarkers;
    public List<LevelPathMarker> markers = [];

    /// <summary>Marks that are not spaced evenly still keep so far apart, from middle to middle.</summary>
    public float leastDistance;

    protected override void OnCreated() => markersRoot.RectChanged += UpdateMarkersImmediate;

    protected override void OnEnabled()
    {
        Bind();
        RefreshVisibility();
    }

    protected override void OnFrame()
    {
        // There may have been no tracker yet when this was enabled, so the search goes on each
        // frame until one is found.
        if (!_subscribed) Bind();
        RefreshVisibility();
    }

    protected override void OnDisabled()
    {
        // The event is static and would go on calling this component, and hold on to it, if the
        // handler stayed.
        LevelProgressTracker.ProgressChanged -= HandleProgressChanged;
        _subscribed = false;
        tracker = null;
    }

    private void Bind()
    {
        tracker = tracker.Alive() ?? LevelProgressTracker.Instance;
        if (tracker is null) return;
        LevelProgressTracker.ProgressChanged += HandleProgressChanged;
        _subscribed = true;
        // The tracker reports changes alone, so the present state is fetched once here; otherwise
        // a bar bound late would stay as it was until the hero moves on.
        if (tracker.path is { } path) HandleProgressChanged(tracker.Progress01, path);
    }

    private void HandleProgressChanged(float progress01, LevelPath path)
    {
        if (!tracker.Exists()) return;
        if (path != _lastPath) BuildMarkers();
        // Comes after the building, because the fill is read from the map of the new path. The
        // marks below compare the plain progress instead, which agrees with the fill at each
        // mark's place.
        fillImage.Value = GetFillAmount(progress01);
        for (var i = 0; i < _markerViews.Count; i++) _markerViews[i].SetReached(progress01 >= _markerProgress[i]);
    }

    private void RefreshVisibility()
    {
        var arena = Scenes.Get(MenuManager.ArenaScene) is { IsLoaded: true }
            || tracker.Alive()?.Object.Scene?.Name == MenuManager.ArenaScene;
        // Outside the arena the bar is shown in any case; in the arena it needs a tracker with a
        // path.
        var isShown = !arena || (tracker.Alive() ?? LevelProgressTracker.Instance)?.path is not null;
        if (Object is Widget bar) bar.Opacity = isShown ? 1 : 0;
    }

    private void BuildMarkers()
    {
        foreach (var marker in _markers) marker.Destroy();
        _markers.Clear();
        _markerProgress.Clear();
        _markerViews.Clear();
        _lastPath = tracker.Alive()?.path;
        if (_lastPath is not { } path) return;
        if (!usePathPointsAsMarkers && autoFindMarkers) markers = [.. path.Object.AllInChildren<LevelPathMarker>(includeInactiveMarkers)];
        // Drops points that are gone and measures again, before Candidates reads the points and
        // the distances are divided by the length.
        path.RebuildCache();

        int expected = 0, skipped = 0, missing = 0;
        foreach (var (at, type) in Candidates(path))
        {
            if (type == LevelPathMarkerType.Normal && !includeNormalMarkers)
            {
                skipped++;
                continue;
            }
            expected++;
            if ((TemplateOf(type) ?? defaultMarkerPrefab) is not { } template)
            {
                missing++;
                continue;
            }
            var marker = template();
            (marker.Anchor, marker.Pivot) = (Anchor.LeftCenter, new Vector2(0.5f));
            markersRoot.Children.Add(marker);
            _markers.Add(marker);
            // A template may bring its own view. Otherwise an empty one is added, which changes
            // nothing but keeps the lists in step.
            _markerViews.Add(marker.Get<LevelProgressMarkerView>() ?? marker.Add<LevelProgressMarkerView>());
            // A mark 30 along a path of 120 gets 0.25; a path without length puts its marks at 0.
            _markerProgress.Add(path.TotalLength > 0 ? Math.Clamp(path.GetDistanceAlongPath(at) / path.TotalLength, 0, 1) : 0);
        }
        if (expected != _markers.Count)
            Log.Warning($"[LevelProgressUI] Marker count mismatch for path '{path.Object.Name}': expected={expected} "
                + $"created={_markers.Count} skippedByType={skipped} missingPrefab={missing}");
        UpdateMarkersImmediate();
    }

    /// <summary>
    /// A point without a LevelPathMarker counts as Normal, so includeNormalMarkers decides whether
    /// plain bends get a mark.
    /// </summary>
    private IEnumerable<(Vector2 At, LevelPathMarkerType Type)> Candidates(LevelPath path) => usePathPointsAsMarkers
        ? from point in path.points
          where point.Exists()
          select (point.WorldPosition,
            point.Get<LevelPathMarker>()?.markerType ?? LevelPathMarkerType.Normal)
        : from marker in markers where marker.Exists() select (marker.Object.WorldPosition, marker.markerType);

    private Func<Widget>? TemplateOf(LevelPathMarkerType type) => type switch
    {
        LevelPathMarkerType.Boss => bossMarkerPrefab,
        LevelPathMarkerType.Elite => eliteMarkerPrefab,
        LevelPathMarkerType.Chest => chestMarkerPrefab,
        LevelPathMarkerType.Secret => secretMarkerPrefab,
        _ => null,
    };

    private void UpdateMarkersImmediate()
    {
        var width = markersRoot.RectSize.Width;
        _fillMapProgress.Clear();
        _fillMapUniform.Clear();
        Map(0, 0);
        // Indexes of the marks by rising progress; equal ones keep their order of creation.
        int[] ranks = [.. Enumerable.Range(0, _markers.Count).OrderBy(i => _markerProgress[i])];
        // leastDistance is turned from a length into a share of the width. Without a width yet, no
        // gap is asked for.
        var places = forceUniformSpacing
            ? EvenPlaces(ranks.Length)
            : PlacesApart([.. ranks.Select(i => _markerProgress[i])], width > 0 ? leastDistance / width : 0);
        var last = -1f;
        foreach (var (i, place) in ranks.Zip(places))
        {
            _markers[i].Offset = new Vector2(width * place, 0);
            // Of several marks at the same progress the first alone enters the map, so progress
            // rises from mark to mark. Starting at -1 lets a mark at 0 in as well.
            if (_markerProgress[i] > last) Map(last = _markerProgress[i], place);
        }
        Map(1, 1);

        void Map(float progress, float place)
        {
            _fillMapProgress.Add(progress);
            _fillMapUniform.Add(place);
        }
    }

    /// <summary>
    /// Three marks stand at 0, 0.5 and 1. A single one goes to the middle, which also avoids a
    /// division by zero.
    /// </summary>
    private static float[] EvenPlaces(int count) =>
        [.. Enumerable.Range(0, count).Select(rank => count == 1 ? 0.5f : (float)rank / (count - 1))];

    /// <summary>Moves rising places apart: first towards the end of the bar, then back from it.</summary>
    private static float[] PlacesApart(float[] places, float gap)
    {
        // A gap too wide for the number of marks shrinks until they just fit between 0 and 1. With
        // a gap of 0.2, the places 0.5, 0.9, 0.95 become 0.5, 0.9, 1.1 on the way up and 0.5, 0.8,
        // 1 on the way back.
        gap = Math.Min(gap, 1f / Math.Max(1, places.Length - 1));
        for (var i = 1; i < places.Length; i++) places[i] = Math.Max(places[i], places[i - 1] + gap);
        var limit = 1f;
        for (var i = places.Length - 1; i >= 0; i--) limit = (places[i] = Math.Min(places[i], limit)) - gap;
        return places;
    }

    /// <summary>How far the bar is filled when the hero has made a share of his way.</summary>
    public float GetFillAmount(float progress)
    {
        // Until the map exists, progress serves as the fill. With one mark at progress 0.2 and
        // place 0.5, a progress of 0.1 fills 0.25 and one of 0.6 fills 0.75.
        if (_fillMapProgress.Count < 2) return progress;
        var i = 1;
        while (i < _fillMapProgress.Count - 1 && _fillMapProgress[i] < progress) i++;
        float from = _fillMapProgress[i - 1], to = _fillMapProgress[i];
        // A mark at progress 0 makes a piece without width; the bar then jumps to that mark rather
        // than dividing by zero.
        if (from >= to) return _fillMapUniform[i];
        return _fillMapUniform[i - 1] + Math.Clamp((progress - from) / (to - from), 0, 1) * (_fillMapUniform[i] - _fillMapUniform[i - 1]);
    }
}
