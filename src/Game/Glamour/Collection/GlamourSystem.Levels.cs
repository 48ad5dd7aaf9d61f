/*
 * Turns drops into copies, copies into levels, and levels into the stat totals that Logic holds.
 * ApplyDrop changes the item's stored state and reports the values before and after, which
 * GetLevelValue and GetCopiesToNext read from the item's level table. ComputeTotals adds up the
 * whole catalogue from those same values, and ApplyTotals writes the sums to Logic. A level of -1
 * stands for an item that isn't owned, and 0 is the first owned level.
 */
namespace Dunmere;

/// <summary>Copies raise an item's level, and the levels of all owned items add up to the hero's bonus.</summary>
public static partial class GlamourSystem
{
    /// <summary>What all levels up to this one give together. The last entry of the table repeats for ever.</summary>
    public static float GetLevelValue(GlamourItemDefinition? item, int level)
    {
        // No table, an empty table or an unowned item is worth nothing.
        if (item?.levels is not [.., var last] levels || level < 0) return 0;
        var value = 0f;
        for (var i = 0; i <= Math.Min(level, levels.Count - 1); i++) value += levels[i].value;
        // With entries 10, 5 and 3, level 4 is worth 18 for the table plus 3 * 2 for the two
        // levels beyond it, so 24.
        return value + last.value * Math.Max(0, level - (levels.Count - 1));
    }

    /// <summary>
    /// Beyond the table the last entry's count goes on. An owned item with a table needs at least 1
    /// copy even if the entry says 0; without a table or below level 0 the answer is 0.
    /// </summary>
    public static int GetCopiesToNext(GlamourItemDefinition? item, int level) =>
        item?.levels is [_, ..] levels && level >= 0 ? Math.Max(1, levels[Math.Min(level, levels.Count - 1)].copiesToNext) : 0;

    /// <summary>Adds one copy of an item to the collection; none for an item that isn't in the catalogue.</summary>
    public static GlamourDropResult? ApplyDrop(GlamourItemDefinition? item)
    {
        if (item is null || GetState(item.id) is not { } state) return null;
        // The old numbers are copied here because the state itself is changed below.
        var result = new GlamourDropResult
        {
            item = item,
            state = state,
            isNew = state.level < 0,
            levelBefore = state.level,
            copiesBefore = state.copies,
            valueBefore = GetLevelValue(item, state.level),
        };
        // The first copy counts towards the next level. If level 0 needs 3 copies, the first drop
        // leaves level 0 with 1 copy, and the third reaches level 1 with 0.
        if (result.isNew)
        {
            (state.level, state.copies, state.isNew) = (0, 1, true);
            RaiseQuestEvent("cosmetic_unlock_any");
            RaiseQuestEvent(GetUnlockEventKeyForSlot(item.slot));
        }
        else
        {
            RaiseQuestEvent("cosmetic_collect_duplicate");
            state.copies++;
        }
        result.leveledUp = state.copies >= GetCopiesToNext(item, state.level);
        // One drop raises the level by one at most, and the count starts again from 0.
        if (result.leveledUp) (state.level, state.copies) = (state.level + 1, 0);

        (result.levelAfter, result.copiesAfter) = (state.level, state.copies);
        (result.valueAfter, result.copiesToNext) = (GetLevelValue(item, state.level), GetCopiesToNext(item, state.level));
        // Only a first copy can complete a set, and the state has to show it as owned before the
        // sets are looked at.
        if (result.isNew) QueueNewlyCompletedSetRewards();
        SaveWithTotals();
        NotifyChanged(refreshCharacter: false, refreshCollectionUi: false);
        // Listeners come after the new values are filled in and SaveWithTotals has run, so they
        // can read the collection as it now stands.
        DropApplied?.Invoke(result);
        return result;
    }

    /// <summary>
    /// Builds the sums from scratch at each call. Unowned items add 0, and each catalogue item
    /// needs its entry in States.
    /// </summary>
    public static GlamourStatTotals ComputeTotals()
    {
        var totals = new GlamourStatTotals();
        foreach (var (id, item) in Definitions) ApplyStat(totals, item.statId, item.statKind, GetLevelValue(item, States[id].level));
        return totals;
    }

    /// <summary>
    /// Overwrites the bonuses instead of adding to them, so a repeated call doesn't stack. Null
    /// sets them to those of empty totals.
    /// </summary>
    public static void ApplyTotals(GlamourStatTotals? totals)
    {
        totals ??= new GlamourStatTotals();
        (Logic.GlamourHPFlat, Logic.GlamourHPPercent) = (totals.hpFlat, totals.hpPercent);
        (Logic.GlamourATKFlat, Logic.GlamourATKPercent) = (totals.atkFlat, totals.atkPercent);
        (Logic.GlamourDEFFlat, Logic.GlamourDEFPercent) = (totals.defFlat, totals.defPercent);
        Logic.GlamourArrowFlat = totals.arrowFlat;
        Logic.GlamourCritPercent = totals.critPercent;
        Logic.GlamourRegenPercent = totals.regenPercent;
        Logic.GlamourLeechPercent = totals.leechPercent;
        Logic.GlamourBurnPercent = totals.burnPercent;
        Logic.GlamourGoldFindPercent = totals.goldFindPercent;
    }

    /// <summary>Flat values are rounded item by item. Arrows have no percentage, and the special stats nothing else.</summary>
    private static void ApplyStat(GlamourStatTotals totals, GlamourStatId stat, GlamourStatKind kind, float value)
    {
        // Two flat items worth 1.4 each therefore add 2, not 3. Halves go to the even number: 2.5
        // becomes 2.
        var whole = (int)MathF.Round(value);
        // A pair without a case, such as a flat CRIT, adds nothing and raises no error.
        switch (kind, stat)
        {
            case (GlamourStatKind.Flat, GlamourStatId.HP): totals.hpFlat += whole; break;
            case (GlamourStatKind.Flat, GlamourStatId.ATK): totals.atkFlat += whole; break;
            case (GlamourStatKind.Flat, GlamourStatId.DEF): totals.defFlat += whole; break;
            case (GlamourStatKind.Flat, GlamourStatId.ARROW): totals.arrowFlat += whole; break;
            case (GlamourStatKind.Percent, GlamourStatId.HP): totals.hpPercent += value; break;
            case (GlamourStatKind.Percent, GlamourStatId.ATK): totals.atkPercent += value; break;
            case (GlamourStatKind.Percent, GlamourStatId.DEF): totals.defPercent += value; break;
            case (GlamourStatKind.Percent, GlamourStatId.CRIT): totals.critPercent += value; break;
            case (GlamourStatKind.Percent, GlamourStatId.REGEN): totals.regenPercent += value; break;
            case (GlamourStatKind.Percent, GlamourStatId.LEECH): totals.leechPercent += value; break;
            case (GlamourStatKind.Percent, GlamourStatId.BURN): totals.burnPercent += value; break;
            case (GlamourStatKind.Percent, GlamourStatId.GOLDFIND): totals.goldFindPercent += value; break;
        }
    }

    /// <summary>
    /// A slot without a line of its own is reported as a beard, so a new slot needs one here.
    /// </summary>
    private static string GetUnlockEventKeyForSlot(GlamourSlotType slot) => slot switch
    {
        GlamourSlotType.Hair => "cosmetic_unlock_hair",
        GlamourSlotType.Helmet => "cosmetic_unlock_helmet",
        GlamourSlotType.Glasses => "cosmetic_unlock_glasses",
        GlamourSlotType.Cape => "cosmetic_unlock_cloak",
        _ => "cosmetic_unlock_beard",
    };
}
