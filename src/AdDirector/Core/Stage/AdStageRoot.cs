namespace AdDirector.Core;

/// <summary>The root of a stage: finds the markers below it by their ids.</summary>
public sealed class AdStageRoot : Component
{
    private readonly Dictionary<string, AdStageMarker> _markers = new(StringComparer.Ordinal);

    public IReadOnlyDictionary<string, AdStageMarker> Markers => _markers;

    /// <summary>Of two markers with one id the later one counts.</summary>
    public void RebuildMarkerCache()
    {
        _markers.Clear();
        foreach (var marker in Object.AllInChildren<AdStageMarker>())
            if (!string.IsNullOrWhiteSpace(marker.markerId)) _markers[marker.markerId] = marker;
    }

    public SceneObject? Resolve(string? markerId)
    {
        if (string.IsNullOrWhiteSpace(markerId)) return null;
        if (_markers.Count == 0) RebuildMarkerCache();
        return _markers.GetValueOrDefault(markerId).Alive()?.Object;
    }

    protected override void OnCreated() => RebuildMarkerCache();
}
