namespace vendrel.purchases.storepackage;

public enum StoreProductType { Consumable, NonConsumable, Subscription, Unknown }

/// <summary>What the game asks the store about.</summary>
public sealed record StoreProductDefinition(string Id, string? StoreSpecificId, StoreProductType Type,
    string CatalogListingId, bool Enabled);

public sealed record StoreProductMetadata(string? PriceText, string? Title, string? Description, string? IsoCurrencyCode, decimal Price);

public sealed record StoreProduct(StoreProductDefinition Definition, StoreProductMetadata Metadata);

/// <summary>What a store sends may have holes: a missing id, an item that names nothing.</summary>
public abstract record StoreOrder(IReadOnlyList<StoreProduct?> Cart, string? TransactionId, string? Receipt);

/// <summary>Paid, and waiting for the game to say that it has delivered.</summary>
public sealed record PendingOrder(IReadOnlyList<StoreProduct?> Cart, string? TransactionId, string? Receipt)
    : StoreOrder(Cart, TransactionId, Receipt);

public sealed record ConfirmedOrder(IReadOnlyList<StoreProduct?> Cart, string? TransactionId, string? Receipt)
    : StoreOrder(Cart, TransactionId, Receipt);

/// <summary>To be paid later, or never.</summary>
public sealed record DeferredOrder(IReadOnlyList<StoreProduct?> Cart, string? TransactionId) : StoreOrder(Cart, TransactionId, null);

public sealed record FailedOrder(IReadOnlyList<StoreProduct?> Cart, string? TransactionId, StoreFailureReason Reason)
    : StoreOrder(Cart, TransactionId, null);

public enum StoreFailureReason { PurchasingUnavailable, ExistingPurchasePending, UserCancelled, PaymentDeclined, DuplicateTransaction }

public sealed record StoreOrders(
    IReadOnlyList<ConfirmedOrder> Confirmed, IReadOnlyList<PendingOrder> Pending, IReadOnlyList<DeferredOrder> Deferred);

public enum StoreEntitlementStatus { Unknown, NotEntitled, EntitledUntilConsumed, EntitledButNotFinished, FullyEntitled }

public sealed record StoreEntitlement(StoreProduct? Product, StoreOrder? Order, StoreEntitlementStatus Status);
