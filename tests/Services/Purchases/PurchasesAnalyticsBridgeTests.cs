/*
 * Checks what the purchases bridge hands on to analytics. The test class is itself the analytics
 * service, so whatever the bridge sends lands in _sent in order and is compared as one line of
 * text.
 */
using vendrel.analytics;
using vendrel.purchases;

namespace vendrel.Tests;

public sealed class PurchasesAnalyticsBridgeTests : IAnalyticsService
{
    private readonly List<string> _sent = [];

    /// <summary>
    /// With a multiplier of 0.5 a price of 2 gives a revenue of 1. A sale at price 0 is still
    /// reported as complete but brings no revenue event, and a failed purchase brings none although
    /// it has a price.
    /// </summary>
    [Theory]
    [InlineData(PurchaseEventName.PurchaseSucceeded, 2, "purchase_succeeded 2, iap_complete 2, revenue 1")]
    [InlineData(PurchaseEventName.PurchaseSucceeded, 0, "purchase_succeeded 0, iap_complete 0")]
    [InlineData(PurchaseEventName.PurchaseFailed, 2, "purchase_failed 2")]
    [InlineData(PurchaseEventName.EntitlementRevoked, 0, "purchase_entitlement_revoked 0")]
    public void Only_a_sale_with_a_price_is_revenue(PurchaseEventName name, double price, string sent)
    {
        var bridge = new PurchasesAnalyticsBridge { RevenueMultiplier = 0.5 };
        bridge.Configure(this);
        // The event's own price has to win over the property of the same name: 99 must not show up
        // in what is sent.
        bridge.TrackPurchaseEvent(new(name, default, "gems", price: price, properties: new Dictionary<string, object> { ["price"] = 99 }));
        Assert.Equal(sent, string.Join(", ", _sent));
    }

    /// <summary>
    /// NaN needs its own case, because it fails every comparison and would slip through a plain
    /// check for too small or too large.
    /// </summary>
    [Theory, InlineData(-0.1), InlineData(2), InlineData(double.NaN)]
    public void Revenue_is_a_share_of_the_price(double share) =>
        Assert.Throws<ArgumentOutOfRangeException>(() => PurchasesAnalyticsBridge.CreateRuntime(this, share));

    void IAnalyticsService.TrackProductEvent(AnalyticsEvent record) => _sent.Add($"{record.Name} {record.Properties["price"]}");
    void IAnalyticsService.TrackRevenue(AnalyticsRevenueEvent record) => _sent.Add($"revenue {record.Value}");
    void IAnalyticsService.TrackRetention(AnalyticsRetentionEvent record) { }
}
