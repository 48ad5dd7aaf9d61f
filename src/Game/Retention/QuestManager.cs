/*
 * Gives callers the shape of a quest manager with nothing behind it: the quest lists are null and
 * no set counts as complete or claimed.
 */
namespace Dunmere;

public enum QuestType { Daily, Weekly }

/// <summary>The player's progress in one quest.</summary>
public sealed class QuestState
{
    public bool isCompleted;
    public bool isClaimed;
}

/// <summary>The quests of the day and of the week.</summary>
public partial class QuestManager : Component
{
    /// <summary>
    /// The empty accessors let callers subscribe and unsubscribe but keep no handler, so none is
    /// called.
    /// </summary>
    public event Action<QuestState>? OnQuestProgressed { add { } remove { } }
    public event Action<QuestState>? OnQuestCompleted { add { } remove { } }
    public event Action<QuestType>? OnSetCompleted { add { } remove { } }
    public event Action<QuestType>? OnSetReset { add { } remove { } }

    public IReadOnlyList<QuestState>? DailyQuests => null;
    public IReadOnlyList<QuestState>? WeeklyQuests => null;

    public bool IsSetComplete(QuestType type) => false;
    public bool IsSetRewardClaimed(QuestType type) => false;
}
