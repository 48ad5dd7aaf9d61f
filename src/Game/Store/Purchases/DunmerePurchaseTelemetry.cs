/*
 * Stands between the purchase flow and the analytics service, as the sink for purchase facts and
 * as the service its own bridge reports to. PrepareCompleted must come before the success it
 * belongs to. TrackPurchaseEvent then matches the two, and while the bridge handles the success it
 * calls back TrackRevenue, which takes the product and receipt from _active. Facts go through
 * Sanitize before they reach the bridge, while product and retention records are passed on
 * unchanged.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using vendrel.analytics;
using vendrel.purchases;

namespace Dunmere;

/// <summary>
/// Tells the statistics of purchases. Transaction ids leave only as digests, and a success counts once: when its order is granted,
/// in whichever run that is.
/// </summary>
public sealed class DunmerePurchaseTelemetry : IPurchaseAnalyticsSink, IAnalyticsService
{
    /// <summary>What the store leaves of a price.</summary>
    private const double NetShare = 0.7;

    private readonly IAnalyticsService _analytics;
    private readonly PurchasesAnalyticsBridge.RuntimeBridge _bridge;

    /// <summary>The new grant whose success is to come next, and the one whose success is being sent.</summary>
    private PurchaseCompletedEvent? _completed, _active;

    public DunmerePurchaseTelemetry(IAnalyticsService? analytics)
    {
        _analytics = analytics ?? throw new ArgumentNullException(nameof(analytics));
        // The bridge is given this object, not _analytics, so that its revenue records come back
        // through TrackRevenue to be filled out.
        _bridge = PurchasesAnalyticsBridge.CreateRuntime(this, NetShare);
    }

    /// <summary>The player counts as a buyer from now on.</summary>
    public event Action? BuyerCounted;

    /// <summary>
    /// Overwrites what was waiting. When positive facts are not allowed, an earlier grant that was
    /// not yet sent is dropped as well.
    /// </summary>
    public void PrepareCompleted(PurchaseCompletedEvent completed, bool allowPositiveFacts) =>
        _completed = allowPositiveFacts ? completed : null;

    /// <summary>Never throws: an error here would keep a granted order from being confirmed.</summary>
    public void TrackPurchaseEvent(PurchaseAnalyticsEvent fact)
    {
        try
        {
            if (fact.Name == PurchaseEventName.PurchaseSucceeded) TrackSuccess(fact);
            else _bridge.TrackPurchaseEvent(Sanitize(fact));
        }
        catch (Exception error)
        {
            Log.Warning($"[Purchases] Statistics failed for {fact.Name}: {error.Message}");
        }
        finally
        {
            _active = null;
        }
    }

    public void TrackProductEvent(AnalyticsEvent record) => _analytics.TrackProductEvent(record);

    public void TrackRetention(AnalyticsRetentionEvent record) => _analytics.TrackRetention(record);

    public void TrackRevenue(AnalyticsRevenueEvent record)
    {
        if (_active is not { Product: var product, Result: var result })
            throw new InvalidOperationException("Missing fulfilled purchase analytics context.");
        // The receipt is JSON whose Payload is again JSON, kept as text, hence two parses. Text
        // that is not valid JSON gives null, which TextOf accepts, so an unusual payload does not
        // stop the revenue record.
        var payload = ParseObject(TextOf(ParseObject(result.Receipt), "Payload"));
        var purchase = new DunmereAnalyticsSchema.PurchaseRevenue(
            result.Price, DunmerePurchaseCatalog.AnalyticsName(KnownId(product)), DunmerePurchaseCatalog.Category(KnownId(product)),
            TextOf(payload, "json"), TextOf(payload, "signature"), true, record.Properties);
        _analytics.TrackRevenue(new(
            AnalyticsRevenueSource.Iap, record.Value, record.Currency, product.StoreProductId, record.TransactionId, "", record.Provider,
            purchase));
    }

    private void TrackSuccess(PurchaseAnalyticsEvent fact)
    {
        (_active, _completed) = (_completed, null);
        if (_active?.Result.TransactionId != fact.TransactionId || _active.Product.ProductId != fact.ProductId) return;
        // Must follow the comparison, which needs the raw transaction id, and run while _active is
        // set. If it throws, the steps below are skipped, BuyerCounted among them.
        _bridge.TrackPurchaseEvent(Sanitize(fact));
        var name = DunmerePurchaseCatalog.AnalyticsName(KnownId(_active.Product));
        AnalyticsSegmentationService.RegisterPurchase(name, (float)fact.Price, fact.Currency);
        DunmereAnalyticsEvents.SendEvent("madePurchase", $"item={name};");
        DunmereAnalyticsEvents.SendPlayerSegmentSnapshot("purchase");
        RetentionTracker.Instance?.MarkPurchase();
        BuyerCounted?.Invoke();
    }

    private static string KnownId(PurchaseProduct product) =>
        DunmerePurchaseCatalog.FirstStoreId(product.ProductId, product.StoreProductId);

    private static PurchaseAnalyticsEvent Sanitize(PurchaseAnalyticsEvent fact)
    {
        // HashIdentity throws on a blank id, so facts without a transaction go round it.
        var digest = string.IsNullOrWhiteSpace(fact.TransactionId)
            ? ""
            : DunmerePurchaseLedger.HashIdentity(fact.Provider, fact.ProductId, fact.TransactionId);
        return new(fact.Name, fact.Status, fact.ProductId, digest, fact.Currency, fact.Provider, fact.Name.ToString(), fact.Price);
    }

    /// <summary>
    /// An array such as [1] parses but is no object, so it gives null just as broken text does.
    /// </summary>
    private static JsonObject? ParseObject(string text)
    {
        try
        {
            return JsonNode.Parse(text) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static string TextOf(JsonObject? owner, string member) =>
        owner?[member] is JsonValue value && value.TryGetValue(out string? text) ? text : "";
}
