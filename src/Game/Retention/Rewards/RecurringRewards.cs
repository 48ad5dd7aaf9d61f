namespace Dunmere;

/// <summary>
/// What quests and daily rewards have in common: a clock, a way to pay, and a regular look at whether a new day has begun.
/// </summary>
public abstract class RecurringRewards : Component
{
    public Component? rewardHandlerComponent, persistenceComponent, timeProviderComponent;
    public bool autoSave = true, autoReset = true;

    /// <summary>Real seconds between two looks at the calendar.</summary>
    public float resetCheckInterval = 5;

    private IRewardGrantService _rewards = null!;
    private float _untilCheck;

    public ITimeProvider TimeProvider { get; internal set; } = new SystemTimeProvider();

    /// <summary>Looks at the calendar now.</summary>
    public abstract void DebugApplyResets();

    public void ResetTimer() => _untilCheck = resetCheckInterval > 0 ? resetCheckInterval : 1;

    protected override void OnCreated()
    {
        _rewards = rewardHandlerComponent as IRewardGrantService ?? Get<IRewardGrantService>() ?? Object.Add<RewardGrantService>();
        if (timeProviderComponent is ITimeProvider clock) TimeProvider = clock;
        ResetTimer();
    }

    protected override void OnFrame()
    {
        if (!autoReset) return;
        _untilCheck -= Clock.UnscaledDeltaTime;
        if (_untilCheck > 0) return;
        ResetTimer();
        DebugApplyResets();
    }

    protected void Grant(List<RewardEntry?> rewards, string source, Func<int, int> coinMultiplier)
    {
        using var scope = RewardGrantContext.Use(source);
        _rewards.GrantRewards(rewards.ConvertAll(reward => reward?.WithCoins(coinMultiplier)));
    }
}
