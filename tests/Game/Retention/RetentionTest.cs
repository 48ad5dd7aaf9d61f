namespace Dunmere.Tests.Retention;

/// <summary>Small quests and tracks, on a clock that starts on Monday, 5 January 2026, at noon.</summary>
public abstract class RetentionTest : GameTest
{
    protected static ManualClock Time => (ManualClock)Clock.Wall;

    protected string[] Warnings => [.. Lines.Where(line => line.Level == LogLevel.Warning).Select(line => line.Message)];

    protected static RewardEntry Pay(int amount, RewardType type = RewardType.SoftCurrency) => new() { rewardType = type, amount = amount };

    protected static Quest Task(string id, string key = "kill", int amount = 1, int coins = 10, QuestType type = QuestType.Daily) => new()
    {
        questId = id, questType = type, goals = [new() { eventKey = key, requiredAmount = amount }], rewards = [Pay(coins)],
    };

    protected static QuestSet Set(string id, params Quest[] quests) =>
        new() { setId = id, quests = [.. quests], completionRewards = [Pay(3, RewardType.HardCurrency)] };

    /// <summary>Days that pay these coins.</summary>
    protected static List<DailyRewardEntryAsset?> Days(params int[] coins) =>
        [.. coins.Select(amount => new DailyRewardEntryAsset
        {
            reward = { freeRewards = [Pay(amount)], premiumRewards = [Pay(amount * 100)] },
        })];

    /// <summary>Loads a scene with nothing but this component, as a new start of the game would.</summary>
    protected static T Place<T>(T component) where T : Component
    {
        Open(new SceneObject(typeof(T).Name) { Components = { component } });
        return component;
    }

    /// <summary>Moves the calendar, and lets the five seconds pass in which the managers notice.</summary>
    protected static void Pass(TimeSpan time)
    {
        Time.Advance(time);
        Frames(11, 0.5);
    }

    protected static TimeSpan Hours(double hours) => TimeSpan.FromHours(hours);
}
