/*
 * Keeps one ad controller for the whole run and drives it from start-up to the pause around an ad.
 * OnCreated either makes this instance the kept one or passes its handlers to the survivor.
 * Initialization then waits for the menu and sets _started, without which banners are ignored and
 * requests end with no ad. PauseForAd and ResumeAfterAd share _paused and the saved time scale
 * with the setters of game speed, and resuming also releases a reward request that is already
 * settled.
 */
using System.Collections;
using vendrel.ads;
using vendrel.firebase;

namespace Dunmere;

/// <summary>The game's only door to advertisements. It lives for the whole run, and takes its handlers from the newest scene.</summary>
public sealed partial class DunmereAdActions : Component, IAdsPauseHandler, IAdsConsentSink
{
    private const float InteractiveSeconds = 3, ConsentSeconds = 15;

    private static DunmereAdActions? _instance;

    public AdsService? adsService;
    public AdsSettingsAsset? settings;
    public bool enableBanners;
    public DunmereRewardActions? rewards;
    public RewardAction?[] rewardedActions = [];
    public Action? next, restart, exit;
    public Action? showHalfShutter, hideHalfShutter;
    public SceneObject? webShutter;

    private bool _started, _paused;
    private float _previousTimeScale;
    private Routine? _consentRoutine;

    /// <summary>
    /// Alive() filters the stored reference, so callers test for null and do not use a destroyed
    /// component.
    /// </summary>
    public static DunmereAdActions? Instance => _instance.Alive();

    /// <summary>An advertisement fills the screen.</summary>
    public static bool IsAdShown => Instance is { _paused: true };

    public IAdsService Service => adsService!;
    public DunmereRewardActions? Rewards => rewards.Alive();

    /// <summary>The remote values, or the built-in ones where nobody holds any.</summary>
    internal static DunmereRemoteTuning Tuning => DunmereRemoteTuning.instance ?? new();

    /// <summary>
    /// Negative remote values are raised to 0, and the count to at least 1. With a delay of 60, a
    /// bonus delay of 30 and a first level of 3, a player without prestige gets 90 seconds after a
    /// reward, 60 otherwise, and a first progress value of 4. With prestige that value is 0.
    /// </summary>
    public static InterstitialGateConfig BuildGate(DunmereRemoteTuning tuning, int prestigeLevel, bool rewardedBonus, bool web) => web
        ? new() { Enabled = true, ShowsBeforeInterstitial = 1 }
        : new()
        {
            Enabled = tuning.ADS_Inter_Active,
            ShowsBeforeInterstitial = Math.Max(1, tuning.ADS_Inter_Count),
            MinSecondsBetweenInterstitials =
                Math.Max(0, tuning.ADS_Inter_Delay) + (rewardedBonus ? Math.Max(0, tuning.ADS_Inter_RewardedBonusDelay) : 0),
            FirstProgressValue = prestigeLevel > 0 ? 0 : tuning.ADS_Inter_FirstLevel + 1,
        };

    protected override void OnCreated()
    {
        if (Instance is { } survivor)
        {
            // Only handlers and scene objects change hands. The survivor keeps its own service,
            // settings, banner switch and pending request, so the newcomer's service can go.
            survivor.TakeBindings(this);
            adsService?.Destroy();
            Destroy();
            return;
        }
        // Checked before _instance is set, so an incomplete instance is never the kept one.
        if (adsService is null || settings is null)
            throw new InvalidOperationException("DM ads requires explicit AdsService and settings.");
        _instance = this;
        Scenes.Keep(Object);
        var telemetry = new DunmereAdsTelemetry(this, DunmereAnalyticsEvents.Service);
        adsService.ConfigureRuntime(settings, this, telemetry, this, telemetry);
        StartRoutine(InitializeWhenInteractive(adsService, settings.Provider));
    }

    /// <summary>All screens make way for the banner, as they do for a notch.</summary>
    protected override void OnFrame()
    {
        if (_instance == this) Interface.ReservedBelow = Service.IsBannerVisible ? Service.BannerHeight : 0;
    }

    protected override void OnDestroyed()
    {
        // A newcomer destroyed in OnCreated ends here too, and must not resume an ad or clear the
        // survivor's state.
        if (_instance != this) return;
        ResumeAfterAd();
        (Pending, _instance) = (null, null);
    }

