/*
 * Runs the ads service on the MAX adapter while a scripted SDK plays the vendor. The constructor
 * installs that SDK, registers the adapter and starts the service; a test then calls Start on the
 * SDK and makes it report callbacks. The tests compare answers, game speed, load times and
 * recorder lines to pin how the adapter handles repeated, late, failed and missing callbacks.
 */
using vendrel.ads;
using vendrel.ads.max;
using static vendrel.ads.AdFormat;
using static vendrel.ads.max.MaxCallback;

namespace Services.Tests;

public sealed class MaxAdsPlatformTests : AdsTest
{
    private readonly ScriptedMaxSdk _sdk = new();

    public MaxAdsPlatformTests()
    {
        // The scripted SDK and the registration have to be in place before Start, which
        // initializes the service.
        MaxSdk.Current = _sdk;
        MaxAdsPlatformRegistration.Register();
        Start(new()
        {
            maxAdUnits = new()
            {
                AndroidInterstitial = nameof(Interstitial), AndroidRewarded = nameof(Rewarded), AndroidBanner = nameof(Banner),
            },
            interstitialGate = new() { Enabled = true },
        });
    }

    /// <summary>
    /// A reward counts once it has come, even if DisplayFailed follows. Hidden before the reward
    /// settles the show as failed, and the later reward changes nothing.
    /// </summary>
    [Theory]
    [InlineData("Rewarded", Displayed, ReceivedReward, Hidden)]
    [InlineData("Rewarded", Displayed, Displayed, ReceivedReward, ReceivedReward, Hidden, Hidden)]
    [InlineData("Rewarded", Displayed, ReceivedReward, DisplayFailed)]
    [InlineData("Failed Closed without reward", Displayed, Hidden, ReceivedReward)]
    [InlineData("Failed broken", DisplayFailed, Hidden)]
    public void A_rewarded_show_is_answered_once_and_the_game_runs_on_at_its_speed(string answer, params MaxCallback[] callbacks)
    {
        Load();
        // A speed of 2 shows that the earlier speed comes back after the ad, not simply 1.
        Clock.TimeScale = 2;
        AskRewarded();
        _sdk.Say(Rewarded, callbacks);
        Assert.Equal([answer], Seen);
        Assert.Equal(2, Clock.TimeScale);
        // One load follows the SDK's start and one follows the show, even when Hidden is reported
        // twice.
        Assert.Equal(2, _sdk.Loads.Count(load => load.Format == Rewarded));
    }

    [Fact]
    public void One_ad_is_shown_at_a_time()
    {
        Load();
        AskInterstitial();
        AskInterstitial();
        AskRewarded();
        // The two refusals come at once, while the first request is answered only when its ad is
        // hidden, so "Completed" stands last.
        _sdk.Say(Interstitial, Displayed, Hidden, Hidden);
        Assert.Equal(["Failed Interstitial already showing.", "Failed Fullscreen ad already showing.", "Completed"], Seen);
        Assert.Equal(1, _sdk.Shows);
    }

    [Fact]
    public void A_show_that_throws_does_not_block_the_next()
    {
        Load();
        _sdk.ThrowsOnShow = true;
        Assert.Throws<InvalidOperationException>(() => AskInterstitial());
        _sdk.ThrowsOnShow = false;
        // The ad is still loaded after the exception, so a second show succeeds only if the
        // adapter has dropped its showing state.
        AskInterstitial();
        Assert.Equal(1, _sdk.Shows);
    }

    [Fact]
    public void Failed_loads_are_tried_again_ever_more_slowly_also_while_the_game_stands()
    {
        AskRewarded();
        Assert.Equal(["NotReady"], Seen);
        Assert.Empty(_sdk.Loads);
        _sdk.Start();
        Clock.TimeScale = 0;
        // The wait doubles from 2 seconds and stays at 64. The time scale is 0, so the retries
        // must run on real time.
        Assert.Equal([2, 4, 8, 16, 32, 64, 64], Enumerable.Range(0, 7).Select(_ => SecondsUntilRetry()).ToArray());

        _sdk.Say(Rewarded, Loaded);
        AskRewarded();
        // Closing the ad requests a new load, and the successful load before it has put the wait
        // back to 2 seconds.
        _sdk.Say(Rewarded, Hidden);
        Assert.Equal(2, SecondsUntilRetry());

        double SecondsUntilRetry()
        {
            var (since, loads) = (Clock.RealTime, _sdk.Loads.Count);
            // Two failures in a row may lead to only one retry, which Assert.Single checks below.
            _sdk.Say(Rewarded, LoadFailed, LoadFailed);
            // 600 frames of a quarter second cover 150 seconds, more than the longest wait of 64.
            Frames(600, 0.25);
            return Math.Floor(Assert.Single(_sdk.Loads.Skip(loads)).At - since);
        }
    }

    [Fact]
    public void An_adapter_that_goes_during_an_ad_resumes_the_game_and_hears_nothing_more()
    {
        Load();
        AskRewarded();
        _sdk.Say(Rewarded, Displayed);
        Assert.Equal(0, Clock.TimeScale);
        // Reconfiguring without settings or handlers drops the adapter in the middle of the ad,
        // before the reward arrives.
        Service.ConfigureRuntime(null, null, null, null, null);
        _sdk.Say(Rewarded, ReceivedReward);
        Assert.Equal(1, Clock.TimeScale);
        Assert.Empty(Seen);
    }

    [Theory]
    [InlineData("REWARDED", "Rewarded", "Rewarded")]
    [InlineData("leader", "Banner", "Banner")]
    [InlineData("MREC", "Banner", "Interstitial")]
    [InlineData("INTER", "somebody else's", null)]
    public void Revenue_is_told_under_the_format_that_the_vendor_means(string word, string unit, string? format)
    {
        _sdk.Start();
        Recorder.Clear();
        // The report itself says Banner in each case, so a "REWARDED" word told as Rewarded shows
        // that the vendor's word wins. A unit that was not configured leaves no revenue line.
        _sdk.Say(new MaxAdReport(Banner, RevenuePaid, unit, Info: new(word, "Net", unit, 0.5)));
        string[] expected = [$"revenue format={format}; revenue=0.500000 USD; platform=AppLovin; source=Net; unit={unit}; placement="];
        Assert.Equal(format is null ? [] : expected, Recorder.Entries);
    }

    [Fact]
    public void A_consent_form_that_ends_without_an_answer_is_a_no()
    {
        _sdk.IsUserConsentSet = false;
        _sdk.Start();
        Recorder.Clear();
        // The SDK kept this callback when the adapter asked for the form. Calling it with an error
        // must record a refusal and log the reason.
        _sdk.ConsentForm!(new MaxCmpError(1, "broken"));
        Assert.Equal(["consent granted=False"], Recorder.Entries);
        Assert.Contains(Lines, line => line.Message == "[Ads] MAX CMP completed with error: broken");
    }

    private void Load()
    {
        _sdk.Start();
        _sdk.Say(Rewarded, Loaded);
        _sdk.Say(Interstitial, Loaded);
    }
}
