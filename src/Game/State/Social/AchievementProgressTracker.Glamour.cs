/*
 * Counts glamour rolls and legendary finds, and reports the achievements that follow from them and
 * from the collection. OnGlamourRollResult counts as things happen, while the two backfills work
 * out the same achievements from what is owned. Both ways share the counters and may report an
 * achievement repeatedly.
 */
namespace Dunmere;

public static partial class AchievementProgressTracker
{
    /// <summary>The highest level of an item; levels count from 0.</summary>
    private const int TopLevel = 4;

    /// <summary>
    /// A null result, or one without an item, still counts as a roll.
    /// </summary>
    public static void OnGlamourRollResult(GlamourDropResult? result)
    {
        ReportReached(Increment("glamour_roll_count", 1),
            (1, "glamour_roll_1"), (100, "glamour_roll_100"), (300, "glamour_roll_300"));
        if (result?.item is { } item)
        {
            // Each drop counts, even of an item already owned, and so do rarities above Legendary.
            if (item.rarity >= GlamourRarity.Legendary) ReportLegendaries(Increment("glamour_legendary_count", 1));
            if (result.levelAfter >= TopLevel) Report("glamour_5_max_level_item");
        }
        EvaluateCollectionBackfill();
    }

    public static void EvaluateGlamourBackfill()
    {
        if (!GlamourSystem.IsInitialized) return;
        var owned = Items().Where(item => GlamourSystem.IsOwned(item.id)).ToList();
        // Counts different owned items, which can be fewer than the drops counted so far; SetMax
        // then keeps the higher number. With 5 drops of one item, the counter stays at 5.
        ReportLegendaries(SetMax("glamour_legendary_count", owned.Count(item => item.rarity >= GlamourRarity.Legendary)));
        if (HasLegacyLevelFiveLook() || owned.Exists(item => GlamourSystem.GetState(item.id)!.level >= TopLevel))
            Report("glamour_5_max_level_item");
    }

    public static void EvaluateCollectionBackfill()
    {
        if (!GlamourSystem.IsInitialized) return;
        if (IsComplete(GlamourSlotType.Helmet)) Report("collector_helmets_all");
        if (IsComplete(GlamourSlotType.Hair)) Report("collector_hairs_all");
    }

    /// <summary>A look from before the collection, of which only the highest level gave a bonus.</summary>
    public static bool HasLegacyLevelFiveLook() =>
        (Logic.HPSkillHaircut > 0 || Logic.ATKSkillHaircut > 0 || Logic.DEFSkillHaircut > 0
            || Logic.HPSkillHelmet > 0 || Logic.ATKSkillHelmet > 0 || Logic.DEFSkillHelmet > 0
            || Logic.CritHelmet > 0 || Logic.RegenHelmet > 0 || Logic.LeechHelmet > 0
            || Logic.BurnHelmet > 0 || Logic.ArrowHelmet > 0)
        && (Logic.Haircut > 0 || Logic.HelmetActive > 0 || Logic.Helmet.Length > 0);

    private static void ReportLegendaries(int count) =>
        ReportReached(count, (1, "glamour_item_legendary"), (5, "glamour_5_item_legendary"));

    private static bool IsComplete(GlamourSlotType slot)
    {
        var items = Items().Where(item => item.slot == slot).ToList();
        // TrueForAll is true for an empty list, so without the count a slot that has no items
        // would pass as complete.
        return items.Count > 0 && items.TrueForAll(item => GlamourSystem.IsOwned(item.id));
    }

    /// <summary>
    /// Definitions without an id are left out, so they count neither as owned nor as missing.
    /// </summary>
    private static IEnumerable<GlamourItemDefinition> Items() =>
        GlamourSystem.GetAllItems().Where(item => !string.IsNullOrEmpty(item.id));
}
