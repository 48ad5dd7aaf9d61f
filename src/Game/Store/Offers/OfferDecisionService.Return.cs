/*
 * Decides whether a return to the hub shows a promo. Callers report how the battle ended,
 * resurrects and interstitials, and the next return uses up the entry context and the interstitial
 * mark, through either TryShowReturnToMenuOffer or DeferReturnToMenuOffer. A request must pass the
 * step, launch and limit checks; if it then lacks only prices or a free place on screen, it is
 * queued for a later return. This state is static and lasts as long as the process, while shown
 * offers go into the stored history.
 */
namespace Dunmere;

/// <summary>How the player has come to the hub.</summary>
public enum OfferEntryContext
{
    AppLaunch, AfterBattleExit, AfterWin, AfterDefeat, AfterDefeatAfterAdResurrect, AfterDefeatAfterCrystalResurrect,
}

/// <summary>Whether a return to the hub brings a promo.</summary>
public static partial class OfferDecisionService
{
    private const string NotDeferred = "Return-to-menu offer was not deferred: ";
    private const string AlreadyDeferred = NotDeferred + "an earlier eligible return promo is already pending.";

    /// <summary>
    /// Null means that nobody reported a context; ConsumePendingEntryContext then picks one.
    /// </summary>
    private static OfferEntryContext? _pendingEntryContext;
    private static bool _pendingEntryHadInterstitial;
    /// <summary>
    /// Holds one request at most. DeferReturnToMenuOffer never replaces one that already waits.
    /// </summary>
    private static ReturnOfferRequest? _deferredReturnOffer;
    /// <summary>
    /// Set only once the card was really shown, so a failed attempt doesn't use up the session's
    /// one chance.
    /// </summary>
    private static bool _noAdsPriorityAfterInterstitialUsedThisSession;
    private static bool _appLaunchContextConsumed;
    private static string _runResurrectSource = "";
    private static int _battleExitCount;

    /// <summary>Tells the next offer in the hub what went before it.</summary>
    public static void SetPendingEntryContext(OfferEntryContext context)
    {
        _pendingEntryContext = context;
        if (context != OfferEntryContext.AppLaunch) _battleExitCount++;
        // By the time that he is back, an offer can have its price.
        DunmerePurchaseActions.Instance?.RetryFailedStore();
        LogDecision($"Pending entry context set to {context}.");
    }

    /// <summary>A defeat, by what had kept the hero alive before.</summary>
    public static OfferEntryContext ResolveDefeatExitContext() => _runResurrectSource switch
    {
        "ads" => OfferEntryContext.AfterDefeatAfterAdResurrect,
        "crystals" => OfferEntryContext.AfterDefeatAfterCrystalResurrect,
        _ => OfferEntryContext.AfterDefeat,
    };

    /// <summary>
    /// Null clears the mark. A source other than "ads" or "crystals" makes a later defeat count as
    /// a plain one.
    /// </summary>
    public static void MarkRunResurrectUsed(string? source)
    {
        _runResurrectSource = source ?? "";
        LogDecision($"Run resurrect source marked as '{source}'.");
    }

    /// <summary>
    /// Keeps a resurrect or an interstitial of the last battle from being counted for the new one.
    /// The pending context and a deferred offer are left as they are.
    /// </summary>
    public static void ClearRunStateForNewBattle()
    {
        (_runResurrectSource, _pendingEntryHadInterstitial) = ("", false);
        LogDecision("Run offer state reset for new battle.");
    }

    public static void MarkPendingInterstitialShown()
    {
        _pendingEntryHadInterstitial = true;
        LogDecision("Pending interstitial flag set to true.");
    }

    /// <summary>Something else is shown on this return: the offer waits for the next one.</summary>
    public static void DeferReturnToMenuOffer()
    {
        // Taken before the checks, so that the marks of this return are gone even when nothing is
        // queued, and can't be ascribed to the next one.
        var request = ConsumePendingReturnOfferRequest();
        if (_deferredReturnOffer is not null) LogDecision(AlreadyDeferred);
        else if (IsTooEarly(out var steps)) LogDecision(NotDeferred + steps);
        else if (request.entryContext == OfferEntryContext.AppLaunch) LogDecision(NotDeferred + "app launch promos are disabled.");
        else if (!CanShowOfferNow(OfferFlow.Main)) LogDecision(NotDeferred + "global cooldown/day cap is active.");
        else QueueDeferredReturnOffer(request, "a higher-priority presentation owns this return");
    }

