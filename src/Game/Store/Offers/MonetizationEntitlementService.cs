using static Dunmere.MonetizationOfferVariant;

namespace Dunmere;

/// <summary>What the player counts as owning, and so which of the overlapping products he is still shown.</summary>
public static partial class MonetizationEntitlementService
{
    public const string NoAdsFamily = "noads";
    public const string ComboFamily = "combo";

    public static bool HasAdRemoval => Logic.Ads;

    /// <summary>The first buyers got no flag of their product, only the freedom from ads.</summary>
    public static bool OwnsLegacyNoAds => Logic.IapNoAds || Logic.Ads && !(Logic.IapNoAds2 || Logic.Iap3 || Logic.IapCombo2);

    public static bool OwnsExactNoAdsV1 => OwnsLegacyNoAds;
    public static bool OwnsExactNoAdsV2 => Logic.IapNoAds2;
    public static bool OwnsAnyExactNoAds => OwnsExactNoAdsV1 || OwnsExactNoAdsV2;

    /// <summary>The first bundle holds freedom from ads.</summary>
    public static bool OwnsComboV1NoAdsSurrogate => Logic.Iap3 && !Logic.IapNoAds2;

    // All that a bundle holds, however it was bought.
    public static bool OwnsLegacyCombo => Logic.Ads && Logic.Iap1 && Logic.Iap2;
    public static bool OwnsComboV2 => Logic.Iap1 && Logic.Iap2 && Logic.IapXp;

    public static bool OwnsStoreOffer(string? storeName) => Normalize(storeName) switch
    {
        "noads" => OwnsLegacyNoAds || OwnsComboV1NoAdsSurrogate,
        "noads2" => Logic.IapNoAds2,
        "iap3" => Logic.Iap3,
        "iap3_2" => Logic.IapCombo2 || OwnsComboV2,
        "iap1" => Logic.Iap1,
        "iap2" => Logic.Iap2,
        "iapxp" => Logic.IapXp,
        "iap4" => Logic.Iap4,
        _ => false,
    };

    public static bool OwnsOfferFamily(string? family, bool forPromo) => Normalize(family) switch
    {
        NoAdsFamily => HasAdRemoval && (ShouldHideNoAdsIfHasAdRemoval() || NoAdsVariant(forPromo) == V1 || OwnsExactNoAdsV2),
        ComboFamily when ComboVariant(forPromo) == V1 => ShouldHideComboForEquivalentEntitlements() ? OwnsLegacyCombo : Logic.Iap3,
        ComboFamily => OwnsComboV2 || OwnsLegacyCombo && !AllowComboV2UpsellFromLegacyCombo(),
        _ => false,
    };

    public static bool ShouldShowStoreOffer(string? storeName) => Normalize(storeName) switch
    {
        ("noads" or "noads2") and var name => ShouldShowNoAdsStoreEntry(name),
        ("iap3" or "iap3_2") and var name => name == GetDisplayedComboStoreName(),
        _ => true,
    };

    public static string GetDisplayedNoAdsStoreName() => OwnedNoAdsStoreName ?? (GetShopNoAdsVariant() == V2 ? "noads2" : "noads");

    /// <summary>Whoever is free of ads, or has each rune, sees the bundle that doesn't sell him that again.</summary>
    public static string GetDisplayedComboStoreName()
    {
        if (Logic.IapCombo2) return "iap3_2";
        if (Logic.Iap3) return "iap3";
        return OwnsAnyExactNoAds || OwnsComboV2 || GetShopComboVariant() == V2 ? "iap3_2" : "iap3";
    }

    /// <summary>How statistics name the card of a family as it would be shown now.</summary>
    public static string GetPromoViewToken(string? family, bool forPromo) => GetPromoViewTokenForVariant(family,
        Normalize(family) != NoAdsFamily ? ComboVariant(forPromo) : forPromo ? GetResolvedPromoNoAdsVariant() : GetShopNoAdsVariant());

    public static string GetPromoViewTokenForVariant(string? family, MonetizationOfferVariant variant) => Normalize(family) switch
    {
        NoAdsFamily => variant == V2 ? "NO_ADS_V2" : "NO_ADS",
        ComboFamily => variant == V2 ? "COMBO_V2" : "COMBO",
        _ => "",
    };

    internal static string Normalize(string? name) => (name ?? "").Trim().ToLowerInvariant();

    private static string? OwnedNoAdsStoreName => OwnsExactNoAdsV2 ? "noads2" : OwnsStoreOffer("noads") ? "noads" : null;

    private static bool ShouldShowNoAdsStoreEntry(string name) =>
        name == GetDisplayedNoAdsStoreName()
            || OwnedNoAdsStoreName is null && GetShopNoAdsDisplayMode() == MonetizationNoAdsDisplayMode.Both;

    private static MonetizationOfferVariant NoAdsVariant(bool forPromo) => forPromo ? GetPromoNoAdsVariant() : GetShopNoAdsVariant();
    private static MonetizationOfferVariant ComboVariant(bool forPromo) => forPromo ? GetPromoComboVariant() : GetShopComboVariant();
}
