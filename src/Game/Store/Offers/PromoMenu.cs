/*
 * Chooses a store card for the player and opens it as the exclusive one. Show leads to
 * TryShowSmartOffer, which takes a type from GetSmartOfferType and hands it to TryShowOffer; a
 * caller that already knows the type or the pack number gets there without the choice.
 * TryShowOffer checks ownership, turns the type into a product key and a view token, shows the
 * card and reports the view. Types also have string keys, by which the last smart offer is
 * recorded and the candidates take turns. Much of this rests on the order of the Type members.
 */
using static Dunmere.MonetizationEntitlementService;
using static Dunmere.OfferDecisionService;

namespace Dunmere;

/// <summary>Presents one thing to buy. It is told which, or it chooses among what the player doesn't own.</summary>
public sealed partial class PromoMenu() : StoreMenu("promo_title")
{
    /// <summary>
    /// The order is part of the logic: the packs of a currency must stay adjacent and ascending,
    /// crystals before coins, because PackOf, the pack methods and the range patterns compute with
    /// these values.
    /// </summary>
    public enum Type
    {
        NoAds, Combo, Extra,
        Crystals1, Crystals2, Crystals3, Crystals4, Crystals5,
        Coins1, Coins2, Coins3, Coins4, Coins5,
        CoinsFree,
    }

    public static bool HasAnythingToOffer => !OwnsNoAds || !OwnsCombo || !Logic.Iap4;

    private static bool OwnsNoAds => OwnsOfferFamily(NoAdsFamily, forPromo: true);
    private static bool OwnsCombo => OwnsOfferFamily(ComboFamily, forPromo: true);

    public static string GetOfferKey(Type type) => type switch
    {
        Type.NoAds => "promo_noads",
        Type.Combo => "promo_combo",
        Type.Extra => "promo_extra",
        >= Type.Crystals1 and <= Type.Crystals5 => $"crystal_{PackOf(type)}",
        >= Type.Coins1 and <= Type.Coins5 => $"coin_{PackOf(type)}",
        Type.CoinsFree => "utility_coins_free",
        _ => "",
    };

    public static bool TryParseOfferType(string offerKey, out Type type)
    {
        // Without a match, Array.Find gives the default, NoAds, so the keys are compared once more
        // to tell a miss from a hit. For "promo_noads" the result is true; for "abc" the type is
        // NoAds as well, but the result is false.
        type = Array.Find(Enum.GetValues<Type>(), candidate => GetOfferKey(candidate) == offerKey);
        return GetOfferKey(type) == offerKey;
    }

    /// <summary>Opens only when there is something to offer.</summary>
    public override void Show() => TryShowSmartOffer();

    /// <summary>The player has asked for this one, so it counts against no limit.</summary>
    public bool TryShowSmartOffer()
    {
        var choice = GetSmartOfferType();
        LogDecision(choice is null ? "Smart promo found no eligible card." : $"Smart promo resolved to {choice}.");
        if (choice is not { } type || !TryShowOffer(type)) return false;
        RecordLastOfferKey(GetOfferKey(type));
        return true;
    }

    /// <summary>What is not owned takes turns. Whoever watches many ads and never pays hears first of being rid of them.</summary>
    public static Type? GetSmartOfferType()
    {
        var player = GetOfferProfileSnapshot();
        LogInputs(player);
        List<Type> types = [];
        // Added here, NoAds heads the list, and the fallback below is skipped as a duplicate.
        // Owning nothing, such a player gets NoAds, Extra, Combo; anyone else gets Extra, Combo,
        // NoAds.
        if (player is { IsHeavyRewarded: true, purchaseCount: <= 0 })
            AddCandidate(Type.NoAds, "Promo selected NoAds: player is heavy rewarded, non-payer, and does not own No Ads.");
        AddCandidate(Type.Extra, "Promo selected Extra: extra promo is available immediately when not owned.");
        AddCandidate(Type.Combo, "Promo selected Combo: combo promo is available immediately when not owned.");
        AddCandidate(Type.NoAds, "Promo fallback selected NoAds: smart rules did not match.");
        // ConvertAll keeps the order, so an index chosen among the keys fits the types too.
        if (types.Count > 0) return types[SelectRotatedIndex(types.ConvertAll(GetOfferKey), "promo")];
        LogDecision("Promo selection aborted: player owns all promo cards.");
        return null;

        void AddCandidate(Type type, string reason)
        {
            if (IsOwned(type) || types.Contains(type)) return;
            types.Add(type);
            LogDecision(reason);
        }
    }

