/*
 * Turns the raw texts and numbers of the remote offer document into the variants, display modes
 * and switches that the entitlement rules work with. The getters go through GetConfig on each call
 * and keep no result of their own. Text that isn't recognised falls back to V1 or to showing a
 * single variant. Only the turn of the promo is stored, in Prefs.
 */
using static Dunmere.MonetizationOfferVariant;

namespace Dunmere;

/// <summary>What the remote document says about the products.</summary>
public static partial class MonetizationEntitlementService
{
    private const string RotationKey = "monetization.noads_promo_rotation_variant";

    private static readonly MonetizationOfferConfigRoot Default = MonetizationOfferConfigRoot.BuildDefault();

    private static readonly RemoteDocument<MonetizationOfferConfigRoot> Document = new("iap_offer_config_json")
    {
        Damaged = static error => Log.Warning("[MonetizationEntitlementService] Failed to parse iap_offer_config_json: " + error),
    };

    public static MonetizationOfferConfigRoot GetConfig() => Document.Read(DunmereRemoteTuning.instance?.iap_offer_config_json) ?? Default;

    public static string GetShopNoAdsVariantRaw() => GetConfig().shop?.noads_variant ?? "";
    public static string GetPromoNoAdsVariantRaw() => GetConfig().promo?.promo_noads_variant ?? "";
    public static MonetizationOfferVariant GetShopNoAdsVariant() => ParseVariant(GetShopNoAdsVariantRaw());
    public static MonetizationOfferVariant GetPromoNoAdsVariant() => ParseVariant(GetPromoNoAdsVariantRaw());
    public static MonetizationOfferVariant GetShopComboVariant() => ParseVariant(GetConfig().shop?.combo_variant);
    public static MonetizationOfferVariant GetPromoComboVariant() => ParseVariant(GetConfig().promo?.promo_combo_variant);
    public static MonetizationNoAdsDisplayMode GetShopNoAdsDisplayMode() => ParseDisplayMode(GetShopNoAdsVariantRaw());
    public static MonetizationNoAdsDisplayMode GetPromoNoAdsDisplayMode() => ParseDisplayMode(GetPromoNoAdsVariantRaw());

    /// <summary>
    /// The fallback counts when the whole section is missing or the number is neither 0 nor 1. A
    /// section that merely leaves this field out yields 0, which is off.
    /// </summary>
    public static bool ShouldHideNoAdsIfHasAdRemoval() => ResolveBool(GetConfig().eligibility?.hide_noads_if_has_ad_removal, true);

    public static bool ShouldHideComboForEquivalentEntitlements() =>
        ResolveBool(GetConfig().eligibility?.hide_combo_if_has_equivalent_entitlements, true);

    public static bool AllowComboV2UpsellFromLegacyCombo() =>
        ResolveBool(GetConfig().eligibility?.allow_combo_v2_upsell_from_legacy_combo, false);

    /// <summary>A switch of a document: 1 is on, 0 is off, and anything else says nothing.</summary>
    public static bool ResolveBool(int? raw, bool fallback) => raw is 0 or 1 ? raw == 1 : fallback;

    /// <summary>Where the promo is to show both generations, they take turns.</summary>
    public static MonetizationOfferVariant GetResolvedPromoNoAdsVariant()
    {
        // Outside Both the stored turn is ignored, though it stays in Prefs.
        if (GetPromoNoAdsDisplayMode() != MonetizationNoAdsDisplayMode.Both) return GetPromoNoAdsVariant();
        return Prefs.GetInt(RotationKey) == 1 ? V2 : V1;
    }

    /// <summary>
    /// The next turn follows from what was shown, not from the stored value: V1 stores 1, so V2
    /// comes next, and V2 stores 0. Reporting the same variant twice therefore doesn't skip a turn.
    /// </summary>
    public static void AdvancePromoNoAdsRotation(MonetizationOfferVariant shown)
    {
        if (GetPromoNoAdsDisplayMode() == MonetizationNoAdsDisplayMode.Both) Prefs.SetInt(RotationKey, shown == V2 ? 0 : 1);
    }

    /// <summary>What comes, once, with the second generation of freedom from ads.</summary>
    public static bool TryGetNoAdsV2Bonus(out int coins, out int crystals)
    {
        // A document without this grant gives no bonus; the built-in amounts don't fill the gap.
        var bonus = GetConfig().grants?.noads_v2;
        // Negative amounts count as 0: coins of -5 with 120 crystals give 0 and 120, and the
        // result is still true.
        coins = Math.Max(bonus?.coins ?? 0, 0);
        crystals = Math.Max(bonus?.crystals ?? 0, 0);
        return coins > 0 || crystals > 0;
    }

    private static MonetizationOfferVariant ParseVariant(string? text) => "v2".Equals(text, StringComparison.OrdinalIgnoreCase) ? V2 : V1;

    /// <summary>
    /// The same text feeds both parsers: "both" gives Both here but V1 in ParseVariant, so callers
    /// that must tell the two apart have to ask for the mode.
    /// </summary>
    private static MonetizationNoAdsDisplayMode ParseDisplayMode(string text) =>
        "both".Equals(text, StringComparison.OrdinalIgnoreCase) ? MonetizationNoAdsDisplayMode.Both : MonetizationNoAdsDisplayMode.Variant;
}
