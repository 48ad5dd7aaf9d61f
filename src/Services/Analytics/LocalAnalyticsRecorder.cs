/*
 * Turns each provider call into a short text record in a bounded list, and writes it to the log on
 * request. All Track methods, Initialize and Flush go through Record, which stamps the time, drops
 * the oldest entries and adds the new one. Nothing is sent anywhere.
 */
namespace vendrel.analytics;

public readonly record struct LocalAnalyticsRecord(float Realtime, string Channel, string Name, string Detail);

/// <summary>A provider that keeps the last records in memory, to be looked at during development.</summary>
public sealed class LocalAnalyticsRecorder : Component, IAnalyticsProvider
{
    public bool enabledProvider = true, logToConsole;
    public int maxEntries = 200;

    private readonly List<LocalAnalyticsRecord> _records = [];
    private AnalyticsProviderContext? _context;

    public bool IsEnabled => enabledProvider;

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<LocalAnalyticsRecord> Records => _records;

    public void Clear() => _records.Clear();

    public void Initialize(AnalyticsProviderContext context)
    {
        // Set before the first record, so that this record already follows the context's
        // VerboseLogging.
        _context = context;
        Record("initialize", "local", "");
    }

    public void TrackProductEvent(AnalyticsEvent analyticsEvent) => Record("product", analyticsEvent.Name, analyticsEvent.Category);

    public void TrackRevenue(AnalyticsRevenueEvent revenue) =>
        Record("revenue", revenue.Source.ToString(), $"{revenue.Value} {revenue.Currency}");

    public void TrackMarketingValue(AnalyticsMarketingValueEvent marketing) =>
        Record("marketing", marketing.Name, $"{marketing.Value} {marketing.Currency}");

    public void TrackRetention(AnalyticsRetentionEvent retention) =>
        Record("retention", retention.Name, $"day={retention.Day}; payer={retention.HasPurchase}");

    public void TrackDiagnostic(AnalyticsDiagnosticEvent diagnostic) =>
        Record("diagnostic", diagnostic.Severity.ToString(), diagnostic.Message);

    public void Flush() => Record("flush", "local", "");
    public void Dispose() { }

    private void Record(string channel, string name, string detail)
    {
        while (_records.Count >= Math.Max(1, maxEntries)) _records.RemoveAt(0);
        _records.Add(new((float)Clock.RealTime, channel, name, detail));
        if (logToConsole || _context is { VerboseLogging: true }) Log.Info($"[Analytics:Local] {channel} {name} {detail}");
    }
}
