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

    /// <summary>How much is there of what a use needs; 1 is enough.</summary>
    public Func<float> Supply { get; init; } = static () => 1;

    /// <summary>What it gives is the player's choice: the use counts when he has made it, and calls <see cref="Count"/>.</summary>
    public bool IsChoice { get; init; }

    public override BoosterState State => Supply() < 1 ? BoosterState.Useless : base.State;
    public override float Rested => State == BoosterState.Useless ? Supply() : base.Rested;

    public override string DisplayName => Localization.Get(TitleKey);

    public override void Use(UpgraderMenu hub, DataManager rules)
    {
        Act(hub);
        if (!IsChoice) Count();
    }

    public void Count()
    {
        ReportUse();
        if (!HasMore()) return;
        Rest();
        Logic.SetTimer(RewardedSpeedupLimiter.CooldownTimerName(Name), Tuned(LockMinutes));
    }
}
