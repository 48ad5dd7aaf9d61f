using System.Collections;
using vendrel.purchases;
using vendrel.purchases.storepackage;

namespace Dunmere;

/// <summary>The game's only door to the store. It lives for the whole run; each new main scene hands it its own handlers.</summary>
public sealed partial class DunmerePurchaseActions : Component
{
    public PurchasesService? service;
    public PurchasesSettingsAsset? settings;
    public DunmerePurchaseGrants? grants;
    public PurchaseAction?[]? actions;
    public Action? showHalfShutter;
    public Action? hideHalfShutter;

    private readonly StorePackagePurchaseProvider _provider = new();
    private DunmerePurchaseTelemetry _telemetry = null!;

    public static DunmerePurchaseActions? Instance { get; private set; }

    public IPurchasesService? Service => service;

    public PurchaseAction Find(string key) =>
        Array.Find(actions ?? [], action => action?.productId == key)
            ?? throw new InvalidOperationException("No DM grant for purchase: " + key);

    /// <summary>Nothing else ever tries again when the store could not be reached at the start.</summary>
    public void RetryFailedStore()
    {
        if (service is { StoreState: PurchaseStoreState.Failed }) service.Initialize();
    }

    protected override void OnCreated()
    {
        if (Instance is { } survivor)
        {
            survivor.TakeBindingsOf(this);
            service?.Destroy();
            Destroy();
            return;
        }
        if (service is null || settings is null || grants is null)
            throw new InvalidOperationException("DM purchases requires explicit service/settings/grants.");
        ValidateActionMap(settings);
        _telemetry = new DunmerePurchaseTelemetry(DunmereAnalyticsEvents.Service);
        _telemetry.BuyerCounted += RefreshShop;
        Instance = this;
        Scenes.Keep(Object);

        var runtimeSettings = settings.Copy();
        runtimeSettings.ConfigureRuntime(PurchaseProviderKind.StorePackage, settings.verboseLogging);
        service.ConfigureRuntime(runtimeSettings, _provider, _telemetry, null);
        service.PurchaseCompleted += Fulfill;
        service.OwnershipChanged += ApplyOwnership;
        service.StoreStateChanged += RefreshShop;
        _provider.OpenOrdersReported += ReleaseUnorderedGear;
    }

    protected override void OnStart()
    {
        if (Instance == this) StartRoutine(C_StartService());
    }

    protected override void OnDestroyed()
    {
        if (Instance != this) return;
        service!.PurchaseCompleted -= Fulfill;
        service.OwnershipChanged -= ApplyOwnership;
        service.StoreStateChanged -= RefreshShop;
        Instance = null;
    }

    private IEnumerator C_StartService()
    {
        while (DunmereRemoteTuning.instance is not { RemoteConfigReady: true }) yield return null;
        service!.Initialize();
    }

    private void TakeBindingsOf(DunmerePurchaseActions newcomer)
    {
        (grants, actions) = (newcomer.grants, newcomer.actions);
        (showHalfShutter, hideHalfShutter) = (newcomer.showHalfShutter, newcomer.hideHalfShutter);
        // It may be another slot now, and the one that an open order's gear waits in.
        _isFetchDue = true;
    }

    private void ValidateActionMap(PurchasesSettingsAsset catalogue)
    {
        if (actions is null) throw new InvalidOperationException("Purchase action map is missing.");
        var mapped = new HashSet<string>();
        foreach (var action in actions)
            if (action?.grant is null || catalogue.FindProductDefinition(action.productId) is null || !mapped.Add(action.productId))
                throw new InvalidOperationException("Purchase action map is incomplete or duplicated.");
        if (catalogue.products.Find(row => row is not null && !mapped.Contains(row.productId)) is { } unmapped)
            throw new InvalidOperationException("Configured SKU has no DM grant: " + unmapped.productId);
    }

    /// <summary>What a product gives, and what is to be undone when a request for it fails.</summary>
    public sealed record PurchaseAction(string productId, Action? grant, Action? revoke = null)
    {
        /// <summary>Whether it is used up, or owned for good and so granted anew at each start.</summary>
        public PurchaseProductType Type { get; init; }
    }
}
