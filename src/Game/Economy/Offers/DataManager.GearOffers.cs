namespace Dunmere;

/// <summary>Gear that is offered on the loot board: which offers stand, and which are over.</summary>
public sealed partial class DataManager
{
    private const string PendingRewardedOffer = "GearOfferPendingRewardedId";
    internal const string PendingPaidOffer = "GearOfferPendingPaidId";

    /// <summary>An offer stands while it beats what the hero wears and has time left, and in any case while it is being paid for.</summary>
    public bool IsActiveLockedGearOffer([NotNullWhen(true)] LootItemData? item) =>
        item is { kind: LootItemKind.LockedGearOffer, gearOffer: { } offer }
        && (IsPendingLockedGearOffer(item) || (!IsExpired(offer) && IsLockedGearOfferUpgrade(item)));

    /// <param name="source">"rewarded" or "paid"; empty for any.</param>
    public bool HasActiveLockedGearOffer(string source) =>
        chest.Exists(item => IsActiveLockedGearOffer(item) && (source.Length == 0 || IsSource(item.gearOffer!.source, source)));

    /// <summary>An ad or a purchase for the offer is under way.</summary>
    public static bool IsPendingLockedGearOffer(LootItemData? item) =>
        item?.gearOffer is { id.Length: > 0 } offer
        && (offer.id == SlotPrefs.GetString(PendingRewardedOffer) || offer.id == SlotPrefs.GetString(PendingPaidOffer));

    public static bool IsLockedGearOfferOpen(LootItemData? item) =>
        MenuManager.instance?.gearOfferMenu.Alive() is GearOfferMenu menu && menu.IsShowingOffer(item);

    /// <summary>Takes offers off the board that are over. True when there were any.</summary>
    public bool RemoveInactiveLockedGearOffers()
    {
        if (chest.RemoveAll(item => IsOver(item, "")) == 0) return false;
        SaveBoard();
        return true;
    }

    public bool RemoveInactiveLockedGearOfferAt(int index)
    {
        if (!IsOver(GetChest(index), "_at")) return false;
        RemoveChest(index);
        return true;
    }

    private bool IsOver(LootItemData? item, string logEnding)
    {
        if (item is not { kind: LootItemKind.LockedGearOffer } || IsPendingLockedGearOffer(item) || IsLockedGearOfferOpen(item))
            return false;
        var reason = item.gearOffer is { } offer && IsExpired(offer) ? "expired_removed"
            : IsLockedGearOfferUpgrade(item) ? null
            : "not_upgrade_removed";
        if (reason is null) return false;
        LogGearOfferLifetime(reason + logEnding, item.gearOffer);
        return true;
    }

    /// <summary>One that has more time left than any offer gets was made while the clock ran fast.</summary>
    private static bool IsExpired(GearOfferPayload offer) =>
        offer.expiresAtUnix > 0 && offer.expiresAtUnix - Clock.UnixSeconds is <= 0 or > LongestOfferMinutes * 60L;

    /// <summary>The place of the offer with an id on the board; -1 for none.</summary>
    private int FindLockedGearOfferById(string id) =>
        id.Length == 0
            ? -1
            : chest.FindIndex(item => item is { kind: LootItemKind.LockedGearOffer, gearOffer: { } offer } && offer.id == id);

    private static void ForgetPendingAds()
    {
        foreach (var entry in (ReadOnlySpan<string>)[PendingRewardedOffer, PendingCurrencyOffer, PendingChestUpgrade])
            SlotPrefs.Delete(entry);
    }

    /// <summary>Notes for which thing an ad or a purchase is under way, at once and for good: the game may end meanwhile.</summary>
    private static void SavePending(string entry, string? id)
    {
        if (string.IsNullOrEmpty(id)) SlotPrefs.Delete(entry);
        else SlotPrefs.SetString(entry, id);
        Prefs.Save();
    }
}
