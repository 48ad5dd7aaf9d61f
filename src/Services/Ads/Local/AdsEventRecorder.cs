/*
 * Turns analytics events, ad revenue and consent reports into text lines, kept in one list in
 * order of arrival and, if wanted, written to the log.
 */
namespace vendrel.ads;

/// <summary>Keeps the last reports as lines, to be looked at during development.</summary>
public sealed class AdsEventRecorder : Component, IAdsAnalyticsSink, IAdsRevenueSink, IAdsConsentSink
{
    public bool logToConsole = true;
    /// <summary>
    /// Values below 1 act as 1, so the newest line always stays.
    /// </summary>
    public int maxEntries = 100;

    private readonly List<string> _entries = [];

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<string> Entries => _entries;

    public void Clear() => _entries.Clear();

    public void TrackAdEvent(AdAnalyticsEvent adEvent) => Add(
        $"event name={adEvent.Name}; format={adEvent.Format}; status={adEvent.Status}; placement={adEvent.Placement}; "
        + $"reward={adEvent.RewardName}; message={adEvent.Message}");

    /// <summary>
    /// The amount is formatted invariantly, so its decimal point does not change with the machine's
    /// culture.
    /// </summary>
    public void TrackAdRevenue(AdRevenueEvent revenue) => Add(
        FormattableString.Invariant($"revenue format={revenue.Format}; revenue={revenue.Revenue:0.000000} {revenue.Currency}; ")
        + $"platform={revenue.Platform}; source={revenue.Source}; unit={revenue.UnitId}; placement={revenue.Placement}");

    public void ApplyAdsConsent(bool granted) => Add($"consent granted={granted}");

    private void Add(string line)
    {
        // The trimming loops because the limit may have been lowered: with 100 lines and a new
        // limit of 10, the next one removes 91.
        _entries.Add(line);
        while (_entries.Count > Math.Max(1, maxEntries)) _entries.RemoveAt(0);
        if (logToConsole) Log.Info("[AdsEventRecorder] " + line);
    }
}
