/*
 * Decides whether the stored quests still belong to the current day and week, and replaces them if
 * not. ApplyResetsIfNeeded runs at each load: it lets the two rotations settle on a set, rebuilds
 * the lookup of definitions, then the states, and only after that moves the stored reset times and
 * raises OnSetReset. The results go into _save and _definitions, which the rest of the class
 * reads.
 */
namespace Dunmere;

/// <summary>How a new day and a new week bring new quests.</summary>
public sealed partial class QuestManager
{
    /// <summary>
    /// Set in OnCreated before the first Load, which needs both.
    /// </summary>
    private QuestRotation _daily = null!, _weekly = null!;

    public override void DebugApplyResets() => ApplyResetsIfNeeded();

    public DateTime GetNextDailyResetTimeUtc() => NextReset(_save.lastDailyResetTicks, TimeProvider.UtcNow.Date, days: 1);

    public DateTime GetNextWeeklyResetTimeUtc() =>
        NextReset(_save.lastWeeklyResetTicks, UtcCalendar.WeekStart(TimeProvider.UtcNow), days: 7);

    private QuestRotation? RotationOf(QuestType type) => type == QuestType.Daily ? _daily : _weekly;

    private DateTime NextReset(long lastTicks, DateTime periodStart, int days)
    {
        // Planned from the last reset, or from the start of the current period if there was none.
        // A daily reset on Monday, seen on Wednesday, plans Tuesday, which is past, so the answer
        // is the start of Thursday.
        var planned = (UtcCalendar.FromTicks(lastTicks)?.Date ?? periodStart).AddDays(days);
        return planned > TimeProvider.UtcNow ? planned : periodStart.AddDays(days);
    }

    /// <summary>Any other date than the stored one is a new period, also an earlier one.</summary>
    private void ApplyResetsIfNeeded()
    {
        var now = TimeProvider.UtcNow;
        // Both flags are taken before the stored ticks change below. Ticks that give no date
        // compare as unequal, so they count as a new period.
        var isNewDay = UtcCalendar.FromTicks(_save.lastDailyResetTicks)?.Date != _daily.StartOf(now);
        var isNewWeek = UtcCalendar.FromTicks(_save.lastWeeklyResetTicks)?.Date != _weekly.StartOf(now);
        _daily.Resolve(isNewDay, now, ref _save.currentDailySetId, _save.usedDailySetIds);
        _weekly.Resolve(isNewWeek, now, ref _save.currentWeeklySetId, _save.usedWeeklySetIds);
        BuildDefinitions();
        _save.dailyQuests = BuildStates(_daily, _save.dailyQuests, isNewDay, now);
        _save.weeklyQuests = BuildStates(_weekly, _save.weeklyQuests, isNewWeek, now);
        if (isNewDay)
        {
            (_save.lastDailyResetTicks, _save.dailySetRewardClaimed) = (_daily.StartOf(now).Ticks, false);
            OnSetReset?.Invoke(QuestType.Daily);
        }
        if (isNewWeek)
        {
            (_save.lastWeeklyResetTicks, _save.weeklySetRewardClaimed) = (_weekly.StartOf(now).Ticks, false);
            OnSetReset?.Invoke(QuestType.Weekly);
        }
        SaveChange();
    }

    private void BuildDefinitions()
    {
        IEnumerable<Quest?>?[] sources =
        [
            _daily.ActiveQuests, _weekly.ActiveQuests,
            dailySet?.quests, weeklySet?.quests,
            dailyPool?.quests, weeklyPool?.quests,
            QuestRotation.QuestsOf(dailySetPool), QuestRotation.QuestsOf(weeklySetPool),
        ];
        _definitions.Clear();
        // A later source overwrites an earlier one with the same id, so the quests of the set
        // pools win. Quests outside the active set are included, so a saved quest that is no
        // longer active can still be looked up.
        foreach (var quest in sources.SelectMany(static source => source ?? []))
            if (quest is { questId.Length: > 0 }) _definitions[quest.questId] = quest;
    }

    /// <summary>Within a period the saved quests stay, whatever the active ones have become.</summary>
    private static List<QuestState> BuildStates(QuestRotation rotation, List<QuestState> saved, bool isReset, DateTime now)
    {
        // An empty saved list is filled from the active quests even without a reset.
        var keepsSaved = !isReset && saved.Count > 0;
        var states = new List<QuestState>();
        foreach (var state in keepsSaved ? saved : rotation.ActiveQuests.OfType<Quest>().Select(quest => QuestState.Begin(quest, now)))
        {
            if (state is not { questId: { Length: > 0 } id }) continue;
            state.progress.RemoveAll(static counter => counter is null);
            if (!states.Exists(earlier => earlier.questId == id)) states.Add(state);
            else if (keepsSaved) Log.Warning($"[QuestSystem] Duplicate quest state '{id}' in save. Keeping first occurrence.");
            else Log.Warning($"[QuestSystem] Duplicate quest definition '{id}' in active set. Keeping first occurrence.");
        }
        if (!isReset) rotation.Repair(states, now);
        return states;
    }
}
