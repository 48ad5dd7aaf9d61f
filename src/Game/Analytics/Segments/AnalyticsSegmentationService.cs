/*
 * Keeps a running purchase and ad profile in Prefs and derives a payer segment from it.
 * RegisterPurchase and RegisterRewardedAdAction write the counters, flags and daily amounts;
 * LiveSegment works the segment out anew at each reading. Readers of the effective profile go
 * through Override first, which can replace the live numbers with a fixed debug profile. The
 * override changes only what is read, so purchases are still recorded beneath it.
 */
namespace Dunmere;

/// <summary>Sorts players by what they have bought and watched. The profile belongs to the device, not to a slot.</summary>
public static partial class AnalyticsSegmentationService
{
    /// <summary>
    /// The values of these keys are where the profile lives between sessions; under a changed key
    /// the stored history would no longer be found.
    /// </summary>
    private const string PurchaseCount = "analytics.purchase_count_total", CrystalPacks = "analytics.crystal_pack_count_total";
    private const string UsdTotal = "analytics.purchase_usd_total", UsdDaily = "analytics.purchase_usd_daily";
    private const string NoAdsBought = "analytics.no_ads_bought", NoAdsV2Bought = "analytics.no_ads_v2_bought";
    private const string ComboBought = "analytics.combo_bought", ComboV2Bought = "analytics.combo_v2_bought";
    private const string PermXpBought = "analytics.perm_xp_bought", LastPurchase = "analytics.last_purchase_unix";
    private const string RewardedDaily = "analytics.rewarded_ads_daily", DebugOverride = "analytics.debug_payer_override";

    /// <summary>From so many rewarded ads in 30 days on a player counts as one who watches them.</summary>
    private const int AdActiveFrom = 20;

    private static float Rewarded30d => DailyAmountCollection.GetRolling30dValue(RewardedDaily);
    private static float Usd30d => DailyAmountCollection.GetRolling30dValue(UsdDaily);
    /// <summary>
    /// Clamped to the enum's range: a stored 9 reads as MultiPayer and -1 as Auto.
    /// </summary>
    private static DebugMonetizationProfile Override => (DebugMonetizationProfile)Math.Clamp(Prefs.GetInt(DebugOverride), 0, 5);

    /// <summary>
    /// Tested from the highest segment down, and the first match wins. One purchase with a total of
    /// 25 dollars is a core_payer, even if it was a combo.
    /// </summary>
    private static string LiveSegment
    {
        get
        {
            var (count, total, recent) = (Prefs.GetInt(PurchaseCount), Prefs.GetFloat(UsdTotal), Usd30d);
            // Either limit is enough: a total of 45 dollars with 31 of them in the last 30 days is
            // a high_payer.
            if (total >= 100 || recent >= 30) return "high_payer";
            if (count > 4 || total >= 20) return "core_payer";
            // Must come before the no-ads test, because the backfill raises both flags for a
            // "combo", which would otherwise end up as no_ads_only.
            if (count == 1 && Prefs.GetInt(ComboBought) == 1) return "combo_only";
            if (count == 1 && Prefs.GetInt(NoAdsBought) == 1) return "no_ads_only";
            return count != 0 && (count > 0 || Prefs.GetInt(CrystalPacks) > 0) ? "light_payer" : "non_payer";
        }
    }

    /// <param name="productName">The product's analytics name, or its id in the store.</param>
    public static void RegisterPurchase(string? productName, float unitPrice, string? currencyCode)
    {
        Count(PurchaseCount);
        // A positive price in USD is taken as it is. Other currencies are not converted; the
        // catalogue's dollar price stands in, and a product it doesn't know adds nothing, though
        // the purchase is still counted.
        AddDollars(currencyCode?.ToUpperInvariant() == "USD" && unitPrice > 0 ? unitPrice : CatalogDollars(productName ?? ""));
        // Upper case by the invariant culture, so the ordinal comparisons below work in any device
        // language.
        var name = (productName ?? "").ToUpperInvariant();
        var isComboV2 = name is "COMBO_V2" or "COM.VENDREL.RAVO.VEZIZUDEDI.COMBO_2";
        if (Has("CRYSTAL")) Count(CrystalPacks);
        // A search for a part of the name, so the store's DISABLEADS_2 raises this flag as well as
        // the next.
        Raise(NoAdsBought, name == "NO_ADS" || Has("DISABLEADS"));
        Raise(NoAdsV2Bought, name == "NO_ADS_V2" || Has("DISABLEADS_2"));
        // Compared whole, since a search for "COMBO" would also find COMBO_V2.
        Raise(ComboBought, name is "COMBO" or "COM.VENDREL.RAVO.VEZIZUDEDI.COMBO");
        Raise(ComboV2Bought, isComboV2);
        Raise(PermXpBought, isComboV2 || name is "DOUBLE_XP" or "COM.VENDREL.RAVO.VEZIZUDEDI.DOUBLEXP");
        StampPurchase();

        bool Has(string part) => name.Contains(part, StringComparison.Ordinal);
    }

