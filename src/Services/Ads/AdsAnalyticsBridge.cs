/*
 * Passes ad events and paid impressions on to the analytics service as product events and revenue
 * records. The component implements both sinks by handing each call to a RuntimeBridge, which does
 * the work and can also be had without a component through CreateRuntime. The static Build methods
 * shape the properties of each record, and their keys are what the service receives.
 */
using System.Text.Json;
using vendrel.analytics;

namespace vendrel.ads.analytics;

/// <summary>Turns what the ads report into records of the analytics service. Without a service it drops them.</summary>
public sealed class AdsAnalyticsBridge : Component, IAdsAnalyticsSink, IAdsRevenueSink
{
    private const string DefaultCategory = "ads";

    public AnalyticsService? analyticsService;
    public string category = DefaultCategory;

    /// <summary>
    /// Set by Configure, and takes precedence over the analyticsService field.
    /// </summary>
    private IAnalyticsService? _runtimeAnalytics;

    /// <summary>
    /// Made anew at each use, so a change of service or category counts from the next event on.
    /// </summary>
    private RuntimeBridge Bridge => new(_runtimeAnalytics ?? analyticsService, category);

    /// <summary>
    /// A category that is null, empty or blank becomes "ads".
    /// </summary>
    public static RuntimeBridge CreateRuntime(IAnalyticsService? analytics, string? category) =>
        new(analytics, string.IsNullOrWhiteSpace(category) ? DefaultCategory : category);

    /// <summary>
    /// Null goes back to the analyticsService field.
    /// </summary>
    public void Configure(IAnalyticsService? analytics) => _runtimeAnalytics = analytics;
    public void TrackAdEvent(AdAnalyticsEvent adEvent) => Bridge.TrackAdEvent(adEvent);
    public void TrackAdRevenue(AdRevenueEvent revenue) => Bridge.TrackAdRevenue(revenue);

    /// <summary>Such as "reward_granted".</summary>
    public static string ToEventName(AdAnalyticsEventName name) => JsonNamingPolicy.SnakeCaseLower.ConvertName(name.ToString());

    public static Dictionary<string, object> BuildAdProperties(AdAnalyticsEvent adEvent) => new()
    {
        ["format"] = adEvent.Format.ToString(),
        ["status"] = adEvent.Status.ToString(),
        ["event_name"] = adEvent.EventName,
        ["placement"] = adEvent.Placement,
        ["reward_name"] = adEvent.RewardName,
        ["progress_value"] = adEvent.ProgressValue,
        ["message"] = adEvent.Message,
    };

    /// <summary>
    /// The keys location and placement hold the same value.
    /// </summary>
    public static Dictionary<string, object> BuildAdStartedProperties(AdAnalyticsEvent adEvent) => new()
    {
        ["ad_type"] = adEvent.Format.ToString(),
        ["location"] = adEvent.Placement,
        ["placement"] = adEvent.Placement,
        ["reward_name"] = adEvent.RewardName,
        ["event_name"] = adEvent.EventName,
    };

    /// <summary>
    /// Amount and currency are left out here, as TrackRevenue gets them as arguments of their own.
    /// </summary>
    public static Dictionary<string, object> BuildRevenueProperties(AdRevenueEvent revenue) => new()
    {
        ["format"] = revenue.Format.ToString(),
        ["platform"] = revenue.Platform,
        ["source"] = revenue.Source,
        ["unit_id"] = revenue.UnitId,
        ["placement"] = revenue.Placement,
    };

    public static Dictionary<string, object> BuildAdWatchReportProperties(AdRevenueEvent revenue) => new()
    {
        ["ad_type"] = revenue.Format.ToString(),
        ["location"] = revenue.Placement,
        ["placement"] = revenue.Placement,
        ["ad_unit_id"] = revenue.UnitId,
        ["ad_network"] = revenue.Source,
        ["ad_revenue"] = revenue.Revenue,
        ["currency"] = revenue.Currency,
    };

    /// <summary>The bridge as a plain object.</summary>
    public sealed class RuntimeBridge(IAnalyticsService? analytics, string category) : IAdsAnalyticsSink, IAdsRevenueSink
    {
        public void TrackAdEvent(AdAnalyticsEvent adEvent)
        {
            // Each event gives one record, such as ad_loaded; a Request gives two, ad_request and
            // then ad_started.
            analytics?.TrackProductEvent(new("ad_" + ToEventName(adEvent.Name), category, BuildAdProperties(adEvent)));
            if (adEvent.Name == AdAnalyticsEventName.Request)
                analytics?.TrackProductEvent(new("ad_started", category, BuildAdStartedProperties(adEvent)));
        }

        public void TrackAdRevenue(AdRevenueEvent revenue)
        {
            // One impression gives a revenue record and an ad_watch_report. Both carry the amount,
            // so adding them up would count it twice.
            analytics?.TrackRevenue(new(
                AnalyticsRevenueSource.Ad, revenue.Revenue, revenue.Currency, placement: revenue.Placement, provider: revenue.Source,
                properties: BuildRevenueProperties(revenue)));
            analytics?.TrackProductEvent(new("ad_watch_report", category, BuildAdWatchReportProperties(revenue)));
        }
    }
}
