/*
 * Turns a locked gear offer on the board into real gear, in return for an ad, a store purchase or
 * crystals. Ads and purchases take two steps: the request stores the offer's id under a pending
 * key, and a later call looks that id up on the board to claim or cancel. Crystals are settled
 * within one call. Each way ends in ClaimLockedGearOfferAt, which converts the item in its cell
 * and saves, so whatever belongs to the payment must be written before that call. Counts kept per
 * day in SlotPrefs limit ads, and crystal claims of paid offers.
 */
namespace Dunmere;

/// <summary>The three ways to an offered piece of gear: an ad, a purchase, or crystals.</summary>
public sealed partial class DataManager
{
    /// <summary>
    /// Stem of two stored keys: ClaimsToday and CountClaimToday add "Day" or "Count" and then an
    /// ending. Changing it would forget the claims already made today.
    /// </summary>
    private const string AdClaims = "GearOfferRewardedClaimDaily";
    private const string CrystalClaims = "GearOfferCrystalClaimDaily";

    /// <summary>
    /// The activity test has to come first, as what follows reads gearOffer without a null check.
    /// </summary>
    public bool CanClaimGearOfferWithAds(LootItemData? item) =>
        IsActiveLockedGearOffer(item) && IsGearOfferAdClaimAvailable(ChannelOf(item.gearOffer!), item.gearOffer!.source);

    /// <summary>
    /// No daily cap applies here; the offer needs a paid source, a paid channel and a product name.
    /// </summary>
    public bool CanClaimGearOfferWithPurchase(LootItemData? item) =>
        IsActiveLockedGearOffer(item)
        && IsGearOfferPurchaseClaimAvailable(ChannelOf(item.gearOffer!), item.gearOffer!.source, item.gearOffer.purchaseName);

    public bool CanClaimGearOfferWithCrystals(LootItemData? item) =>
        IsActiveLockedGearOffer(item) && !IsHeldForPurchase(item)
        && IsGearOfferCrystalClaimAvailable(ChannelOf(item.gearOffer!), item.gearOffer!.source, item.gearOffer.crystalPrice);

    /// <summary>An order is open for this piece. Were it taken or melted meanwhile, the money would buy nothing.</summary>
    public static bool IsHeldForPurchase(LootItemData? item) => item?.gearOffer is { IsPaid: true } && IsPendingLockedGearOffer(item);

    /// <summary>
    /// A paid offer keeps the price it was created with, while others follow their channel's
    /// present price, so new settings also reprice those already on the board. 0 means that
    /// crystals can't buy it.
    /// </summary>
    public int GetGearOfferCrystalPrice(LootItemData? item)
    {
        if (!IsActiveLockedGearOffer(item)) return 0;
        var offer = item.gearOffer!;
        return Math.Max(offer.IsPaid ? offer.crystalPrice : ChannelOf(offer)?.crystal_price ?? 0, 0);
    }

    public string GetGearOfferPurchasePriceText(LootItemData? item) =>
        IsActiveLockedGearOffer(item) ? GetStorePriceText(item.gearOffer!.purchaseName) : "";

    /// <summary>Starts the ad or the purchase for the offer in a cell.</summary>
    public void RequestLockedGearOffer(int index)
    {
        var item = GetChest(index);
        // An offer that is no longer active is cleared away instead of starting anything.
        if (!IsActiveLockedGearOffer(item)) RemoveInactiveLockedGearOfferAt(index);
        else if (IsSource(item.gearOffer!.source, "rewarded")) RequestGearOfferAd(item, item.gearOffer);
        else if (item.gearOffer.IsPaid) RequestGearOfferPurchase(item, item.gearOffer);
    }

    public bool ClaimLockedGearOfferWithCrystals(int index)
    {
        var item = GetChest(index);
        if (!IsActiveLockedGearOffer(item))
        {
            RemoveInactiveLockedGearOfferAt(index);
            return false;
        }
        // Source and price are read now because the claim clears gearOffer, and the spending event
        // still needs them.
        var source = item.gearOffer!.source;
        var price = GetGearOfferCrystalPrice(item);
        if (price == 0 || !CanClaimGearOfferWithCrystals(item)) return false;
        // Tracked before the balance is tested, so a click by a player with too few crystals
        // counts as well.
        TrackGearOffer("gear_offer_option_clicked", item, "crystals", price);
        var balance = Logic.Crystals;
        if (balance < price) return false;

        // With 500 crystals and a price of 120, 380 remain, and the event below still reports the
        // 500 from before. Payment and daily count precede the claim, so its save includes them.
        Logic.RegisterCrystalsSpentGearOffer(price);
        Logic.Crystals = balance - price;
        CountClaimToday(CrystalClaims, CrystalClaimKey(source));
        ClaimLockedGearOfferAt(index, "crystals", price);
        DunmereAnalyticsEvents.TrackCrystalsSpend("gear_offer", price, balance, source, "gearOffer");
        return true;
    }

