/*
 * Checks when features and rebirth open, by setting saved progress and then asking the economy. An
 * unlock takes two steps: TryUnlockScheduledFeature queues a presentation, and the found flag
 * turns true only when CompleteFeatureUnlockPresentation is called for it. Scheduling therefore
 * has to come before completing, and both answer false when repeated.
 */
using static Dunmere.FeatureUnlockPresentationId;
using FeatureId = Dunmere.ProgressionOfferSettingsSO.FeatureId;

namespace Dunmere.Tests;

public sealed class FeatureUnlockTests : OfferTest
{
    [Fact]
    public void A_feature_is_found_when_its_unlock_was_shown()
    {
        Logic.Step = 1;
        Assert.False(Economy.TryUnlockScheduledFeature(FeatureId.Forge));
        Logic.Step = 2;
        Assert.True(Economy.TryUnlockScheduledFeature(FeatureId.Forge));
        Assert.False(Economy.TryUnlockScheduledFeature(FeatureId.Forge));
        Assert.False(Logic.FoundBooster_3);

        // Starting again between the two steps shows that a waiting presentation outlives the
        // session, through the stored pending mask.
        Start();
        Assert.True(FeatureUnlockPresentationQueue.TryGetNext(out var next));
        Assert.Equal(Forge, next);
        Assert.True(DataManager.CompleteFeatureUnlockPresentation(Forge));
        Assert.False(DataManager.CompleteFeatureUnlockPresentation(Forge));
        Assert.True(Logic.FoundBooster_3);
        Assert.False(Prefs.Has("FeatureUnlockPresentationPendingMask"));
    }

    [Fact]
    public void A_bought_booster_needs_no_unlock()
    {
        Logic.Step = 100;
        Logic.Iap1 = true;
        Assert.False(Economy.TryUnlockScheduledFeature(FeatureId.BoosterAtk));
        Assert.True(Economy.TryUnlockScheduledFeature(FeatureId.BoosterHp));
        Assert.False(Economy.TryUnlockScheduledFeature(FeatureId.BoosterSkill));
        Assert.False(Economy.TryUnlockScheduledGlamour());
        Logic.PrestigeLevel = 1;
        Assert.True(Economy.TryUnlockScheduledGlamour());
    }

    /// <summary>
    /// The stage counts from one and LevelItemAvailable from zero, so stage 3 is reached at 2 and
    /// not at 1. A stage of -1 keeps rebirth shut even at 17. An earlier rebirth opens the screen
    /// without allowing another one.
    /// </summary>
    [Theory]
    [InlineData(3, 1, 0, false, false)]
    [InlineData(3, 2, 0, true, true)]
    [InlineData(3, 0, 1, false, true)]
    [InlineData(-1, 17, 0, false, false)]
    public void Rebirth_opens_at_its_stage_and_its_screen_stays_open(int stage, int available, int prestige, bool canRebirth, bool canOpen)
    {
        Tuning.progression_offer_config_json = $$"""{"feature_unlocks":{"prestige_button_unlock_stage":{{stage}} } }""";
        Stored(("LevelItemAvailable", available), ("PrestigeLevel", prestige));
        Assert.Equal((canRebirth, canOpen), (Economy.CanRebirth(), Economy.CanOpenPrestigeMenu()));
    }
}
