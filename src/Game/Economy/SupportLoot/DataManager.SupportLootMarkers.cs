using System.Numerics;

namespace Dunmere;

/// <summary>The markers on a stage's way: each counts once in a run through the stage.</summary>
public sealed partial class DataManager
{
    private readonly HashSet<int> _reachedMarkers = [];
    private LevelPath? _markedPath;

    /// <summary>Where on the way each marker lies, 0 to 1; none until the way has a length.</summary>
    private float[]? _markerPlaces;

    /// <summary>The number of the marker passed last, for the developers' display.</summary>
    public int CurrentSupportLootProgressMarkerIndex { get; private set; }

    public void ResetSupportLootProgressMarkerDisplay() => CurrentSupportLootProgressMarkerIndex = 0;

    public void RecordSupportLootProgressMarkerReached(int markerIndex)
    {
        if (markerIndex <= 0) return;
        LogSupportLootDebugCheckpoint($"progress_marker_gate_check; marker={markerIndex}");
        RecordSupportLootReached(markerIndex);
    }

    /// <summary>Remembers how far a run got: the best twentieth of the way between the first marker and the last.</summary>
    public void RecordRuntimeProgressBucket(Vector2 heroPosition)
    {
        if (!_markedPath.Exists() || _markerPlaces is not { Length: > 1 } places || places[^1] <= places[0]) return;
        var share = (_markedPath.GetDistanceAlongPath(heroPosition) / _markedPath.TotalLength - places[0]) / (places[^1] - places[0]);
        RuntimeProgressBucket = Math.Max(RuntimeProgressBucket, (int)(SingleMath.Clamp01(share) * 20));
    }

    private void HandleLevelProgressChanged(float progress01, LevelPath path)
    {
        if (!path.Exists()) return;
        if (path != _markedPath || progress01 <= 0)
        {
            _markedPath = path;
            _markerPlaces = null;
            _reachedMarkers.Clear();
            ResetSupportLootProgressMarkerDisplay();
        }
        if (path.TotalLength <= 0) return;
        _markerPlaces ??= [.. path.Object.AllInChildren<LevelPathMarker>()
            .Select(marker => SingleMath.Clamp01(path.GetDistanceAlongPath(marker.Object.WorldPosition) / path.TotalLength))];
        for (var i = 0; i < _markerPlaces.Length; i++)
        {
            if (progress01 < _markerPlaces[i] || !_reachedMarkers.Add(i)) continue;
            CurrentSupportLootProgressMarkerIndex = i + 1;
            LogSupportLootDebug($"progress_marker_reached; marker={i + 1};progress={progress01:0.###}");
            RecordSupportLootProgressMarkerReached(i + 1);
        }
    }
}