    /// <summary>Shows one promo at most. Only a card that was shown counts against the limits.</summary>
    public static bool TryShowReturnToMenuOffer()
    {
        LogDecision("TryShowReturnToMenuOffer started.");
        var request = ConsumePendingReturnOfferRequest();
        // The waiting request goes before the fresh one, whose marks are already used up. It
        // leaves the queue here, so a refusal by the checks below drops it; only missing prices or
        // a taken place put it back.
        if (_deferredReturnOffer is { } earlier)
        {
            (request, _deferredReturnOffer) = (earlier, null);
            LogDecision($"Using deferred return-to-menu offer: {request}.");
        }
        if (IsTooEarly(out var steps)) return Refuse("Return-to-menu offer skipped: " + steps);
        if (request.entryContext == OfferEntryContext.AppLaunch)
            return Refuse("Return-to-menu offer skipped: app launch promo is disabled.");
        // Comes before the checks that queue, so a request that the limits refuse doesn't wait for
        // another return.
        if (!CanShowOfferNow(OfferFlow.Main)) return Refuse("Return-to-menu offer blocked by global cooldown/day cap.");

        if (!DunmerePurchaseActions.HasPrices)
        {
            QueueDeferredReturnOffer(request, "the store can't be reached");
            return false;
        }
        // The reservation is held until the method returns, and so covers both the question
        // whether the place is free and the showing of the card.
        using var place = MenuPresentationGate.Reserve("return_to_menu_promo", MenuPresentationGate.Priority.BackgroundOffer);
        // The second attempt runs only when the first showed nothing, which keeps it to one promo
        // for each return.
        if (MenuPresentationGate.CanPresent(place)) return TryShowNoAdsAfterInterstitial(request) || TryShowBestReturnOffer(request);
        QueueDeferredReturnOffer(request, "a required, reward, or feature presentation owns this return");
        return false;
    }

    /// <summary>The first ad of a run that the player didn't ask for is the best case for buying them off.</summary>
    private static bool TryShowNoAdsAfterInterstitial(ReturnOfferRequest request)
    {
        // The attempt must stand last: it shows the card and records it, so it may run only when
        // both flags allow it.
        if (!request.hadInterstitial || _noAdsPriorityAfterInterstitialUsedThisSession || !TryShowReturnOffer(NoAdsKey)) return false;
        _noAdsPriorityAfterInterstitialUsedThisSession = true;
        LogDecision("Return-to-menu offer resolved to first-session No Ads priority after an interstitial.");
        return true;
    }

    private static bool TryShowBestReturnOffer(ReturnOfferRequest request)
    {
        // The candidates depend on how the player came back, and SelectReturnOfferKey then chooses
        // among them.
        var candidates = BuildReturnToMenuCandidates(request.entryContext, request.hadInterstitial);
        LogDecision($"Return-to-menu transport params: {request}.");
        var key = candidates.Count > 0 ? SelectReturnOfferKey(candidates) : "";
        if (!TryShowReturnOffer(key)) return Refuse("Return-to-menu offer found no eligible booster speedup or promo card.");
        LogDecision($"Return-to-menu offer resolved to promo card '{key}'.");
        return true;
    }

    private static bool TryShowReturnOffer(string key)
    {
        // A key that names no promo, a missing promo menu and a refusal by the menu all end here,
        // before anything is recorded, so the cooldown and the rotation stay untouched.
        if (!PromoMenu.TryParseOfferType(key, out var type) || Promo?.TryShowOffer(type) is not true) return false;
        RecordLastOfferKey(key);
        RecordOfferShown(OfferFlow.Main, key);
        return true;
    }

    private static void QueueDeferredReturnOffer(ReturnOfferRequest request, string reason)
    {
        _deferredReturnOffer = request;
        LogDecision($"Return-to-menu offer deferred because {reason}: {request}.");
    }

    private static ReturnOfferRequest ConsumePendingReturnOfferRequest() =>
        new(ConsumePendingEntryContext(), ConsumePendingInterstitialShown());

    private static OfferEntryContext ConsumePendingEntryContext()
    {
        // A reported context wins. Without one, the first return counts as the app launch and
        // later ones as a battle exit: two unreported returns in a row give AppLaunch, then
        // AfterBattleExit.
        var context = _pendingEntryContext ?? (_appLaunchContextConsumed ? OfferEntryContext.AfterBattleExit : OfferEntryContext.AppLaunch);
        // Only an unreported return uses up the launch; one with a reported context leaves the
        // flag as it was.
        _appLaunchContextConsumed |= _pendingEntryContext is null;
        _pendingEntryContext = null;
        LogDecision($"Consumed entry context {context}.");
        return context;
    }

    private static bool ConsumePendingInterstitialShown()
    {
        var wasShown = _pendingEntryHadInterstitial;
        _pendingEntryHadInterstitial = false;
        LogDecision($"Consumed pending interstitial flag: {wasShown}.");
        return wasShown;
    }

    private static bool IsTooEarly(out string steps)
    {
        // With ADS_Inter_FirstLevel at 4 and no prestige the least step is 5, so step 4 is too
        // early and 5 is not. After a prestige, or without tuning, it is 1. A negative step counts
        // as 0.
        var (step, least) = (Math.Max(Logic.Step, 0), GetLegacyReturnToMenuMinStep());
        steps = $"current step {step} < min step {least}.";
        return step < least;
    }

    /// <summary>Promos begin with the interstitials.</summary>
    private static int GetLegacyReturnToMenuMinStep() =>
        Logic.PrestigeLevel <= 0 && DunmereRemoteTuning.instance is { } tuning ? Math.Max(tuning.ADS_Inter_FirstLevel + 1, 1) : 1;

    /// <summary>
    /// Being a value, a queued request keeps its context and flag after the pending marks are
    /// reset.
    /// </summary>
    private readonly record struct ReturnOfferRequest(OfferEntryContext entryContext, bool hadInterstitial)
    {
        public override string ToString() => $"context={entryContext}, hadInterstitial={hadInterstitial}";
    }
}
