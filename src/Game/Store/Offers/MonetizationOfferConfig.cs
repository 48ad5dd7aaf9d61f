namespace Dunmere;

/// <summary>The two generations in which freedom from ads and the bundle are sold.</summary>
public enum MonetizationOfferVariant { V1, V2 }

public enum MonetizationNoAdsDisplayMode { Variant, Both }

/// <summary>
/// Which generations the shop and the promo present. A document replaces the built-in one whole: what it lacks is 0 or none.
/// </summary>
public sealed class MonetizationOfferConfigRoot
{
    public int version;
    public MonetizationOfferShopConfig? shop;
    public MonetizationOfferPromoConfig? promo;
    public MonetizationOfferEligibilityConfig? eligibility;
    public MonetizationOfferGrantsRoot? grants;

    public static MonetizationOfferConfigRoot BuildDefault() => new()
    {
        version = 1,
        shop = new() { noads_variant = "both", combo_variant = "v1" },
        promo = new() { promo_noads_variant = "v1", promo_combo_variant = "v1" },
        eligibility = new() { hide_noads_if_has_ad_removal = 1, hide_combo_if_has_equivalent_entitlements = 1 },
        grants = new() { noads_v2 = new() { coins = 2500, crystals = 120 } },
    };
}

public sealed class MonetizationOfferShopConfig
{
    public string noads_variant = "";
    public string combo_variant = "";
}

public sealed class MonetizationOfferPromoConfig
{
    public string promo_noads_variant = "";
    public string promo_combo_variant = "";
}

public sealed class MonetizationOfferEligibilityConfig
{
    public int hide_noads_if_has_ad_removal;
    public int hide_combo_if_has_equivalent_entitlements;
    public int allow_combo_v2_upsell_from_legacy_combo;
}

public sealed class MonetizationOfferGrantsRoot
{
    public MonetizationOfferGrantsConfig? noads_v2;
}

public sealed class MonetizationOfferGrantsConfig
{
    public int coins;
    public int crystals;
}
