/*
 * Tests the purchase provider and its service directly over the test store, with no shop or game
 * around them. The constructor installs the store and starts the service with three products. Each
 * test then waits until the service is ready, asks for products, answers the sheet and compares
 * the list Seen, to which callbacks and event handlers add their results in the order they arrive.
 * Disposing the provider and starting it again stands for a game that was closed in the middle of
 * a purchase.
 */
using vendrel.purchases;
using vendrel.purchases.storepackage;

namespace Dunmere.Tests;

/// <summary>The provider over the test store, without the game.</summary>
public sealed class StoreProviderTests : GameTest
{
    private readonly StorePackagePurchaseProvider _provider = new();
    private readonly PurchasesService _service = new();

    /// <summary>
    /// The order matters: the store must be installed before the service connects to it, and the
    /// products must be configured before Initialize runs. "dragon" is configured although the
    /// store does not sell it.
    /// </summary>
    public StoreProviderTests()
    {
        new StoreStandIn().Install();
        Open(new SceneObject("Purchases") { Components = { _service } });
        _service.ConfigureRuntime(new() { products = [Row("coins1"), Row("coins2"), Row("dragon")] }, _provider, null, null);
        GameLoop.RunOnFrame(_service.Initialize);

        static PurchaseProductDefinition Row(string id) =>
            new() { productId = id, storeProductId = DunmerePurchaseCatalog.StorePrefix + id };
    }

    [Fact]
    public void A_product_that_the_store_does_not_know_leaves_the_others_on_sale()
    {
        Until(() => _service.IsReady);
        Assert.EndsWith("; unavailable products: dragon", Assert.Single(Lines).Message);
        Assert.Equal(["$1.99", "—"], new[] { "coins1", "dragon" }.Select(key => DunmerePurchaseCatalog.DisplayPrice(_service, key)));
        Ask("dragon");
        // The refusal comes at once, with no sheet to answer.
        Assert.Equal(["dragon NotAvailable Product is not available."], Seen);
    }

    [Fact]
    public void One_purchase_of_a_product_waits_and_a_deferred_one_makes_way()
    {
        Until(() => _service.IsReady);
        // Asked by the store's id here and by the product's own below. Both mean the same product,
        // and results name it coins1.
        Ask(DunmerePurchaseCatalog.StorePrefix + "coins1");
        Ask("coins1");
        Choose(TestStoreChoice.PayLater);
        Ask("coins1");
        // The first line is the refusal of the second request, since the first one has no result
        // until its sheet is answered. The third request gets past the check for a running
        // purchase and fails because the deferred order exists.
        Assert.Equal(
        [
            "coins1 Failed A purchase for this product is already in progress.",
            "coins1 Pending Purchase deferred.",
            "coins1 Failed ExistingPurchasePending",
        ], Seen);
        Assert.True(_provider.HasDeferredOrder("coins1"));
    }

    [Fact]
    public void An_order_that_nobody_takes_stays_open_for_the_next_life()
    {
        Until(() => _service.IsReady);
        Ask("coins2");
        // Gone before the payment is answered, so nobody hears that the order was paid.
        _provider.Dispose();
        Choose(TestStoreChoice.Buy);
        StartAgain();
        // Nobody listens for completed purchases yet, so the order must be held back rather than
        // confirmed to the store.
        Assert.True(Seen.Count == 0 && _provider.HasUndeliveredOrder("coins2"));

        _service.PurchaseCompleted += completed => Seen.Add(completed.Product.ProductId);
        // Fetched twice in a row to show that one order is handed over once. Taking it also
        // confirms it, which removes it from the store.
        _provider.FetchOrders();
        _provider.FetchOrders();
        Frames(3);
        Assert.Equal(["coins2"], Seen);
        Assert.Empty(StoreStandIn.Store!.Orders!);
    }

    [Fact]
    public void An_open_order_that_comes_with_an_entitlement_is_granted_and_confirmed()
    {
        _service.config!.products.Add(new()
        {
            productId = "noads", storeProductId = DunmerePurchaseCatalog.StorePrefix + "disableads",
            productType = PurchaseProductType.NonConsumable,
        });
        // The product was added after the constructor had configured the service, so it takes
        // another start to be known.
        StartAgain();
        Ask("noads");
        _provider.Dispose();
        Choose(TestStoreChoice.Buy);
        _service.OwnershipChanged += change => Seen.Add($"{change.Product.ProductId} {change.Source}");
        StartAgain();
        // The order and the entitlement both speak for noads after the restart, but ownership is
        // reported once. The order must still be confirmed and not left open.
        Assert.Equal(["noads StorePackageEntitlement"], Seen);
        Assert.Equal(TestOrderState.Confirmed, Assert.Single(StoreStandIn.Store!.Orders!).state);
    }

