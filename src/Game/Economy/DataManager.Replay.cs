namespace Dunmere;

/// <summary>What stages below the best one still give.</summary>
public sealed partial class DataManager
{
    /// <summary>How far the active stage lies below the highest unlocked one.</summary>
    public static int GetReplayLevelDifference() => Math.Max(Logic.LevelItemAvailable - Logic.LevelItemActive, 0);

    public float GetXpReplayMultiplier()
    {
        var difference = GetReplayLevelDifference();
        if (difference == 0) return 1;
        if (xpReplaySettings is null) return difference switch { 1 => 0.9f, 2 => 0.5f, _ => 0.1f };
        xpReplaySettings.EnsureDefaults();
        return xpReplaySettings.GetMultiplier(difference);
    }

    public float GetSkillPointKillReplayMultiplier()
    {
        var difference = GetReplayLevelDifference();
        if (difference == 0) return 1;
        if (xpReplaySettings is null) return 0.5f;
        xpReplaySettings.EnsureDefaults();
        return xpReplaySettings.GetSkillPointKillMultiplier(difference);
    }

    /// <summary>The highest stage that this run has seen, counted from 1.</summary>
    public static int GetCurrentStageIndex() =>
        RuntimeStageIndex = Math.Max(Math.Max(RuntimeStageIndex, 1), Math.Max(Logic.LevelItemActive, Logic.LevelItemAvailable) + 1);
}
