namespace Dunmere;

/// <summary>For testers: writes down what would be granted, and grants nothing.</summary>
public sealed class DailyRewardDebugHandler : Component, IRewardGrantService
{
    public void GrantRewards(IEnumerable<RewardEntry?>? rewards)
    {
        foreach (var reward in (rewards ?? []).OfType<RewardEntry>())
            Log.Info($"[DailyReward] Grant: {reward.rewardType} {reward.amount} ({reward.rewardId})");
    }
}
