namespace AdDirector;

/// <summary>
/// Finds a reward's icon among the game's own, where the catalog has none. A loot box has no other source than the catalog.
/// </summary>
public static class DunmereAdLootIconResolver
{
    public static Sprite? Resolve(DunmereAdMenuRewardEntry? reward) => reward?.kind switch
    {
        null or DunmereAdMenuRewardKind.LootBox => null,
        DunmereAdMenuRewardKind.Coins => Find("coin"),
        DunmereAdMenuRewardKind.Crystals => Find("crystal"),
        _ => Find(reward.itemId),
    };

    internal static Sprite? Find(string? id) => id.IsBlank() ? null : IconCollection.Active?.Find(id);
}