    public void ShowBanner(string placement)
    {
        if (!_started || !enableBanners) return;
        ApplyGamePolicy();
        if (Tuning.ADS_Banner_Active) Service.ShowBanner(placement);
    }

    public void HideBanner()
    {
        if (_started) Service.HideBanner();
    }

    public void ShowDebugger()
    {
        if (_started) Service.ShowDebugger();
    }

    public void PauseForAd()
    {
        // A second pause would save the time scale 0 as the previous one, and the game would stay
        // frozen after the ad.
        if (_paused) return;
        (_paused, _previousTimeScale) = (true, Clock.TimeScale);
        Clock.TimeScale = 0;
        SoundManager.SetMuted(SoundTrack.Master, true);
    }

    public void ResumeAfterAd()
    {
        if (_paused)
        {
            _paused = false;
            Clock.TimeScale = _previousTimeScale;
            SoundManager.SetMuted(SoundTrack.Master, false);
        }
        // Runs even when nothing was paused, so the shutter is taken away in that case as well.
        ClearPresentation();
        // CompleteReward leaves a settled request pending while the ad is on screen, which keeps
        // IsBusy true until this point. An unsettled one stays, so that its result can still be
        // accepted.
        if (Pending is { Completed: true }) Pending = null;
    }

    /// <summary>Sets the game's speed without cutting short the pause of an ad that still runs.</summary>
    public void SetPostAdTimeScale(float timeScale)
    {
        // A speed of 2 set during an ad leaves the clock at 0, and ResumeAfterAd then applies the
        // 2.
        if (_paused) _previousTimeScale = timeScale;
        else Clock.TimeScale = timeScale;
    }

    /// <summary>The same for whoever can't know whether there are ads at all.</summary>
    public static void SetTimeScale(float timeScale)
    {
        if (Instance is { } ads) ads.SetPostAdTimeScale(timeScale);
        else Clock.TimeScale = timeScale;
    }

    public void ApplyAdsConsent(bool granted)
    {
        // A newer answer replaces one that is still waiting, so the older cannot be applied after
        // it.
        StopRoutine(_consentRoutine);
        _consentRoutine = StartRoutine(ApplyConsentWhenReady(granted));
    }

    internal static void ResetStatics() => (_instance, IsProcessingRewardedGift) = (null, false);

    private static IEnumerator ApplyConsentWhenReady(bool granted)
    {
        var deadline = Clock.RealTime + ConsentSeconds;
        while (!DunmereAnalyticsComposition.IsFirebaseReady && Clock.RealTime < deadline) yield return null;
        // If Firebase is not ready by the deadline, the answer is dropped here. Otherwise each
        // consent type gets the same one.
        if (DunmereAnalyticsComposition.IsFirebaseReady)
            FirebaseSdk.Analytics?.SetConsent(Enum.GetValues<FirebaseConsentType>().ToDictionary(type => type, _ => granted));
    }

    private IEnumerator InitializeWhenInteractive(AdsService service, AdsProviderKind provider)
    {
        yield return MenuManager.WaitForFirstInteractiveReady(InteractiveSeconds);
        yield return null;
        if (provider is not (AdsProviderKind.None or AdsProviderKind.LocalFake))
        {
            // The probe only shows that an adapter is registered, and is disposed before the
            // service initializes. If there is none, the exception leaves _started false.
            if (!AdsPlatformRegistry.TryCreate(provider, out var probe))
                throw new InvalidOperationException($"Required Ads adapter is missing: {provider}");
            probe.Dispose();
        }
        service.Initialize();
        _started = true;
        ApplyGamePolicy();
    }

    /// <summary>
    /// Repeated before banners, ads and payouts, because the entitlement, prestige, remote values
    /// and reward bonus can change during a run.
    /// </summary>
    private void ApplyGamePolicy()
    {
        Service.SetNoAdsEntitlement(Logic.Ads);
        Service.ApplyInterstitialGate(BuildGate(Tuning, Logic.PrestigeLevel, _rewardedCooldownBonus, web: false));
    }

    private void TakeBindings(DunmereAdActions newcomer)
    {
        (rewards, rewardedActions) = (newcomer.rewards, newcomer.rewardedActions);
        (next, restart, exit) = (newcomer.next, newcomer.restart, newcomer.exit);
        (showHalfShutter, hideHalfShutter, webShutter) = (newcomer.showHalfShutter, newcomer.hideHalfShutter, newcomer.webShutter);
    }
}
