using vendrel.core;

namespace vendrel.purchases;

public enum PurchaseProviderKind { None = 0, LocalFake = 1, StorePackage = 2, CrazyGames = 3, Custom = 100 }

/// <summary>A store. It answers each request once, and may be initialized again after it was disposed.</summary>
public interface IPurchaseProvider : IVendrelProvider
{
    void Initialize(PurchasesProviderContext context);
    IReadOnlyList<PurchaseProduct>? GetProducts();
    void Purchase(string productId, Action<PurchaseResult?>? callback);
    void Restore(Action<bool>? callback);
}

/// <summary>A store that is not always ready, and tells of each change.</summary>
public interface IPurchaseReadyProvider : IPurchaseProvider
{
    event Action<PurchaseStoreState>? StoreStateChanged;
    PurchaseStoreState StoreState { get; }
}

/// <summary>What the package's own providers share.</summary>
public abstract class PurchaseReadyProvider : IPurchaseReadyProvider
{
    public event Action<PurchaseStoreState>? StoreStateChanged;

    public PurchaseStoreState StoreState { get; private set; }
    public bool IsEnabled => true;

    public abstract void Initialize(PurchasesProviderContext context);
    public abstract IReadOnlyList<PurchaseProduct> GetProducts();
    public abstract void Purchase(string productId, Action<PurchaseResult?>? callback);
    public abstract void Restore(Action<bool>? callback);
    public abstract void Dispose();

    protected void SetStoreState(PurchaseStoreState state)
    {
        if (StoreState == state) return;
        StoreState = state;
        StoreStateChanged?.Invoke(state);
    }
}
