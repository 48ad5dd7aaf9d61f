namespace Dunmere;

/// <summary>Something to be found on the way: the hub has a new feature afterwards.</summary>
public abstract class FoundZone : Component
{
    /// <summary>
    /// The picture, which plays "Collected" when the hero comes. It stands on an object of its own and outlives the zone.
    /// </summary>
    public Animator? ani;

    /// <summary>Nothing is left to be found here.</summary>
    protected abstract bool IsOver { get; }

    protected abstract void Find();

    protected override void OnCreated()
    {
        if (!IsOver) return;
        Object.Active = false;
        if (ani is not null) ani.Object.Active = false;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.IsHero()) Find();
    }

    protected void Collect(bool explains = true)
    {
        ani?.SetTrigger("Collected");
        if (explains) DataManager.instance?.Tutorial();
    }

    /// <summary>Keeps the feature for the return to the hub, where it is shown; the zone is gone then.</summary>
    protected void Queue(FeatureUnlockPresentationId feature)
    {
        if (DataManager.instance is null || !DataManager.TryQueueFeatureUnlockPresentation(feature)) return;
        Collect();
        Object.Active = false;
    }
}

/// <summary>A booster, from 1 to 5.</summary>
public sealed class BoosterFoundZone : FoundZone
{
    public int boosterIndex = 1;

    private FeatureUnlockPresentationId Feature =>
        boosterIndex is >= 1 and <= 5 ? (FeatureUnlockPresentationId)(boosterIndex - 1) : default;

    private bool IsFound => boosterIndex switch
    {
        1 => Logic.FoundBooster_1,
        2 => Logic.FoundBooster_2,
        3 => Logic.FoundBooster_3,
        4 => Logic.FoundBooster_4,
        5 => Logic.FoundBooster_5,
        _ => false,
    };

    protected override bool IsOver => IsFound || DataManager.instance is { } rules
        && (rules.IsFeatureUnlockManagedBySchedule((ProgressionOfferSettingsSO.FeatureId)Feature)
            || DataManager.IsFeatureUnlockPresentationPending(Feature));

    protected override void Find() => Queue(Feature);
}

/// <summary>The chest of drawers with the first pretty things.</summary>
public sealed class ComodeFoundZone : FoundZone
{
    protected override bool IsOver => Logic.FoundComode || DataManager.instance?.IsGlamourUnlockManagedBySchedule() is true
        || DataManager.IsFeatureUnlockPresentationPending(FeatureUnlockPresentationId.Glamour)
        || !FeatureUnlockConfig.ShouldShowZone(Logic.PrestigeLevel,
            (DataManager.instance?.GetFeatureUnlockConfig() ?? new()).glamour_unlock_prestige_level);

    protected override void Find() => Queue(FeatureUnlockPresentationId.Glamour);
}

/// <summary>The way down to the dungeon.</summary>
public sealed class DungeonFoundZone : FoundZone
{
    protected override bool IsOver =>
        Logic.FoundDungeon || DataManager.IsFeatureUnlockPresentationPending(FeatureUnlockPresentationId.Dungeon)
        || !FeatureUnlockConfig.ShouldShowZone(Logic.PrestigeLevel,
            (DataManager.instance?.GetFeatureUnlockConfig() ?? new()).arena_unlock_prestige_level);

    protected override void Find() => Queue(FeatureUnlockPresentationId.Dungeon);
}

/// <summary>The first bow.</summary>
public sealed class BowFoundZone : FoundZone
{
    protected override bool IsOver => Logic.FoundBow;

    protected override void Find()
    {
        Collect();
        Logic.FoundBow = Logic.FoundBowFirstTime = true;
        DunmereAnalyticsEvents.ProgressionFeature("bow");
    }
}

/// <summary>The board with the quests.</summary>
public sealed class QuestFoundZone : FoundZone
{
    protected override bool IsOver => Logic.FoundQuests;

    protected override void Find()
    {
        Collect(explains: false);
        Logic.FoundQuests = true;
    }
}
