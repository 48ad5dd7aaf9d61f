namespace Dunmere;

/// <summary>Lies on the door of a feature whose time has not come yet. It answers a click with when that will be.</summary>
public sealed class Padlock : Image
{
    private const float Says = 2.6f, Above = 112;

    private readonly FeatureUnlockPresentationId _feature;
    private readonly Label _condition = new() { Size = 30, Colour = Palette.TextOnCream };
    private readonly Bubble _bubble = new() { Name = "Condition", Active = false, Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, Above) };

    public Padlock(FeatureUnlockPresentationId feature) : base(Icons.Get("lock"))
    {
        (Name, _feature) = ("Padlock", feature);
        ShowWhen = () => !DataManager.IsFeatureUnlockAvailableOrPending(feature);
        _bubble.Children.Add(_condition);
        Children.Add(_bubble);
    }

    /// <summary>Introduces the feature when its time has come, and else says what is missing.</summary>
    public void Answer()
    {
        if (UpgraderMenu.instance.Alive()?.TryIntroduceDueFeature(_feature) is true) return;
        SoundManager.Play(Sounds.Refusal);
        this.Punch(1.5f, 0.3f);
        if (FindMissing(_feature) is not var (key, number)) return;
        // Two of them side by side would cover each other's words.
        if (UpgraderMenu.instance.Alive()?.Object is Widget hub)
        {
            foreach (var other in hub.AllWidgets<Padlock>()) other._bubble.Active = false;
        }
        _condition.Text = SkillText.FormatLocalizedValue(key, number, "@");
        // Wider than the padlock that it hangs on.
        _bubble.Width = _condition.PreferredSize.Width + _bubble.Padding.Width;
        (_bubble.Active, _bubble.Opacity) = (true, 1);
        _bubble.PopIn();
        _bubble.FadeTo(0, 0.3f).After(Says).Then(() => _bubble.Active = false);
    }

    /// <summary>The first thing that is still missing, as a text and its number; nothing when no progress opens the feature.</summary>
    public static (string Key, int Number)? FindMissing(FeatureUnlockPresentationId feature)
    {
        if (DataManager.instance is not { } rules) return null;
        var gates = rules.GetFeatureUnlockConfig();
        var schedule = rules.GetResolvedGearOfferConfig();
        var booster = (ProgressionOfferSettingsSO.FeatureId)feature;
        var (rebirths, battles, stage) = feature switch
        {
            FeatureUnlockPresentationId.Glamour when rules.IsGlamourUnlockManagedBySchedule() =>
                (schedule.glamour_min_prestige, schedule.glamour_unlock_step, 0),
            FeatureUnlockPresentationId.Glamour => (gates.glamour_unlock_prestige_level, 0, gates.glamour_unlock_stage),
            FeatureUnlockPresentationId.Dungeon => (gates.arena_unlock_prestige_level, 0, gates.arena_unlock_stage),
            _ => (0, rules.GetFeatureUnlockStep(booster), gates.StageOf(booster) is > 0 and var opens ? opens : StageWith(booster)),
        };
        return Logic.PrestigeLevel < rebirths ? ("locked_rebirth", rebirths)
            : battles > 0 ? ("locked_battles", Math.Max(battles - Logic.Step, 1))
            : stage > 0 ? ("locked_stage", stage)
            : null;
    }

    /// <summary>The stage where a booster lies on the way, counted from 1; 0 when it lies nowhere.</summary>
    private static int StageWith(ProgressionOfferSettingsSO.FeatureId booster) =>
        Enumerable.Range(1, StageFiles.Count).FirstOrDefault(number => Array.Exists(
            StageFiles.Find(number)?.zones ?? [], zone => zone is { kind: StageZoneKind.Booster } && zone.booster == (int)booster + 1));
}
