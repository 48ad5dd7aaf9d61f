/*
 * Describes one step of the purchase flow as a read-only fact, which PurchasesService hands to an
 * IPurchaseAnalyticsSink. The constructor turns missing texts into empty strings, so a sink can
 * read them without null checks.
 */
namespace vendrel.purchases;

/// <summary>
/// PurchasesAnalyticsBridge builds its event names from these member names, so renaming one changes
/// what is reported.
/// </summary>
public enum PurchaseEventName
{
    InitializeStarted,
    InitializeCompleted,
    ProductsRequested,
    PurchaseRequested,
    PurchaseSucceeded,
    PurchaseFailed,
    PurchaseCancelled,
    PurchasePending,
    RestoreRequested,
    RestoreCompleted,
    RestoreFailed,
    EntitlementGranted,
    EntitlementRevoked,
}

/// <summary>One fact about purchases, for whoever keeps statistics.</summary>
public sealed class PurchaseAnalyticsEvent(
    PurchaseEventName name,
    PurchaseStatus status,
    string? productId = null,
    string? transactionId = null,
    string? currency = null,
    string? provider = null,
    string? message = null,
    double price = 0,
    IReadOnlyDictionary<string, object>? properties = null)
{
    public PurchaseEventName Name { get; } = name;
    public PurchaseStatus Status { get; } = status;
    public string ProductId { get; } = productId ?? "";
    public string TransactionId { get; } = transactionId ?? "";
    public double Price { get; } = price;
    /// <summary>
    /// A blank currency becomes USD, even for facts that carry no price.
    /// </summary>
    public string Currency { get; } = PurchaseProduct.CurrencyOrDollars(currency);
    public string Provider { get; } = provider ?? "";
    public string Message { get; } = message ?? "";
    public IReadOnlyDictionary<string, object> Properties { get; } = properties ?? EmptyPurchaseProperties.Value;
}

public interface IPurchaseAnalyticsSink
{
    void TrackPurchaseEvent(PurchaseAnalyticsEvent fact);
}
