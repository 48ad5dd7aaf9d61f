namespace Dunmere;

/// <summary>All that a save slot keeps of its quests.</summary>
public sealed class QuestSaveData
{
    public List<QuestState> dailyQuests = [], weeklyQuests = [];
    public string currentDailySetId = "", currentWeeklySetId = "";

    /// <summary>What was drawn since the pool last came round.</summary>
    public List<string> usedDailySetIds = [], usedWeeklySetIds = [];

    /// <summary>The midnight at which the running day and week began; 0 before the first.</summary>
    public long lastDailyResetTicks, lastWeeklyResetTicks;

    public bool dailySetRewardClaimed, weeklySetRewardClaimed;
}
