/*
 * Sorts the catalogue for one sort mode and cuts it into titled groups. Arrange is the way in: it
 * ranks the items, groups them by key and, for sets, orders the finished groups by how far the
 * player has come with them. A group counts its stage and its owned items once, in the
 * constructor, so after a change of ownership Arrange has to be called again.
 */
using vendrel.localization;
using static Dunmere.GlamourHallMenu;

namespace Dunmere;

/// <summary>The items that stand under one title in the hall, in their order.</summary>
public sealed class CollectionGroup
{
    private static readonly GlamourSlotType[] SlotOrder =
        [GlamourSlotType.Hair, GlamourSlotType.Beard, GlamourSlotType.Helmet, GlamourSlotType.Glasses, GlamourSlotType.Cape];

    private readonly CollectionSort _mode;
    private readonly int _stage, _ownedCount;

    /// <summary>
    /// The group takes the latest stage among its items, so a set spread over several tiers counts
    /// as reached only with its last one. The items of a group share a key, which is why the first
    /// one can speak for all when the set is looked up.
    /// </summary>
    private CollectionGroup(CollectionSort mode, IGrouping<string, GlamourItemDefinition> items)
    {
        (_mode, Key, Items) = (mode, items.Key, [.. items]);
        (_stage, _ownedCount) = (Items.Max(StageOf), Items.Count(GlamourSystem.IsOwned));
        Set = mode == CollectionSort.Sets ? GlamourSystem.GetCollectionSetForItem(Items[0].id) : null;
    }

    /// <summary>The order of the sets: what can be claimed, what is in reach, what isn't, what is done.</summary>
    private enum Standing { Claimable, Begun, Untouched, LockedButBegun, Locked, Claimed, NoSet }

    public string Key { get; }
    public List<GlamourItemDefinition> Items { get; }

    /// <summary>Only when the hall is sorted by sets.</summary>
    public GlamourCollectionSetDefinition? Set { get; }

    /// <summary>
    /// The order of the tests matters: a claimable or claimed set is recognised before its stage is
    /// looked at, and only the rest is divided by stage and by whether anything is owned.
    /// </summary>
    private Standing SetStanding => Set is null ? Standing.NoSet
        : GlamourSystem.CanClaimCollectionSetRewards(Set) ? Standing.Claimable
        : GlamourSystem.IsCollectionSetRewardGranted(Set.id) ? Standing.Claimed
        : GlamourSystem.HasReachedCollectionStage(_stage) ? _ownedCount > 0 ? Standing.Begun : Standing.Untouched
        : _ownedCount > 0 ? Standing.LockedButBegun : Standing.Locked;

    /// <summary>The whole catalogue, in the order in which the hall shows it.</summary>
    public static List<CollectionGroup> Arrange(CollectionSort mode)
    {
        var groups = GlamourSystem.GetAllItems()
            .OrderBy(item => RankOf(item, mode))
            .ThenBy(item => item.id, Comparer<string>.Create(CompareIds))
            .GroupBy(item => KeyOf(item, mode), StringComparer.Ordinal)
            .Select(items => new CollectionGroup(mode, items));
        // GroupBy keeps the order in which keys first turn up, and OrderBy is stable, so sets of
        // equal rank stay in the order that RankOf gave them.
        return [.. mode == CollectionSort.Sets ? groups.OrderBy(group => group.SetRank()) : groups];
    }

    /// <summary>
    /// The last two cases serve the sorting by sets. "Complete" is added only to sets of more than
    /// one item.
    /// </summary>
    public string BuildGroupTitle()
    {
        var share = DunmereTextFormat.FormatShare(_ownedCount, Items.Count);
        return _mode switch
        {
            CollectionSort.Collection => StageTitle(),
            CollectionSort.Rarity => $"{GlamourText.Rarity(Items[0].rarity)} - {share}",
            CollectionSort.ItemType => $"{Localization.Get($"glamour_slot_{Items[0].slot}".ToLowerInvariant())} - {share}",
            _ when Set is null => $"{Chest.Translated("glamour_set_unassigned", "Other items")} - {share}",
            _ => $"{Chest.Translated(Set.displayNameKey, Set.fallbackName.Length > 0 ? Set.fallbackName : Set.id)} - {share}"
                + (Items.Count > 1 && _ownedCount == Items.Count ? $" - {Chest.Translated("glamour_set_complete", "Complete")}" : ""),
        };
    }

