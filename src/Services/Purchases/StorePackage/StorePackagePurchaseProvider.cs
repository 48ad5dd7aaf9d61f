/*
 * Connects the provider to the services of StorePackageSdk and releases them again. Initialize
 * caches the catalogue and starts InitializeAsync, which subscribes to the events, waits for the
 * connection and requests the products; the store becomes Ready later, when OnProductsFetched
 * finds an available product. Purchases and restores await the same initialization task and start
 * one if there is none. Dispose raises _lifecycleGeneration, by which work still awaiting
 * something notices that it is outdated.
 */
namespace vendrel.purchases.storepackage;

/// <summary>Sells through the platform's purchasing package. This file is its life: connecting, and letting go.</summary>
public sealed partial class StorePackagePurchaseProvider : PurchaseReadyProvider
{
    private const string Name = nameof(PurchaseProviderKind.StorePackage);
    private const string LogPrefix = "Store package ";
    private const string UnknownReason = "Unknown reason.";

    private PurchasesProviderContext? _context;
    /// <summary>
    /// The services are held here so that the handlers are removed from the same objects they were
    /// added to, even if the host has since set others.
    /// </summary>
    private IStoreConnectionService? _storeService;
    private IStoreProductService? _productService;
    private IStorePurchaseService? _purchaseService;

    /// <summary>The store is connected and the products are asked for.</summary>
    private bool _initialized;

    /// <summary>
    /// Kept after it ends: a failed task goes on failing the requests that await it, until
    /// Initialize starts a new run or Dispose drops it.
    /// </summary>
    private Task? _initializationTask;
    private Task? _storeConnectionTask;

    /// <summary>Work that was begun under an older number ends without effect.</summary>
    private int _lifecycleGeneration;

    public override void Initialize(PurchasesProviderContext context)
    {
        _context = context;
        SetStoreState(PurchaseStoreState.Initializing);
        CacheConfiguredProducts();
        // A run still in progress isn't doubled. It reads _productsById only after connecting, so
        // it sends the catalogue cached just above.
        if (_initializationTask is not { IsCompleted: false }) _initializationTask = InitializeAsync(++_lifecycleGeneration);
    }

    public override void Dispose()
    {
        _lifecycleGeneration++;
        // Has to come before the services are set to null, or the handlers would stay subscribed
        // without notice.
        DeregisterCallbacks();
        _pendingCallbacksByProductId.Clear();
        ForgetOrders();
        _initialized = false;
        _initializationTask = _storeConnectionTask = null;
        (_storeService, _productService, _purchaseService, _context) = (null, null, null, null);
        SetStoreState(PurchaseStoreState.NotInitialized);
    }

    private async Task InitializeAsync(int generation)
    {
        if (_initialized) return;
        try
        {
            // A failed attempt leaves its handlers subscribed; without this, the next attempt
            // would add them twice and each event would be handled twice.
            DeregisterCallbacks();
            (_storeService, _productService, _purchaseService) = (StorePackageSdk.Connection,
                StorePackageSdk.Products, StorePackageSdk.Purchases);
            // Subscribed before connecting, so nothing that the store reports during the attempt
            // is missed.
            RegisterCallbacks();
            await EnsureStoreConnectionAsync();
            // Dispose may have run during the wait and taken the services and the context away.
            if (!IsCurrentGeneration(generation)) return;
            FetchConfiguredProducts();
            _initialized = true;
            Tell("provider initialized.");
        }
        catch (Exception error)
        {
            // An outdated run ends without an error and leaves the state to whoever raised the
            // number.
            if (!IsCurrentGeneration(generation)) return;
            Warn("initialization failed: " + FormatException(error));
            SetStoreState(PurchaseStoreState.Failed);
            // Passed on so that waiting purchases and restores learn of the failure. _initialized
            // is still false, so a later Initialize tries again.
            throw;
        }
    }

