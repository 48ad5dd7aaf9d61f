using vendrel.localization;

namespace Dunmere;

/// <summary>A booster that gives something at once.</summary>
public sealed class InstantBooster(string name) : Booster(name)
{
    public required string TitleKey { get; init; }

    /// <summary>For so long after a use it can't be hurried.</summary>
    public required Func<DunmereRemoteTuning, double> LockMinutes { get; init; }

    /// <summary>False when it has given all that there is.</summary>
    public Func<bool> HasMore { get; init; } = () => true;

    public override string DisplayName => Localization.Get(TitleKey);

    public override void Use(UpgraderMenu hub, DataManager rules)
    {
        QuestEventBus.Raise("booster_use_any", 1);
        Act(hub);
        if (!HasMore()) return;
        Rest();
        Logic.SetTimer(RewardedSpeedupLimiter.CooldownTimerName(Name), Tuned(LockMinutes));
    }
}