    [Fact]
    public void An_answer_that_is_older_than_an_order_does_not_close_it()
    {
        // Has to be in place before the service is ready, so that the provider listens to it and
        // not to the store itself.
        var line = new SlowLine(StoreStandIn.Store!);
        StorePackageSdk.Purchases = line;
        Until(() => _service.IsReady);
        _provider.FetchOrders();
        Frames(2);
        Ask("coins1");
        Choose(TestStoreChoice.PayLater);
        // Delivers answers given before coins1 was ordered. They do not list it, and taking that
        // as proof that it lapsed would drop a live order.
        line.Answer();
        Assert.True(_provider.HasDeferredOrder("coins1"));

        StoreStandIn.Store!.LapseDeferredOrders();
        _provider.FetchOrders();
        Frames(2);
        // This answer was asked for after the order, so its absence now does mean that it is gone.
        line.Answer();
        Assert.False(_provider.HasDeferredOrder("coins1"));
    }

    /// <summary>
    /// Uses the same service, configuration and provider again, also after Dispose. The frames let
    /// the connection and the first orders come through.
    /// </summary>
    private void StartAgain()
    {
        _service.ConfigureRuntime(_service.config, _provider, null, null);
        GameLoop.RunOnFrame(_service.Initialize);
        Frames(8);
    }

    /// <summary>
    /// The result may arrive much later, for instance when Choose answers the sheet, and is added
    /// to Seen then.
    /// </summary>
    private void Ask(string product)
    {
        _provider.Purchase(product, result => Seen.Add($"{result!.ProductId} {result.Status} {result.Message}"));
        Frames(3);
    }

    /// <summary>
    /// Needs an open sheet and throws if there is none, so Ask comes first.
    /// </summary>
    private static void Choose(TestStoreChoice choice)
    {
        Scenes.Find<TestStoreSheet>()!.Answer(choice);
        Frames(3);
    }

    /// <summary>The store answers at once, and the game hears of its orders later.</summary>
    private sealed class SlowLine : IStorePurchaseService
    {
        private readonly TestStore _store;
        private readonly Queue<StoreOrders> _onTheWay = [];

        public SlowLine(TestStore store)
        {
            _store = store;
            // Keeps the store's answers in the order they were given until Answer passes them on.
            store.PurchasesFetched += _onTheWay.Enqueue;
        }

        public event Action<StoreOrders>? PurchasesFetched;

        /// <summary>
        /// Deferred orders skip the queue, which is how an order can overtake an older answer.
        /// </summary>
        public event Action<DeferredOrder>? PurchaseDeferred
        {
            add => _store.PurchaseDeferred += value;
            remove => _store.PurchaseDeferred -= value;
        }

        /// <summary>
        /// These events are accepted and dropped. A test over this line therefore hears nothing of
        /// paid, failed or confirmed orders.
        /// </summary>
        public event Action<PendingOrder>? PurchasePending { add { } remove { } }
        public event Action<FailedOrder>? PurchaseFailed { add { } remove { } }
        public event Action<StoreOrder>? PurchaseConfirmed { add { } remove { } }
        public event Action<string?>? PurchasesFetchFailed { add { } remove { } }
        public event Action<StoreEntitlement?>? EntitlementChecked { add { } remove { } }

        /// <summary>
        /// Hands over everything that has queued up, oldest first, and does nothing if the queue is
        /// empty.
        /// </summary>
        public void Answer()
        {
            while (_onTheWay.TryDequeue(out var orders)) PurchasesFetched?.Invoke(orders);
        }

        public void Purchase(StoreProduct product) => _store.Purchase(product);
        public void Confirm(PendingOrder order) => _store.Confirm(order);
        public void FetchPurchases() => _store.FetchPurchases();
        public void CheckEntitlement(StoreProduct product) => _store.CheckEntitlement(product);
        public void RestoreTransactions(Action<bool, string?> callback) => _store.RestoreTransactions(callback);
    }
}
