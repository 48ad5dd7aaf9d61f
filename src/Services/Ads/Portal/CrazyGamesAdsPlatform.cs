/*
 * Turns the game's ad requests into calls to the portal's gateway and its results into answers and
 * analytics events. Initialize fetches the gateway and waits for its start. Both kinds of
 * full-screen ad pass through Request, which refuses or sends, then OnAdResult, which pauses the
 * game at the start, and Complete, which resumes it and answers. The request held in _active
 * decides whether a result still counts. Banners go straight to the gateway without that state.
 */
using vendrel.core;
using vendrel.crazygames;

namespace vendrel.ads.crazygames;

/// <summary>The adapter for a game that runs in a web portal. One request at a time; answers to an earlier one are passed over.</summary>
public sealed class CrazyGamesAdsPlatform : VendrelService, IAdsReadyPlatform
{
    private const string Portal = "crazygames";

    private AdsPlatformContext? _context;
    private ICrazyGamesGateway? _gateway;
    private ActiveRequest? _active;
    /// <summary>
    /// True from the first Started result until Complete, so pause and resume stay paired.
    /// </summary>
    private bool _paused;

    /// <summary>
    /// Nothing is loaded ahead here, so readiness is that of the gateway and both cache methods are
    /// empty.
    /// </summary>
    public bool IsRewardedReady => _gateway is { IsReady: true };
    public bool IsBannerVisible { get; private set; }
    public float BannerHeight => IsBannerVisible ? 90 : 0;

    public static void Register() => AdsPlatformRegistry.Register(AdsProviderKind.CrazyGames, static () => new CrazyGamesAdsPlatform());

    public void Initialize(AdsPlatformContext context)
    {
        _context = context;
        State = VendrelServiceState.Initializing;
        _gateway = CrazyGamesGatewayRegistry.Current;
        if (_gateway is null) GiveUp("CrazyGames gateway is not registered.");
        else _gateway.WhenReady(OnGatewayStarted);
    }

    public void Dispose()
    {
        // An open request is answered as failed and a paused game resumed first. The finally marks
        // the service disposed even if the caller's callback throws.
        try
        {
            if (_active is { } active) Complete(active, false, "CrazyGames ads adapter disposed.");
        }
        finally
        {
            State = VendrelServiceState.Disposed;
        }
    }

    /// <summary>
    /// The one callback serves as success and failure, so the caller tells the outcome from the
    /// status.
    /// </summary>
    public void ShowInterstitial(AdShowRequest request, Action<AdShowResult>? onComplete) =>
        Request(new ActiveRequest(CrazyGamesAdKind.Midgame, request, onComplete, onComplete));

    public void ShowRewarded(AdShowRequest request, Action<AdShowResult>? onRewarded, Action<AdShowResult>? onFailed) =>
        Request(new ActiveRequest(CrazyGamesAdKind.Rewarded, request, onRewarded, onFailed));

    public void CacheRewarded() { }
    public void CacheInterstitial() { }

    public void ShowBanner(string? placement)
    {
        // EnsureReady has to come first, as it fills _gateway, which is then used without a null
        // check.
        if (!EnsureReady() || _gateway!.Banners is not { } banners) return;
        IsBannerVisible = banners.ShowBanner(placement ?? "").Success;
        if (IsBannerVisible) _context?.Track(new(AdAnalyticsEventName.BannerShown, AdFormat.Banner, placement: placement));
    }

    public void HideBanner()
    {
        // Does not ask EnsureReady, so a banner can still be hidden while the gateway is not ready
        // or after Dispose.
        if (_gateway?.Banners is not { } banners) return;
        banners.HideBanner("");
        IsBannerVisible = false;
        _context?.Track(new(AdAnalyticsEventName.BannerHidden, AdFormat.Banner));
    }

    public void ShowDebugger() => _context?.Track(new(AdAnalyticsEventName.DebuggerOpened, placement: Portal));

    private void OnGatewayStarted(CrazyGamesResult result)
    {
        // The gateway may start after Dispose, and the state must not go back from Disposed.
        if (State == VendrelServiceState.Disposed) return;
        if (!result.Success)
        {
            GiveUp("CrazyGames gateway unavailable: " + result.Code);
            return;
        }
        _context?.Track(new(AdAnalyticsEventName.InitializeCompleted, placement: Portal));
        State = VendrelServiceState.Initialized;
    }

    private void GiveUp(string reason)
    {
        AdsPlatformContext.Warn(reason);
        State = VendrelServiceState.Unavailable;
    }

    private bool EnsureReady()
    {
        // Looks the gateway up again, so one registered after Initialize still serves requests. Of
        // the states just Disposed blocks; Unavailable does not.
        _gateway ??= CrazyGamesGatewayRegistry.Current;
        return State != VendrelServiceState.Disposed && _gateway is { IsReady: true };
    }

    private void Request(ActiveRequest ad)
    {
        // Refusals are answered within the call and leave the running request untouched.
        if (_active is not null) ad.OnFailed?.Invoke(ad.Request.Answer(AdShowStatus.Failed, "An ad request is already active."));
        else if (!EnsureReady()) ad.OnFailed?.Invoke(ad.Request.Answer(AdShowStatus.NotReady, "CrazyGames gateway not ready"));
        else Send(ad);
    }

    private void Send(ActiveRequest ad)
    {
        // Set before the call because the capability may answer within it, for instance with an
        // immediate error. Complete would drop that answer if _active were still empty.
        _active = ad;
        try
        {
            _gateway!.Ads.RequestAd(ad.Kind, result => OnAdResult(ad, result));
        }
        catch (Exception error)
        {
            // If the request was already answered within the call, _active no longer holds it and
            // this does nothing, so no second answer goes out.
            Complete(ad, false, error.Message);
        }
    }

    private void OnAdResult(ActiveRequest ad, CrazyGamesAdResult result)
    {
        if (result.Status is CrazyGamesAdStatus.Finished or CrazyGamesAdStatus.Error)
            Complete(ad, result.Status == CrazyGamesAdStatus.Finished, result.Message);
        else if (result.Status == CrazyGamesAdStatus.Started && ReferenceEquals(ad, _active) && !_paused)
        {
            _paused = true;
            _context?.PauseHandler?.PauseForAd();
            _context?.Track(AdAnalyticsEvent.Of(AdAnalyticsEventName.Shown, ad.Request));
        }
    }

    private void Complete(ActiveRequest ad, bool success, string message)
    {
        // Compared by reference because records are equal by value: two requests with the same
        // content would pass for one another.
        if (!ReferenceEquals(ad, _active)) return;
        // The state is cleared before the callback runs, so the callback may send the next request
        // without being refused.
        var wasPaused = _paused;
        (_active, _paused) = (null, false);
        try
        {
            if (wasPaused) _context?.PauseHandler?.ResumeAfterAd();
        }
        finally
        {
            // The finally gives the caller an answer even if resuming throws. A finished rewarded
            // ad yields Rewarded, a finished midgame ad Completed, and anything else Failed
            // through OnFailed.
            var status = !success ? AdShowStatus.Failed
                : ad.Kind == CrazyGamesAdKind.Rewarded ? AdShowStatus.Rewarded
                : AdShowStatus.Completed;
            (success ? ad.OnSuccess : ad.OnFailed)?.Invoke(ad.Request.Answer(status, message));
        }
    }

    private sealed record ActiveRequest(
        CrazyGamesAdKind Kind, AdShowRequest Request, Action<AdShowResult>? OnSuccess, Action<AdShowResult>? OnFailed);
}
