namespace Dunmere;

/// <summary>
/// Decides whether a promo is put in front of the player, and which: on his return to the hub, and when he lacks crystals.
/// </summary>
public static partial class OfferDecisionService
{
    public enum OfferFlow { Main, CrystalShortage }

    public enum OfferMonetizationProfile { ColdNonPayer, RewardedNonPayer, Payer, MultiPayer, CrystalBuyer }

    private const string LogPrefix = "[Offers] ";

    public static bool DebugEnabled => DataManager.instance is { debugGeneralLogs: true };

    public static void LogDecision(string message)
    {
        if (DebugEnabled) Log.Info(LogPrefix + message);
    }

    /// <summary>Forgets every offer that was shown, and all that this run has seen.</summary>
    public static void ResetDebugState()
    {
        ForgetShownOffers();
        ResetSession();
        LogDecision("Offer debug state reset.");
    }

    public static OfferProfileSnapshot GetOfferProfileSnapshot()
    {
        var payer = AnalyticsSegmentationService.GetEffectiveMonetizationProfileSnapshot();
        return new(payer.purchaseCount, payer.crystalPackCount, payer.rewarded30d, payer.segmentV1, payer.source);
    }

    public static OfferMonetizationProfile ResolveMonetizationProfile(OfferProfileSnapshot player) => player switch
    {
        { segmentV1: "core_payer" or "high_payer" or "combo_only" } => OfferMonetizationProfile.MultiPayer,
        { segmentV1: "no_ads_only" } => OfferMonetizationProfile.Payer,
        { crystalPackCount: > 0 } => OfferMonetizationProfile.CrystalBuyer,
        { purchaseCount: > 1 } => OfferMonetizationProfile.MultiPayer,
        { purchaseCount: 1 } => OfferMonetizationProfile.Payer,
        { IsHeavyRewarded: true } => OfferMonetizationProfile.RewardedNonPayer,
        _ => OfferMonetizationProfile.ColdNonPayer,
    };

    internal static void ResetSession()
    {
        _pendingEntryContext = null;
        _deferredReturnOffer = null;
        _pendingEntryHadInterstitial = _noAdsPriorityAfterInterstitialUsedThisSession = _appLaunchContextConsumed = false;
        _runResurrectSource = "";
        _battleExitCount = _sessionCrystalOfferCount = 0;
        _unspentCrystalPurchase = null;
    }

    private static PromoMenu? Promo => MenuManager.instance.Alive()?.promoMenu as PromoMenu;
    private static int CrystalBalance => Math.Max(Logic.Crystals, 0);
    private static bool IsLowOnCrystals => CrystalBalance <= GetCrystalPromoLowBalanceThreshold();

    private static bool Refuse(string reason)
    {
        LogDecision(reason);
        return false;
    }

    /// <summary>The keys that score at most so much below the best one, the best first. They take turns.</summary>
    private static List<string> BestKeys(List<(string Key, int Score)> scored, int within, out int topScore)
    {
        var top = topScore = scored.Max(offer => offer.Score);
        return [.. scored.Where(offer => offer.Score >= top - within).OrderByDescending(offer => offer.Score).Select(offer => offer.Key)];
    }

    /// <summary>What the player has bought and watched.</summary>
    public readonly record struct OfferProfileSnapshot(int purchaseCount, int crystalPackCount,
        float rewarded30d, string segmentV1, string source)
    {
        public bool IsHeavyRewarded => rewarded30d >= GetHeavyRewardedThreshold30d();

        internal string Counts => $"purchaseCount={purchaseCount} crystalPackCount={crystalPackCount} rewarded30d={rewarded30d:0.##}";
    }
}
