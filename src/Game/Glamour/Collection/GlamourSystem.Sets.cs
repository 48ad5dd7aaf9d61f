namespace Dunmere;

/// <summary>Sets, and the book of their rewards: pending once a set is complete, granted once they were claimed.</summary>
public static partial class GlamourSystem
{
    private static List<GlamourCollectionSetDefinition> Sets => Config?.collectionSets ?? [];

    public static GlamourCollectionSetDefinition? GetCollectionSet(string? setId) => Sets.Find(set => set.id == setId);

    public static GlamourCollectionSetDefinition? GetCollectionSetForItem(string itemId) => Sets.Find(set => set.itemIds.Contains(itemId));

    /// <summary>The place of an item's set among the sets; items without one come last.</summary>
    public static int GetCollectionSetOrder(string itemId) => GetCollectionSetForItem(itemId) is { } set ? Sets.IndexOf(set) : int.MaxValue;

    public static void GetCollectionSetProgress(GlamourCollectionSetDefinition? set, out int owned, out int total)
    {
        var ids = (set?.itemIds ?? []).Where(id => !string.IsNullOrEmpty(id)).Distinct().ToList();
        (owned, total) = (ids.Count(IsOwned), ids.Count);
    }

    /// <summary>One item alone is no set.</summary>
    public static bool IsCollectionSetComplete(GlamourCollectionSetDefinition? set)
    {
        GetCollectionSetProgress(set, out var owned, out var total);
        return total >= 2 && owned == total;
    }

    public static bool HasValidSetRewards(GlamourCollectionSetDefinition? set) => set?.rewards.Exists(reward => reward.amount > 0) is true;

    public static bool IsCollectionSetRewardPending(string? setId) => _save?.pendingSetRewardIds.Contains(setId ?? "") is true;

    public static bool IsCollectionSetRewardGranted(string? setId) => _save?.grantedSetRewardIds.Contains(setId ?? "") is true;

    /// <summary>The set is complete and its rewards wait to be claimed.</summary>
    public static bool CanClaimCollectionSetRewards(GlamourCollectionSetDefinition? set) =>
        IsRewardEarned(set) && IsCollectionSetRewardPending(set!.id);

    /// <summary>True when the book didn't say so before.</summary>
    public static bool MarkCollectionSetRewardGranted(string? setId)
    {
        if (_save is null || string.IsNullOrEmpty(setId)) return false;
        var wasPending = _save.pendingSetRewardIds.RemoveAll(id => id == setId) > 0;
        if (!IsCollectionSetRewardGranted(setId)) _save.grantedSetRewardIds.Add(setId);
        else if (!wasPending) return false;
        Save();
        return true;
    }

    public static Sprite? ResolveCollectionSetRewardIcon(GlamourSetRewardDefinition? reward) => reward?.icon ?? reward?.type switch
    {
        GlamourSetRewardType.VintageChest => Config?.bossChests.vintageIcon,
        GlamourSetRewardType.CrystalChest => Config?.bossChests.crystalIcon,
        _ => null,
    };

    private static bool IsRewardEarned(GlamourCollectionSetDefinition? set) =>
        HasValidSetRewards(set) && IsCollectionSetComplete(set) && !IsCollectionSetRewardGranted(set!.id);

    /// <summary>The caller saves.</summary>
    private static void QueueNewlyCompletedSetRewards()
    {
        foreach (var set in Sets)
            if (set.id.Length > 0 && !IsCollectionSetRewardPending(set.id) && IsRewardEarned(set)) _save!.pendingSetRewardIds.Add(set.id);
    }
}
