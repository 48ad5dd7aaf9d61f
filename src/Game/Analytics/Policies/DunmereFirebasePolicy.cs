/*
 * Passes product events and revenue on to the transport once it has been initialised. Initialize
 * hands the dependency check a callback that starts the transport and then calls BecomeReady. Both
 * Track methods sort out their input at once and leave the sending to WhenReady.
 */
using vendrel.analytics;

namespace Dunmere;

/// <summary>Holds everything back until the dependency check has succeeded, and gives the parameters their types.</summary>
/// <param name="beginDependencyCheck">Takes what is to be called on success.</param>
public sealed class DunmereFirebasePolicy(IAnalyticsProvider? transport, Action<Action> beginDependencyCheck)
    : DunmereAnalyticsProviderPolicy(transport)
{
    public override void Initialize(AnalyticsProviderContext context) => beginDependencyCheck(() =>
    {
        // A callback that comes after disposal, or a second time, must not start the transport
        // again.
        if (IsDisposed || IsReady) return;
        Transport.Initialize(context);
        BecomeReady();
    });

    public override void TrackProductEvent(AnalyticsEvent analyticsEvent)
    {
        var properties = IsAdReport(analyticsEvent) ? Renamed(analyticsEvent.Properties) : analyticsEvent.Properties;
        WhenReady(() => Transport.TrackProductEvent(
            new AnalyticsEvent(analyticsEvent.Name, analyticsEvent.Category, DunmereAnalyticsSchema.FirebaseProperties(properties))));
    }

    public override void TrackRevenue(AnalyticsRevenueEvent revenue)
    {
        // Revenue that is a ByteBrewRevenue without being a PurchaseRevenue stops here.
        if (revenue.Properties is DunmereAnalyticsSchema.ByteBrewRevenue and not DunmereAnalyticsSchema.PurchaseRevenue) return;
        WhenReady(() => Transport.TrackRevenue(revenue));
    }

    /// <summary>
    /// The report must hold all five keys read here, since the indexer throws on a missing one. An
    /// "Interstitial" becomes "INTER", as does any other unlisted type.
    /// </summary>
    private static Dictionary<string, object> Renamed(IReadOnlyDictionary<string, object> report) => new()
    {
        ["ad_format"] = report["ad_type"].ToString() switch { "Rewarded" => "REWARDED", "Banner" => "BANNER", _ => "INTER" },
        ["location"] = report["location"],
        ["ad_id"] = report["ad_unit_id"],
        ["ad_provider"] = report["ad_network"],
        ["ad_revenue"] = report["ad_revenue"],
    };
}