    /// <summary>
    /// The bounds come before the sum, since a number outside them could land on another kind of
    /// offer: pack 3 gives Crystals3, but 6 would give Coins1 and 0 would give Extra.
    /// </summary>
    public bool TryShowCrystalOffer(int pack, bool playOpenSound = true) =>
        pack is >= 1 and <= ShopSettings.PackCount && TryShowOffer(Type.Crystals1 + pack - 1, playOpenSound);

    public bool TryShowCoinOffer(int pack, bool playOpenSound = true) =>
        pack is >= 1 and <= ShopSettings.PackCount && TryShowOffer(Type.Coins1 + pack - 1, playOpenSound);

    /// <summary>False for what the player owns.</summary>
    public bool TryShowOffer(Type type, bool playOpenSound = true)
    {
        if (!Enum.IsDefined(type) || IsOwned(type)) return false;
        // Read once, so that the variant shown is the very one with which the rotation is advanced
        // at the end.
        var noAds = GetResolvedPromoNoAdsVariant();
        // The arms depend on their order: "<= Crystals5" means crystals only because the three
        // smaller values are taken above it.
        var (product, token) = type switch
        {
            Type.NoAds => (noAds == MonetizationOfferVariant.V2 ? "noads2" : "noads", GetPromoViewToken(NoAdsFamily, forPromo: true)),
            Type.Combo => (GetPromoComboVariant() == MonetizationOfferVariant.V2 ? "iap3_2" : "iap3", GetPromoViewToken(ComboFamily, true)),
            Type.Extra => ("iap4", "EXTRA"),
            <= Type.Crystals5 => ($"crystals{PackOf(type)}", $"CRYSTALS_{PackOf(type)}"),
            <= Type.Coins5 => ($"coins{PackOf(type)}", $"COINS_{PackOf(type)}"),
            _ => ("coins0", "COINS_FREE"),
        };
        base.Show();
        SetExclusiveCard(product);
        DunmerePurchaseActions.Instance?.RetryFailedStore();
        DunmereAnalyticsEvents.SendEvent("View_Promo", token);
        if (playOpenSound) DataManager.instance?.Tutorial();
        if (type == Type.NoAds) AdvancePromoNoAdsRotation(noAds);
        return true;
    }

    private static void LogInputs(OfferProfileSnapshot player) => LogDecision(
        $"Promo inputs: ownsNoAds={OwnsNoAds}, ownsCombo={OwnsCombo}, ownsExtra={Logic.Iap4}, purchaseCount={player.purchaseCount}, "
        + $"rewarded30d={player.rewarded30d}, bestStage={DataManager.GetCurrentRebirthCycleStage()}, prestige={Logic.PrestigeLevel}, "
        + $"heavyRewardedThreshold={GetHeavyRewardedThreshold30d()}, heavyRewarded={player.IsHeavyRewarded}, "
        + $"isPayer={player.purchaseCount > 0}.");

    private static bool IsOwned(Type type) => type switch
    {
        Type.NoAds => OwnsNoAds,
        Type.Combo => OwnsCombo,
        Type.Extra => Logic.Iap4,
        _ => false,
    };

    /// <summary>
    /// Crystals2 is 4 - 3 + 1 = 2, and Coins4 is 11 - 8 + 1 = 4. It holds for numbered packs only:
    /// CoinsFree would give 6.
    /// </summary>
    private static int PackOf(Type type) => type - (type < Type.Coins1 ? Type.Crystals1 : Type.Coins1) + 1;
}
