/*
 * Accepts product events, revenue and retention from senders; it has no call for marketing values
 * or diagnostics.
 */
namespace vendrel.analytics;

/// <summary>What senders hold.</summary>
public interface IAnalyticsService
{
    void TrackProductEvent(AnalyticsEvent analyticsEvent);
    void TrackRevenue(AnalyticsRevenueEvent revenue);
    void TrackRetention(AnalyticsRetentionEvent retention);
}
