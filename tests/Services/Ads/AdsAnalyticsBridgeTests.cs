/*
 * Shows one rewarded ad on the local fake provider, with a single bridge as both analytics and
 * revenue sink, and reads the resulting event names from a recorder behind the analytics service.
 */
using vendrel.ads;
using vendrel.ads.analytics;
using vendrel.analytics;

namespace Services.Tests;

public sealed class AdsAnalyticsBridgeTests : EngineTest
{
    [Fact]
    public void An_ad_reaches_the_analytics_step_by_step()
    {
        var recorder = new LocalAnalyticsRecorder();
        var bridge = new AdsAnalyticsBridge { analyticsService = new AnalyticsService { providerBehaviours = [recorder] } };
        var ads = new AdsService
        {
            config = new() { mobileProvider = AdsProviderKind.LocalFake },
            analyticsSink = bridge, revenueSink = bridge,
        };
        ads.ShowRewarded("coins", "shop", null, null);
        // Names must match in order; the recorder's first record is skipped, so nothing is
        // asserted about it.
        Assert.Equal(
            [
                "ad_initialize_started", "ad_initialize_completed", "ad_request", "ad_started", "ad_shown",
                "Ad", "ad_watch_report", "ad_reward_granted",
            ],
            recorder.Records.Skip(1).Select(record => record.Name));
    }
}
