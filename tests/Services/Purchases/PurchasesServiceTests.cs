/*
 * Checks the purchases service from a request to its answer, and what happens when a provider is
 * missing or fails. The test class is both the analytics sink and the entitlement sink, and it
 * writes what it is told into Seen next to the callbacks' answers, so one list shows the order of
 * all of them. The constructor configures the service but doesn't start it: tests can still change
 * the settings, and the first purchase or Initialize starts it.
 */
using vendrel.core;
using vendrel.purchases;
using vendrel.purchases.storepackage;

namespace vendrel.Tests;

public sealed class PurchasesServiceTests : EngineTest, IPurchaseAnalyticsSink, IEntitlementSink
{
    private readonly PurchasesService _service = new();

    /// <summary>
    /// The null row and the one with a blank id are skipped, so two products remain. The others
    /// have several names between them, by which a purchase may ask for them.
    /// </summary>
    private readonly PurchasesSettingsAsset _settings = new()
    {
        products =
        [
            null,
            new() { productId = " " },
            new()
            {
                productId = "gems", storeProductId = "shop.gems", iosStoreProductIdOverride = "other.gems", price = 2, currency = "EUR",
            },
            new()
            {
                productId = "crown", productType = PurchaseProductType.NonConsumable,
                usePlatformStoreProductIds = true, androidStoreProductIdOverride = "phone.crown",
            },
        ],
    };

    public PurchasesServiceTests()
    {
        Open(new SceneObject("Purchases") { Components = { _service } });
        // No provider is given here, so the kind set in the settings decides at the start which
        // one serves.
        _service.ConfigureRuntime(_settings, null, this, this);
    }

    void IPurchaseAnalyticsSink.TrackPurchaseEvent(PurchaseAnalyticsEvent fact) => Seen.Add($"{fact.Name} {fact.ProductId}".Trim());

    void IEntitlementSink.OnEntitlementChanged(PurchaseEntitlementChangedEvent change) => Seen.Add($"entitled {change.Active}");

    [Theory]
    [InlineData("shop.gems", "gems"), InlineData("other.gems", "gems"), InlineData("phone.crown", "crown")]
    public void A_purchase_goes_by_any_name_and_reaches_the_game_before_the_statistics(string name, string product)
    {
        _service.PurchaseCompleted += completed => Seen.Add("granted " + completed.Product.ProductId);
        _service.Purchase(name, result => Seen.Add($"answer {result!.Status}"));
        // The game grants the product before the success is reported, and the caller's callback
        // comes last. The first two entries show that Purchase starts the service by itself.
        Assert.Equal(
            ["InitializeStarted", "InitializeCompleted", "PurchaseRequested " + product, "granted " + product,
                "PurchaseSucceeded " + product,
                "answer Succeeded"], Seen);
        // The crown sets neither price nor currency and is listed as "0 USD".
        Assert.Equal(["2 EUR", "0 USD"], _service.Products.Select(listed => listed.DisplayPrice));
    }

    [Theory]
    [InlineData(PurchaseProviderKind.LocalFake, PurchaseStoreState.Ready, "RestoreCompleted")]
    [InlineData(PurchaseProviderKind.Custom, PurchaseStoreState.Unavailable, "RestoreFailed")]
    public void What_is_not_sold_is_answered_all_the_same(PurchaseProviderKind kind, PurchaseStoreState state, string restore)
    {
        _settings.provider = kind;
        // Product ids are matched with their case, so "GEMS" is not found even where the store is
        // ready. The caller gets an answer nevertheless.
        _service.Purchase("GEMS", result => Seen.Add($"answer {result!.Status}"));
        _service.Restore();
        // The first three entries precede the failure and are left out.
        Assert.Equal(["PurchaseFailed GEMS", "answer NotAvailable", "RestoreRequested", restore], Seen[3..]);
        Assert.Equal(state, _service.StoreState);
    }

    [Fact]
    public void The_registered_provider_serves_its_kind()
    {
        StorePackagePurchaseProviderRegistration.Register();
        _settings.provider = PurchaseProviderKind.StorePackage;
        _service.Initialize();
        // The products come from the settings and are listed while the store is still starting.
        Assert.Equal((PurchaseStoreState.Initializing, 2), (_service.StoreState, _service.Products.Count));
    }

    [Fact]
    public void A_provider_that_fails_to_start_is_disposed_and_started_again()
    {
        // Both sinks are null so that nothing but the provider and the callback writes to Seen.
        // Moody counts its entries, and an earlier one would keep the first start from failing.
        _service.ConfigureRuntime(_settings, new Moody(Seen), null, null);
        Assert.Throws<IOException>(_service.Initialize);
        Assert.Equal((VendrelServiceState.Failed, PurchaseStoreState.Failed), (_service.State, _service.StoreState));
        _service.Purchase("gems", result => Seen.Add($"answer {result is null}"));
        _service.Initialize();
        // The failed provider is disposed before it is started again. The purchase and the
        // Initialize after it lead to just one more start between them, and the provider's null
        // result is passed to the caller as it is.
        Assert.Equal(["start", "dispose", "start", "answer True"], Seen);
        Assert.True(_service.IsReady);
    }

    [Fact]
    public void Ownership_is_told_when_it_changes_and_a_stray_purchase_only_to_a_listener()
    {
        _service.OwnershipChanged += change => Seen.Add($"owned {change.Owned}");
        // Only two of the four calls change anything: the crown isn't owned at first, so the first
        // false is no news, and neither is the second true.
        foreach (var isActive in new[] { false, true, true, false }) _service.SetEntitlement("crown", isActive, "crown", "test");
        // Nobody listens to PurchaseCompleted here, so the recovered purchase is refused and
        // leaves no trace in Seen.
        Assert.False(_service.TryPublishRecoveredPurchase(new(PurchaseStatus.Succeeded, "gems")));
        Assert.Equal(
            ["entitled True", "owned True", "EntitlementGranted crown", "entitled False", "owned False", "EntitlementRevoked crown"], Seen);
    }

    /// <summary>Fails at its first start, and answers purchases with nothing.</summary>
    private sealed class Moody(List<string> seen) : IPurchaseProvider
    {
        public bool IsEnabled => true;

        public void Initialize(PurchasesProviderContext context)
        {
            seen.Add("start");
            // The entry was just added, so a count of 1 means the very first start. By the second
            // one "dispose" stands in the list too, and the count is 3.
            if (seen.Count == 1) throw new IOException();
        }

        /// <summary>
        /// A provider may have no list of products, and the service still has to become ready.
        /// </summary>
        public IReadOnlyList<PurchaseProduct>? GetProducts() => null;
        public void Purchase(string productId, Action<PurchaseResult?>? callback) => callback?.Invoke(null);
        public void Restore(Action<bool>? callback) { }
        public void Dispose() => seen.Add("dispose");
    }
}
