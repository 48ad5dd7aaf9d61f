using FeatureId = Dunmere.ProgressionOfferSettingsSO.FeatureId;

namespace Dunmere;

/// <summary>
/// The features of the hub that open one by one. An unlock waits in <see cref="FeatureUnlockPresentationQueue"/> until the
/// hub has shown it; only then does the feature count as found.
/// </summary>
public sealed partial class DataManager
{
    /// <summary>In the order of their presentations' numbers.</summary>
    private static readonly Feature[] Features =
    [
        new("booster_xp", () => Logic.FoundBooster_1, () => Logic.FoundBooster_1 = true, () => Logic.IapXp),
        new("booster_skill_point", () => Logic.FoundBooster_2, () => Logic.FoundBooster_2 = true),
        new("booster_chest", () => Logic.FoundBooster_3, () => Logic.FoundBooster_3 = true),
        new("booster_double_damage", () => Logic.FoundBooster_4, () => Logic.FoundBooster_4 = true, () => Logic.Iap1),
        new("booster_double_hp", () => Logic.FoundBooster_5, () => Logic.FoundBooster_5 = true, () => Logic.Iap2),
        new("glamour", () => Logic.FoundComode, () => Logic.FoundComode = true),
        new("arena", () => Logic.FoundDungeon, () => Logic.FoundDungeon = true),
    ];

    public FeatureUnlockConfig GetFeatureUnlockConfig() => GetResolvedGearOfferConfig().feature_unlocks ?? new();

    public int GetRebirthUnlockStage() => GetFeatureUnlockConfig().prestige_button_unlock_stage;

    /// <summary>Not while nobody knows what a rebirth pays.</summary>
    public bool CanRebirth() => PrestigeManager.Instance.Alive() is not { settings: null }
        && GetFeatureUnlockConfig().IsRebirthAvailableAtStage(GetCurrentRebirthCycleStage());

    public bool CanOpenPrestigeMenu() => Logic.PrestigeLevel >= 1 || CanRebirth();

    /// <summary>The progress step that unlocks a feature; 0 for one that its stage unlocks.</summary>
    public int GetFeatureUnlockStep(FeatureId featureId)
    {
        if (GetResolvedGearOfferConfig() is not { enabled: true } config) return 0;
        return Math.Max(featureId switch
        {
            FeatureId.BoosterXp => config.booster_xp_unlock_step,
            FeatureId.Forge => config.forge_unlock_step,
            FeatureId.BoosterAtk => config.booster_double_damage_unlock_step,
            FeatureId.BoosterHp => config.booster_double_hp_unlock_step,
            _ => 0,
        }, 0);
    }

    public bool IsFeatureUnlockManagedBySchedule(FeatureId featureId) => GetFeatureUnlockStep(featureId) > 0;
    public bool IsGlamourUnlockManagedBySchedule() => GetResolvedGearOfferConfig() is { enabled: true, glamour_unlock_step: >= 0 };

    /// <summary>Queues a feature whose step has come. True when it was not queued or found before.</summary>
    public bool TryUnlockScheduledFeature(FeatureId featureId) =>
        GetFeatureUnlockStep(featureId) is > 0 and var step && Logic.Step >= step
        && TryQueueFeatureUnlockPresentation((FeatureUnlockPresentationId)featureId);

    public bool TryUnlockScheduledGlamour() =>
        IsGlamourUnlockManagedBySchedule() && GetResolvedGearOfferConfig() is var config
        && Logic.Step >= config.glamour_unlock_step && Logic.PrestigeLevel >= config.glamour_min_prestige
        && TryQueueFeatureUnlockPresentation(FeatureUnlockPresentationId.Glamour);

    public static bool IsScheduledFeatureUnlocked(FeatureId featureId) =>
        featureId != FeatureId.BoosterSkill && IsFeatureUnlockAvailableOrPending((FeatureUnlockPresentationId)featureId);

    public static bool TryQueueFeatureUnlockPresentation(FeatureUnlockPresentationId presentationId) =>
        !IsFeatureUnlockAvailableOrPending(presentationId) && FeatureUnlockPresentationQueue.Enqueue(presentationId);

    public static bool IsFeatureUnlockAvailableOrPending(FeatureUnlockPresentationId presentationId) =>
        FeatureOf(presentationId) is not { } feature || IsFeatureUnlockPresentationPending(presentationId)
        || feature.IsFound() || feature.IsBought?.Invoke() is true;

    public static bool IsFeatureUnlockPresentationPending(FeatureUnlockPresentationId presentationId) =>
        FeatureUnlockPresentationQueue.IsPending(presentationId);

    /// <summary>The player has seen that a feature is open. False when nothing was waiting to be shown.</summary>
    public static bool CompleteFeatureUnlockPresentation(FeatureUnlockPresentationId presentationId)
    {
        if (FeatureOf(presentationId) is not { } feature || !IsFeatureUnlockPresentationPending(presentationId)) return false;
        var isNew = !feature.IsFound();
        feature.Find();
        FeatureUnlockPresentationQueue.Complete(presentationId);
        if (!isNew) return true;
        DunmereAnalyticsEvents.ProgressionFeature(feature.ProgressionId);
        // The forge opens together with the booster for its chests.
        if (presentationId == FeatureUnlockPresentationId.Forge) DunmereAnalyticsEvents.ProgressionFeature("gambler");
        return true;
    }

    private static Feature? FeatureOf(FeatureUnlockPresentationId id) => Features.ElementAtOrDefault((int)id);

    private sealed record Feature(string ProgressionId, Func<bool> IsFound, Action Find, Func<bool>? IsBought = null);
}
