using vendrel.localization;

namespace Dunmere;

/// <summary>A rune: it makes the hero stronger for some minutes or for some battles, as the remote values say.</summary>
public sealed class LastingBooster(string name) : Booster(name)
{
    public required string StatKey { get; init; }
    public required string PromoKey { get; init; }
    public required string QuestEvent { get; init; }

    /// <summary>The battles of one use, before a perk adds to them.</summary>
    public required int BaseUses { get; init; }

    public required Func<DunmereRemoteTuning, double> ActiveMinutes { get; init; }
    public required Func<bool> IsBought { get; init; }
    public required Func<DataManager, bool> RunsByTime { get; init; }
    public required Func<int> UsesLeft { get; init; }

    /// <summary>Puts it in force for so many battles.</summary>
    public required Action<int> Charge { get; init; }

    public string ActiveTimer { get; } = name + "_active";

    public override string DisplayName => Localization.Get(StatKey) + " x2";

    public override BoosterState State
    {
        get
        {
            if (IsBought()) return BoosterState.Held;
            if (DataManager.instance is { } rules && RunsByTime(rules))
                return Logic.GetTimer(ActiveTimer) > TimeSpan.Zero ? BoosterState.Running : base.State;
            return UsesLeft() > 0 ? BoosterState.Held : base.State;
        }
    }

    public override void Use(UpgraderMenu hub, DataManager rules)
    {
        Act(hub);
        if (RunsByTime(rules))
        {
            var minutes = MinutesOfUse(rules);
            Logic.SetTimer(ActiveTimer, minutes);
            Rest(minutes);
        }
        else
        {
            // The battle that takes the last use starts the cooldown.
            Charge(rules.ConsumeCountModeBoosterUses(Name, BaseUses));
        }
        ReportUse();
        QuestEventBus.Raise(QuestEvent, 1);
        MenuManager.instance.Alive()?.UpdateCharacterUI();
    }

    internal double MinutesOfUse(DataManager rules)
    {
        var longer = Math.Max(rules.GetPrestigeEffectValue(PrestigePerkEffectKey.BoostersLastLonger), 0);
        return Tuned(ActiveMinutes) * (1 + longer / 100.0);
    }
}
