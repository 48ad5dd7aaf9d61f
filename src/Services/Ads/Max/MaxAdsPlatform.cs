/*
 * Connects AdsService to the MAX package. Initialize only sets the package going; when it reports
 * back, OnSdkInitialized creates the two full-screen ads, subscribes to ad reports, starts loading
 * and settles consent. Shows go through one common check that refuses while either ad is on
 * screen. Reports return through OnReport, which sends revenue to the revenue sink, handles
 * banners here and leaves the rest to the MaxFullscreenAd concerned.
 */
using vendrel.core;

namespace vendrel.ads.max;

/// <summary>The adapter of the mediation package: keeps one ad of each format loaded, and shows one at a time.</summary>
public sealed class MaxAdsPlatform(IMaxSdk sdk) : VendrelService, IAdsReadyPlatform
{
    private const string Busy = "Fullscreen ad already showing.";

    private AdsPlatformContext? _context;

    /// <summary>There from the package's report that it has started, until the disposal.</summary>
    private MaxFullscreenAd? _interstitial, _rewarded;

    private AdUnitIds _units = new();
    private string _bannerPlacement = "";
    /// <summary>
    /// Stays true after hiding or a failed load, so the banner is created once and reused until
    /// disposal.
    /// </summary>
    private bool _bannerCreated;

    /// <summary>
    /// False while any full-screen ad is showing, even if a rewarded one is loaded.
    /// </summary>
    public bool IsRewardedReady => !IsShowing && _rewarded is { IsReady: true };
    public bool IsBannerVisible { get; private set; }
    /// <summary>
    /// Does not depend on visibility: with a unit id, the package is asked even while the banner is
    /// hidden.
    /// </summary>
    public float BannerHeight => string.IsNullOrEmpty(_units.Banner) ? 0 : sdk.GetBannerHeight(_units.Banner);

    private bool IsShowing => _interstitial is { IsShowing: true } || _rewarded is { IsShowing: true };

    public void Initialize(AdsPlatformContext context)
    {
        _context = context;
        State = VendrelServiceState.Initializing;
        // Without settings this throws before any event is subscribed; AdsService then releases
        // the platform, sets its state to Failed and rethrows.
        _units = context.Config?.maxAdUnits ?? throw new InvalidOperationException("The MAX ads platform needs a settings asset.");
        sdk.SetVerboseLogging(context.IsVerbose);
        context.Log("Initializing MAX SDK.");
        // Removed first, so that a repeated Initialize does not leave two handlers. It is attached
        // before InitializeSdk, so a report made inside that call is not lost.
        sdk.OnSdkInitializedEvent -= OnSdkInitialized;
        sdk.OnSdkInitializedEvent += OnSdkInitialized;
        sdk.SetHasUserConsent(true);
        sdk.SetDoNotSell(false);
        sdk.InitializeSdk();
    }

    /// <summary>Answers that are still open are never given.</summary>
    public void Dispose()
    {
        // Works without a prior start as well: the ads are then null, and removing a handler that
        // was not attached has no effect.
        _interstitial?.Abandon();
        _rewarded?.Abandon();
        sdk.OnSdkInitializedEvent -= OnSdkInitialized;
        sdk.Reported -= OnReport;
        (_interstitial, _rewarded, _bannerCreated, IsBannerVisible) = (null, null, false, false);
        State = VendrelServiceState.Disposed;
    }

    /// <summary>
    /// Does nothing until the package has started, but OnSdkInitialized then loads both formats by
    /// itself.
    /// </summary>
    public void CacheRewarded() => _rewarded?.Cache();
    public void CacheInterstitial() => _interstitial?.Cache();

    public void ShowInterstitial(AdShowRequest request, Action<AdShowResult>? onComplete)
    {
        // The ad is given the request only while nothing is showing, so a refused request does not
        // touch what the running ad remembers.
        if (IsShowing) _context?.Log("Fullscreen ad show already in progress.");
        else _interstitial?.Remember(request);
        // The same callback serves success and failure, as an interstitial has one answer whose
        // status tells them apart.
        Show(_interstitial, request, onComplete, onComplete, "Interstitial not ready.");
    }

    public void ShowRewarded(AdShowRequest request, Action<AdShowResult>? onRewarded, Action<AdShowResult>? onFailed) =>
        Show(_rewarded, request, onRewarded, onFailed, "Rewarded not ready.");

    public void ShowBanner(string? placement)
    {
        var unit = _units.Banner;
        if (string.IsNullOrEmpty(unit))
        {
            const string reason = "Banner ad unit id is empty.";
            AdsPlatformContext.Warn(reason);
            _context?.Track(AdAnalyticsEvent.OfBanner(AdAnalyticsEventName.NotReady, placement, AdShowStatus.NotReady, reason));
            return;
        }
        // The package gets an empty text for a null placement, while the BannerShown event carries
        // the value as given.
        _bannerPlacement = placement ?? "";
        if (!_bannerCreated)
        {
            _context?.Log("Creating MAX banner; unit=" + unit);
            sdk.CreateBanner(unit);
            _bannerCreated = true;
        }
        sdk.SetBannerPlacement(unit, _bannerPlacement);
        sdk.ShowBanner(unit);
        // Set on the request, not on loading; OnBannerReport takes it back if the load fails.
        IsBannerVisible = true;
        _context?.Log("ShowBanner requested; placement=" + placement);
        _context?.Track(AdAnalyticsEvent.OfBanner(AdAnalyticsEventName.BannerShown, placement));
    }

