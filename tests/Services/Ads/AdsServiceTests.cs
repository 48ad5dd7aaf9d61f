/*
 * Drives the ads service with the local fake provider, or with none, and compares the answers
 * collected in Seen with the expected text. Each test starts the service with its own settings
 * before it asks for ads. Together they pin the gates before an interstitial, the order of
 * refusals, the no-ads entitlement and recovery from a failed start.
 */
using vendrel.ads;
using vendrel.core;

namespace Services.Tests;

public sealed class AdsServiceTests : AdsTest
{
    private const string Count = "Skipped Count gate", Shown = "Completed Local fake interstitial completed";

    private static AdsConfig Fake() => new() { mobileProvider = AdsProviderKind.LocalFake };

    [Fact]
    public void The_gate_counts_requests_waits_in_real_time_and_begins_anew_after_any_watched_ad()
    {
        Start(Fake());
        Clock.TimeScale = 0;
        // The first two requests fail the count. The third passes it but meets the delay, so its
        // answer differs.
        for (var i = 0; i < 3; i++) AskInterstitial();
        // The time scale is 0 here, so only real time can carry the delay past its end. The fourth
        // request is then shown, and the next two are counted from the start again.
        Frames(61, 1);
        for (var i = 0; i < 3; i++) AskInterstitial();
        Assert.Equal([Count, Count, "Skipped Delay gate", Shown, Count, Count], Seen);

        Frames(61, 1);
        AskRewarded();
        // This would be the third request since the last interstitial and the delay is over, yet
        // it fails the count because the rewarded ad reset it.
        AskInterstitial();
        Assert.Equal(Count, Seen[^1]);
    }

    [Theory]
    [InlineData(true, false, "Bypassed Debug mode")]
    [InlineData(false, true, "Bypassed No-ads entitlement")]
    [InlineData(false, false, Shown)]
    public void Settings_that_are_made_at_run_time_serve_like_authored_ones(bool debug, bool noAds, string answer)
    {
        var settings = new AdsConfig();
        settings.ConfigureRuntime(AdsProviderKind.LocalFake, debug, false, noAds, false, new(), new() { Enabled = true });
        Start(settings);
        AskInterstitial();
        Assert.Equal([answer], Seen);
    }

    [Theory]
    [InlineData(true, true, false, 0, "Bypassed Debug mode")]
    [InlineData(false, true, false, 0, "Bypassed No-ads entitlement")]
    [InlineData(false, false, false, 0, "Skipped Interstitial gate disabled")]
    [InlineData(false, false, true, 10, "Skipped First progress gate")]
    [InlineData(false, false, true, 11, Shown)]
    public void The_first_reason_against_an_interstitial_is_its_answer(bool debug, bool noAds, bool enabled, int progress, string answer)
    {
        var settings = Fake();
        (settings.debugMode, settings.noAdsEntitlement) = (debug, noAds);
        // Progress 10 is refused and 11 passes, so the first value itself is allowed.
        settings.interstitialGate = new() { Enabled = enabled, FirstProgressValue = 11 };
        Start(settings);
        AskInterstitial(progress);
        Assert.Equal([answer], Seen);
        // Cutting the status word turns "Bypassed Debug mode" into "Debug mode"; exactly one
        // recorded line may end with that reason.
        Assert.Single(Recorder.Entries, line => line.EndsWith(answer[answer.IndexOf(' ')..].Trim(), StringComparison.Ordinal));
    }

    [Fact]
    public void The_entitlement_takes_the_banner_away_and_leaves_rewarded_ads()
    {
        Start(Fake());
        Service.ShowBanner("level");
        Assert.Equal(50, Service.BannerHeight);
        Service.SetNoAdsEntitlement(true);
        Service.ShowBanner("level");
        Assert.False(Service.IsBannerVisible);
        AskRewarded();
        Assert.Equal(["Rewarded Local fake reward granted"], Seen);
    }

    [Fact]
    public void Without_a_provider_everything_is_declined()
    {
        Start(new() { mobileProvider = AdsProviderKind.None, interstitialGate = new() { Enabled = true } });
        AskInterstitial();
        AskRewarded();
        Assert.Equal(["Skipped No provider", "NotReady No provider"], Seen);
        Assert.Equal(VendrelServiceState.Unavailable, Service.State);
    }

    [Fact]
    public void A_start_that_throws_is_tried_again_by_the_next_request()
    {
        // The factory throws while the service initializes, so Start passes the exception on and
        // the state becomes Failed.
        AdsPlatformRegistry.Register(AdsProviderKind.Max, () => throw new InvalidOperationException("broken"));
        Assert.Throws<InvalidOperationException>(() => Start(new()));
        Assert.Equal(VendrelServiceState.Failed, Service.State);

        AdsPlatformRegistry.Register(AdsProviderKind.Max, () => new LocalFakeAdsPlatform());
        // No second Initialize is called here; the request itself has to start the service with
        // the newly registered platform.
        AskRewarded();
        Assert.True(Service.IsReady);
    }
}
