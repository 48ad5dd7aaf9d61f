/*
 * Fills the platform's place when no provider can be created, so that AdsService needs no special
 * case. Each show is answered within the call, and the banner and cache calls do nothing.
 */
using vendrel.core;

namespace vendrel.ads;

/// <summary>Serves where there is no provider, and declines everything.</summary>
public sealed class NullAdsPlatform : VendrelService, IAdsReadyPlatform
{
    private const string Reason = "No provider";

    public bool IsRewardedReady => false;
    public bool IsBannerVisible => false;
    public float BannerHeight => 0;

    public void Initialize(AdsPlatformContext? context)
    {
        if (context is not null) AdsPlatformContext.Warn("No ads provider is active.");
        context?.Track(new(AdAnalyticsEventName.InitializeCompleted, status: AdShowStatus.Bypassed, message: Reason));
        // The start itself succeeds; it is the state that tells there will be no ads.
        State = VendrelServiceState.Unavailable;
    }

    /// <summary>
    /// Skipped does not reset the gate, so the service's count keeps growing.
    /// </summary>
    public void ShowInterstitial(AdShowRequest request, Action<AdShowResult>? onComplete) =>
        onComplete?.Invoke(request.Answer(AdShowStatus.Skipped, Reason));

    /// <summary>
    /// Answers NotReady through onFailed, so onRewarded is never called.
    /// </summary>
    public void ShowRewarded(AdShowRequest request, Action<AdShowResult>? onRewarded, Action<AdShowResult>? onFailed) =>
        onFailed?.Invoke(request.Answer(AdShowStatus.NotReady, Reason));

    public void CacheRewarded() { }
    public void CacheInterstitial() { }
    public void ShowBanner(string? placement) { }
    public void HideBanner() { }
    public void ShowDebugger() { }
    public void Dispose() { }
}