    public void HideBanner()
    {
        if (!_bannerCreated) return;
        sdk.HideBanner(_units.Banner);
        IsBannerVisible = false;
        _context?.Log("HideBanner requested.");
        _context?.Track(AdAnalyticsEvent.OfBanner(AdAnalyticsEventName.BannerHidden, _bannerPlacement));
    }

    public void ShowDebugger() => sdk.ShowMediationDebugger();

    private void Show(MaxFullscreenAd? ad, AdShowRequest request, Action<AdShowResult>? success,
        Action<AdShowResult>? failure, string notReady)
    {
        // Checks both ads. The service's own flag covers interstitials only, so one asked for
        // during a rewarded ad is refused here.
        if (IsShowing) failure?.Invoke(request.Answer(AdShowStatus.Failed, Busy));
        else if (ad is { IsReady: true }) ad.Show(request, success, failure);
        else
        {
            _context?.Log(notReady);
            // Also the answer before the package has started, when the ad is still null. Loading
            // is asked for afterwards, so that a later request can find an ad.
            failure?.Invoke(request.Answer(AdShowStatus.NotReady));
            ad?.Cache();
        }
    }

    private void OnSdkInitialized()
    {
        // A repeated report is ignored; otherwise new ads would replace those in use and OnReport
        // would be attached twice.
        if (_rewarded is not null || _context is not { } context) return;
        _interstitial = new MaxFullscreenAd(sdk, context, AdFormat.Interstitial, _units.Interstitial);
        _rewarded = new MaxFullscreenAd(sdk, context, AdFormat.Rewarded, _units.Rewarded);
        context.Log("MAX SDK initialized.");
        context.Track(new(AdAnalyticsEventName.InitializeCompleted));
        // Attached once both ads exist and before loading begins, so that load reports find their
        // ad.
        sdk.Reported += OnReport;
        CacheRewarded();
        CacheInterstitial();
        AskConsent(context);
        // Reaches AdsService through StateChanged. It waits neither for the loads nor for the
        // user's reply to the consent form.
        State = VendrelServiceState.Initialized;
    }

    private void AskConsent(AdsPlatformContext context)
    {
        if (!sdk.IsUserConsentSet && sdk.HasSupportedCmp)
        {
            context.Log("Showing MAX CMP consent flow.");
            sdk.ShowCmpForExistingUser(error =>
            {
                // Silent both when there is no error and when no form was required.
                if (error is { Code: not MaxCmpError.FormNotRequired })
                    AdsPlatformContext.Warn("MAX CMP completed with error: " + error.Message);
                // The sink is told even after an error, and consent that is still unset counts as
                // refused.
                context.ConsentSink?.ApplyAdsConsent(sdk.IsUserConsentSet && sdk.HasUserConsent);
            });
            return;
        }
        if (!sdk.IsUserConsentSet) AdsPlatformContext.Warn("MAX CMP is not available; using pre-applied consent.");
        // Reached when consent is already set or no consent form is supported; the sink gets the
        // package's current value at once.
        context.ConsentSink?.ApplyAdsConsent(sdk.HasUserConsent);
    }

    private void OnReport(MaxAdReport report)
    {
        // Revenue is taken out first for all formats, because OnRevenue works out the format from
        // the report's own info.
        if (report.Callback == MaxCallback.RevenuePaid) OnRevenue(report);
        else if (report.Format == AdFormat.Banner) OnBannerReport(report);
        else (report.Format == AdFormat.Rewarded ? _rewarded : _interstitial)?.Handle(report);
    }

    private void OnBannerReport(MaxAdReport report)
    {
        // Reports for a banner other than the configured one are ignored.
        if (report.UnitId != _units.Banner) return;
        if (report.Callback == MaxCallback.Loaded)
        {
            _context?.Log($"Banner loaded; unit={report.UnitId}; height={BannerHeight}");
            _context?.Track(AdAnalyticsEvent.OfBanner(AdAnalyticsEventName.Loaded, _bannerPlacement));
        }
        else if (report.Callback == MaxCallback.LoadFailed)
        {
            IsBannerVisible = false;
            AdsPlatformContext.Warn($"Banner failed to load; unit={report.UnitId}; error={report.Error}");
            _context?.Track(AdAnalyticsEvent.OfBanner(AdAnalyticsEventName.LoadFailed, _bannerPlacement,
                AdShowStatus.Failed, report.Error));
        }
    }

    private void OnRevenue(MaxAdReport report)
    {
        var isOurs = report.UnitId == _units.Interstitial || report.UnitId == _units.Rewarded || report.UnitId == _units.Banner;
        if (!isOurs || report.Info is not { } info) return;
        // The package names formats in words: "Rewarded" gives Rewarded, "LEADER" gives Banner,
        // and anything else, a missing name included, counts as Interstitial. The placement is
        // then taken from the ad or banner of that format.
        var word = (info.AdFormat ?? "").ToUpperInvariant();
        var (format, placement) = word.Contains("REWARD", StringComparison.Ordinal) ? (AdFormat.Rewarded, _rewarded?.Placement)
            : word.Contains("BANNER", StringComparison.Ordinal) || word == "LEADER" ? (AdFormat.Banner, _bannerPlacement)
            : (AdFormat.Interstitial, _interstitial?.Placement);
        _context?.RevenueSink?.TrackAdRevenue(new(format, "AppLovin", info.NetworkName, info.AdUnitIdentifier,
            placement, info.Revenue, "USD"));
    }
}
