/*
 * Keeps two pages of quest rows in step with QuestManager, which holds the quests and decides on
 * claims. While the menu is enabled it listens to the manager: a reset rebuilds the rows, and
 * progress or completion updates one row, found by quest id in _items. Claims run the other way: a
 * row calls back, the manager is asked, and only a claim that succeeds is redrawn and celebrated.
 * Content has to run before OnEnabled or OpenPage, which use the tabs it makes.
 */
using System.Collections;
using vendrel.localization;

namespace Dunmere;

/// <summary>The screen of the quests: a tab for the day and one for the week.</summary>
public sealed partial class QuestMenu() : PopupMenu("quests_title")
{
    /// <summary>The category of the row that pays for all quests of a page.</summary>
    public const string SetCategory = "set";

    private const float TimerRefreshCooldown = 1;

    public QuestManager? questManager;
    public RewardIconLibrary? rewardIconLibrary;
    public QuestIconLibrary? questCategoryLibrary;

    private readonly QuestPage[] _pages = [new(QuestType.Daily), new(QuestType.Weekly)];
    /// <summary>
    /// Both pages share this map, so quest ids have to differ between day and week: a second row
    /// with the same id would take over the updates of the first.
    /// </summary>
    private readonly Dictionary<string, QuestItemUI> _items = [];
    private Tabs _tabs = null!;

    /// <summary>The button of a quest was pressed, and has led where it leads.</summary>
    public event Action<string>? OnQuestGoRequested;

    public void BT_ShowDailyQuests() => OpenPage(QuestType.Daily);
    public void BT_ShowWeeklyQuests() => OpenPage(QuestType.Weekly);
    public void ClaimAllCompletedDaily() => ClaimAllCompleted(QuestType.Daily);
    public void ClaimAllCompletedWeekly() => ClaimAllCompleted(QuestType.Weekly);
    public void DebugCompleteNextDaily() => DebugCompleteNext(QuestType.Daily);
    public void DebugCompleteNextWeekly() => DebugCompleteNext(QuestType.Weekly);
    public void ForceUpdateTimers() => UpdateTimers();

    public void RebuildAll()
    {
        // Emptied together with the rows, so that no later update reaches a destroyed one.
        _items.Clear();
        foreach (var page in _pages)
        {
            page.Rows.DestroyChildren();
            foreach (var state in questManager?.QuestsOf(page.Type) ?? [])
            {
                // A state whose definition can't be found has nothing to show and gets no row.
                if (!questManager!.TryGetDefinition(state.questId, out var quest)) continue;
                page.Rows.Children.Add(_items[quest.questId] = new QuestItemUI { Name = quest.questId });
                Bind(_items[quest.questId], quest, state, () => Go(quest), () => Claim(quest.questId));
            }
        }
        RefreshGlobalRewards();
    }

    public void UpdateTimers()
    {
        if (questManager is not { } quests) return;
        foreach (var page in _pages)
        {
            var reset = page.Type == QuestType.Daily ? quests.GetNextDailyResetTimeUtc() : quests.GetNextWeeklyResetTimeUtc();
            // The time left is measured by the manager's TimeProvider and not by the system clock.
            page.Timer.Text = $"{Localization.Get("questTimer")} {Countdown(reset - quests.TimeProvider.UtcNow)}";
        }
    }

    /// <summary>For whoever has changed what quests pay.</summary>
    public void RefreshRewards()
    {
        // UpdateView is enough, as it works out the amount of the reward again.
        foreach (var row in _items.Values) row.UpdateView();
        RefreshGlobalRewards();
    }