    /// <summary>
    /// Joins an attempt in progress, but doesn't reuse one that has ended. Without a connection
    /// service it counts as done at once.
    /// </summary>
    private Task EnsureStoreConnectionAsync() => _storeConnectionTask is { IsCompleted: false } running
        ? running
        : _storeConnectionTask = _storeService?.Connect() ?? Task.CompletedTask;

    private Task StartInitializationIfNeeded() => _initializationTask ??= InitializeAsync(++_lifecycleGeneration);

    private bool IsCurrentGeneration(int generation) => generation == _lifecycleGeneration;

    /// <summary>
    /// Services that the host doesn't provide are skipped. Each subscription needs its counterpart
    /// in DeregisterCallbacks, or a disposed provider would still be called.
    /// </summary>
    private void RegisterCallbacks()
    {
        _storeService?.Connected += OnStoreConnected;
        _storeService?.Disconnected += OnStoreDisconnected;
        _productService?.ProductsFetched += OnProductsFetched;
        _productService?.ProductsFetchFailed += OnProductsFetchFailed;
        _purchaseService?.PurchasePending += OnPurchasePending;
        _purchaseService?.PurchaseDeferred += OnPurchaseDeferred;
        _purchaseService?.PurchaseConfirmed += OnPurchaseConfirmed;
        _purchaseService?.PurchaseFailed += OnPurchaseFailed;
        _purchaseService?.PurchasesFetched += OnPurchasesFetched;
        _purchaseService?.PurchasesFetchFailed += OnPurchasesFetchFailed;
        _purchaseService?.EntitlementChecked += OnCheckEntitlement;
    }

    private void DeregisterCallbacks()
    {
        _storeService?.Connected -= OnStoreConnected;
        _storeService?.Disconnected -= OnStoreDisconnected;
        _productService?.ProductsFetched -= OnProductsFetched;
        _productService?.ProductsFetchFailed -= OnProductsFetchFailed;
        _purchaseService?.PurchasePending -= OnPurchasePending;
        _purchaseService?.PurchaseDeferred -= OnPurchaseDeferred;
        _purchaseService?.PurchaseConfirmed -= OnPurchaseConfirmed;
        _purchaseService?.PurchaseFailed -= OnPurchaseFailed;
        _purchaseService?.PurchasesFetched -= OnPurchasesFetched;
        _purchaseService?.PurchasesFetchFailed -= OnPurchasesFetchFailed;
        _purchaseService?.EntitlementChecked -= OnCheckEntitlement;
    }

    /// <summary>The store is ready again only when it has reported its products again.</summary>
    private void OnStoreConnected()
    {
        Tell("store connected.");
        // Ready and Failed are left alone, since they come from the products and not from the
        // connection.
        if (StoreState is PurchaseStoreState.Unavailable or PurchaseStoreState.NotInitialized)
            SetStoreState(PurchaseStoreState.Initializing);
    }

    private void OnStoreDisconnected(string? reason)
    {
        Warn("store disconnected: " + (reason ?? UnknownReason));
        SetStoreState(PurchaseStoreState.Unavailable);
    }

    /// <summary>
    /// Dropped silently while there is no context, as after disposal.
    /// </summary>
    private void Tell(string text) => _context?.Log(LogPrefix + text);
    private void Warn(string text) => _context?.Warn(LogPrefix + text);

    /// <summary>
    /// Follows the inner exceptions, giving for example "AggregateException: outer |
    /// TimeoutException: inner".
    /// </summary>
    private static string FormatException(Exception error) =>
        $"{error.GetType().Name}: {error.Message}{(error.InnerException is { } inner ? " | " + FormatException(inner) : "")}";
}

/// <summary>
/// Registers a factory for the store package kind, which builds a new provider each time it is
/// called.
/// </summary>
public static class StorePackagePurchaseProviderRegistration
{
    public static void Register() =>
        PurchaseProviderRegistry.Register(PurchaseProviderKind.StorePackage, static () => new StorePackagePurchaseProvider());
}