    /// <summary>
    /// Stages below 2 count as the starter collection. Its stage value is passed as an empty text,
    /// so that the two counts keep their places among the replacements.
    /// </summary>
    private string StageTitle() => DunmereTextFormat.ReplaceSpecialSymbols(
        Localization.Get(_stage < 2 ? "glamour_section_starter_collection"
            : GlamourSystem.HasReachedCollectionStage(_stage) ? "glamour_section_available_from_stage"
            : "glamour_section_unlocks_after_stage"),
        _stage < 2 ? "" : DunmereTextFormat.FormatWholeNumber(_stage),
        DunmereTextFormat.FormatWholeNumber(_ownedCount),
        DunmereTextFormat.FormatWholeNumber(Items.Count));

    /// <summary>
    /// Tuples compare from left to right, and the standing by its place in the enum. Of two begun
    /// sets of five items with 4 and 2 owned, (Begun, 0, 1) comes before (Begun, 0, 3). Locked sets
    /// go by stage before missing items; a field that doesn't matter for a standing is 0, so that
    /// it can't decide.
    /// </summary>
    private (Standing, int Stage, int Missing) SetRank()
    {
        var standing = SetStanding;
        return (standing,
            standing is Standing.LockedButBegun or Standing.Locked ? _stage : 0,
            standing is Standing.Begun or Standing.LockedButBegun ? Items.Count - _ownedCount : 0);
    }

    private static int StageOf(GlamourItemDefinition item) => GlamourSystem.GetTierUnlockStage(item.tier);

    /// <summary>
    /// The hall keeps its sections by these keys, so the prefix keeps stage 2 and rarity 2 apart
    /// when the sort mode changes.
    /// </summary>
    private static string KeyOf(GlamourItemDefinition item, CollectionSort mode) => mode switch
    {
        CollectionSort.Collection => $"stage:{StageOf(item)}",
        CollectionSort.Rarity => $"rarity:{(int)item.rarity}",
        CollectionSort.ItemType => $"slot:{(int)item.slot}",
        _ => $"set:{GlamourSystem.GetCollectionSetForItem(item.id)?.id ?? "unassigned"}",
    };

    /// <summary>
    /// Smaller comes first, so a negated rarity puts the highest at the front. Sets list their
    /// items with rarity rising instead. The zeros only fill the tuple up.
    /// </summary>
    private static (int, int, int, int) RankOf(GlamourItemDefinition item, CollectionSort mode)
    {
        // A slot that SlotOrder doesn't list gets -1 and comes before the others.
        var (tier, slot, rarity) = (GlamourSystem.NormalizeTier(item.tier), Array.IndexOf(SlotOrder, item.slot), (int)item.rarity);
        return mode switch
        {
            CollectionSort.Collection => (StageOf(item), tier, slot, -rarity),
            CollectionSort.Rarity => (-rarity, tier, slot, 0),
            CollectionSort.ItemType => (slot, tier, -rarity, 0),
            _ => (GlamourSystem.GetCollectionSetOrder(item.id), tier, slot, rarity),
        };
    }

    /// <summary>By the numbers at their ends, where both have one: 2 comes before 10.</summary>
    private static int CompareIds(string a, string b) =>
        NumberOf(a) is { } first && NumberOf(b) is { } second && first != second ? first.CompareTo(second) : string.CompareOrdinal(a, b);

    /// <summary>
    /// Reads the digits after the last character that isn't one: for "hat12" that character is at
    /// 2, the slice from 3 is "12". An id of digits alone gives -1 + 1 = 0 and is read whole.
    /// Without digits at the end, or with a number too big for an int, the result is null and
    /// CompareIds falls back to comparing the text.
    /// </summary>
    private static int? NumberOf(string id) =>
        int.TryParse(id.AsSpan(id.AsSpan().LastIndexOfAnyExceptInRange('0', '9') + 1), out var number) ? number : null;
}
