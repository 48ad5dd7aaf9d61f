/*
 * Scores the promo cards that may greet a player on his return to the hub, and picks one.
 * BuildReturnToMenuCandidates reads the player's profile, leaves out cards he owns or has not
 * unlocked, and adds up habit, moment, profile bonus and remote modifiers for the rest.
 * SelectReturnOfferKey takes that list, subtracts the fatigue found in the history of shown
 * offers, keeps the keys close to the top score and lets the rotation choose among them.
 * Candidates carry their score from before fatigue.
 */
using static Dunmere.OfferEntryContext;

namespace Dunmere;

/// <summary>Which promo suits a player who returns to the hub.</summary>
public static partial class OfferDecisionService
{
    private const string NoAdsKey = "promo_noads";
    private const string ComboKey = "promo_combo";
    private const string ExtraKey = "promo_extra";

    /// <summary>Offers that score within so many points of the best take turns.</summary>
    private const int ReturnScoreWindow = 15;

    /// <summary>
    /// The list comes back empty when none of the three cards passes its ownership or unlock check.
    /// </summary>
    internal static List<ReturnOfferCandidate> BuildReturnToMenuCandidates(OfferEntryContext context, bool hadInterstitial)
    {
        var player = GetOfferProfileSnapshot();
        var profile = ResolveMonetizationProfile(player);
        var purchases = player.purchaseCount;
        var bonus = GetProfilePriorityBonus(profile);
        // Taken from each candidate alike, so it lowers the scores but leaves their order and the
        // gaps between them: with few crystals and no coins, 83 and 65 become 73 and 55.
        var emptyPurse = (IsLowOnCrystals ? -5 : 0) + (Logic.Coins <= 0 ? -5 : 0);
        var candidates = new List<ReturnOfferCandidate>();
        LogDecision($"Return-to-menu profile source={player.source} monetizationProfile={profile} context={context} {player.Counts}.");

        if (!MonetizationEntitlementService.OwnsOfferFamily("noads", forPromo: true))
        {
            // Starts at 59 + 25 = 84 for a heavy watcher of rewarded ads without purchases, and at
            // 15 for a buyer who watches few.
            var habit = (purchases <= 0 ? 59 : 15) + (player.IsHeavyRewarded ? 25 : 0);
            var moment = context switch { AfterDefeat => 10, AfterDefeatAfterAdResurrect => -6, _ => 0 };
            Add(NoAdsKey, "NoAds", habit + moment + bonus.NoAds + Modifiers("noads"), $" rewarded30d={player.rewarded30d:0.##}");
        }
        if (!MonetizationEntitlementService.OwnsOfferFamily("combo", forPromo: true) && IsComboOfferUnlocked())
        {
            var habit = purchases switch { 0 => 55, 1 => 45, _ => 25 };
            var moment = context switch { AfterWin => 10, AfterDefeatAfterCrystalResurrect => 6, _ => 0 };
            Add(ComboKey, "Combo", habit + moment + bonus.Combo + Modifiers("combo"));
        }
        if (!Logic.Iap4)
        {
            // Rises with the number of purchases, while the habit of the other two cards falls.
            var habit = purchases switch { <= 0 => 20, 1 => 50, _ => 70 };
            var moment = context == AfterWin && purchases >= 1 ? 6 : 0;
            // The interstitial modifier does not enter this score, only the one for the context.
            Add(ExtraKey, "Extra", habit + moment + bonus.Extra + GetReturnContextModifier(context, "extra"));
        }
        return candidates;

        int Modifiers(string category) =>
            GetReturnContextModifier(context, category) + (hadInterstitial ? GetHadInterstitialModifier(category) : 0);

        void Add(string key, string type, int score, string more = "")
        {
            var reason = $"promo type={type} profile={profile} context={context} purchaseCount={purchases}{more} "
                + $"crystals={CrystalBalance} coins={Math.Max(Logic.Coins, 0)}";
            candidates.Add(new(key, score + emptyPurse, reason));
            LogDecision($"Return-to-menu candidate '{key}' score={score + emptyPurse} reason={reason}.");
        }
    }

