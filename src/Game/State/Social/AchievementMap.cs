namespace Dunmere;

/// <summary>The platforms' ids of the achievements that the game knows by name.</summary>
public sealed class AchievementMap
{
    public AchievementEntry[] achievements = [];
}

public sealed class AchievementEntry
{
    public string name = "";
    public string id_ios = "";
    public string id_android = "";
}

/// <summary>The same for leaderboards.</summary>
public sealed class ScoreMap
{
    public ScoreEntry[] scores = [];
}

public sealed class ScoreEntry
{
    public string name = "";
    public string id_ios = "";
    public string id_android = "";
}
