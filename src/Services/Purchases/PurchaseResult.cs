/*
 * Carries a provider's answer to PurchasesService, which chooses the event and the fact by its
 * Status. The constructor throws on a blank product id, so even a refusal has to name its product.
 */
namespace vendrel.purchases;

/// <summary>
/// Succeeded and Restored raise PurchaseCompleted. Cancelled and Pending have facts of their own;
/// the others are reported as PurchaseFailed.
/// </summary>
public enum PurchaseStatus { Unknown, Succeeded, Failed, Cancelled, Pending, Restored, NotAvailable }

/// <summary>How one purchase has ended.</summary>
public sealed class PurchaseResult(
    PurchaseStatus status,
    string productId,
    string? transactionId = null,
    string? currency = null,
    string? receipt = null,
    string? provider = null,
    string? message = null,
    double price = 0,
    IReadOnlyDictionary<string, object>? properties = null)
{
    public PurchaseStatus Status { get; } = status;
    public string ProductId { get; } = PurchaseProduct.RequireId(productId);
    public string TransactionId { get; } = transactionId ?? "";
    public double Price { get; } = price;
    public string Currency { get; } = PurchaseProduct.CurrencyOrDollars(currency);
    public string Receipt { get; } = receipt ?? "";
    public string Provider { get; } = provider ?? "";
    public string Message { get; } = message ?? "";
    public IReadOnlyDictionary<string, object> Properties { get; } = properties ?? EmptyPurchaseProperties.Value;
}