    /// <summary>True when this ad has made the player one who watches them.</summary>
    public static bool RegisterRewardedAdAction()
    {
        // Read before the ad is added, to catch the crossing: 19 to 20 gives true, 20 to 21 false.
        // It can be true again once old days have dropped out and the count has fallen below the
        // limit.
        var before = Rewarded30d;
        DailyAmountCollection.AddDailyValue(RewardedDaily, 1);
        return before < AdActiveFrom && Rewarded30d >= AdActiveFrom;
    }

    /// <summary>The player's own profile, unless a developer has put another in its place.</summary>
    public static MonetizationProfileSnapshot GetEffectiveMonetizationProfileSnapshot() => Override switch
    {
        DebugMonetizationProfile.ColdNonPayer => new(0, 0, 0, "non_payer", "debug:ColdNonPayer"),
        DebugMonetizationProfile.RewardedNonPayer => new(0, 0, 25, "non_payer", "debug:RewardedNonPayer"),
        DebugMonetizationProfile.Payer => new(1, 0, 4, "light_payer", "debug:Payer"),
        DebugMonetizationProfile.CrystalBuyer => new(2, 2, 4, "light_payer", "debug:CrystalBuyer"),
        DebugMonetizationProfile.MultiPayer => new(3, 0, 2, "light_payer", "debug:MultiPayer"),
        _ => new(Prefs.GetInt(PurchaseCount), Prefs.GetInt(CrystalPacks), Rewarded30d, LiveSegment, "live"),
    };

    public static bool IsCurrentPlayerPayerForUi() => GetEffectivePurchaseCountTotal() > 0;

    /// <summary>Buttons ask this in every frame, so the live answer reads no daily collection.</summary>
    public static int GetEffectivePurchaseCountTotal() =>
        Override == DebugMonetizationProfile.Auto ? Prefs.GetInt(PurchaseCount) : GetEffectiveMonetizationProfileSnapshot().purchaseCount;

    /// <summary>
    /// Builds a whole snapshot, which for the live profile loads the daily collections; better not
    /// asked in every frame.
    /// </summary>
    public static int GetEffectiveCrystalPackCountTotal() => GetEffectiveMonetizationProfileSnapshot().crystalPackCount;
    public static float GetEffectiveRewardedAds30d() => GetEffectiveMonetizationProfileSnapshot().rewarded30d;

    public static void CycleDebugPayerOverride()
    {
        // Steps through the profiles in enum order; after 5 comes (5 + 1) % 6 = 0, which is Auto
        // again.
        Prefs.SetInt(DebugOverride, ((int)Override + 1) % 6);
        Prefs.Save();
    }

    public static string GetDebugPayerOverrideLabel() => Override switch
    {
        DebugMonetizationProfile.ColdNonPayer => "Seg: ColdNP",
        DebugMonetizationProfile.RewardedNonPayer => "Seg: RewNP",
        DebugMonetizationProfile.Payer => "Seg: Payer",
        DebugMonetizationProfile.CrystalBuyer => "Seg: CryBuy",
        DebugMonetizationProfile.MultiPayer => "Seg: MultiP",
        _ => IsCurrentPlayerPayerForUi() ? "Seg: Auto P" : "Seg: Auto NP",
    };

    private static float CatalogDollars(string product) =>
        DunmerePurchaseCatalog.TryGetCatalogUsdPrice(product, out var price) ? (float)price : 0;

    /// <summary>
    /// Total and daily amounts are raised together, so the 30-day sum rests on the same purchases
    /// as the total. Amounts of zero or less change neither.
    /// </summary>
    private static void AddDollars(float amount)
    {
        if (amount <= 0) return;
        Prefs.SetFloat(UsdTotal, Prefs.GetFloat(UsdTotal) + amount);
        DailyAmountCollection.AddDailyValue(UsdDaily, amount);
    }

    private static void Count(string key) => Prefs.SetInt(key, Prefs.GetInt(key) + 1);

    /// <summary>True when the flag was not set before.</summary>
    private static bool Raise(string flag, bool holds)
    {
        // Flags only ever go up here, and a repeated purchase gives false.
        if (!holds || Prefs.GetInt(flag) != 0) return false;
        Prefs.SetInt(flag, 1);
        return true;
    }

    /// <summary>
    /// Invariant text, since DaysSinceLastPurchase parses it back with the same culture.
    /// </summary>
    private static void StampPurchase() => Prefs.SetString(LastPurchase, Clock.UnixSeconds.ToString(CultureInfo.InvariantCulture));
}
