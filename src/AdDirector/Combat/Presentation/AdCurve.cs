namespace AdDirector;

/// <summary>A value over a time from 0 to 1, given by keys in the order of their times.</summary>
public sealed class AdCurve(params (float Time, float Value)[] keys)
{
    /// <summary>Comes to rest at each key instead of going straight through it.</summary>
    public bool IsEased { get; init; }

    public static AdCurve EaseInOut(float from, float to) => new((0, from), (1, to)) { IsEased = true };

    /// <summary>None for a curve without keys.</summary>
    public float? Evaluate(float time)
    {
        if (keys.Length == 0) return null;
        var next = 0;
        while (next < keys.Length && keys[next].Time <= time) next++;
        if (next == 0 || next == keys.Length) return keys[Math.Max(next - 1, 0)].Value;
        var (from, to) = (keys[next - 1], keys[next]);
        var share = (time - from.Time) / (to.Time - from.Time);
        return float.Lerp(from.Value, to.Value, IsEased ? share * share * (3 - 2 * share) : share);
    }
}