    /// <summary>A bundle is no offer to somebody who has never seen what is in it.</summary>
    private static bool IsComboOfferUnlocked() =>
        (Logic.IapXp || Logic.FoundBooster_1) && (Logic.Iap1 || Logic.FoundBooster_4) && (Logic.Iap2 || Logic.FoundBooster_5);

    /// <summary>
    /// The last arm serves CrystalBuyer, the one profile not named above it.
    /// </summary>
    private static (int NoAds, int Combo, int Extra) GetProfilePriorityBonus(OfferMonetizationProfile profile) => profile switch
    {
        OfferMonetizationProfile.ColdNonPayer => (14, 10, 2),
        OfferMonetizationProfile.RewardedNonPayer => (18, 14, 2),
        OfferMonetizationProfile.Payer => (2, 18, 10),
        OfferMonetizationProfile.MultiPayer => (6, 10, 14),
        _ => (2, 14, 10),
    };

    private static PromoReturnContextModifiersRemoteConfig? ContextModifiers => ReturnConfig?.@return?.context_modifiers;

    /// <summary>
    /// A context without an arm here, such as a plain defeat, gives 0, and so does a missing
    /// document or section.
    /// </summary>
    private static int GetReturnContextModifier(OfferEntryContext context, string category) => (context switch
    {
        AfterWin => ContextModifiers?.after_win,
        AfterDefeatAfterAdResurrect => ContextModifiers?.after_defeat_ad_resurrect,
        AfterDefeatAfterCrystalResurrect => ContextModifiers?.after_defeat_crystal_resurrect,
        _ => null,
    })?.Of(category) ?? 0;

    private static int GetHadInterstitialModifier(string category) => ContextModifiers?.had_interstitial?.Of(category) ?? 0;

    /// <summary>What an offer loses because its like was shown lately: the more, the later and the more often.</summary>
    internal static int GetOfferCategoryFatiguePenalty(OfferFlow flow, string key)
    {
        // A key without a category has nothing to be compared with, so it pays no penalty.
        if (GetOfferCategory(key) is not { Length: > 0 } category) return 0;
        // Numbered before the filter, so the index is the offer's place in the whole history
        // counted from its end, with other categories included.
        var ages = Enumerable.Reverse(HistoryOf(flow)).Index().Where(shown => GetOfferCategory(shown.Item) == category).ToList();
        // If the last and the third-last offers match, the penalty is 25 + 10, plus 10 for there
        // being two: 45.
        return ages.Sum(shown => shown.Index switch { 0 => 25, 1 => 15, _ => 10 }) + (ages.Count >= 2 ? 10 : 0);
    }

    /// <summary>
    /// Needs at least one candidate, since BestKeys takes a Max, which throws on an empty list.
    /// </summary>
    private static string SelectReturnOfferKey(List<ReturnOfferCandidate> candidates)
    {
        var adjusted = candidates.ConvertAll(candidate =>
        {
            var fatigue = GetOfferCategoryFatiguePenalty(OfferFlow.Main, candidate.key);
            LogDecision($"Return-to-menu candidate '{candidate.key}' fatiguePenalty={fatigue} adjustedScore={candidate.score - fatigue}.");
            return (candidate.key, candidate.score - fatigue);
        });
        // With scores of 83, 65 and 22 the floor is 83 - 15 = 68, so the first stands alone; at 70
        // the second would share the turn.
        var window = BestKeys(adjusted, ReturnScoreWindow, out var top);
        // All three cards are of one category, so the turn among them is also the turn within it.
        var key = window[SelectRotatedIndex(window, "return-to-menu")];
        LogDecision($"Return-to-menu selected key='{key}' from topScore={top} rotatableCount={window.Count}.");
        return key;
    }

    internal readonly record struct ReturnOfferCandidate(string key, int score, string reason);
}
