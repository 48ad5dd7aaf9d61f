/*
 * Shows testers the daily and weekly quests as plain text and passes button presses on to a
 * QuestManager. While enabled it listens to OnQuestProgressed; that event, a claim and the
 * enabling itself end in Refresh, which builds both texts anew from the manager's state.
 */
namespace Dunmere;

/// <summary>For testers: the quests as plain text, and buttons that claim them.</summary>
public sealed class QuestMenuDebug : Component
{
    public QuestManager? questManager;
    public Label? dailyText, weeklyText;

    public void Refresh()
    {
        if (questManager is null) return;
        dailyText?.Text = ListText(questManager, QuestType.Daily);
        weeklyText?.Text = ListText(questManager, QuestType.Weekly);
    }

    public void ClaimAllCompleted()
    {
        // Without a manager the loop runs over an empty list, which is why questManager! holds
        // inside it.
        foreach (var state in questManager?.DailyQuests.Concat(questManager.WeeklyQuests) ?? [])
            if (state.IsClaimable) questManager!.ClaimQuest(state.questId);
        Refresh();
    }

    public void ClaimSetRewardDaily() => ClaimSetReward(QuestType.Daily);
    public void ClaimSetRewardWeekly() => ClaimSetReward(QuestType.Weekly);

    protected override void OnEnabled()
    {
        // Whatever completes a quest or a set is progress too.
        (questManager ??= Scenes.Find<QuestManager>())?.OnQuestProgressed += OnProgress;
        // Progress made while this was disabled went unheard, so the texts catch up here.
        Refresh();
    }

    protected override void OnDisabled() => questManager?.OnQuestProgressed -= OnProgress;

    /// <summary>
    /// Three quests give four lines, the last one for the whole set; a null or empty list gives "No
    /// quests".
    /// </summary>
    private static string ListText(QuestManager quests, QuestType type) => quests.QuestsOf(type) is { Count: > 0 } states
        ? string.Join('\n', states.Select(Line).Append(quests.IsSetComplete(type) ? "[All complete]" : "[In progress]"))
        : "No quests";

    /// <summary>
    /// An unfinished quest "q" with a goal "kill" at 2 of 5 reads "q | progress [kill: 2/5]".
    /// </summary>
    private static string Line(QuestState state) =>
        $"{state.questId} | {(state.isCompleted ? "done" : "progress")}{(state.isClaimed ? " (claimed)" : "")}"
        + string.Concat(state.progress.Select(static goal => $" [{goal.eventKey}: {goal.currentAmount}/{goal.requiredAmount}]"));

    private void OnProgress(QuestState state) => Refresh();

    private void ClaimSetReward(QuestType type)
    {
        questManager?.ClaimSetReward(type);
        Refresh();
    }
}
