/*
 * Runs gear offers from roll to delivery on a saved state with one slot for each tier.
 * GetVisibleOffers fills empty slots, RequestPurchase marks one offer as pending, and
 * ClaimPendingPurchase or CancelPendingPurchase ends that. While a purchase is pending no slot is
 * rolled again, because the claim must still find the very gear that was paid for. Each step loads
 * the state, changes it and saves it before the shop is redrawn.
 */
using vendrel.localization;

namespace Dunmere;

/// <summary>The part of the coin shop that sells gear for real money.</summary>
public static partial class DirectGearOfferShopService
{
    private static readonly RemoteDocument<DirectGearOfferShopConfig> Document =
        new("direct_gear_offer_config_json", DirectGearOfferShopConfig.TryNormalize)
        {
            Damaged = static error => Log.Warning("[DirectGearOfferShop] Invalid direct_gear_offer_config_json: " + error),
            Rejected = static error => Log.Warning("[DirectGearOfferShop] Using local defaults: " + error),
        };

    /// <summary>
    /// Stands in when the remote document is missing or unusable, and gives the waiting times for a
    /// sold tier that neither config knows.
    /// </summary>
    private static readonly DirectGearOfferShopConfig Default = DirectGearOfferShopConfig.BuildDefault();

    /// <summary>The empty text of which the last warning was.</summary>
    private static string? _toldMissing;

    public static bool HasPendingPurchase => DirectGearOfferShopState.Load().IsPending;

    /// <summary>The gear to show now. Fills the empty places whose time has come.</summary>
    public static IReadOnlyList<LootItemData> GetVisibleOffers()
    {
        var config = GetConfig();
        if (!IsSurfaceEligible(config) || DataManager.instance is not { } economy) return [];
        var state = DirectGearOfferShopState.Load();
        var bowTier = GetGuaranteedBowTier(config);
        var offers = new List<LootItemData>();
        var isChanged = false;
        foreach (var tier in config.tiers)
        {
            if (!tier.enabled) continue;
            var slot = state.slots.Find(slot => slot.tierId == tier.id);
            if (slot is null) state.slots.Add(slot = new() { tierId = tier.id });
            if (!state.IsPending)
            {
                // Both values are remembered because CanRegenerate may shorten the wait even when
                // no offer is made, and that must be saved too.
                var (old, wait) = (slot.offer, slot.nextAvailableUnix);
                // The bow place gives up any other gear. The refill check still applies, so the
                // place can stay empty for now.
                if (tier == bowTier && old is { gearType: not LootItemType.Bow }) slot.offer = null;
                if (slot.offer is null && CanRegenerate(state, slot, config))
                    slot.offer = economy.CreateDirectPaidGearOffer(tier, tier == bowTier);
                isChanged |= slot.offer != old || slot.nextAvailableUnix != wait;
            }
            // An offer kept under another purchase name stays in its slot but is not shown, so a
            // card never pairs gear with a different product of the tier.
            if (slot.offer?.gearOffer?.purchaseName == tier.purchase_name) offers.Add(slot.offer);
        }
        if (isChanged) state.Save();
        return offers;
    }

    /// <summary>Asks the store for the gear that is shown with an id.</summary>
    public static bool RequestPurchase(string offerId)
    {
        if (DunmerePurchaseActions.Instance.Alive() is not { } store || DataManager.instance is null || !IsSurfaceEligible(GetConfig()))
            return false;
        var state = DirectGearOfferShopState.Load();
        if (state.IsPending || state.FindOffer(offerId)?.offer is not { gearOffer: { purchaseName.Length: > 0 } payload } offer
            || !store.CanRequest(payload.purchaseName)) return false;
        // The pending mark is saved before the store is asked, so that an answer finds it. If the
        // store refuses at once, the cancel below loads the state and clears the mark again.
        state.pendingOfferId = payload.id;
        state.pendingPurchaseName = payload.purchaseName;
        state.Save();
        DataManager.TrackDirectGearOfferPurchaseClicked(offer);
        if (!store.RequestPurchase(payload.purchaseName)) CancelPendingPurchase(payload.purchaseName);
        RefreshShop();
        return true;
    }

    /// <summary>
    /// Delivers what the store has sold; false when the purchase was not made here. An order that cannot be delivered is an
    /// error and stays pending, so that the store offers it again.
    /// </summary>
    public static bool ClaimPendingPurchase(string purchaseName, string? receiptKey)
    {
        var state = DirectGearOfferShopState.Load();
        // False means that this sale belongs to someone else. Past this point the order is ours,
        // and every failure throws.
        if (purchaseName.Length == 0 || !state.IsPending || state.pendingPurchaseName != purchaseName) return false;
        if (state.FindOffer(state.pendingOfferId) is not { offer: { gearOffer: { } payload } offer } slot)
            throw new InvalidOperationException("Pending purchase has no captured offer payload.");
        if (payload.purchaseName != purchaseName)
            throw new InvalidOperationException("Pending purchase name does not match the captured offer.");
        // The offer's id is also the delivery id. If the game stops after delivery but before the
        // state is saved, the next claim gets true for the same id without a second item, and only
        // finishes the bookkeeping.
        if (DataManager.instance is not { } economy || !economy.DeliverDirectPaidGearOffer(offer, payload.id))
            throw new InvalidOperationException("Paid gear delivery could not complete; order must remain pending.");

        // A place that nobody knows any more fills again by the game's own rules.
        var config = GetConfig();
        if (!config.tiers.Concat(Default.tiers).Any(tier => tier.id == slot.tierId)) config = Default;
        slot.offer = null;
        // Both waits start at the sale, not at the roll. With 60 minutes and 5 battles, a sale at
        // battle 12 opens the place after 3600 seconds or at battle 17.
        slot.nextAvailableUnix = Clock.UnixSeconds + Math.Max(config.refresh_minutes, 0) * 60L;
        slot.nextAvailableBattle = DataManager.GearOfferBattleCount + Math.Max(config.refresh_battles, 0);
        state.purchasesToday = Math.Max(state.purchasesToday, 0) + 1;
        state.ClearPending();
        // The receipt is recorded with the item as it now lies on the board or is worn, so this
        // has to follow the delivery.
        if (!string.IsNullOrEmpty(receiptKey)) PaidOrders.Add(receiptKey, gear: economy.FindCommerceDelivery(payload.id));
        state.Save();
        RefreshShop();
        Shop?.HandleDirectGearOfferPurchaseSucceeded();
        return true;
    }

