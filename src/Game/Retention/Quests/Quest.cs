using vendrel.localization;

namespace Dunmere;

public enum QuestType { Daily, Weekly, Other }

/// <summary>Where the button of an open quest leads. <see cref="Auto"/> goes by the quest's category.</summary>
public enum QuestGoAction
{
    Auto, PlayBattle, OpenGlamour, OpenSkillsTab, OpenLootTab, OpenCraftTab, OpenDailyReward, OpenCrystalShop, OpenCoinsShop,
    OpenQuestsMenu, OpenPrestigeMenu, None,
}

/// <summary>One goal: so much of a quest event.</summary>
public sealed class QuestProgressTarget
{
    public string eventKey = "";
    public int requiredAmount = 1;
}

/// <summary>A quest as it is authored.</summary>
public sealed class Quest
{
    public string questId = "", displayName = "", description = "", category = "";
    public QuestGoAction goAction;

    [TextKey]
    public string displayNameLocKey = "", descriptionLocKey = "";

    public int difficulty = 1;
    public int subgroup;
    public List<string?> groups = [];
    public QuestType questType;
    public List<QuestProgressTarget?> goals = [];

    /// <summary>The first one is shown.</summary>
    public List<RewardEntry?> rewards = [];
}
