/*
 * Deep-copies builds and works out the stats that a build's gear gives. The Copy overloads call
 * one another down to flat records and strings, and each takes null and returns a default object
 * or an empty array, so a copied build has no gaps. CalculateEffectiveStats starts from such a
 * copy and lets Add change it in place, line by line, which leaves the build's own stats as they
 * were.
 */
using static AdDirector.DunmereAdRewardStatKey;

namespace AdDirector;

/// <summary>Copies of builds that share no record with their source, and what a build's gear makes of its stats.</summary>
public static class DunmereAdBuildSnapshotUtility
{
    /// <summary>
    /// Fills an existing target, replacing each of its parts; if either side is null, the target
    /// stays as it is.
    /// </summary>
    public static void Copy(DunmereAdBuildSnapshot? source, DunmereAdBuildSnapshot? target)
    {
        if (source is null || target is null) return;
        target.snapshotId = source.snapshotId;
        target.heroVisual = Copy(source.heroVisual);
        target.equipped = Copy(source.equipped);
        target.stats = Copy(source.stats);
        target.activeEffects = Copy(source.activeEffects);
        target.inventory = Copy(source.inventory);
        target.magic = Copy(source.magic);
        target.glamour = Copy(source.glamour);
    }

    /// <summary>
    /// A with-expression copies only one level, which is enough for records that hold just numbers,
    /// flags and strings.
    /// </summary>
    public static DunmereAdHeroVisual Copy(DunmereAdHeroVisual? source) => source is null ? new() : source with { };
    public static DunmereAdStats Copy(DunmereAdStats? source) => source is null ? new() : source with { };
    public static DunmereAdMagicState Copy(DunmereAdMagicState? source) => source is null ? new() : source with { };
    public static DunmereAdRewardStatLine Copy(DunmereAdRewardStatLine? source) => source is null ? new() : source with { };
    public static DunmereAdActiveEffect Copy(DunmereAdActiveEffect? source) => source is null ? new() : source with { };
    public static DunmereAdItemStack Copy(DunmereAdItemStack? source) => source is null ? new() : source with { };
    public static DunmereAdActiveEffect[] Copy(DunmereAdActiveEffect[]? source) => [.. (source ?? []).Select(effect => Copy(effect))];
    public static DunmereAdItemStack[] Copy(DunmereAdItemStack[]? source) => [.. (source ?? []).Select(stack => Copy(stack))];
    public static string[] Copy(string[]? source) => [.. source ?? []];

    /// <summary>
    /// The two stat lines are records themselves, so a bare with-expression would leave both items
    /// sharing them.
    /// </summary>
    public static DunmereAdEquipmentItem Copy(DunmereAdEquipmentItem? source) =>
        source is null ? new() : source with { mainStat = Copy(source.mainStat), extraStat = Copy(source.extraStat) };

    public static DunmereAdEquipment Copy(DunmereAdEquipment? source) =>
        new()
        {
            weapon = Copy(source?.weapon), armor = Copy(source?.armor), shieldItem = Copy(source?.shieldItem), bow = Copy(source?.bow),
        };

    public static DunmereAdGlamourState Copy(DunmereAdGlamourState? source) =>
        new() { unlockedIds = Copy(source?.unlockedIds), equippedIds = Copy(source?.equippedIds) };

    /// <summary>The lines count one after the other: a percentage is one of all that came before it.</summary>
    public static DunmereAdStats CalculateEffectiveStats(DunmereAdBuildSnapshot? snapshot)
    {
        var stats = Copy(snapshot?.stats);
        // Without a build the result is the default stats; without equipment, the build's own.
        if (snapshot?.equipped is not { } worn) return stats;
        foreach (var item in (ReadOnlySpan<DunmereAdEquipmentItem>)[worn.weapon, worn.armor, worn.shieldItem, worn.bow])
        {
            // Order matters: from 100 hp, a main +20 and then an extra 10% give 120 + 12 = 132,
            // while the other way round gives 130.
            Add(stats, item.mainStat);
            Add(stats, item.extraStat);
        }
        return stats;
    }

    /// <summary>
    /// Halves go away from zero: 25% of 10 is 2.5 and counts as 3.
    /// </summary>
    public static int RoundPercent(int baseValue, float percent) => Round(baseValue * percent / 100, MidpointRounding.AwayFromZero);

    private static int Round(float value, MidpointRounding halves) => (int)Math.Round((double)value, halves);

    internal static void Add(DunmereAdStats stats, DunmereAdRewardStatLine line, MidpointRounding halves = MidpointRounding.AwayFromZero)
    {
        if (!line.HasAny) return;
        switch (line.key)
        {
            case HP: stats.hp += GainOn(stats.hp); break;
            case ATK or POW: stats.attack += GainOn(stats.attack); break;
            case DEF: stats.defense += GainOn(stats.defense); break;
            // Arrows take the value as a count, whether or not the line is a percentage.
            case ARW: stats.arrows += Round(line.value, halves); break;
            case CRIT: stats.critPercent += line.value; break;
            case LEECH: stats.leechPercent += line.value; break;
            case BURN: stats.burnPercent += line.value; break;
            case REGEN: stats.regenPercent += line.value; break;
        }

        // A percentage is of the current value, and the gain is rounded before it is added, so the
        // stat stays whole after each line.
        int GainOn(int current) => Round(line.isPercent ? current * line.value / 100 : line.value, halves);
    }
}
