/*
 * Decides, when a player opens the currency shop for crystals, whether he sees a single pack
 * instead. OpenCurrencyShopWithOffer tries the offer first and opens the plain shop if any check
 * refuses. The checks run from the switch, session limit and cooldown to the player's progress and
 * a score for the moment; only then is a pack chosen by profile and last purchase. The session
 * count and the note of an unspent purchase live in static fields, which ResetSession clears.
 * RecordCrystalPackPurchased has to be called after a purchase for the pause that follows it to
 * work.
 */
namespace Dunmere;

public enum CurrencyShopTarget { Coins, Crystals }

/// <summary>What brought the player to the currency shop.</summary>
public enum CurrencyOfferContext { Generic, Resurrect, BoosterSpeedup, SkillUpgrade, Gambler, Glamour, TopBar }

/// <summary>Whether a player who lacks crystals gets one fitting pack in place of the whole shop.</summary>
public static partial class OfferDecisionService
{
    /// <summary>
    /// The score an offer must reach to win over the shop; exactly 30 is enough.
    /// </summary>
    private const int PromoScore = 30;
    private const int PackScoreWindow = 8;

    /// <summary>
    /// Used as a whole when the remote section brings no weights; the two sets are not merged.
    /// </summary>
    private static readonly PromoShortageContextWeightsRemoteConfig BuiltInWeights = new()
    {
        resurrect = 22, booster_speedup = 20, skill_upgrade = 16, gambler = 14, glamour = 14, @default = 10,
    };

    /// <summary>
    /// Counts offers that were really shown, not attempts, and is held against
    /// GetCrystalOfferSessionMax.
    /// </summary>
    private static int _sessionCrystalOfferCount;

    /// <summary>How things stood after the last pack, until the player has spent of it and fought again.</summary>
    private static (int Balance, int BattleExits)? _unspentCrystalPurchase;

    /// <summary>Opens the shop at a currency, or an offer that suits the moment.</summary>
    public static void OpenCurrencyShopWithOffer(CurrencyShopTarget target, CurrencyOfferContext context)
    {
        // Coins go straight to the shop; the offer is tried for crystals alone.
        if (target == CurrencyShopTarget.Crystals && TryShowCrystalShortageOffer(context)) return;
        MenuManager.instance.Alive()?.OpenCurrencyShopDirect(target);
    }

    public static void RecordCrystalPackPurchased()
    {
        // The balance must already include the new pack, since later spending is measured against
        // it. A further purchase overwrites the note and starts the wait again.
        _unspentCrystalPurchase = (CrystalBalance, _battleExitCount);
        LogDecision($"Crystal IAP purchase recorded: balance={CrystalBalance}, battleExit={_battleExitCount}.");
    }

    private static bool TryShowCrystalShortageOffer(CurrencyOfferContext context)
    {
        if (!GetCrystalShortageOfferEnabled()) return Skip("disabled or settings missing.");
        // Logs its own reason, so Skip is not used. It may also clear the note of the last
        // purchase, and that stays cleared even if a later check refuses.
        if (!CanShowCrystalIapOffer(context)) return false;
        if (!CanShowOfferNow(OfferFlow.CrystalShortage)) return Skip("blocked by global cooldown/day cap.");
        if (!DunmerePurchaseActions.HasPrices) return Skip("the store can't be reached.");
        if (Promo is not { } promo) return Skip("PromoMenu instance is missing.");
        if (!IsCrystalPromoEligible()) return Skip("player does not meet crystal promo progress threshold.");
        if (!ShouldShowCrystalShortagePromo(context)) return Skip("regular crystal shop won over promo.");

        var pack = ResolveCrystalPromoPackIndex();
        // The records below are made only once the menu reports the card as shown, so a failed
        // attempt uses up no session count and the caller still opens the shop.
        if (!promo.TryShowCrystalOffer(pack, playOpenSound: false))
            return Refuse($"Crystal shortage offer failed for {context}: crystal promo pack {pack} was not shown.");
        RecordLastOfferKey(CrystalKey(pack));
        LogDecision($"Crystal shortage offer shown for {context}: selected crystal pack {pack}.");
        RecordOfferShown(OfferFlow.CrystalShortage, CrystalKey(pack));
        _sessionCrystalOfferCount++;
        LogDecision($"Crystal IAP session offer count is now {_sessionCrystalOfferCount}.");
        return true;

        bool Skip(string reason) => Refuse($"Crystal shortage offer skipped for {context}: {reason}");
    }

    private static bool CanShowCrystalIapOffer(CurrencyOfferContext context)
    {
        var most = GetCrystalOfferSessionMax();
        // A maximum of 0 means no limit, hence the first test.
        if (most > 0 && _sessionCrystalOfferCount >= most)
            return Refuse($"Crystal IAP skipped for {context}: session count {_sessionCrystalOfferCount} reached max {most}.");
        if (_unspentCrystalPurchase is not var (balance, battleExits)) return true;
        // Both must hold. After a purchase noted at 600 crystals and 3 battle exits, 599 crystals
        // and 4 exits end the wait. Only the net balance counts: spending 50 and earning 60 leaves
        // 610, which is not yet spent.
        var (spent, battle) = (CrystalBalance < balance, battleExits < _battleExitCount);
        if (!spent || !battle)
            return Refuse(
                $"Crystal IAP skipped for {context}: previous purchase still pending spend/battle (spent={spent}, battle={battle}).");
        // Once met, the condition is dropped for good, so a balance that climbs again does not
        // bring the wait back.
        _unspentCrystalPurchase = null;
        return true;
    }

    private static bool IsCrystalPromoEligible() => GetOfferProgressScore() >= GetCrystalPromoMinProgress();

