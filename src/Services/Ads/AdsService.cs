/*
 * Runs the life of one ads platform and routes rewarded ads, banners and analytics through it.
 * Calls that need the platform go through Started, which runs Initialize on first use; that
 * creates the platform, subscribes to its state and starts it. ReleasePlatform undoes this before
 * a new configuration, before a restart, after a failed start and on destruction. The interstitial
 * fields reset here belong to the gate in the other part of the class.
 */
using vendrel.core;

namespace vendrel.ads;

/// <summary>Owns one platform, and reports every request and every answer. It starts by itself when it is first needed.</summary>
public sealed partial class AdsService : VendrelComponent, IAdsService
{
    public AdsSettingsAsset? config;

    /// <summary>Each serves if it has the right interface, unless <see cref="ConfigureRuntime"/> has named another.</summary>
    public Component? pauseHandler, revenueSink, consentSink, analyticsSink;

    private IAdsPlatform? _platform;
    private IAdsPauseHandler? _runtimePauseHandler;
    private IAdsRevenueSink? _runtimeRevenueSink;
    private IAdsConsentSink? _runtimeConsentSink;
    private IAdsAnalyticsSink? _runtimeAnalyticsSink;

    /// <summary>
    /// Raised only when a reward is granted; failures reach just the caller's onFailed.
    /// </summary>
    public event Action<AdShowResult>? RewardedCompleted;

    /// <summary>
    /// True from the moment a start begins, so calls made during the start do not begin another.
    /// Whether the platform is ready shows in State.
    /// </summary>
    public bool IsInitialized { get; private set; }
    public bool IsRewardedReady => IsDebugMode || _platform is { IsRewardedReady: true };
    public bool IsBannerVisible => _platform is { IsBannerVisible: true };
    public float BannerHeight => _platform?.BannerHeight ?? 0;

    private bool IsDebugMode => config is { debugMode: true };
    /// <summary>
    /// Without a sink that has the interface this is null, and events are dropped.
    /// </summary>
    private IAdsAnalyticsSink? Analytics => _runtimeAnalyticsSink ?? analyticsSink as IAdsAnalyticsSink;

    protected override void OnCreated() => TakeSettings();

    protected override void OnDestroyed()
    {
        ReleasePlatform();
        State = VendrelServiceState.Disposed;
    }

    /// <summary>
    /// Does not start the new platform; the next call that needs one does. A null sink or pause
    /// handler falls back to the component field, and null settings lead to the default gate and
    /// NullAdsPlatform. Values set earlier through ApplyInterstitialGate, ApplyCooldownPolicy or
    /// SetNoAdsEntitlement are overwritten from the settings.
    /// </summary>
    public void ConfigureRuntime(
        AdsSettingsAsset? settings, IAdsPauseHandler? pause, IAdsRevenueSink? revenue, IAdsConsentSink? consent,
            IAdsAnalyticsSink? analytics)
    {
        ReleasePlatform();
        config = settings;
        (_runtimePauseHandler, _runtimeRevenueSink, _runtimeConsentSink, _runtimeAnalyticsSink) = (pause, revenue, consent, analytics);
        TakeSettings();
        State = VendrelServiceState.NotInitialized;
    }

    /// <summary>Runs again only after a failure.</summary>
    public void Initialize()
    {
        if (IsInitialized && State != VendrelServiceState.Failed) return;
        ReleasePlatform();
        State = VendrelServiceState.Initializing;
        IsInitialized = true;
        try
        {
            StartPlatform();
        }
        catch
        {
            // The release clears IsInitialized, so the next call that needs the platform tries the
            // start again. The state is set after it and the exception still reaches the caller.
            ReleasePlatform();
            State = VendrelServiceState.Failed;
            throw;
        }
    }

    public void SetNoAdsEntitlement(bool hasNoAds)
    {
        _noAdsEntitlement = hasNoAds;
        // Uses the field rather than Started, so that setting the entitlement starts nothing.
        // Taking it away does not bring the banner back.
        if (hasNoAds) _platform?.HideBanner();
    }

    public void ShowRewarded(string? rewardName, string? placement, Action<AdShowResult>? onRewarded, Action<AdShowResult>? onFailed)
    {
        var platform = Started();
        var request = new AdShowRequest(AdFormat.Rewarded, rewardName, placement, rewardName, 0);
        Track(AdAnalyticsEvent.Of(AdAnalyticsEventName.Request, request));
        // Debug mode still starts the platform but does not ask it for the ad.
        if (IsDebugMode) Succeed(request.Answer(AdShowStatus.Rewarded, "Debug mode"));
        else platform.ShowRewarded(request, Succeed, Fail);

        void Succeed(AdShowResult result)
        {
            // Done before the callbacks: under the default gate, an interstitial asked for in
            // onRewarded counts as number 1 of 3 and is skipped.
            if (_cooldownPolicy.ResetInterstitialCooldownAfterRewarded) ResetInterstitialCooldown();
            TrackResult(request, result);
            RewardedCompleted?.Invoke(result);
            onRewarded?.Invoke(result);
        }

        void Fail(AdShowResult result)
        {
            TrackResult(request, result);
            onFailed?.Invoke(result);
        }
    }

