/*
 * Counts events towards the goals of a quest. Begin makes a counter for each goal that has an
 * event key, TryApplyEvent offers an event to all of them, and the quest is completed once every
 * counter is full.
 */
namespace Dunmere;

/// <summary>How far the player is with one goal.</summary>
public sealed class QuestProgress
{
    public string eventKey = "";
    public int currentAmount, requiredAmount;

    public bool IsComplete => currentAmount >= requiredAmount;

    public bool TryAddProgress(string? key, int delta)
    {
        if (string.IsNullOrEmpty(key) || key != eventKey || IsComplete) return false;
        // The sum is taken in long, so a large delta can't wrap round: 8 of 10 plus 5 stops at 10.
        // A negative delta lowers the count, even below zero.
        currentAmount = (int)Math.Clamp((long)currentAmount + delta, int.MinValue, requiredAmount);
        return true;
    }
}

/// <summary>The player's progress in one quest.</summary>
public sealed class QuestState
{
    public string questId = "";
    public QuestType questType;
    public List<QuestProgress> progress = [];
    public bool isCompleted, isClaimed;
    public long startedAtTicks;

    public bool IsClaimable => isCompleted && !isClaimed;

    public static QuestState Begin(Quest quest, DateTime now) => new()
    {
        questId = quest.questId,
        questType = quest.questType,
        startedAtTicks = now.Ticks,
        progress =
        [
            .. from goal in quest.goals
               where !string.IsNullOrEmpty(goal?.eventKey)
               select new QuestProgress { eventKey = goal.eventKey, requiredAmount = Math.Max(1, goal.requiredAmount) },
        ],
    };

    /// <summary>True when any goal took the event.</summary>
    public bool TryApplyEvent(QuestEvent news)
    {
        if (isCompleted) return false;
        var isTaken = false;
        // The operator |= doesn't short-circuit, so one event can move several counters.
        foreach (var counter in progress) isTaken |= counter.TryAddProgress(news.eventKey, news.amount);
        if (isTaken) isCompleted = CheckCompleted();
        return isTaken;
    }

    /// <summary>
    /// True for an empty list as well, but TryApplyEvent doesn't ask then, as nothing took the
    /// event.
    /// </summary>
    public bool CheckCompleted() => progress.TrueForAll(static counter => counter.IsComplete);
}
