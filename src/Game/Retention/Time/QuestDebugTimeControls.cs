/*
 * Moves simulated clocks forward by days, hours or minutes. The public methods all go through
 * Advance, which looks for a clock, moves it, has the managers apply their resets and then redraws
 * the menus. That order matters: the resets go by the moved time, and the menus show what the
 * resets have left.
 */
namespace Dunmere;

/// <summary>For testers: moves the simulated clocks of quests and daily rewards, and shows what comes of it.</summary>
public sealed class QuestDebugTimeControls : Component
{
    public QuestManager? questManager;
    public QuestMenu? questMenu;
    public DailyRewardManager? dailyRewardManager;
    public DailyRewardMenu? dailyRewardMenu;
    public int daysStep = 1, hoursStep = 1, minutesStep = 1;

    /// <summary>
    /// A step of 0 or -3 counts as 1, so time does not stand still or run backwards.
    /// </summary>
    public void DebugFastForward() => Advance(clock => clock.AddDays(Math.Max(1, daysStep)));
    public void DebugAdvanceSimulatedDay() => Advance(clock => clock.AddDays(1));
    public void DebugAdvanceSimulatedHour() => Advance(clock => clock.AddHours(Math.Max(1, hoursStep)));
    public void DebugAdvanceSimulatedMinute() => Advance(clock => clock.AddMinutes(Math.Max(1, minutesStep)));

    private void Advance(Action<SimulatedTimeProvider> move)
    {
        // The quest manager is required even to move the daily clock; the daily manager and both
        // menus may be missing.
        if (questManager is null)
        {
            Log.Warning("[QuestDebugTimeControls] No QuestManager set for debug advance.");
            return;
        }
        var questClock = questManager.TimeProvider as SimulatedTimeProvider;
        if ((questClock ?? questManager.Get<SimulatedTimeProvider>()) is null)
        {
            Log.Warning("[QuestDebugTimeControls] No SimulatedTimeProvider set for debug advance. "
                + "Assign it to QuestManager.timeProviderComponent or place it in the scene.");
            return;
        }
        if (questClock is not null) move(questClock);
        // Both managers may share one clock, which would otherwise move twice, two days for a step
        // of one.
        if (dailyRewardManager?.TimeProvider is SimulatedTimeProvider dailyClock && dailyClock != questClock) move(dailyClock);
        questManager.DebugApplyResets();
        dailyRewardManager?.ApplyResetIfNeeded();
        questMenu?.RebuildAll();
        questMenu?.UpdateTimers();
        dailyRewardMenu?.Refresh();
    }
}
