namespace vendrel.purchases;

public enum PurchaseStoreState { NotInitialized, Initializing, Ready, Unavailable, Failed }

/// <summary>What shops and providers see of the service that sells products through a store.</summary>
public interface IPurchasesService
{
    IReadOnlyList<PurchaseProduct> Products { get; }
    PurchaseStoreState StoreState { get; }
    void SetEntitlement(string entitlementKey, bool active, string productId, string source);
}
