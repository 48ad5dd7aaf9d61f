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
        var total = entries.Sum(WeightOf);
        if (total <= 0) return AnyOf(pool).rarity;
        var left = Chance.Range(0, total);
        return entries.First(entry => (left -= WeightOf(entry)) < 0).rarity;

        int WeightOf(GlamourRarityWeight entry) => (int)MathF.Round(Math.Max(0, entry.weight) * entry.rarity switch
        {
            GlamourRarity.Common => Math.Clamp(1 - commonReductionPercent / 100f, 0, 1),
            >= GlamourRarity.Epic => Math.Max(1 + epicLegendaryBonusPercent / 100f, 1),
            _ => 1,
        });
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
