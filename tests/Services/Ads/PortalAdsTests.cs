/*
 * Plays a portal page for the CrazyGames adapter: the test class is the gateway and the banner
 * capability, while a real callback host handles the ads. A request passes from the service to the
 * host, which hands a token to askPage; the test then calls the host's page callbacks with that
 * token. The token ties a callback to its request, and Frames moves the clock that limits the wait
 * for a start.
 */
using vendrel.ads;
using vendrel.ads.crazygames;
using vendrel.crazygames;

namespace Services.Tests;

/// <summary>The adapter and the callback host together, with the test in the place of the web page.</summary>
public sealed class PortalAdsTests : AdsTest, ICrazyGamesGateway, ICrazyGamesBannerCapability
{
    private readonly CrazyGamesWebAdCallbackHost _host = new();
    private string _token = "";

    public PortalAdsTests()
    {
        Platform.IsWeb = true;
        CrazyGamesGatewayRegistry.Current = this;
        CrazyGamesAdsPlatform.Register();
        // Keeps the newest token as text, the form in which the page callbacks take it.
        _host.askPage = (_, token) => _token = $"{token}";
        Start(new() { interstitialGate = new() { Enabled = true } });
        Service.Object.Add(_host);
    }

    bool ICrazyGamesGateway.IsReady => true;
    ICrazyGamesAdsCapability ICrazyGamesGateway.Ads => _host;
    ICrazyGamesBannerCapability ICrazyGamesGateway.Banners => this;
    void ICrazyGamesGateway.WhenReady(Action<CrazyGamesResult> callback) => callback(new(true));
    CrazyGamesResult ICrazyGamesBannerCapability.ShowBanner(string placement) => new(true);
    /// <summary>
    /// Reports failure on purpose, so the banner test can show that its height drops to 0
    /// regardless.
    /// </summary>
    CrazyGamesResult ICrazyGamesBannerCapability.HideBanner(string placement) => new(false);

    [Fact]
    public void An_ad_that_starts_in_time_may_last_and_only_its_own_token_ends_it()
    {
        AskRewarded();
        // 29 seconds stay within the limit for a start; 31 seconds without one end the request in
        // the other test.
        Frames(29, 1);
        _host.OnVendrelCrazyAdStarted(_token);
        AskInterstitial();
        // A longer number, a word, a foreign id and broken JSON must all leave the running ad
        // alone.
        _host.OnVendrelCrazyAdFinished(_token + "0");
        _host.OnVendrelCrazyAdFinished("soon");
        _host.OnVendrelCrazyAdError("""{"requestId":-1}""");
        _host.OnVendrelCrazyAdError("{");
        // Once the ad has started, the start limit no longer applies, so 200 seconds later the
        // game is still paused.
        Frames(200, 1);
        Assert.Equal(0, Clock.TimeScale);

        // Spaces around the token are accepted. The repeat after it finds no open request and adds
        // no second answer.
        _host.OnVendrelCrazyAdFinished($" {_token} ");
        _host.OnVendrelCrazyAdFinished(_token);
        Assert.Equal(["Failed An ad request is already active.", "Rewarded"], Seen);
        Assert.Equal(1, Clock.TimeScale);
    }

    [Fact]
    public void Every_other_request_ends_as_a_failure()
    {
        AskRewarded();
        Frames(31, 1);
        AskRewarded();
        _host.OnVendrelCrazyAdStarted(_token);
        _host.OnVendrelCrazyAdError($$"""{"requestId":{{_token}},"code":"unfilled","message":"No ad"}""");
        AskInterstitial();
        _host.OnVendrelCrazyAdStarted(_token);
        // The same settings still replace the adapter, which ends the running request with its own
        // failure and resumes the game.
        Service.ConfigureRuntime(Service.config, null, null, null, null);
        Assert.Equal(["Failed", "Failed No ad", "Failed CrazyGames ads adapter disposed."], Seen);
        Assert.Equal(1, Clock.TimeScale);
    }

    [Fact]
    public void A_banner_counts_as_gone_whatever_the_portal_says()
    {
        Service.ShowBanner("level");
        Assert.Equal(90, Service.BannerHeight);
        Service.HideBanner();
        Assert.Equal(0, Service.BannerHeight);
    }

    [Fact]
    public void Outside_a_page_there_are_no_ads()
    {
        // Without askPage the host answers at once with a code instead of waiting for a page.
        new CrazyGamesWebAdCallbackHost().RequestAd(CrazyGamesAdKind.Midgame, result => Seen.Add(result.Code));
        CrazyGamesGatewayRegistry.Clear();
        Start(new());
        AskRewarded();
        Assert.Equal(["web_player_required", "NotReady CrazyGames gateway not ready"], Seen);
    }
}