    /// <summary>
    /// With a weight of 10, stage 3 after one rebirth gives 3 + 10 * 1 = 13, while stage 4 without
    /// a rebirth gives 4 and misses a minimum of 5.
    /// </summary>
    private static int GetOfferProgressScore()
    {
        var (stage, prestige) = (DataManager.GetCurrentRebirthCycleStage(), Math.Max(Logic.PrestigeLevel, 0));
        var weight = GetOfferProgressPrestigeWeight();
        var score = stage + weight * prestige;
        LogDecision($"Offer progress score={score} (prestige={prestige}, stage={stage}, weight={weight}).");
        return score;
    }

    private static bool ShouldShowCrystalShortagePromo(CurrencyOfferContext context)
    {
        var player = GetOfferProfileSnapshot();
        // On a resurrect with the built-in weights, one purchase of another kind gives 22 + 12 =
        // 34 and the offer shows. A player with no purchases reaches at most 22 + 10 - 8 = 24, so
        // he gets the shop unless remote weights are higher.
        var score = GetCrystalShortageContextWeight(context)
            + (player.purchaseCount >= 1 ? 12 : 0)
            + (player.crystalPackCount >= 1 ? 18 : 0)
            + (IsLowOnCrystals ? 10 : 0)
            - (player.IsHeavyRewarded ? 10 : 0)
            - (player is { purchaseCount: 0, crystalPackCount: 0 } ? 8 : 0);
        LogDecision(
            $"Crystal shortage decision for {context}: score={score} profile={player.source} {player.Counts} crystals={CrystalBalance}.");
        return score >= PromoScore;
    }

    private static int GetCrystalShortageContextWeight(CurrencyOfferContext context)
    {
        var weights = GetRemoteCrystalShortageConfig()?.context_weights ?? BuiltInWeights;
        // Generic and TopBar have no arm of their own and share the default weight.
        return context switch
        {
            CurrencyOfferContext.Resurrect => weights.resurrect,
            CurrencyOfferContext.BoosterSpeedup => weights.booster_speedup,
            CurrencyOfferContext.SkillUpgrade => weights.skill_upgrade,
            CurrencyOfferContext.Gambler => weights.gambler,
            CurrencyOfferContext.Glamour => weights.glamour,
            _ => weights.@default,
        };
    }

    /// <summary>Nobody is offered more than one size above his last pack. -1 when no pack may be offered.</summary>
    private static int ResolveCrystalPromoPackIndex()
    {
        var profile = ResolveMonetizationProfile(GetOfferProfileSnapshot());
        // With five packs, a last pack of 0 or 1 allows up to pack 2, 3 allows up to 4, and 5 is
        // clamped to 4 so that the sum stays at 5.
        var largest = Math.Clamp(Logic.LastCrystalPackBought, 1, ShopSettings.PackCount - 1) + 1;
        var pack = SelectPackIndexByProfile([.. Enumerable.Range(1, largest).Where(IsCrystalPromoPackEnabled)], profile);
        LogDecision($"Crystal promo pack resolved to {pack}: offerProgress={GetOfferProgressScore()}, monetizationProfile={profile}.");
        return pack;
    }

    private static int SelectPackIndexByProfile(List<int> packs, OfferMonetizationProfile profile)
    {
        // Must come before BestKeys, whose Max throws on an empty list.
        if (packs.Count == 0)
        {
            LogDecision("No enabled crystal promo packs are eligible.");
            return -1;
        }
        // A Payer whose last pack was 2 scores packs 1 to 3 at 6 - 10 = -4, 14 - 2 = 12 and 18 + 4
        // = 22. The floor is 22 - 8 = 14, so only pack 3 remains. A ColdNonPayer without a pack
        // has 18 and 14 for packs 1 and 2, and the two take turns.
        var scored = packs.ConvertAll(pack => (Key: CrystalKey(pack), Score: GetCrystalPackProfileBonus(profile, pack)));
        foreach (var (candidate, score) in scored) LogDecision($"crystal pack candidate '{candidate}' profileScore={score}.");
        var window = BestKeys(scored, PackScoreWindow, out var top);
        var key = window[SelectRotatedIndex(window, "crystal-pack")];
        LogDecision($"crystal pack selected '{key}' from topScore={top} rotatableCount={window.Count}.");
        // The rotation works on keys, so the chosen one is matched back to its pack number; it
        // comes from this same list and is always found.
        return packs.Find(pack => CrystalKey(pack) == key);
    }

    private static int GetCrystalPackProfileBonus(OfferMonetizationProfile profile, int pack)
    {
        // Each row needs one entry per pack, in pack order, because it is indexed by pack - 1. The
        // last row serves CrystalBuyer and leans to the largest packs.
        int[] byPack = profile switch
        {
            OfferMonetizationProfile.ColdNonPayer => [18, 14, 10, 6, 2],
            OfferMonetizationProfile.RewardedNonPayer => [14, 18, 10, 6, 2],
            OfferMonetizationProfile.Payer => [6, 14, 18, 10, 2],
            OfferMonetizationProfile.MultiPayer => [2, 6, 14, 18, 10],
            _ => [2, 6, 10, 14, 18],
        };
        var last = Math.Min(Logic.LastCrystalPackBought, ShopSettings.PackCount);
        // Moves the choice one size up from the last pack: smaller ones lose 10, the same one
        // loses 2, the next gains 4. Without an earlier pack the row counts alone.
        return byPack[pack - 1] + (last < 1 ? 0 : (pack - last) switch { < 0 => -10, 0 => -2, 1 => 4, _ => 0 });
    }

    /// <summary>
    /// Scoring, rotation and the record of shown offers share this key, so they must all build it
    /// here to match.
    /// </summary>
    private static string CrystalKey(int pack) => $"crystal_{pack}";
}
