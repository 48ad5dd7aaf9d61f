/*
 * Turns the player's progress into opened features. SyncFoundFeaturesFromProgress checks quests,
 * glamour, dungeon and boosters against the reached stage, queues introductions for what stages
 * open, and then hands scheduled features to DataManager. It remembers its result until stage,
 * step or save slot changes. ReconcilePermanentBoosters works apart from that and keeps purchase
 * marks and booster counts in agreement.
 */
using FeatureId = Dunmere.ProgressionOfferSettingsSO.FeatureId;

namespace Dunmere;

/// <summary>Finds out which features the player's progress has opened, and queues their introductions.</summary>
public sealed partial class UpgraderMenu
{
    private const string Migrated = "FoundFeaturesMigrated";
    /// <summary>
    /// The position matters: entry 0 belongs to booster 1, and a migrated count fills the marks
    /// from the front.
    /// </summary>
    private static readonly string[] FoundBoosters =
    [
        "FoundBooster_1", "FoundBooster_2", "FoundBooster_3", "FoundBooster_4", "FoundBooster_5",
    ];

    /// <summary>
    /// The progress at the last full look, with its answer; null forces the next call to look
    /// again.
    /// </summary>
    private (int Stage, int Step, string Slot, bool FoundQuests)? _featureSync;

    public void InvalidateFeatureSyncCache() => _featureSync = null;

    /// <summary>True when the quests are open. Looks again only when the player has got further, unless it is forced.</summary>
    public bool SyncFoundFeaturesFromProgress(bool force)
    {
        var (reached, step, slot) = (Logic.LevelItemAvailable, Logic.Step, Logic.progressSlot);
        // Only stage, step and slot are compared. A change elsewhere, such as in the gates or the
        // rebirth level, is noticed only with force or after InvalidateFeatureSyncCache.
        if (!force && _featureSync is { } last && (last.Stage, last.Step, last.Slot) == (reached, step, slot)) return last.FoundQuests;

        var economy = DataManager.instance;
        var gates = economy?.GetFeatureUnlockConfig() ?? new FeatureUnlockConfig();
        // A save without a single booster mark counts as old. This is read first, so that no mark
        // set further down can change the answer.
        var isOldSave = !Array.Exists(FoundBoosters, SlotPrefs.Has);
        // The gates count stages from 1, so a reached index of 0 is stage 1.
        var stage = Math.Max(reached + 1, 1);
        // Quests open at once, without an introduction, and stay open once found.
        var foundQuests = Logic.FoundQuests || FeatureUnlockConfig.ShouldUnlock(stage, gates.quests_unlock_stage);
        if (foundQuests && !Logic.FoundQuests) Logic.FoundQuests = true;

        // Without a DataManager this counts as unscheduled and the default gates decide. A
        // scheduled glamour is left to TryUnlockScheduledGlamour below.
        if (economy?.IsGlamourUnlockManagedBySchedule() is not true && !Logic.FoundComode
            && FeatureUnlockConfig.ShouldUnlock(stage, gates.glamour_unlock_stage, Logic.PrestigeLevel,
                gates.glamour_unlock_prestige_level))
            DataManager.TryQueueFeatureUnlockPresentation(FeatureUnlockPresentationId.Glamour);
        if (!Logic.FoundDungeon && gates.IsDungeonAvailableAtProgress(stage, Logic.MaxStageReached + 1, Logic.PrestigeLevel))
            DataManager.TryQueueFeatureUnlockPresentation(FeatureUnlockPresentationId.Dungeon);
        QueueAtStage(FeatureId.BoosterXp, Logic.FoundBooster_1);
        QueueAtStage(FeatureId.BoosterSkill, Logic.FoundBooster_2);
        QueueAtStage(FeatureId.Forge, Logic.FoundBooster_3);
        QueueAtStage(FeatureId.BoosterAtk, Logic.FoundBooster_4);
        QueueAtStage(FeatureId.BoosterHp, Logic.FoundBooster_5);

        MigrateBoosterCount(isOldSave);
        // A purchase opens its booster regardless of stage and schedule.
        if (Logic.IapXp) Logic.FoundBooster_1 = true;
        if (Logic.Iap1) Logic.FoundBooster_4 = true;
        if (Logic.Iap2) Logic.FoundBooster_5 = true;
        if (economy is not null)
        {
            foreach (var feature in (ReadOnlySpan<FeatureId>)
            [
                FeatureId.Forge, FeatureId.BoosterAtk, FeatureId.BoosterHp, FeatureId.BoosterXp,
            ])
                economy.TryUnlockScheduledFeature(feature);
            economy.TryUnlockScheduledGlamour();
        }
        _featureSync = (reached, step, slot, foundQuests);
        return foundQuests;

        void QueueAtStage(FeatureId feature, bool isFound)
        {
            // The skill booster never follows the schedule, which is why it is also missing from
            // the list of scheduled features above.
            var isScheduled = feature != FeatureId.BoosterSkill && economy?.IsFeatureUnlockManagedBySchedule(feature) is true;
            // The cast needs both enums to give a feature the same number.
            if (!isScheduled && !isFound && FeatureUnlockConfig.ShouldUnlock(stage, gates.StageOf(feature)))
                DataManager.TryQueueFeatureUnlockPresentation((FeatureUnlockPresentationId)feature);
        }
    }

