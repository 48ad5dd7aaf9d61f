/*
 * Sends analytics events about gear offers and writes debug lines about how long they last. The
 * tracking methods choose an event name and a claim source, and TrackGearOffer joins them with the
 * item and its offer into one text of key=value pairs, each closed by a semicolon. An item without
 * gearOffer sends no offer event, so code that has already cleared it, as ClaimLockedGearOfferAt
 * has, must use the overload that takes the offer separately. The log lines appear only while
 * debugProgressionOfferLogs is set.
 */
namespace Dunmere;

/// <summary>What is told about offers of gear: events for the analysts, lines of the log for developers.</summary>
public sealed partial class DataManager
{
    /// <summary>Marks offers for a player who was stuck. Boards of old saves may hold some.</summary>
    private const string RecoveryContext = "stuck_recovery";

    public void TrackGearOfferPopupShown(LootItemData item) =>
        TrackGearOffer("gear_offer_popup_shown", item, "", GetGearOfferCrystalPrice(item));

    public static void TrackGearOfferSpoiled(LootItemData item) => TrackGearOffer("gear_offer_spoiled", item, "spoil", 0);
    public static void TrackDirectGearOfferShopImpression(LootItemData item) => TrackGearOffer("gear_offer_shop_impression", item, "", 0);
    public static void TrackDirectGearOfferPurchaseClicked(LootItemData item) =>
        TrackGearOffer("gear_offer_option_clicked", item, "iap", 0);

    /// <summary>Gear that was paid for, or that a rebirth has spared, was thrown away.</summary>
    public void TrackPaidGearSpoiled(LootItemData item)
    {
        if (!IsBought(item)) return;
        // The index is the slot in which the piece is worn, or -1 when it is not worn. Call this
        // before the piece leaves equippedItems, or the slot is lost.
        DunmereAnalyticsEvents.SendEvent("paid_gear_spoiled", BuildPaidGearPrestigePayload(item, Array.IndexOf(equippedItems, item)));
    }

    public void LogGearOfferPopupDiagnostic(LootItemData item, bool showAds, bool showPurchase, bool showCrystals)
    {
        if (!debugProgressionOfferLogs || item.gearOffer is not { } offer) return;
        var text = DunmereRemoteTuning.instance?.progression_offer_config_json;
        // Only the length of the remote text is logged, for example json_len_1200 for 1200
        // characters; local_fallback says that there was no usable text.
        var remote = IsMissingProgressionOfferRemoteJson(text) ? "local_fallback" : $"json_len_{text!.Length}";
        Log.Info($"[ProgressionOfferDebug] point=popup;source={offer.source};context={offer.context};tier={offer.tierId};remote={remote}"
            + $";crystal_price={GetGearOfferCrystalPrice(item)};show_ads={showAds};show_purchase={showPurchase};"
            + $"show_crystals={showCrystals};"
            + LifetimeOf(offer));
    }

    private static void TrackGearOffer(string eventName, LootItemData item, string claimSource, int crystalPrice)
    {
        if (item.gearOffer is { } offer) TrackGearOffer(eventName, item, offer, claimSource, crystalPrice);
    }

    private static void TrackGearOffer(string eventName, LootItemData item, GearOfferPayload offer, string claimSource, int crystalPrice) =>
        DunmereAnalyticsEvents.SendEvent(eventName, BuildGearOfferAnalyticsPayload(item, offer, claimSource, crystalPrice));

    /// <summary>
    /// Offer fields come from the payload, gear fields from the item. On a claim the item has
    /// already been converted, so prestige_carry_eligible shows what the claim has just set.
    /// Negative numbers are sent as 0.
    /// </summary>
    private static string BuildGearOfferAnalyticsPayload(LootItemData item, GearOfferPayload offer, string claimSource, int crystalPrice) =>
        RuntimeContext()
        + $"offer_id={offer.id};source={offer.source};context={offer.context};claim_source={claimSource};"
        + $"gear_type={item.gearType};gear_power={item.amount};gear_rarity={item.rarity};crystal_price={Math.Max(crystalPrice, 0)};"
        + $"created_hero_level={Math.Max(offer.createdHeroLevel, 0)};target_loot_level={Math.Max(offer.targetLootLevel, 0)};"
        + $"offer_prestige_level={Math.Max(offer.prestigeLevel, 0)};offer_tier={offer.tierId};"
        + $"offer_created_world={Math.Max(offer.createdWorld, 0)};prestige_carry_eligible={(item.prestigeCarryEligible ? 1 : 0)};";

    private static void TrackRecoveryGearOfferClaimed(LootItemData item) =>
        DunmereAnalyticsEvents.SendEvent("recovery_gear_offer_claimed",
            $"{RuntimeContext()}gear_type={item.gearType};gear_power={item.amount};");

    /// <summary>As <see cref="AnalyticsContext"/>, with the stage of the battle that made the offer possible.</summary>
    private static string RuntimeContext() =>
        $"stage_id={Math.Max(RuntimeStageIndex, 1)};hero_level={Logic.Level};step_total={Logic.Step};prestige_level={Logic.PrestigeLevel};";

    private void LogGearOfferLifetime(string point, GearOfferPayload? offer)
    {
        if (debugProgressionOfferLogs && offer is not null)
            Log.Info($"[ProgressionOfferDebug] point={point};source={offer.source};{LifetimeOf(offer)}");
    }

    private static string LifetimeOf(GearOfferPayload offer)
    {
        var now = Clock.UnixSeconds;
        // An offer without an expiry shows 0 seconds left. A negative number tells how long ago it
        // ran out: expiry 1000 at time 1060 gives -60.
        return $"expires_at={offer.expiresAtUnix};now={now};seconds_to_expiry={(offer.expiresAtUnix > 0 ? offer.expiresAtUnix - now : 0)};";
    }
}
