namespace Dunmere;

/// <summary>Which item drops: first a rarity by its weight, then whether it is a new one, then one of those.</summary>
public static partial class GlamourSystem
{
    /// <summary>For testers: every drop is the item <see cref="DebugFixedDropId"/>. Both are set in the preference store.</summary>
    public static bool DebugUseFixedDrop { get; private set; }

    public static string DebugFixedDropId { get; private set; } = "";

    private static void LoadDebugDropSettings()
    {
        DebugUseFixedDrop = Prefs.GetInt("glamour.debug.fixedDropEnabled") == 1;
        DebugFixedDropId = Prefs.GetString("glamour.debug.fixedDropId");
    }

    private static GlamourItemDefinition? GetRandomItem(
        GlamourDropProfile? profile, GlamourRarity? forced, bool isCrystal, int epicLegendaryBonusPercent = 0)
    {
        if (DebugUseFixedDrop && GetDefinition(DebugFixedDropId) is { } chosen) return chosen;
        if (!HasDrop(profile)) return null;
        var pool = Pool();
        var commonReduction = isCrystal ? 0 : Perk(PrestigePerkEffectKey.GlamourHallCommonReduced);
        var rarity = forced ?? PickRarity(profile!, pool, commonReduction, epicLegendaryBonusPercent);
        if (!pool.Exists(item => item.rarity == rarity)) rarity = pool.Max(item => item.rarity);

        var byOwned = pool.Where(item => item.rarity == rarity).ToLookup(IsOwned);
        var wantsNew = Chance.Value < Config!.newItemChance;
        return AnyOf([.. byOwned.Contains(!wantsNew) ? byOwned[!wantsNew] : byOwned[wantsNew]]);
    }

    private static GlamourRarity PickRarity(
        GlamourDropProfile profile, List<GlamourItemDefinition> pool, int commonReductionPercent, int epicLegendaryBonusPercent)
    {
        var entries = profile.rarityWeights.FindAll(entry => pool.Exists(item => item.rarity == entry.rarity));
        var total = entries.Sum(Weight);
        if (total <= 0) return AnyOf(pool).rarity;
        var left = Chance.Range(0, total);
        return entries.First(entry => (left -= Weight(entry)) < 0).rarity;

        int Weight(GlamourRarityWeight entry) => WeightOf(entry, commonReductionPercent, epicLegendaryBonusPercent);
    }

    private static int WeightOf(GlamourRarityWeight entry, int commonReductionPercent, int epicLegendaryBonusPercent) =>
        (int)MathF.Round(Math.Max(0, entry.weight) * entry.rarity switch
        {
            GlamourRarity.Common => Math.Clamp(1 - commonReductionPercent / 100f, 0, 1),
            >= GlamourRarity.Epic => Math.Max(1 + epicLegendaryBonusPercent / 100f, 1),
            _ => 1,
        });

    /// <summary>How much less often Common looks come for coins when their weight is reduced, in percent.</summary>
    internal static int GetCommonLossPercent(int weightReduction) =>
        -GetShareChange(Config?.coinsDrop, static rarity => rarity == GlamourRarity.Common, weightReduction, 0);

    /// <summary>How much more often elemental chests hold Epic and Legendary looks when these weigh more, in percent.</summary>
    internal static int GetRareGainPercent(int weightBonus) =>
        GetShareChange(Config?.elementalChestDrop, static rarity => rarity >= GlamourRarity.Epic, 0, weightBonus);

    /// <summary>A changed weight moves the sum of all weights, too: what comes of it for the player is less.</summary>
    private static int GetShareChange(GlamourDropProfile? profile, Predicate<GlamourRarity> isMeant, int commonReduction, int rareBonus)
    {
        var usual = Share(0, 0);
        return usual > 0 ? SingleMath.Round(100 * (Share(commonReduction, rareBonus) / usual - 1)) : 0;

        float Share(int reduction, int bonus)
        {
            var (meant, all) = (0, 0);
            foreach (var entry in profile?.rarityWeights ?? [])
            {
                var weight = WeightOf(entry, reduction, bonus);
                all += weight;
                if (isMeant(entry.rarity)) meant += weight;
            }
            return (float)meant / Math.Max(all, 1);
        }
    }

    private static List<GlamourItemDefinition> Pool()
    {
        var highest = GetMaxUnlockedTier(Config);
        return [.. Definitions.Values.Where(item => IsEligibleForRoll(item, highest))];
    }

    /// <summary>What is owned can be levelled, whatever its tier.</summary>
    private static bool IsEligibleForRoll(GlamourItemDefinition item, int maxUnlockedTier) => item.tier <= maxUnlockedTier || IsOwned(item);

    private static GlamourItemDefinition AnyOf(List<GlamourItemDefinition> items) => items[Chance.Range(0, items.Count)];
}