    /// <summary>The ad was watched. What has run out meanwhile is delivered all the same.</summary>
    public void ClaimPendingRewardedGearOffer()
    {
        // Looked up by id, not by cell; a negative index means that the offer is gone, and then
        // only the pending mark is cleared.
        var index = FindLockedGearOfferById(SlotPrefs.GetString(PendingRewardedOffer));
        if (index >= 0 && IsSource(chest[index].gearOffer!.source, "rewarded"))
        {
            // Only a delivered offer uses up one of the day's ads.
            CountClaimToday(AdClaims, "");
            ClaimLockedGearOfferAt(index, "ads", 0);
        }
        SavePending(PendingRewardedOffer, null);
    }

    public void CancelPendingRewardedGearOffer()
    {
        SavePending(PendingRewardedOffer, null);
        RemoveInactiveLockedGearOffers();
    }

    /// <summary>
    /// The store has sold the offer. False, and nothing changes, when it was not this one or the board can't be saved now.
    /// </summary>
    public bool ClaimPendingPaidGearOffer(string purchaseName, string? receiptKey)
    {
        // A sale of another product fails the name test here and leaves this order pending.
        if (ResetGuard.IsResetting || !TryFindPendingPurchase(purchaseName, out var index) || !chest[index].gearOffer!.IsPaid) return false;
        SlotPrefs.SetInt("GearOfferPaidPrestigeClaimed", Math.Max(Logic.PrestigeLevel, 0));
        // Only written here, without a save of its own: the save inside the claim must store the
        // end of the order together with the gear. Saved earlier, an interruption could leave
        // neither order nor gear.
        SlotPrefs.Delete(PendingPaidOffer);
        ClaimLockedGearOfferAt(index, "iap", 0, receiptKey);
        return true;
    }

    /// <summary>
    /// Another product's cancellation returns false and leaves the pending order alone.
    /// </summary>
    public bool CancelPendingPaidGearOffer(string purchaseName)
    {
        if (!TryFindPendingPurchase(purchaseName, out _)) return false;
        SavePending(PendingPaidOffer, null);
        RemoveInactiveLockedGearOffers();
        return true;
    }

    /// <summary>
    /// Makes gear of the offer, in its cell. Saves once, and with it all that the caller has written about the payment, so
    /// that gear and payment last together.
    /// </summary>
    private void ClaimLockedGearOfferAt(int index, string claimSource, int crystalPrice, string? receiptKey = null)
    {
        var item = chest[index];
        // Kept aside, since the item loses its offer two lines on and the events at the end still
        // describe it.
        var offer = item.gearOffer!;
        item.kind = LootItemKind.Gear;
        item.gearOffer = null;
        item.prestigeCarryCount = 0;
        // Depends on the kind of offer, not on the payment: a paid offer bought with crystals is
        // eligible too.
        item.prestigeCarryEligible = offer.IsPaid;
        NormalizeTypedLootItem(item);
        // Must precede SaveBoard and Prefs.Save, so that the receipt is stored along with the gear
        // it paid for.
        if (!string.IsNullOrEmpty(receiptKey)) PaidOrders.Add(receiptKey, gear: item);
        SaveBoard();
        Prefs.Save();
        Hub?.UpdateSlots();
        TrackGearOffer("gear_offer_claimed", item, offer, claimSource, crystalPrice);
        if (offer.context == RecoveryContext) TrackRecoveryGearOfferClaimed(item);
        PlaySoundUI(PrestigeManager.Instance.Alive()?.perkPurchaseSound, 1);
    }

