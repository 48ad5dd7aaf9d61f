/*
 * Reads, changes and cleans the list behind the loot board. Adding and removing end in
 * SaveAndShowChest, which stores the board and refreshes the slots; the anvil and the clean-up
 * only store it. The piece on the anvil is not in the list but is written after its last item, so
 * a save that goes round SaveBoard would leave it out.
 */
namespace Dunmere;

/// <summary>The loot board: its cells, and the clean-up of what was stored.</summary>
public sealed partial class DataManager
{
    public LootItemData? GetChest(int index) => index >= 0 && index < chest.Count ? chest[index] : null;

    /// <summary>The forge's piece, until it is worn, melted or put away. It is saved with the board, where a start finds it.</summary>
    public LootItemData? PieceOnAnvil { get; private set; }

    /// <summary>
    /// Null clears the anvil, and the board is stored at once either way.
    /// </summary>
    public void PutOnAnvil(LootItemData? piece)
    {
        PieceOnAnvil = piece;
        SaveBoard();
    }

    /// <summary>
    /// A negative icon index keeps the icon the new item was created with.
    /// </summary>
    public void AddChest(int value, int iconIndex, LootItemExtra? extra, int rarity)
    {
        var item = CreateLootItemFromValue(value, Logic.Level, extra, rarity, false, null, false);
        if (iconIndex >= 0) item.iconIndex = iconIndex;
        Append(item);
    }

    public void AddChest(LootItemData? item)
    {
        if (item is null) return;
        // Brings the item into today's form before it is stored and shown. The caller's own object
        // goes on the board.
        MigrateLootItem(item, -1);
        Append(item);
    }

    public void RemoveChest(int index)
    {
        if (index < 0 || index >= chest.Count) return;
        chest.RemoveAt(index);
        SaveAndShowChest();
    }

    /// <summary>Takes out what is damaged or over, and brings the rest into today's form.</summary>
    public void NormalizeChestItems()
    {
        if (chest.Count == 0) return;
        // Runs before the loop because it may shorten the list; its result counts towards the save
        // at the end.
        var changed = RemoveInactiveLockedGearOffers();
        // Goes backwards, so that removing an item doesn't shift those still to be checked.
        for (var i = chest.Count - 1; i >= 0; i--)
        {
            var item = chest[i];
            if (IsBroken(item))
            {
                chest.RemoveAt(i);
                changed = true;
                continue;
            }
            // The compound assignment calls the migration even when something has changed already.
            changed |= MigrateLootItem(item, -1);
            if (item is not { kind: LootItemKind.Gear, rarity: < 0 }) continue;
            item.rarity = 0;
            changed = true;
        }
        if (changed) SaveBoard();
    }

    /// <summary>The items of a board that was stored as values alone.</summary>
    public List<LootItemData> BuildLootItemsFromLegacy(List<int>? values)
    {
        // A null list gives an empty one.
        var items = new List<LootItemData>();
        foreach (var value in values ?? [])
        {
            var item = new LootItemData { value = value };
            MigrateLootItem(item, -1);
            items.Add(item);
        }
        return items;
    }

    public static bool HasValidRewardedCurrencyOfferPayload([NotNullWhen(true)] LootItemData? item) =>
        item?.rewardedCurrencyOffer is { amount: > 0 } offer && !string.IsNullOrEmpty(offer.id)
        && (string.Equals(offer.currency, "coins", StringComparison.OrdinalIgnoreCase)
            || string.Equals(offer.currency, "crystals", StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// A type number without a name in the enum makes the payload invalid, and the clean-up then
    /// removes the chest.
    /// </summary>
    public static bool HasValidGlamourChestPayload([NotNullWhen(true)] LootItemData? item) =>
        item?.glamourChest is { } payload && !string.IsNullOrEmpty(payload.id) && Enum.IsDefined(payload.type);

    /// <summary>
    /// Only glamour chests and rewarded currency offers have a payload to check; other kinds pass
    /// as long as the item isn't null.
    /// </summary>
    private bool IsBroken([NotNullWhen(false)] LootItemData? item)
    {
        if (item is null) return true;
        if (item.kind == LootItemKind.GlamourChest) return !HasValidGlamourChestPayload(item);
        if (item.kind != LootItemKind.RewardedCurrencyOffer || HasValidRewardedCurrencyOfferPayload(item)) return false;
        if (debugProgressionOfferLogs) Log.Info("[RewardedCurrencyOffer] reason=invalid_payload_removed;");
        return true;
    }

    private void Append(LootItemData item)
    {
        chest.Add(item);
        SaveAndShowChest();
    }

    /// <summary>
    /// With a piece on the anvil, a board of A and B is stored as A, B, piece. That is a new list,
    /// so the board itself doesn't grow.
    /// </summary>
    private void SaveBoard() => Logic.SaveChestItems(PieceOnAnvil is { } piece ? [.. chest, piece] : chest);

    private void SaveAndShowChest()
    {
        SaveBoard();
        UpgraderMenu.instance.Alive()?.UpdateSlots();
    }
}