    /// <summary>
    /// The name must match the pending one, so a cancel for another product leaves this order
    /// alone.
    /// </summary>
    public static bool CancelPendingPurchase(string purchaseName)
    {
        var state = DirectGearOfferShopState.Load();
        if (!state.IsPending || state.pendingPurchaseName != purchaseName) return false;
        state.ClearPending();
        state.Save();
        RefreshShop();
        return true;
    }

    public static void ResetState()
    {
        DirectGearOfferShopState.Delete();
        RefreshShop();
    }

    /// <summary>The title of an offer's card; without an offer, that of the whole part.</summary>
    public static string GetTierDisplayName(LootItemData? offer)
    {
        const string Key = "gear_offer_paid_power_boost_title";
        // A missing translation may come back empty or as the key itself; both fall back to the
        // English title.
        var title = Localization.Get(Key);
        if (string.IsNullOrEmpty(title) || title == Key) title = "Instant Power Boost";
        var tier = offer?.gearOffer?.tierId ?? "";
        // The last character of the tier id picks the numeral: "tier_2" ends in "II", while
        // "tier_7" has no case and is shown whole.
        return tier.Length == 0 ? title : $"{title} {tier[^1] switch { '1' => "I", '2' => "II", '3' => "III", _ => tier }}";
    }

    private static CoinsShopMenu? Shop => MenuManager.instance?.coinsShopMenu as CoinsShopMenu;

    private static DirectGearOfferShopConfig GetConfig()
    {
        var text = DunmereRemoteTuning.instance?.direct_gear_offer_config_json;
        // A missing text is warned about once, with null and empty counted as the same. A usable
        // text clears the memory, so a later loss is told again.
        if (!DataManager.IsMissingProgressionOfferRemoteJson(text))
        {
            _toldMissing = null;
            return Document.Read(text) ?? Default;
        }
        if (_toldMissing != (text ?? "")) Document.Rejected("config is missing");
        _toldMissing = text ?? "";
        return Default;
    }

    /// <summary>
    /// All conditions must hold together. A negative max_prestige sets no upper bound, an empty
    /// segment list admits everybody, and segment names match without regard to case.
    /// </summary>
    private static bool IsSurfaceEligible(DirectGearOfferShopConfig config) =>
        config.enabled
        && (!config.require_first_start_complete || Logic.FirstTime)
        && Logic.Step >= config.min_step
        && Logic.PrestigeLevel >= config.min_prestige
        && (config.max_prestige < 0 || Logic.PrestigeLevel <= config.max_prestige)
        && (config.allowed_segments.Count == 0 || config.allowed_segments.Contains(
            AnalyticsSegmentationService.GetEffectiveMonetizationProfileSnapshot().segmentV1, StringComparer.OrdinalIgnoreCase));

    private static bool CanRegenerate(DirectGearOfferShopState state, DirectGearOfferShopSlotState slot, DirectGearOfferShopConfig config)
    {
        // A limit of 0 switches the daily check off. Otherwise it comes before both waits, so
        // neither time nor battles can get round it.
        if (config.max_purchases_per_day > 0 && state.purchasesToday >= config.max_purchases_per_day) return false;
        // One that lies further ahead than the wait is long was set while the clock ran fast.
        slot.nextAvailableUnix = Math.Min(slot.nextAvailableUnix, Clock.UnixSeconds + Math.Max(config.refresh_minutes, 0) * 60L);
        // One condition is enough: a slot with no wait set, a wait configured as 0, or either the
        // clock or the battle count having arrived.
        return slot is { nextAvailableUnix: <= 0, nextAvailableBattle: <= 0 }
            || config.refresh_minutes == 0 || Clock.UnixSeconds >= slot.nextAvailableUnix
            || config.refresh_battles == 0 || DataManager.GearOfferBattleCount >= slot.nextAvailableBattle;
    }

    /// <summary>The middle place always sells a bow.</summary>
    private static DirectGearOfferShopTierConfig? GetGuaranteedBowTier(DirectGearOfferShopConfig config)
    {
        // Disabled tiers do not count towards the middle. Three enabled tiers give index 1, two
        // give the second, one gives itself, and none gives null.
        var tiers = config.tiers.FindAll(tier => tier.enabled);
        return tiers.ElementAtOrDefault(tiers.Count / 2);
    }

    private static void RefreshShop()
    {
        // A shop that is not on the scene is left alone.
        if (Shop is { onScene: true } shop) shop.ManualUpdate();
    }
}
