namespace Dunmere;

/// <summary>The button of the hub that leads to the daily reward.</summary>
public sealed class DailyRewardChecker : Component
{
    public void BT_DailyReward() => MenuManager.instance.Alive()?.BT_DailyReward();
}
