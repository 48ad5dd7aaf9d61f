/*
 * Creates the quest, daily reward and rating screens, adds them to their layers and stores them in
 * the MenuManager. Quests and daily rewards share one icon library, so a reward id has the same
 * picture on both.
 */
namespace Dunmere;

/// <summary>The screens that bring the player back.</summary>
internal sealed class RetentionScreens : IScreenSet
{
    public void AddTo(ScreenStack screens, MenuManager menus)
    {
        var rewardIcons = RewardIconLibrary.Authored();
        var quests = new QuestMenu { rewardIconLibrary = rewardIcons, questCategoryLibrary = QuestIconLibrary.Authored() };
        menus.questsMenu = screens.Add(ScreenLayer.Halls, quests);
        menus.dailyRewardMenu = screens.Add(ScreenLayer.Popups, new DailyRewardMenu { rewardIconLibrary = rewardIcons });
        menus.rateMenu = screens.Add(ScreenLayer.Popups, new RateMenu { feedbackAddress = RetentionSettings.Authored().feedbackAddress });
    }
}
