using vendrel.core;

namespace vendrel.purchases;

/// <summary>Buys and restores through one provider, and turns each outcome into an event for the game and a fact for statistics.</summary>
public sealed partial class PurchasesService : VendrelComponent, IPurchasesService
{
    public PurchasesSettingsAsset? config;

    // What the scene may name. What is given at run time goes first.
    public Component? providerBehaviour;
    public Component? analyticsSink;
    public Component? entitlementSink;

    private readonly Dictionary<string, bool> _entitlements = [];
    private IPurchaseAnalyticsSink? _runtimeAnalyticsSink;
    private IEntitlementSink? _runtimeEntitlementSink;

    public event Action<PurchaseEntitlementChangedEvent>? EntitlementChanged;

    /// <summary>Comes before the purchase's fact. An error of a listener goes back to the provider, which keeps the order open.</summary>
    public event Action<PurchaseCompletedEvent>? PurchaseCompleted;

    public event Action<PurchaseOwnershipChangedEvent>? OwnershipChanged;

    public IPurchaseAnalyticsSink? AnalyticsSink => _runtimeAnalyticsSink ?? analyticsSink as IPurchaseAnalyticsSink;
    public IEntitlementSink? EntitlementSink => _runtimeEntitlementSink ?? entitlementSink as IEntitlementSink;

    /// <summary>The kind that the settings name, whichever provider is at work.</summary>
    public string ProviderName => (config?.provider ?? PurchaseProviderKind.None).ToString();

    public void ConfigureRuntime(
        PurchasesSettingsAsset? settings, IPurchaseProvider? provider, IPurchaseAnalyticsSink? analytics, IEntitlementSink? entitlements)
    {
        Stop(VendrelServiceState.NotInitialized, PurchaseStoreState.NotInitialized);
        config = settings;
        _runtimeProvider = provider;
        _runtimeAnalyticsSink = analytics;
        _runtimeEntitlementSink = entitlements;
    }

    public PurchaseProduct? FindProduct(string? key) =>
        _products.FirstOrDefault(product => product.IsNamed(key)) ?? config?.FindProduct(key);

    public string ResolvePurchaseProductId(string key) => FindProduct(key)?.ProductId ?? key;

    public void Purchase(string productId, Action<PurchaseResult?>? callback = null)
    {
        EnsureInitialized();
        productId = ResolvePurchaseProductId(productId);
        Track(PurchaseEventName.PurchaseRequested, PurchaseStatus.Pending, productId);
        _runtimeProvider!.Purchase(productId, result =>
        {
            HandleResult(result);
            callback?.Invoke(result);
        });
    }

    /// <summary>What is restored arrives by the events; the callback only hears whether the store has answered well.</summary>
    public void Restore(Action<bool>? callback = null)
    {
        EnsureInitialized();
        Track(PurchaseEventName.RestoreRequested, PurchaseStatus.Pending);
        _runtimeProvider!.Restore(succeeded =>
        {
            if (succeeded) Track(PurchaseEventName.RestoreCompleted, PurchaseStatus.Restored);
            else Track(PurchaseEventName.RestoreFailed, PurchaseStatus.Failed);
            callback?.Invoke(succeeded);
        });
    }

    /// <summary>Takes a purchase that ended outside a request, if there is somebody to hear of it.</summary>
    public bool TryPublishRecoveredPurchase(PurchaseResult result)
    {
        if (PurchaseCompleted is null) return false;
        HandleResult(result);
        return true;
    }

    /// <summary>Entitlements live in memory: each run learns them from the store anew.</summary>
    public bool HasEntitlement(string? key) => key is not null && _entitlements.GetValueOrDefault(key);

    public void SetEntitlement(string entitlementKey, bool active, string productId, string source)
    {
        if (string.IsNullOrWhiteSpace(entitlementKey) || active == HasEntitlement(entitlementKey)) return;
        _entitlements[entitlementKey] = active;
        var change = new PurchaseEntitlementChangedEvent(entitlementKey, active, productId, source);
        EntitlementChanged?.Invoke(change);
        EntitlementSink?.OnEntitlementChanged(change);
        if (FindProduct(entitlementKey) is { } product) OwnershipChanged?.Invoke(new(product, active, source));
        if (active) Track(PurchaseEventName.EntitlementGranted, PurchaseStatus.Succeeded, productId, entitlementKey);
        else Track(PurchaseEventName.EntitlementRevoked, PurchaseStatus.Failed, productId, entitlementKey);
    }

    private void HandleResult(PurchaseResult? result)
    {
        if (result is null)
        {
            Track(PurchaseEventName.PurchaseFailed, PurchaseStatus.Failed, message: "Provider returned null result.");
            return;
        }
        if (result.Status is PurchaseStatus.Succeeded or PurchaseStatus.Restored)
        {
            if (FindProduct(result.ProductId) is not { } product) return;
            PurchaseCompleted?.Invoke(new(product, result));
        }
        var name = result.Status switch
        {
            PurchaseStatus.Succeeded => PurchaseEventName.PurchaseSucceeded,
            PurchaseStatus.Cancelled => PurchaseEventName.PurchaseCancelled,
            PurchaseStatus.Pending => PurchaseEventName.PurchasePending,
            PurchaseStatus.Restored => PurchaseEventName.RestoreCompleted,
            _ => PurchaseEventName.PurchaseFailed,
        };
        AnalyticsSink?.TrackPurchaseEvent(new(
            name, result.Status, result.ProductId, result.TransactionId, result.Currency, result.Provider, result.Message, result.Price,
            result.Properties));
    }

    private void Track(PurchaseEventName name, PurchaseStatus status, string productId = "", string message = "") =>
        AnalyticsSink?.TrackPurchaseEvent(new(name, status, productId, provider: ProviderName, message: message));
}
