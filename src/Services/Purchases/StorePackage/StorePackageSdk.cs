namespace vendrel.purchases.storepackage;

/// <summary>The platform's purchasing package as the host provides it. All its answers come on the game's thread.</summary>
public static class StorePackageSdk
{
    public static IStoreConnectionService? Connection { get; set; }
    public static IStoreProductService? Products { get; set; }
    public static IStorePurchaseService? Purchases { get; set; }
}

public interface IStoreConnectionService
{
    event Action? Connected;

    /// <summary>With the reason, where there is one.</summary>
    event Action<string?>? Disconnected;

    /// <summary>Ends when the attempt ends, with an error when it fails.</summary>
    Task Connect();
}

public interface IStoreProductService
{
    event Action<IReadOnlyList<StoreProduct>>? ProductsFetched;

    /// <summary>With the products that the store doesn't sell, and the reason.</summary>
    event Action<IReadOnlyList<StoreProductDefinition>, string?>? ProductsFetchFailed;

    IReadOnlyList<StoreProduct> FetchedProducts { get; }
    void FetchProducts(IReadOnlyList<StoreProductDefinition> definitions);
    StoreProduct? FindByListingId(string catalogListingId);
}

public interface IStorePurchaseService
{
    /// <summary>An order is paid. Until it is confirmed it comes again with each fetch, and in the end it is refunded.</summary>
    event Action<PendingOrder>? PurchasePending;

    event Action<DeferredOrder>? PurchaseDeferred;
    event Action<FailedOrder>? PurchaseFailed;

    /// <summary>With a failed order when the confirmation was not taken.</summary>
    event Action<StoreOrder>? PurchaseConfirmed;

    event Action<StoreOrders>? PurchasesFetched;
    event Action<string?>? PurchasesFetchFailed;
    event Action<StoreEntitlement?>? EntitlementChecked;

    void Purchase(StoreProduct product);
    void Confirm(PendingOrder order);
    void FetchPurchases();
    void CheckEntitlement(StoreProduct product);
    void RestoreTransactions(Action<bool, string?> callback);
}
