/*
 * Stands in for a provider without any network, for use through AdsService. Full-screen requests
 * run through Show, which plays the whole sequence of pause, report, revenue and resume, and the
 * answer is given before the call returns. Banners only switch a flag and send reports. Before
 * Initialize there is no context, so shows still answer but report nothing.
 */
using vendrel.core;

namespace vendrel.ads;

/// <summary>Answers every request at once, as if an ad had been watched.</summary>
public sealed class LocalFakeAdsPlatform : VendrelService, IAdsReadyPlatform
{
    private AdsPlatformContext? _context;
    /// <summary>
    /// Kept so that the report of hiding can name the placement that was shown.
    /// </summary>
    private string? _bannerPlacement;

    public bool IsRewardedReady => true;
    public bool IsBannerVisible { get; private set; }
    public float BannerHeight => IsBannerVisible ? 50 : 0;

    public void Initialize(AdsPlatformContext? context)
    {
        _context = context;
        context?.Log("Local fake ads provider initialized.");
        context?.Track(new(AdAnalyticsEventName.InitializeCompleted, message: "Local fake provider"));
        // Ready within the call, so the service does not have to wait for a later report.
        State = VendrelServiceState.Initialized;
    }

    public void ShowInterstitial(AdShowRequest request, Action<AdShowResult>? onComplete)
    {
        Show(request, "Local fake interstitial shown", "local_fake_interstitial");
        // Comes after Show has resumed the game, so the callback does not run inside the pause.
        onComplete?.Invoke(request.Answer(AdShowStatus.Completed, "Local fake interstitial completed"));
    }

    /// <summary>
    /// Always grants the reward; onFailed is not used.
    /// </summary>
    public void ShowRewarded(AdShowRequest request, Action<AdShowResult>? onRewarded, Action<AdShowResult>? onFailed)
    {
        Show(request, "Local fake rewarded shown", "local_fake_rewarded");
        onRewarded?.Invoke(request.Answer(AdShowStatus.Rewarded, "Local fake reward granted"));
    }

    public void CacheRewarded() =>
        _context?.Track(new(AdAnalyticsEventName.Loaded, AdFormat.Rewarded, message: "Local fake rewarded ready"));
    public void CacheInterstitial() => _context?.Track(new(AdAnalyticsEventName.Loaded, message: "Local fake interstitial ready"));

    /// <summary>
    /// Showing a banner that is already visible reports and pays once more.
    /// </summary>
    public void ShowBanner(string? placement)
    {
        (_bannerPlacement, IsBannerVisible) = (placement, true);
        _context?.Track(AdAnalyticsEvent.OfBanner(AdAnalyticsEventName.BannerShown, placement, message: "Local fake banner shown"));
        Pay(AdFormat.Banner, "local_fake_banner", placement);
    }

    public void HideBanner()
    {
        // Hiding twice yields a single BannerHidden event.
        if (!IsBannerVisible) return;
        IsBannerVisible = false;
        _context?.Track(AdAnalyticsEvent.OfBanner(AdAnalyticsEventName.BannerHidden, _bannerPlacement,
            message: "Local fake banner hidden"));
    }

    public void ShowDebugger() => _context?.Log("Local fake provider has no debugger.");
    public void Dispose() { }

    private void Show(AdShowRequest request, string message, string unit)
    {
        _context?.PauseHandler?.PauseForAd();
        _context?.Track(new(
            AdAnalyticsEventName.Shown, request.Format, AdShowStatus.Completed, request.EventName, request.Placement, request.RewardName,
            message: message));
        Pay(request.Format, unit, request.Placement);
        _context?.PauseHandler?.ResumeAfterAd();
    }

    /// <summary>
    /// The amount is 0, so the revenue path is exercised without adding to any total.
    /// </summary>
    private void Pay(AdFormat format, string unit, string? placement) =>
        _context?.RevenueSink?.TrackAdRevenue(new(format, "LocalFake", "local", unit, placement, 0, "USD"));
}
