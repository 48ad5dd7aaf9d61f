/*
 * Tracks progress in the daily and weekly quests and pays the rewards of finished quests and sets.
 * OnCreated sets up the storage and the two rotations, then Load fetches the save and applies
 * resets. While enabled, the component listens to QuestEventBus: HandleQuestEvent applies an event
 * to both lists, which raises the progress events, and then saves. Claims check the state, grant
 * the rewards, mark them as claimed and save. The shared state is _save, which Load replaces as a
 * whole.
 */
using System.Diagnostics.CodeAnalysis;

namespace Dunmere;

/// <summary>The quests of the day and of the week: their progress, and what was claimed.</summary>
public sealed partial class QuestManager : RecurringRewards
{
    public QuestSet? dailySet, weeklySet;
    public QuestPool? dailyPool, weeklyPool;
    public QuestSetPool? dailySetPool, weeklySetPool;
    public string preferenceKey = PreferenceQuestPersistence.DefaultKey;

    private readonly Dictionary<string, Quest> _definitions = [];
    private IQuestPersistence? _persistence;
    private QuestSaveData _save = new();

    public event Action<QuestState>? OnQuestProgressed, OnQuestCompleted;
    public event Action<QuestType>? OnSetCompleted, OnSetReset;

    public bool AutoSave => autoSave;
    /// <summary>
    /// Loading and resets put new lists in place, so read these afresh instead of holding on to
    /// them.
    /// </summary>
    public IReadOnlyList<QuestState> DailyQuests => _save.dailyQuests;
    public IReadOnlyList<QuestState> WeeklyQuests => _save.weeklyQuests;

    public static QuestManager? Authored() => QuestCatalog.Authored() is { } catalog
        ? new() { dailySetPool = catalog.PoolOf(QuestType.Daily), weeklySetPool = catalog.PoolOf(QuestType.Weekly) }
        : null;

    public List<QuestState> QuestsOf(QuestType type) => type == QuestType.Daily ? _save.dailyQuests : _save.weeklyQuests;

    /// <summary>
    /// TrueForAll holds for an empty list, so the count keeps a set without quests from being
    /// complete.
    /// </summary>
    public bool IsSetComplete(QuestType type) => QuestsOf(type) is { Count: > 0 } all && all.TrueForAll(static state => state.isCompleted);

    public bool IsSetRewardClaimed(QuestType type) =>
        type == QuestType.Daily ? _save.dailySetRewardClaimed : type == QuestType.Weekly && _save.weeklySetRewardClaimed;

    public List<RewardEntry?>? GetCompletionRewards(QuestType type) => type == QuestType.Other ? null : RotationOf(type)?.CompletionRewards;

    /// <summary>
    /// A null id becomes "", since the dictionary throws on null, and BuildDefinitions stores
    /// nothing under that key.
    /// </summary>
    public bool TryGetDefinition(string? questId, [NotNullWhen(true)] out Quest? quest) =>
        _definitions.TryGetValue(questId ?? "", out quest);

    public bool TryGetQuestState(string? questId, [NotNullWhen(true)] out QuestState? state)
    {
        // Daily quests are searched first, so they win if both lists hold the id.
        state = DailyQuests.Concat(WeeklyQuests).FirstOrDefault(candidate => candidate.questId == questId);
        return state is not null;
    }

    public void HandleQuestEvent(QuestEvent news)
    {
        // The single | runs both calls; with || a daily quest that took the event would keep it
        // from the weekly ones.
        if (Apply(news, QuestType.Daily) | Apply(news, QuestType.Weekly)) SaveChange();
    }

    public bool ClaimQuest(string? questId)
    {
        if (!TryGetQuestState(questId, out var state))
        {
            Log.Warning("[QuestSystem] Quest not found: " + questId);
            return false;
        }
        if (!state.IsClaimable) return false;
        if (TryGetDefinition(questId, out var quest)) Grant(quest.rewards);
        state.isClaimed = true;
        SaveChange();
        return true;
    }

    public bool ClaimSetReward(QuestType type)
    {
        // Other reads the weekly list in IsSetComplete but has no rewards, so it stops here, and
        // the else below means weekly.
        if (!IsSetComplete(type) || IsSetRewardClaimed(type) || GetCompletionRewards(type) is not { } rewards) return false;
        Grant(rewards);
        if (type == QuestType.Daily) _save.dailySetRewardClaimed = true;
        else _save.weeklySetRewardClaimed = true;
        SaveChange();
        return true;
    }

    /// <summary>Not while the store holds another state than this scene: the old quests would overwrite those that came.</summary>
    public void Save()
    {
        if (!ResetGuard.IsResetting) _persistence?.Save(_save);
    }

    public void ClearProgress()
    {
        _persistence?.Clear();
        Load();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // The storage and the rotations must exist before Load, which uses both.
        _persistence = persistenceComponent as IQuestPersistence ?? new PreferenceQuestPersistence(preferenceKey);
        _daily = new QuestRotation(QuestType.Daily, dailySet, dailySetPool, dailyPool);
        _weekly = new QuestRotation(QuestType.Weekly, weeklySet, weeklySetPool, weeklyPool);
        Load();
    }

    protected override void OnEnabled() => QuestEventBus.OnEvent += HandleQuestEvent;

    protected override void OnDisabled() => QuestEventBus.OnEvent -= HandleQuestEvent;

    private void Load()
    {
        _save = _persistence?.Load() ?? new();
        ApplyResetsIfNeeded();
    }

    private bool Apply(QuestEvent news, QuestType type)
    {
        var isTaken = false;
        foreach (var state in QuestsOf(type))
        {
            if (state.questType != type || !state.TryApplyEvent(news)) continue;
            isTaken = true;
            OnQuestProgressed?.Invoke(state);
            if (state.isCompleted) OnQuestCompleted?.Invoke(state);
        }
        // Checked after the loop, so handlers for single quests run before those for the set, and
        // only for an event that a quest has taken.
        if (isTaken && IsSetComplete(type)) OnSetCompleted?.Invoke(type);
        return isTaken;
    }

    private void Grant(List<RewardEntry?> rewards) => Grant(rewards, RewardGrantContext.Quest, DataManager.ApplyQuestCoinsRewardMultiplier);

    private void SaveChange()
    {
        // Without autoSave a change stays in memory until Save is called.
        if (autoSave) Save();
    }
}