    private void RequestGearOfferAd(LootItemData item, GearOfferPayload offer)
    {
        if (DunmereAdActions.Instance.Alive() is not { IsBusy: false } ads || !CanClaimGearOfferWithAds(item)) return;
        var reward = offer.adGiftName.Length > 0 ? offer.adGiftName : "gearOffer";
        // Stored before the request, because the claim can find the offer only by this id. It is
        // withdrawn below when the ad does not start.
        SavePending(PendingRewardedOffer, offer.id);
        TrackGearOffer("gear_offer_option_clicked", item, "ads", GetGearOfferCrystalPrice(item));
        if (ads.RequestReward(reward, "gearOffer")) return;
        SavePending(PendingRewardedOffer, null);
        if (!ads.HasReward(reward)) Log.Warning("Gear offer reward action is not configured: " + reward);
    }

    private void RequestGearOfferPurchase(LootItemData item, GearOfferPayload offer)
    {
        if (!CanClaimGearOfferWithPurchase(item) || DunmerePurchaseActions.Instance.Alive() is not { } store) return;
        // Asked before anything is marked pending, so a refusal leaves no trace and only explains
        // itself.
        if (!store.CanRequest(offer.purchaseName))
        {
            store.ExplainRefusal(offer.purchaseName);
            return;
        }
        SavePending(PendingPaidOffer, offer.id);
        TrackGearOffer("gear_offer_option_clicked", item, "iap", GetGearOfferCrystalPrice(item));
        if (!store.RequestPurchase(offer.purchaseName)) SavePending(PendingPaidOffer, null);
    }

    /// <summary>
    /// The index is meant for use only when the result is true; it can be valid although the
    /// product differs.
    /// </summary>
    private bool TryFindPendingPurchase(string purchaseName, out int index)
    {
        index = FindLockedGearOfferById(SlotPrefs.GetString(PendingPaidOffer));
        return index >= 0 && chest[index].gearOffer!.purchaseName == purchaseName;
    }

    private GearOfferChannelConfig? ChannelOf(GearOfferPayload offer)
    {
        var config = GetResolvedGearOfferConfig();
        // The recovery context outranks the source, so such an offer follows the recovery channel
        // even when it is paid.
        return offer.context == RecoveryContext ? config.recovery : offer.IsPaid ? config.paid : config.rewarded;
    }

    private static bool IsGearOfferAdClaimAvailable(GearOfferChannelConfig? channel, string source) =>
        IsSource(source, "rewarded") && channel is RewardedGearOfferChannelConfig rewarded
        && ClaimsToday(AdClaims, "") < rewarded.rewarded_claim_daily_cap;

    private static bool IsGearOfferPurchaseClaimAvailable(GearOfferChannelConfig? channel, string source, string? purchaseName) =>
        IsSource(source, "paid") && channel is PaidGearOfferChannelConfig && !string.IsNullOrEmpty(purchaseName);

    /// <param name="paidPrice">The price of a paid offer; others cost what their channel says.</param>
    private static bool IsGearOfferCrystalClaimAvailable(GearOfferChannelConfig? channel, string source, int paidPrice)
    {
        // Offers that are not paid need just a positive price; the daily cap on crystal claims
        // concerns paid ones.
        if (!IsSource(source, "paid")) return channel is { crystal_price: > 0 };
        return paidPrice > 0 && channel is PaidGearOfferChannelConfig paid
            && ClaimsToday(CrystalClaims, CrystalClaimKey(source)) < paid.crystal_claim_daily_cap;
    }

    private static string CrystalClaimKey(string source) => IsSource(source, "paid") ? "_paid" : "_rewarded";

    /// <summary>
    /// A count stored on another day reads as 0, so nothing has to reset it at midnight.
    /// </summary>
    private static int ClaimsToday(string claims, string ending) =>
        SlotPrefs.GetInt($"{claims}Day{ending}") == Logic.UtcToday ? Math.Max(SlotPrefs.GetInt($"{claims}Count{ending}"), 0) : 0;

    private static void CountClaimToday(string claims, string ending)
    {
        // Read before the day is overwritten. After 3 claims yesterday this gives 1; in the other
        // order the old 3 would pass for today's and give 4.
        var count = ClaimsToday(claims, ending) + 1;
        SlotPrefs.SetInt($"{claims}Day{ending}", Logic.UtcToday);
        SlotPrefs.SetInt($"{claims}Count{ending}", count);
    }

    /// <summary>The store's price of a product; dots while there is none to show.</summary>
    public static string GetStorePriceText(string purchaseName)
    {
        var store = DunmerePurchaseActions.Instance.Alive();
        var price = store is null || purchaseName.Length == 0 ? "" : DunmerePurchaseCatalog.DisplayPrice(store.service, purchaseName);
        return price.Length > 0 ? price : "...";
    }
}
