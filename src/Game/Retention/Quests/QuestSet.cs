namespace Dunmere;

/// <summary>Quests that are active together, with a reward for doing them all.</summary>
public sealed class QuestSet
{
    public string setId = "";
    public QuestType questType;
    public List<Quest?> quests = [];
    public List<RewardEntry?> completionRewards = [];
}

/// <summary>Sets of which each day or week draws one.</summary>
public sealed class QuestSetPool
{
    public List<QuestSet?> sets = [];
    public bool avoidRepeatsUntilExhausted = true;
}

/// <summary>Single quests of which each day or week draws a few.</summary>
public sealed class QuestPool
{
    public List<Quest?> quests = [];
    public int countPerRotation = 3;
    public bool avoidRepeatsUntilExhausted = true;
    public List<RewardEntry?> completionRewards = [];
}