    /// <summary>The reward for all quests of a page is shown as one more quest, whose goal they are.</summary>
    public void RefreshGlobalRewards()
    {
        foreach (var page in _pages)
        {
            // Shown from two claimable quests on, since a single one has its own button. Without a
            // manager the comparison with null is false, which hides the button.
            page.ClaimAll.Active = questManager?.QuestsOf(page.Type).Count(static state => state.IsClaimable) > 1;
            var rewards = questManager?.GetCompletionRewards(page.Type);
            page.SetRow.Active = rewards is not null;
            if (rewards is null) continue;
            var (id, name) = page.Type == QuestType.Daily
                ? ("daily_set_reward", "All daily quests")
                : ("weekly_set_reward", "All weekly quests");
            var states = questManager!.QuestsOf(page.Type);
            var done = states.Count(static state => state.isCompleted);
            // This quest and the state below are made for display alone, so that an ordinary row
            // can show the set. The rewards are copied into a list of their own.
            var all = new Quest
            {
                questId = id, questType = page.Type, category = SetCategory, rewards = [.. rewards],
                displayName = name, description = name, descriptionLocKey = id,
            };
            // With 2 of 3 quests done the row shows 2 of 3. An empty page requires 1 rather than
            // 0, so that the row still has a count, 0 of 1. Whether the set is complete is the
            // manager's word and not taken from this count.
            var progress = new QuestState
            {
                questId = id,
                questType = page.Type,
                isCompleted = questManager.IsSetComplete(page.Type),
                isClaimed = questManager.IsSetRewardClaimed(page.Type),
                progress = [new() { eventKey = "set_complete", currentAmount = done, requiredAmount = Math.Max(1, states.Count) }],
            };
            Bind(page.SetRow, all, progress, onGo: null, () => ClaimSetReward(page));
        }
    }

    protected override Widget Content()
    {
        _tabs = new Tabs
        {
            Height = 104,
            Items = [PageTab("quests_daily", _pages[0], BT_ShowDailyQuests), PageTab("quests_weekly", _pages[1], BT_ShowWeeklyQuests)],
        };
        // The index of a tab is used as the index of its page, so Items has to keep the order of
        // _pages.
        _tabs.Changed = index => _pages[index].Deal();
        (_pages[0].ClaimAll.Click, _pages[1].ClaimAll.Click) = (ClaimAllCompletedDaily, ClaimAllCompletedWeekly);
        return new Column { Width = 1080, Gap = 22, Align = Align.Stretch, Children = { _tabs, _pages } };

        static Tab PageTab(string key, QuestPage page, Action open) => new(key, page: page)
        {
            Click = open,
            Children =
            {
                new Badge(() => UpgraderMenu.instance.Alive()?.HasQuestNote(page.Type) is true ? 1 : 0)
                {
                    Anchor = Anchor.RightCenter, Margin = (0, 0, 22, 0),
                },
            },
        };
    }

    protected override void OnEnabled()
    {
        _tabs.Select(0);
        // The manager is looked up once and then kept. Without one, the refresh hides the set rows
        // and the buttons that claim all.
        if ((questManager ??= Scenes.Find<QuestManager>()) is not { } quests)
        {
            RefreshGlobalRewards();
            return;
        }
        // A day that has ended while the screen was closed is never shown.
        quests.DebugApplyResets();
        // Subscribed only after the resets above, so that one applied there doesn't rebuild the
        // rows a moment before RebuildAll does.
        quests.OnSetReset += OnReset;
        quests.OnQuestProgressed += RefreshRow;
        quests.OnQuestCompleted += RefreshRow;
        RebuildAll();
        // Has to follow RebuildAll, which has just replaced the rows of the page.
        _pages[0].Deal();
        StartRoutine(KeepTimers());
    }

    protected override void OnDisabled()
    {
        // Takes off what OnEnabled put on; otherwise a menu opened again would handle each event
        // twice.
        if (questManager is not { } quests) return;
        quests.OnSetReset -= OnReset;
        quests.OnQuestProgressed -= RefreshRow;
        quests.OnQuestCompleted -= RefreshRow;
    }

    /// <summary>
    /// From one full day on, days and two-digit hours fill the "date" text: 2 days and 5 hours give
    /// 2 and 05. Anything shorter is written as a duration.
    /// </summary>
    private static string Countdown(TimeSpan left) => left.Days < 1
        ? DunmereTextFormat.FormatDuration(left)
        : DunmereTextFormat.ReplaceSpecialSymbols(Localization.Get("date"), DunmereTextFormat.FormatWholeNumber(left.Days),
            $"{left.Hours:00}");

