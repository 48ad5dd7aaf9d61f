namespace vendrel.ads;

/// <summary>A game's door to advertisements.</summary>
public interface IAdsService
{
    bool IsBannerVisible { get; }
    float BannerHeight { get; }
    void ApplyInterstitialGate(InterstitialGateConfig config);

    /// <summary>The entitlement takes away interstitials and the banner; rewarded ads stay.</summary>
    void SetNoAdsEntitlement(bool hasNoAds);

    void ShowInterstitial(string? eventName, string? placement, int progressValue, Action<AdShowResult>? onComplete);
    void ShowRewarded(string? rewardName, string? placement, Action<AdShowResult>? onRewarded, Action<AdShowResult>? onFailed);
    void ShowBanner(string? placement);
    void HideBanner();
    void ShowDebugger();
}

/// <summary>Told in pairs that an ad covers the screen, and that it is gone.</summary>
public interface IAdsPauseHandler
{
    void PauseForAd();
    void ResumeAfterAd();
}

public interface IAdsRevenueSink
{
    void TrackAdRevenue(AdRevenueEvent revenue);
}

public interface IAdsAnalyticsSink
{
    void TrackAdEvent(AdAnalyticsEvent adEvent);
}

public interface IAdsConsentSink
{
    void ApplyAdsConsent(bool granted);
}