    /// <summary>By number from 1: experience, skill point, chest, double damage, double health.</summary>
    public static bool IsBoosterUnlocked(int index) => index switch
    {
        1 => Logic.IapXp || Logic.FoundBooster_1,
        2 => Logic.FoundBooster_2,
        3 => Logic.FoundBooster_3,
        4 => Logic.Iap1 || Logic.FoundBooster_4,
        5 => Logic.Iap2 || Logic.FoundBooster_5,
        _ => false,
    };

    public static bool AreAllBoostersUnlocked()
    {
        for (var i = 1; i <= FoundBoosters.Length; i++)
            if (!IsBoosterUnlocked(i)) return false;
        return true;
    }

    /// <summary>Old saves only count their boosters; the count becomes one mark for each.</summary>
    private static void MigrateBoosterCount(bool isOldSave)
    {
        var isMigrated = SlotPrefs.GetFlag(Migrated);
        if (!isMigrated && isOldSave)
        {
            // A count of 3 sets the marks 1 to 3; a count above 5 stops at the last mark. The
            // count is cleared afterwards, so it can't be turned into marks again.
            for (var i = 0; i < Math.Min(Logic.Boosters, FoundBoosters.Length); i++) SlotPrefs.SetFlag(FoundBoosters[i], true);
            Logic.Boosters = 0;
            SlotPrefs.SetFlag(Migrated, true);
        }
        else if (isMigrated && Logic.Boosters != 0)
        {
            // After the migration the marks alone are valid, so a count that turns up later is
            // dropped.
            Logic.Boosters = 0;
        }
    }

    /// <summary>What was bought for good is there, whatever a save says.</summary>
    private void ReconcilePermanentBoosters()
    {
        // This count doubles as a sign of the purchase: finding it restores a missing purchase
        // mark, and a purchase mark in turn restores the count.
        const int permanent = 10;
        if (!Logic.Iap1 && Logic.DoubleDamageCount == permanent) Logic.Iap1 = true;
        if (Logic.Iap1) Logic.DoubleDamageCount = permanent;
        if (!Logic.Iap2 && Logic.DoubleHPCount == permanent) Logic.Iap2 = true;
        if (Logic.Iap2) Logic.DoubleHPCount = permanent;
        if (Logic.IapXp)
        {
            Logic.FoundBooster_1 = true;
            // With a timed boost, or without a DataManager, the purchase only opens the booster
            // and leaves count and running boost alone.
            if (DataManager.instance is { useTimerXPBoost: false })
            {
                Logic.BoostXPCount = permanent;
                DataManager.RuntimeXpBoostActive = true;
            }
        }
        if (Logic.Iap1 || Logic.Iap2 || Logic.IapXp) CheckBoosters();
    }
}
