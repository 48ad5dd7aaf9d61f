namespace Dunmere;

/// <summary>The loot levels of stages that are played again.</summary>
public sealed class StageLootLevelSettings
{
    public List<StageRange> ranges = [];

    /// <summary>A random level from the range of the nearest stage at or below the given one.</summary>
    public int GetRandomLevel(int stage, int defaultLevel)
    {
        stage = Math.Max(stage, 1);
        StageRange? found = null;
        foreach (var range in ranges ?? [])
            if (range is { stage: > 0 } && range.stage <= stage && range.stage > (found?.stage ?? 0)) found = range;
        if (found is null) return defaultLevel;
        var low = Math.Max(found.minLevel, 1);
        return Chance.Range(low, Math.Max(found.maxLevel, low) + 1);
    }

    public sealed class StageRange
    {
        public int stage = 1;
        public int minLevel = 1;
        public int maxLevel = 1;
    }
}
