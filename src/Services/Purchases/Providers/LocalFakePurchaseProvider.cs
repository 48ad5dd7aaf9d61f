/*
 * Answers purchase requests from the configured catalogue, without a store. Initialize fills the
 * product list and moves the state through Initializing to Ready. Purchase then searches that list
 * and calls back before it returns. Dispose empties the list, so later purchases end in
 * NotAvailable until Initialize runs again.
 */
namespace vendrel.purchases;

/// <summary>Sells the whole catalogue at once and for nothing, for work without a store.</summary>
public sealed class LocalFakePurchaseProvider : PurchaseReadyProvider
{
    private const string Name = nameof(PurchaseProviderKind.LocalFake);

    private List<PurchaseProduct> _products = [];

    public override void Initialize(PurchasesProviderContext context)
    {
        SetStoreState(PurchaseStoreState.Initializing);
        // A missing config gives an empty list, yet the state still becomes Ready and each
        // purchase is then refused.
        _products = context.Config?.BuildCatalog().ConvertAll(product => product.WithAvailability(PurchaseProductAvailability.Available))
            ?? [];
        context.Log("Local fake purchase provider initialized.");
        SetStoreState(PurchaseStoreState.Ready);
    }

    public override IReadOnlyList<PurchaseProduct> GetProducts() => _products;

    public override void Purchase(string productId, Action<PurchaseResult?>? callback) =>
        callback?.Invoke(_products.Find(product => product.IsNamed(productId)) is { } sold
            ? new(PurchaseStatus.Succeeded, sold.ProductId, $"local-{Clock.UtcNow.Ticks}", sold.Currency, provider: Name, price: sold.Price)
            : new(PurchaseStatus.NotAvailable, productId, provider: Name, message: "Product is not in local catalog."));

    public override void Restore(Action<bool>? callback) => callback?.Invoke(true);

    public override void Dispose()
    {
        _products = [];
        SetStoreState(PurchaseStoreState.NotInitialized);
    }
}
