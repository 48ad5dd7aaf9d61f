namespace Dunmere;

/// <summary>The hub's ways to the quests and to the daily reward.</summary>
public sealed partial class UpgraderMenu
{
    private Button[] RetentionButtons()
    {
        var menus = MenuManager.instance.Alive();
        var checker = new DailyRewardChecker();
        var daily = Way("DailyReward", "gift", checker.BT_DailyReward, () => _noteDailyReward);
        var quests = Way("Quests", "quests", () => menus?.BT_Quests(), () => _noteDailyQuests || _noteWeeklyQuests);
        daily.Add(checker);
        if (menus is not null) (menus.buttonDailyReward, menus.buttonQuests) = (daily, quests);
        return [daily, quests];

        static Button Way(string name, string icon, Action click, Func<bool> hasNews) => new()
        {
            Name = name, Icon = Icons.Get(icon), IconSize = 64, Width = 84, Height = 84, Active = false,
            Click = click, Badge = () => hasNews() ? 1 : 0,
        };
    }

    /// <summary>Tells the tabs of the quest screen where a reward waits.</summary>
    internal bool HasQuestNote(QuestType type) => type == QuestType.Daily ? _noteDailyQuests : _noteWeeklyQuests;
}
