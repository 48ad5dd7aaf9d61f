namespace Dunmere;

/// <summary>A set that names its quests by their ids.</summary>
public sealed class QuestSetGenerationEntry
{
    public string setId = "";
    public List<string> questIds = [];
    public List<RewardEntry?> completionRewards = [];
}
