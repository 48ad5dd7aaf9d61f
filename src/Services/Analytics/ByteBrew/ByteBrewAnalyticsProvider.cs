/*
 * Passes analytics records on to the ByteBrew package. Ad revenue goes through SendAd to the
 * vendor's own ad call, and everything else through Send as a custom event with its properties
 * joined into text. Both drop records while there is no context, that is, before Initialize and
 * after Dispose. While no package is present, the vendor calls are skipped.
 */
using System.Text;
using vendrel.bytebrew;

namespace vendrel.analytics.bytebrew;

/// <summary>The vendor's events carry one text, so the properties travel as key=value pairs.</summary>
public sealed class ByteBrewAnalyticsProvider : IAnalyticsProvider
{
    /// <summary>There between the start and the disposal.</summary>
    private AnalyticsProviderContext? _context;

    public bool IsEnabled => true;

    public void Initialize(AnalyticsProviderContext context)
    {
        // A repeated Initialize takes over the new context, with its logging choice, but does not
        // start the vendor's package again. Dispose clears the context, so an Initialize after it
        // counts as the first.
        var isFirst = _context is null;
        _context = context;
        if (!isFirst) return;
        ByteBrewSdk.Analytics?.Initialize();
        context.Log("ByteBrew analytics provider initialized.");
    }

    public void TrackProductEvent(AnalyticsEvent analyticsEvent) => Send(analyticsEvent.Name, analyticsEvent.Properties);

    public void TrackRevenue(AnalyticsRevenueEvent revenue)
    {
        // Ad revenue goes out solely as an ad event, so it is not counted again under "revenue".
        if (revenue.Source == AnalyticsRevenueSource.Ad) SendAd(revenue);
        else Send("revenue", FlatProperties.Of(revenue));
    }

    public void TrackMarketingValue(AnalyticsMarketingValueEvent marketing) => Send(marketing.Name, FlatProperties.Of(marketing));
    public void TrackRetention(AnalyticsRetentionEvent retention) => Send(retention.Name, FlatProperties.Of(retention));
    public void TrackDiagnostic(AnalyticsDiagnosticEvent diagnostic) => Send("diagnostic", FlatProperties.Of(diagnostic));
    public void Flush() { }
    public void Dispose() => _context = null;

    private void Send(string name, IReadOnlyDictionary<string, object> properties)
    {
        if (_context is null) return;
        var text = new StringBuilder();
        // Properties level=3 and mode=hard become "level=3;mode=hard;", with a semicolon after the
        // last pair too. Without properties the text is empty.
        foreach (var (key, value) in properties) text.Append(key).Append('=').Append(value).Append(';');
        ByteBrewSdk.Analytics?.NewCustomEvent(name, text.ToString());
        _context.Log($"Sent event: {name}");
    }

    private void SendAd(AnalyticsRevenueEvent revenue)
    {
        if (_context is null) return;
        // Letter case does not matter, and any format other than rewarded or banner is reported as
        // an interstitial.
        var type = revenue.Properties.Text("format").ToLowerInvariant() switch
        {
            "rewarded" => ByteBrewAdType.Reward,
            "banner" => ByteBrewAdType.Banner,
            _ => ByteBrewAdType.Interstitial,
        };
        ByteBrewSdk.Analytics?.TrackAdEvent(type, revenue.Provider, revenue.Properties.Text("unit_id"), revenue.Placement, revenue.Value);
        _context.Log($"Sent event: ad_revenue:{revenue.Placement}");
    }
}

public static class ByteBrewAnalyticsProviderRegistration
{
    public static void Register() =>
        AnalyticsProviderRegistry.Register(AnalyticsProviderKind.ByteBrew, static () => new ByteBrewAnalyticsProvider());
}
