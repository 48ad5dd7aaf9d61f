using vendrel.ads;
using vendrel.ui;

namespace Dunmere;

/// <summary>One request at a time, for a reward or before a transition. Whatever goes wrong on its way, it ends.</summary>
public sealed partial class DunmereAdActions
{
    private bool _interstitialLoaded;

    /// <summary>A reward was earned since the last interstitial, so the next one waits longer.</summary>
    private bool _rewardedCooldownBonus;

    private string _lastRewardRevenueLocation = "upgradeMenu", _lastInterstitialRevenueLocation = nameof(Transition.Next);

    public enum Transition { Next, Restart, Exit, Empty }

    /// <summary>An ad's reward is being paid right now.</summary>
    public static bool IsProcessingRewardedGift { get; set; }

    public PendingAction? Pending { get; private set; }
    public bool IsBusy => Pending is not null;

    public bool HasReward(string? rewardName) => FindReward(rewardName) is not null;

    /// <summary>
    /// True when the reward's grant or failure handler tells the outcome. That may be before this call returns: a caller
    /// locks its buttons before it asks, not afterwards.
    /// </summary>
    public bool RequestReward(string rewardName, string placement)
    {
        if (IsBusy) return false;
        if (!HasReward(rewardName))
        {
            Log.Error("Unknown DM reward action: " + rewardName);
            return false;
        }
        var action = Pending = new PendingAction { Reward = rewardName, Placement = placement };
        _lastRewardRevenueLocation = rewardName is "resurrect" or "coinsFree" or "crystalsFree" or "gearOffer"
            ? DunmereAdsTelemetry.RewardLocation(rewardName)
            : "upgradeMenu";
        Try(showHalfShutter);
        StabilityDiagnostics.SetAdOperation("rewarded_show_requested", $"gift={rewardName},placement={placement}");
        if (!_started || !Try(Show)) CompleteReward(action, earned: false);
        return _started;

        void Show()
        {
            ApplyGamePolicy();
            Service.ShowRewarded(
                rewardName, placement, result => CompleteReward(action, result.Status == AdShowStatus.Rewarded),
                _ => CompleteReward(action, earned: false));
        }
    }

    /// <summary>Goes on with a transition, after an ad when one is due. Dropped while another request is under way.</summary>
    public void ContinueAfterInterstitial(Transition transition, string placement)
    {
        if (IsBusy) return;
        var action = Pending = new PendingAction { Transition = transition, Placement = placement };
        _lastInterstitialRevenueLocation = transition.ToString();
        Try(showHalfShutter);
        StabilityDiagnostics.SetAdOperation("interstitial_show_requested", $"placement={placement},state={transition}");
        if (!Try(Show)) CompleteTransition(action, AdShowStatus.Failed);

        void Show()
        {
            if (_started) ApplyGamePolicy();
            if (_started && _interstitialLoaded && Tuning.ADS_Inter_Active && !Logic.Ads)
                Service.ShowInterstitial(transition.ToString(), placement, Logic.Step, result => CompleteTransition(action, result.Status));
            else CompleteTransition(action, AdShowStatus.NotReady);
        }
    }

    /// <summary>Sees every ad event before the analytics do.</summary>
    public void ObserveLifecycle(AdAnalyticsEvent adEvent)
    {
        if (adEvent.Format == AdFormat.Interstitial)
            _interstitialLoaded = adEvent.Name switch
            {
                AdAnalyticsEventName.Loaded => true,
                AdAnalyticsEventName.LoadFailed or AdAnalyticsEventName.Shown => false,
                AdAnalyticsEventName.Failed or AdAnalyticsEventName.NotReady => false,
                _ => _interstitialLoaded,
            };
        if (adEvent.Name != AdAnalyticsEventName.Shown || Pending is not { Shown: false } action) return;
        action.Shown = true;
        if (!action.IsRewarded) OfferDecisionService.MarkPendingInterstitialShown();
    }

    /// <summary>Where in the game the ad was asked for that has just paid.</summary>
    public string RevenueLocation(AdFormat format) => format switch
    {
        AdFormat.Rewarded => _lastRewardRevenueLocation,
        AdFormat.Banner => "gameplay",
        _ => _lastInterstitialRevenueLocation,
    };

    private static bool Try(Action? step)
    {
        try
        {
            step?.Invoke();
            return true;
        }
        catch (Exception error)
        {
            Log.Error(error);
            return false;
        }
    }

    private RewardAction? FindReward(string? name) => Array.Find(rewardedActions, action => action is not null && action.Name == name);

    /// <summary>False for a second answer, and for one that comes too late.</summary>
    private bool Settle(PendingAction action)
    {
        if (action != Pending || action.Completed) return false;
        action.Completed = true;
        return true;
    }

    private void CompleteReward(PendingAction action, bool earned)
    {
        if (!Settle(action)) return;
        var name = action.Reward!;
        if (!earned && !action.Shown) Excuse.Say("no_ad");
        if (!Try(earned ? () => Pay(name) : FindReward(name)?.badGiftEvent))
            StabilityDiagnostics.SetAdOperation("rewarded_callback_failed", name);
        IsProcessingRewardedGift = false;
        ClearPresentation();
        // The reward comes while the ad is still to be seen; the request lasts until it is closed.
        if (!_paused) Pending = null;
    }

    private void Pay(string name)
    {
        _rewardedCooldownBonus = true;
        ApplyGamePolicy();
        IsProcessingRewardedGift = true;
        FindReward(name)?.giftEvent?.Invoke();
        IsProcessingRewardedGift = false;
        if (name != "getChest") Logic.RewardedCount++;
        Logic.AdsRewardedCount++;
        DunmereAnalyticsEvents.SendEvent(
            "AdWatch", DunmereAdsTelemetry.BuildGameplayPayload("rewarded", name, name, DunmereAdsTelemetry.RewardLocation(name)));
        QuestEventBus.Raise("ads_watch_rewarded", 1);
        if (DunmereAdsTelemetry.IsSpeedup(name)) QuestEventBus.Raise("ads_watch_rewarded_speedup", 1);
    }

    private void CompleteTransition(PendingAction action, AdShowStatus status)
    {
        if (!Settle(action)) return;
        if (status == AdShowStatus.Completed)
        {
            _rewardedCooldownBonus = false;
            Logic.AdsInterCount++;
        }
        ClearPresentation();
        Pending = null;
        Try(action.Transition switch { Transition.Next => next, Transition.Restart => restart, Transition.Exit => exit, _ => null });
    }

    private void ClearPresentation()
    {
        Try(hideHalfShutter);
        if (webShutter.Exists()) webShutter.Active = false;
        SafeAreaAdjuster.RefreshAllAfterDelay(this, 0.1f);
    }

    /// <summary>What a request may name, with what happens when the reward is earned and when it is not.</summary>
    public sealed record RewardAction(string Name, Action? giftEvent, Action? badGiftEvent);

    public sealed class PendingAction
    {
        /// <summary>None before a transition.</summary>
        public string? Reward { get; init; }

        public string Placement { get; init; } = "";
        public Transition Transition { get; init; }
        public bool Completed { get; internal set; }
        public bool Shown { get; internal set; }
        public bool IsRewarded => !string.IsNullOrEmpty(Reward);
    }
}
