/*
 * Decides which requests for an interstitial reach the platform and answers the declined ones
 * itself. ShowInterstitial counts the request, lets Decline look for a reason against it, and
 * otherwise passes it on; the platform's answer comes back through Complete. Count and clock start
 * anew together in ResetInterstitialCooldown, which the start of a platform and a granted reward
 * can also bring about.
 */
namespace vendrel.ads;

/// <summary>Which of the requests for an interstitial get one.</summary>
public sealed partial class AdsService
{
    private const string NoAdsMessage = "No-ads entitlement";

    private InterstitialGateConfig _interstitialGate = InterstitialGateConfig.Default;
    private AdsCooldownPolicy _cooldownPolicy = AdsCooldownPolicy.Default;
    private bool _noAdsEntitlement, _interstitialShowInFlight;
    private int _interstitialCounter;
    /// <summary>
    /// Taken at each reset, so also when a platform starts: under the default gate no interstitial
    /// comes in the first 60 seconds.
    /// </summary>
    private double _lastInterstitialRealtime;

    /// <summary>
    /// Raised for declined requests too, so a handler has to look at the status.
    /// </summary>
    public event Action<AdShowRequest, AdShowResult>? InterstitialCompleted;

    /// <summary>Counter and clock run on across new values.</summary>
    public void ApplyInterstitialGate(InterstitialGateConfig config) => _interstitialGate = config;

    public void ApplyCooldownPolicy(AdsCooldownPolicy policy) => _cooldownPolicy = policy;

    public void ResetInterstitialCooldown() => (_interstitialCounter, _lastInterstitialRealtime) = (0, Clock.RealTime);

    public void ShowInterstitial(string? eventName, string? placement, int progressValue, Action<AdShowResult>? onComplete)
    {
        // Comes before the counting, because a first start sets the counter to 0.
        var platform = Started();
        var request = new AdShowRequest(AdFormat.Interstitial, eventName, placement, "", progressValue);
        var isAnswered = false;
        Track(AdAnalyticsEvent.Of(AdAnalyticsEventName.Request, request));
        if (!_interstitialShowInFlight) _interstitialCounter++;
        if (Decline(request) is { } declined)
        {
            Deliver(declined);
            return;
        }
        // Set before the call, because a platform may answer inside it; set afterwards, the flag
        // would stay up and block later requests.
        _interstitialShowInFlight = true;
        try
        {
            platform.ShowInterstitial(request, Complete);
        }
        catch
        {
            _interstitialShowInFlight = false;
            throw;
        }

        void Complete(AdShowResult result)
        {
            // A second answer is dropped. Flag and gate are settled before the callbacks run, so a
            // handler that asks for the next interstitial meets the new count.
            if (isAnswered) return;
            (isAnswered, _interstitialShowInFlight) = (true, false);
            if (ResetsGate(result.Status)) ResetInterstitialCooldown();
            Deliver(result);
        }

        void Deliver(AdShowResult result)
        {
            TrackResult(request, result);
            InterstitialCompleted?.Invoke(request, result);
            onComplete?.Invoke(result);
        }
    }

    private AdShowResult? Decline(AdShowRequest request)
    {
        if (_interstitialShowInFlight) return request.Answer(AdShowStatus.Failed, "Interstitial already showing.");
        if (IsDebugMode) return request.Answer(AdShowStatus.Bypassed, "Debug mode");
        if (_noAdsEntitlement) return request.Answer(AdShowStatus.Bypassed, NoAdsMessage);
        var gate = _interstitialGate;
        // The first reason that applies wins. With 3 requests and 60 seconds, requests at 10, 20
        // and 70 seconds after a reset give "Count gate" twice and then pass; a third one at 30
        // would give "Delay gate", yet still count.
        var reason = !gate.Enabled ? "Interstitial gate disabled"
            : request.ProgressValue < gate.FirstProgressValue ? "First progress gate"
            : _interstitialCounter < Math.Max(1, gate.ShowsBeforeInterstitial) ? "Count gate"
            : Clock.RealTime - _lastInterstitialRealtime < gate.MinSecondsBetweenInterstitials ? "Delay gate"
            : null;
        return reason is null ? null : request.Answer(AdShowStatus.Skipped, reason);
    }

    private bool ResetsGate(AdShowStatus status) => status switch
    {
        AdShowStatus.Completed => true,
        AdShowStatus.NotReady => _cooldownPolicy.ResetInterstitialCooldownAfterInterstitialNotReady,
        AdShowStatus.Failed => _cooldownPolicy.ResetInterstitialCooldownAfterInterstitialFailed,
        _ => false,
    };
}
