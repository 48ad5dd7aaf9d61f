using System.Numerics;

namespace Dunmere;

/// <summary>The line that the hero follows through a stage, from his start to its end.</summary>
public sealed class LevelPath : Component
{
    /// <summary>Shorter than this, a piece of the line has no direction.</summary>
    private const float Nothing = float.Epsilon;

    private float[]? _cumulativeLengths;
    private float _totalLength;
    private bool _cacheValid;

    /// <summary>Every path that is enabled now.</summary>
    public static List<LevelPath> Instances { get; } = [];

    /// <summary>The stage that the path belongs to, counted from 0.</summary>
    public int stageIndex;

    /// <summary>The points are the children of this object.</summary>
    public bool useChildrenAsPoints = true;

    public List<SceneObject?> points = [];

    public float TotalLength
    {
        get
        {
            if (!_cacheValid) RebuildCache();
            return _totalLength;
        }
    }

    /// <summary>The first path for a stage, counted from 0.</summary>
    public static LevelPath? GetPathForStage(int stage)
    {
        foreach (var path in Instances)
            if (path.stageIndex == stage && !path.IsDestroyed) return path;
        return null;
    }

    /// <summary>Measures the line. The points are not expected to move afterwards.</summary>
    public void RebuildCache()
    {
        if (useChildrenAsPoints) points = [.. Object.Children];
        points.RemoveAll(static p => !p.Exists());
        _totalLength = 0;
        _cacheValid = true;
        _cumulativeLengths = points.Count < 2 ? null : new float[points.Count];
        if (_cumulativeLengths is null) return;
        for (var i = 1; i < points.Count; i++)
            _cumulativeLengths[i] = _totalLength += Vector2.Distance(points[i - 1]!.WorldPosition, points[i]!.WorldPosition);
    }

    /// <summary>How far along the line its point nearest to a place lies.</summary>
    public float GetDistanceAlongPath(Vector2 position)
    {
        if (!_cacheValid) RebuildCache();
        if (_cumulativeLengths is null) return 0;
        var best = float.MaxValue;
        var result = 0f;
        var from = points[0]!.WorldPosition;
        for (var i = 0; i + 1 < points.Count; i++)
        {
            var to = points[i + 1]!.WorldPosition;
            var way = to - from;
            var squared = way.LengthSquared();
            if (squared >= Nothing)
            {
                var share = Math.Clamp(Vector2.Dot(position - from, way) / squared, 0, 1);
                var distance = Vector2.DistanceSquared(position, from + way * share);
                if (distance < best) (best, result) = (distance, _cumulativeLengths[i] + MathF.Sqrt(squared) * share);
            }
            from = to;
        }
        return result;
    }

    protected override void OnCreated() => RebuildCache();

    protected override void OnEnabled()
    {
        if (!Instances.Contains(this)) Instances.Add(this);
    }

    protected override void OnDisabled() => Instances.Remove(this);
}
