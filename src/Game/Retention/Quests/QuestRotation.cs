namespace Dunmere;

/// <summary>
/// Decides which quests a day or a week has: a set from the set pool, else the fixed set, else a few from the quest pool. The date
/// seeds the draw, so that two devices agree.
/// </summary>
public sealed class QuestRotation(QuestType type, QuestSet? fixedSet, QuestSetPool? setPool, QuestPool? questPool)
{
    public QuestSet? ActiveSet { get; private set; }

    public List<Quest?> ActiveQuests { get; private set; } = [];

    /// <summary>What doing all quests of the period pays; none when that is nothing.</summary>
    public List<RewardEntry?>? CompletionRewards =>
        ActiveSet?.completionRewards is { Count: > 0 } ofSet ? ofSet
            : questPool?.completionRewards is { Count: > 0 } ofPool ? ofPool
            : null;

    /// <summary>The midnight at which the period of a moment began.</summary>
    public DateTime StartOf(DateTime now) => type == QuestType.Weekly ? UtcCalendar.WeekStart(now) : now.Date;

    /// <summary>
    /// Finds the active quests. <paramref name="currentId"/> and <paramref name="used"/> are the saved memory of the draws.
    /// </summary>
    public void Resolve(bool isReset, DateTime now, ref string currentId, List<string> used)
    {
        if (setPool is { sets.Count: > 0 }) ActiveSet = DrawSet(setPool, isReset, now, ref currentId, used);
        else (ActiveSet, currentId) = (fixedSet, fixedSet?.setId ?? "");
        ActiveQuests = ActiveSet is { quests.Count: > 0 } ? [.. ActiveSet.quests] : DrawQuests(isReset, now, ref currentId, used);
    }

    /// <summary>Tops up a saved list that is shorter than the active set, with quests of other sets that pay the same.</summary>
    public void Repair(List<QuestState> states, DateTime now)
    {
        if (ActiveSet is null || setPool is null) return;
        var members = ActiveSet.quests.OfType<Quest>().Where(static quest => quest.questId.Length > 0).ToList();
        var ids = members.Select(static quest => quest.questId).ToHashSet();
        foreach (var missing in members)
        {
            if (states.Count >= ids.Count) return;
            if (IsAssigned(missing)) continue;
            var replacement = QuestsOf(setPool)
                .Where(q => q.questType == type && q.questId.Length > 0 && !ids.Contains(q.questId) && !IsAssigned(q))
                .DistinctBy(static q => q.questId)
                .Where(q => !GlamourQuests.IsBlocked(q) && q.rewards.Select(Terms).SequenceEqual(missing.rewards.Select(Terms)))
                .MinBy(q => q.difficulty == missing.difficulty ? 0 : 1);
            if (replacement is not null) states.Add(QuestState.Begin(replacement, now));
        }

        bool IsAssigned(Quest quest) => states.Exists(state => state.questId == quest.questId);
        static (RewardType?, string?, int?) Terms(RewardEntry? reward) => (reward?.rewardType, reward?.rewardId, reward?.amount);
    }

    internal static IEnumerable<Quest> QuestsOf(QuestSetPool? pool) =>
        (pool?.sets ?? []).SelectMany(set => set?.quests ?? []).OfType<Quest>();

    private QuestSet? DrawSet(QuestSetPool pool, bool isReset, DateTime now, ref string currentId, List<string> used)
    {
        var id = currentId;
        if (!isReset && id.Length > 0)
        {
            if (pool.sets.Find(set => set?.setId == id) is { } current) return current;
            // The set that has left the pool may come back within its period: the one in its place is drawn again at each check.
            var standIn = "";
            return DrawSet(pool, isReset: true, now, ref standIn, [.. used]);
        }

        var (candidates, isExhausted) = Candidates(pool.sets, static set => set.setId, pool.avoidRepeatsUntilExhausted, used);
        var drawn = Shuffled(candidates, now).Find(CanBeDone);
        if (drawn is null && pool.avoidRepeatsUntilExhausted && !isExhausted)
        {
            // All that hasn't been drawn yet is blocked: the pool comes round early.
            drawn = Shuffled(pool.sets, now).Find(CanBeDone);
            isExhausted = true;
        }
        if (drawn is null) return null;
        if (isExhausted) used.Clear();
        if (!used.Contains(drawn.setId)) used.Add(drawn.setId);
        currentId = drawn.setId;
        return drawn;

        static bool CanBeDone(QuestSet? set) =>
            set is { setId.Length: > 0, quests.Count: > 0 }
                && set.quests.TrueForAll(static q => q is not null && !GlamourQuests.IsBlocked(q));
    }

    private List<Quest?> DrawQuests(bool isReset, DateTime now, ref string currentId, List<string> used)
    {
        if (questPool is not { quests.Count: > 0 } pool) return [];
        var id = currentId;
        if (!isReset && pool.quests.Find(quest => quest?.questId == id) is { } current && CanBeDone(current)) return [current];

        var (candidates, isExhausted) = Candidates(pool.quests, static quest => quest.questId, pool.avoidRepeatsUntilExhausted, used);
        if (isExhausted) used.Clear();
        var drawn = Shuffled(candidates, now).Where(CanBeDone).Take(Math.Max(1, pool.countPerRotation)).ToList();
        foreach (var quest in drawn) used.Add(currentId = quest!.questId);
        return drawn;

        static bool CanBeDone(Quest? quest) => quest is { questId.Length: > 0 } && !GlamourQuests.IsBlocked(quest);
    }

    /// <summary>What hasn't been drawn yet, or everything once the pool is exhausted.</summary>
    private static (List<T?> Candidates, bool IsExhausted) Candidates<T>(List<T?> all, Func<T, string> idOf,
        bool avoidsRepeats, List<string> used)
        where T : class
    {
        if (!avoidsRepeats || used.Count >= all.Count) return (all, avoidsRepeats);
        var fresh = all.FindAll(entry => entry is not null && idOf(entry) is { Length: > 0 } id && !used.Contains(id));
        return fresh.Count > 0 ? (fresh, false) : (all, true);
    }

    private List<T> Shuffled<T>(List<T> entries, DateTime now)
    {
        List<T> order = [.. entries];
        new SubtractiveGenerator((int)(StartOf(now).Ticks % int.MaxValue)).Shuffle(order);
        return order;
    }
}