    public void ShowBanner(string? placement)
    {
        var platform = Started();
        // A bypassed banner is tracked as Bypassed alone, without a Request event before it.
        if (_noAdsEntitlement)
        {
            Track(AdAnalyticsEvent.OfBanner(AdAnalyticsEventName.Bypassed, placement, AdShowStatus.Bypassed, NoAdsMessage));
            return;
        }
        Track(AdAnalyticsEvent.OfBanner(AdAnalyticsEventName.Request, placement));
        platform.ShowBanner(placement);
    }

    /// <summary>
    /// Like the two cache calls below, this starts the platform if none is running.
    /// </summary>
    public void HideBanner() => Started().HideBanner();
    public void CacheRewarded() => Started().CacheRewarded();
    public void CacheInterstitial() => Started().CacheInterstitial();

    public void ShowDebugger()
    {
        Started().ShowDebugger();
        Track(new(AdAnalyticsEventName.DebuggerOpened));
    }

    private IAdsPlatform Started()
    {
        if (!IsInitialized) Initialize();
        // Not null here, since Initialize either leaves a platform behind or throws, and
        // ReleasePlatform clears field and flag together.
        return _platform!;
    }

    private void StartPlatform()
    {
        // Stored before it is started, so that ReleasePlatform can dispose of it if the start
        // throws. The subscription also comes first, so that states reported during Initialize are
        // not missed.
        var platform = _platform = CreatePlatform();
        var reporting = platform as IAdsReadyPlatform;
        reporting?.StateChanged += FollowPlatform;
        Log.Info($"[Ads] Initialize provider={config?.Provider.ToString() ?? "<no config>"}; platform={platform.GetType().Name}");
        Track(new(AdAnalyticsEventName.InitializeStarted));
        platform.Initialize(new AdsPlatformContext(
            this, config, _runtimePauseHandler ?? pauseHandler as IAdsPauseHandler, _runtimeRevenueSink ?? revenueSink as IAdsRevenueSink,
            Analytics, _runtimeConsentSink ?? consentSink as IAdsConsentSink));
        ResetInterstitialCooldown();
        // A platform without states counts as ready here. One that is still starting, such as
        // MaxAdsPlatform, leaves the service at Initializing until StateChanged reports more.
        FollowPlatform(reporting?.State ?? VendrelServiceState.Initialized);
    }

    /// <summary>
    /// Max and CrazyGames need a factory in AdsPlatformRegistry that yields a platform; without
    /// one, as with None or no settings, NullAdsPlatform serves.
    /// </summary>
    private IAdsPlatform CreatePlatform() => config?.Provider switch
    {
        AdsProviderKind.LocalFake => new LocalFakeAdsPlatform(),
        AdsProviderKind.Max or AdsProviderKind.CrazyGames when AdsPlatformRegistry.TryCreate(config.Provider, out var made) => made,
        _ => new NullAdsPlatform(),
    };

    /// <summary>
    /// Compares the states by their numeric order, so reordering VendrelServiceState changes what
    /// passes through. A state outside the range is turned into one that fits IsInitialized.
    /// </summary>
    private void FollowPlatform(VendrelServiceState state) =>
        State = state is >= VendrelServiceState.Initializing and <= VendrelServiceState.Disabled ? state
            : IsInitialized ? VendrelServiceState.Initializing
            : VendrelServiceState.NotInitialized;

    private void ReleasePlatform()
    {
        // Fields are cleared and the subscription ended before Dispose, so states the platform
        // reports while closing do not reach this service. The in-flight flag must fall too, as an
        // abandoned show may never answer and would block later ones.
        var platform = _platform;
        (_platform, IsInitialized, _interstitialShowInFlight) = (null, false, false);
        (platform as IAdsReadyPlatform)?.StateChanged -= FollowPlatform;
        try
        {
            platform?.Dispose();
        }
        catch (Exception error)
        {
            // Only logged, so that a failing disposal neither stops a new configuration nor hides
            // the exception of a failed start.
            AdsPlatformContext.Warn("Platform dispose failed: " + error.Message);
        }
    }

    /// <summary>
    /// Gate and policy are structs and are copied, so later edits of the asset do not arrive until
    /// this runs again. Debug mode, by contrast, is read from the asset at each use.
    /// </summary>
    private void TakeSettings()
    {
        _interstitialGate = config?.interstitialGate ?? InterstitialGateConfig.Default;
        _cooldownPolicy = config?.cooldownPolicy ?? AdsCooldownPolicy.Default;
        _noAdsEntitlement = config is { noAdsEntitlement: true };
    }

    private void Track(AdAnalyticsEvent adEvent) => Analytics?.TrackAdEvent(adEvent);

    private void TrackResult(AdShowRequest request, AdShowResult result)
    {
        var name = result.Status switch
        {
            AdShowStatus.Completed => AdAnalyticsEventName.Closed,
            AdShowStatus.Rewarded => AdAnalyticsEventName.RewardGranted,
            AdShowStatus.Failed => AdAnalyticsEventName.Failed,
            AdShowStatus.NotReady => AdAnalyticsEventName.NotReady,
            AdShowStatus.Bypassed => AdAnalyticsEventName.Bypassed,
            _ => AdAnalyticsEventName.Skipped,
        };
        // Placement and reward come from the answer, event name and progress from the request.
        Track(new(name, result.Format, result.Status, request.EventName, result.Placement, result.RewardName, request.ProgressValue,
            result.Message));
    }
}