    private IEnumerator KeepTimers()
    {
        // Writes the timers at once and then after each wait, until the menu is no longer active.
        while (IsActiveAndEnabled)
        {
            UpdateTimers();
            yield return Wait.RealSeconds(TimerRefreshCooldown);
        }
    }

    private void OpenPage(QuestType type)
    {
        DataManager.instance?.Click();
        // The value of the type serves as the index of the tab, so the numbers of QuestType have
        // to follow the order of the tabs.
        _tabs.Select((int)type);
    }

    private void OnReset(QuestType type)
    {
        // Both pages are rebuilt, whichever of them was reset, because they share _items.
        RebuildAll();
        UpdateTimers();
    }

    private void Bind(QuestItemUI row, Quest quest, QuestState state, Action? onGo, Action onCollect)
    {
        (row.rewardIconLibrary, row.questCategoryLibrary) = (rewardIconLibrary, questCategoryLibrary);
        row.SetData(quest, state, null, null, onGo, onCollect);
    }

    private void RefreshRow(QuestState state)
    {
        // A state without a row means that the rows no longer match the manager's quests, so all
        // are made anew.
        if (_items.TryGetValue(state.questId, out var row)) row.UpdateState(state);
        else RebuildAll();
        // One quest more or less can change the count of the set and whether all can be claimed at
        // once.
        RefreshGlobalRewards();
    }

    private void Go(Quest quest)
    {
        // The result isn't looked at: the event below is raised even when the quest led nowhere.
        NavigateToQuestTarget(quest);
        OnQuestGoRequested?.Invoke(quest.questId);
    }

    private void Claim(string questId)
    {
        if (TryClaim(questId)) Haptics.Play(HapticPulse.Selection);
    }

    private void ClaimAllCompleted(QuestType type)
    {
        // FindAll makes its own list before the first claim, so that a claim can't change the list
        // being walked. Count is what carries out the claims: it tries each one and gives the
        // number that succeeded.
        var claimed = questManager?.QuestsOf(type).FindAll(static state => state.IsClaimable).Count(state => TryClaim(state.questId));
        if (claimed is null or 0) return;
        // The button of a row tells the hub itself, in BT_Collect. Claims made here don't pass
        // through it, so the hub is told once for all of them.
        UpgraderMenu.instance.Alive()?.OnQuestClaimed();
        Haptics.Play(HapticPulse.Selection);
    }

    private bool TryClaim(string questId)
    {
        if (questManager?.ClaimQuest(questId) is not true) return false;
        // Refreshed before the celebration, which needs the mark to be showing. The row is looked
        // up afterwards, because RefreshRow may have rebuilt them all.
        if (questManager.TryGetQuestState(questId, out var state)) RefreshRow(state);
        _items.GetValueOrDefault(questId)?.Celebrate();
        return true;
    }

    private void ClaimSetReward(QuestPage page)
    {
        if (questManager?.ClaimSetReward(page.Type) is not true) return;
        // Binds the row to its claimed state first, so that the mark is there when Celebrate
        // stamps it.
        RefreshGlobalRewards();
        page.SetRow.Celebrate();
        SoundManager.Play(Sounds.Reward);
        Haptics.Play(HapticPulse.Selection);
    }

    private void DebugCompleteNext(QuestType type)
    {
        // Takes the first quest that isn't completed; when all are, nothing happens.
        if (questManager?.QuestsOf(type).Find(static state => !state.isCompleted) is not { } next) return;
        // The state is filled in directly and not through TryApplyEvent, so saving, if AutoSave is
        // on, and redrawing are done here.
        foreach (var counter in next.progress) counter.currentAmount = counter.requiredAmount;
        next.isCompleted = true;
        if (questManager.AutoSave) questManager.Save();
        RefreshRow(next);
    }
}
