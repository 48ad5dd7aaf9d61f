/*
 * Answers at once with a refusal: NotAvailable for a purchase, false for a restore. Dispose leaves
 * the state at Unavailable, so a second Initialize raises no state change.
 */
namespace vendrel.purchases;

/// <summary>Stands where no store can be had, and sells nothing.</summary>
public sealed class NullPurchaseProvider : PurchaseReadyProvider
{
    public override void Initialize(PurchasesProviderContext context) => SetStoreState(PurchaseStoreState.Unavailable);

    public override IReadOnlyList<PurchaseProduct> GetProducts() => [];

    public override void Purchase(string productId, Action<PurchaseResult?>? callback) =>
        callback?.Invoke(new(PurchaseStatus.NotAvailable, productId, message: "No purchase provider configured."));

    public override void Restore(Action<bool>? callback) => callback?.Invoke(false);

    public override void Dispose() { }
}
