/*
 * Runs the life of the provider behind PurchasesService. Initialize resolves one, listens to its
 * state, starts it and reads its products. Stop releases it after a failed start, on
 * ConfigureRuntime and on destruction. The settings and the provider are read at the start, so
 * they have to be in place before the first call that initializes.
 */
using vendrel.core;

namespace vendrel.purchases;

/// <summary>Which provider sells, its start and its end.</summary>
public sealed partial class PurchasesService
{
    /// <summary>
    /// Kept after a failure so that the next start uses the same provider again. While it is set, a
    /// changed kind in the settings has no effect.
    /// </summary>
    private IPurchaseProvider? _runtimeProvider;

    /// <summary>The products as they were when the provider started, before the store had its say.</summary>
    private IReadOnlyList<PurchaseProduct> _products = [];

    public event Action<PurchaseStoreState>? StoreStateChanged;

    public PurchaseStoreState StoreState { get; private set; }
    public bool IsInitialized { get; private set; }
    public new bool IsReady => base.IsReady && StoreState == PurchaseStoreState.Ready;
    /// <summary>
    /// Asks the provider on each call, so store data that arrives late shows here, while
    /// FindProduct searches the list taken at the start.
    /// </summary>
    public IReadOnlyList<PurchaseProduct> Products => _runtimeProvider is null ? _products : _runtimeProvider.GetProducts() ?? [];

    /// <summary>Starts the provider, or starts it again after the store has failed. Its errors go to the caller.</summary>
    public void Initialize()
    {
        if (IsInitialized && StoreState != PurchaseStoreState.Failed) return;
        // Reached when a running provider has reported Failed; a start that threw was already
        // released by Stop.
        if (IsInitialized) ReleaseProvider();
        State = VendrelServiceState.Initializing;
        SetStoreState(PurchaseStoreState.Initializing);
        try
        {
            StartProvider();
        }
        catch
        {
            Stop(VendrelServiceState.Failed, PurchaseStoreState.Failed);
            throw;
        }
    }

    public void EnsureInitialized()
    {
        if (!IsInitialized) Initialize();
    }

    protected override void OnDestroyed()
    {
        Stop(VendrelServiceState.Disposed, PurchaseStoreState.NotInitialized);
        _runtimeProvider = null;
    }

    private void StartProvider()
    {
        var provider = _runtimeProvider = ResolveProvider();
        var reporting = provider as IPurchaseReadyProvider;
        reporting?.StoreStateChanged -= SetStoreState;
        reporting?.StoreStateChanged += SetStoreState;
        // Set before the provider starts, so that a call to EnsureInitialized from within its
        // Initialize does not start it a second time.
        IsInitialized = true;
        Track(PurchaseEventName.InitializeStarted, PurchaseStatus.Pending);
        provider.Initialize(new(config, this, AnalyticsSink, TryPublishRecoveredPurchase));
        _products = provider.GetProducts() ?? [];
        Track(PurchaseEventName.InitializeCompleted, PurchaseStatus.Succeeded);
        State = VendrelServiceState.Initialized;
        // A provider that reports no state counts as ready once it has started; one that does may
        // still be Initializing here.
        SetStoreState(reporting?.StoreState ?? PurchaseStoreState.Ready);
    }

    /// <summary>
    /// The kept provider goes first, then the scene's, then the kind in the settings. StorePackage
    /// without a factory ends in NullPurchaseProvider, as does a missing config.
    /// </summary>
    private IPurchaseProvider ResolveProvider() => _runtimeProvider ?? providerBehaviour as IPurchaseProvider ?? config?.provider switch
    {
        PurchaseProviderKind.StorePackage when PurchaseProviderRegistry.TryCreate(PurchaseProviderKind.StorePackage, out var store) =>
            store,
        PurchaseProviderKind.LocalFake => new LocalFakePurchaseProvider(),
        _ => new NullPurchaseProvider(),
    };

    private void Stop(VendrelServiceState state, PurchaseStoreState storeState)
    {
        // Comes first because it unsubscribes: a state that the provider sets in its Dispose then
        // does not reach listeners ahead of the one given here.
        ReleaseProvider();
        State = state;
        SetStoreState(storeState);
    }

    /// <summary>The provider itself is kept: the next start is its second life.</summary>
    private void ReleaseProvider()
    {
        IsInitialized = false;
        (_runtimeProvider as IPurchaseReadyProvider)?.StoreStateChanged -= SetStoreState;
        try
        {
            _runtimeProvider?.Dispose();
        }
        catch (Exception error)
        {
            Log.Warning("[Purchases] Provider dispose failed: " + error.Message);
        }
    }

    private void SetStoreState(PurchaseStoreState state)
    {
        if (StoreState == state) return;
        StoreState = state;
        StoreStateChanged?.Invoke(state);
    }
}
