/*
 * Takes an order from purchase to confirmation and tells the game by events. Purchase opens a
 * sheet, Settle turns the choice into a stored order or a refusal, and Confirm removes the order
 * or marks it confirmed. A deferred order waits until it is completed or lapses. Reach does the
 * reading of the account file and Change the altering, and events about new or changed orders
 * follow only a successful Change.
 */
using System.Text.Json.Nodes;
using vendrel.purchases.storepackage;

namespace Dunmere.StandIns;

/// <summary>The orders. Each is in the account's file before the game hears of it, so none is lost when the game ends.</summary>
public sealed partial class TestStore
{
    /// <summary>
    /// Set while a purchase awaits its choice; a second purchase in that time is refused.
    /// </summary>
    private TestStoreSheet? _sheet;

    public event Action<PendingOrder>? PurchasePending;
    public event Action<DeferredOrder>? PurchaseDeferred;
    public event Action<FailedOrder>? PurchaseFailed;
    /// <summary>
    /// Carries a FailedOrder when the confirmation could not be stored, so a listener must look at
    /// the type.
    /// </summary>
    public event Action<StoreOrder>? PurchaseConfirmed;
    public event Action<StoreOrders>? PurchasesFetched;
    public event Action<string?>? PurchasesFetchFailed;
    public event Action<StoreEntitlement?>? EntitlementChecked;

    /// <summary>None while the store can't be reached.</summary>
    public List<TestOrder>? Orders => Reach(account => account.orders);

    public void Purchase(StoreProduct product) => Later(() =>
    {
        // Read once, so that all the checks below judge the same state. Null means out of reach,
        // which is different from an empty list.
        var orders = Orders;
        if (orders is null || _sheet.Exists()) Refuse(product, StoreFailureReason.PurchasingUnavailable);
        else if (OrderOf(product, orders) is not { } earlier) _sheet = TestStoreSheet.Open(product, choice => Settle(product, choice));
        else if (earlier.state == TestOrderState.Confirmed) Refuse(product, StoreFailureReason.DuplicateTransaction);
        else Refuse(product, StoreFailureReason.ExistingPurchasePending);
    });

    public void Confirm(PendingOrder order) => Later(() =>
    {
        // A product that is no longer among the fetched ones is null in the cart and fails this
        // pattern, so its order is kept as confirmed and not removed.
        var isUsedUp = order.Cart.All(product => product is { Definition.Type: StoreProductType.Consumable });
        // Tells whether the account could be read and written.
        var isTaken = Change(orders =>
        {
            // Once the order is gone, Purchase finds no earlier one and the consumable can be
            // bought again. Other products keep a confirmed order, which makes Purchase answer
            // DuplicateTransaction.
            if (isUsedUp) orders.RemoveAll(known => known.id == order.TransactionId);
            else orders.Find(known => known.id == order.TransactionId)?.state = TestOrderState.Confirmed;
        });
        PurchaseConfirmed?.Invoke(isTaken
            ? new ConfirmedOrder(order.Cart, order.TransactionId, order.Receipt)
            : new FailedOrder(order.Cart, order.TransactionId, StoreFailureReason.PurchasingUnavailable));
    });

    public void FetchPurchases() => Later(() => ReportOrders());

    /// <summary>
    /// The orders are reported by event first; the callback then hears whether the account could be
    /// reached.
    /// </summary>
    public void RestoreTransactions(Action<bool, string?> callback) => Later(() => callback(ReportOrders(), null));

    /// <summary>An order that is paid and not confirmed yet comes with the answer, and again with the fetch that follows.</summary>
    public void CheckEntitlement(StoreProduct product) => Later(() =>
    {
        // A store out of reach counts as one without orders, so the answer is NotEntitled, as it
        // is for a deferred order.
        var order = OrderOf(product, Orders ?? []);
        EntitlementChecked?.Invoke(order?.state switch
        {
            TestOrderState.Confirmed => new(product, Report(order), StoreEntitlementStatus.FullyEntitled),
            TestOrderState.Paid => new(product, Report(order), StoreEntitlementStatus.EntitledButNotFinished),
            _ => new(product, null, StoreEntitlementStatus.NotEntitled),
        });
    });

    /// <summary>The money for all that was to be paid later has come.</summary>
    public void CompleteDeferredOrders()
    {
        // These orders come from a separate reading of the file, so changing one here doesn't
        // change the account. Hence the state is set twice: on this copy, for Announce to report
        // it as paid, and on the stored order found by id.
        foreach (var order in DeferredOrders)
        {
            order.state = TestOrderState.Paid;
            if (Change(orders => orders.Find(known => known.id == order.id)?.state = order.state)) Announce(order);
        }
    }

    /// <summary>It will never come.</summary>
    public void LapseDeferredOrders()
    {
        // The order leaves the account before the failure is told, so the product is free to be
        // bought again by then.
        foreach (var order in DeferredOrders)
            if (Change(orders => orders.RemoveAll(known => known.id == order.id)))
                Later(() => PurchaseFailed?.Invoke(new(CartOf(order), order.id, StoreFailureReason.PaymentDeclined)));
    }

    /// <summary>
    /// Empty when the store is out of reach, which makes completing and lapsing do nothing.
    /// </summary>
    private List<TestOrder> DeferredOrders => Orders?.FindAll(order => order.state == TestOrderState.Deferred) ?? [];

    private void Settle(StoreProduct product, TestStoreChoice choice)
    {
        // Cleared whatever the choice was, so the next purchase isn't refused because of this
        // sheet.
        _sheet = null;
        // The game's ledger knows orders by their ids for ever, on whichever account they were made.
        var order = new TestOrder
        {
            id = $"TEST.{Guid.NewGuid():N}",
            product = BookedId(product),
            state = choice == TestStoreChoice.PayLater ? TestOrderState.Deferred : TestOrderState.Paid,
        };
        // Cancel and Fail never touch the account; the order built above is dropped. For the two
        // paying choices the order is stored first and announced only if that worked.
        if (choice == TestStoreChoice.Cancel) Refuse(product, StoreFailureReason.UserCancelled);
        else if (choice == TestStoreChoice.Fail) Refuse(product, StoreFailureReason.PaymentDeclined);
        else if (Change(orders => orders.Add(order))) Announce(order);
        else Refuse(product, StoreFailureReason.PurchasingUnavailable);
    }

    /// <summary>
    /// The order id is null, since a refused purchase has no order of its own.
    /// </summary>
    private void Refuse(StoreProduct product, StoreFailureReason reason) =>
        Later(() => PurchaseFailed?.Invoke(new([product], null, reason)));

    /// <summary>
    /// Only paid and deferred orders may come here: a confirmed one is neither a PendingOrder nor a
    /// DeferredOrder, and the cast would throw.
    /// </summary>
    private void Announce(TestOrder order) => Later(() =>
    {
        var report = Report(order);
        if (report is PendingOrder paid) PurchasePending?.Invoke(paid);
        else PurchaseDeferred?.Invoke((DeferredOrder)report);
    });

    /// <summary>
    /// An account without orders is a success with three empty lists; only an unreachable one gives
    /// false and the failure event.
    /// </summary>
    private bool ReportOrders()
    {
        var all = Orders?.ConvertAll(Report);
        if (all is null) PurchasesFetchFailed?.Invoke("The test store is out of reach.");
        else PurchasesFetched?.Invoke(new([.. all.OfType<ConfirmedOrder>()], [.. all.OfType<PendingOrder>()],
            [.. all.OfType<DeferredOrder>()]));
        return all is not null;
    }

    /// <summary>
    /// The last case serves deferred orders, which carry no receipt because nothing is paid yet.
    /// </summary>
    private StoreOrder Report(TestOrder order) => order.state switch
    {
        TestOrderState.Paid => new PendingOrder(CartOf(order), order.id, ReceiptOf(order)),
        TestOrderState.Confirmed => new ConfirmedOrder(CartOf(order), order.id, ReceiptOf(order)),
        _ => new DeferredOrder(CartOf(order), order.id),
    };

    /// <summary>
    /// One entry, which is null when no fetched product matches the booked id. Users of the cart
    /// must allow for that.
    /// </summary>
    private StoreProduct?[] CartOf(TestOrder order) =>
        [FetchedProducts.FirstOrDefault(product => BookedId(product) == order.product)];

    /// <summary>
    /// Compares booked ids, so an order is still found after the product's store id has changed.
    /// </summary>
    private static TestOrder? OrderOf(StoreProduct product, List<TestOrder> orders) =>
        orders.Find(order => order.product == BookedId(product));

    /// <summary>The catalogue may sell a product under another id from one day to the next. What was bought stays bought.</summary>
    private static string BookedId(StoreProduct product) =>
        DunmerePurchaseCatalog.FirstStoreId(product.Definition.Id, product.Definition.StoreSpecificId!);

    /// <summary>
    /// JSON text nested in JSON text: a reader parses the receipt, then its Payload, then the json
    /// inside that to reach productId. The id is the product's present store id, or the booked one
    /// if the product isn't among those fetched.
    /// </summary>
    private string ReceiptOf(TestOrder order)
    {
        var purchase = new JsonObject { ["productId"] = CartOf(order)[0]?.Definition.StoreSpecificId ?? order.product };
        var payload = new JsonObject { ["json"] = purchase.ToJsonString(), ["signature"] = "TEST" };
        return new JsonObject { ["Payload"] = payload.ToJsonString() }.ToJsonString();
    }

    /// <summary>
    /// Reads the account, changes its list and writes it back in one go. The account is returned
    /// only as a sign of success, since Reach gives null for any failure it catches.
    /// </summary>
    private bool Change(Action<List<TestOrder>> change) => Reach(account =>
    {
        change(account.orders);
        account.Write(_accountFile);
        return account;
    }) is not null;

    /// <summary>Reads the file anew each time, since another device may share it.</summary>
    private T? Reach<T>(Func<TestStoreAccount, T> use) where T : class
    {
        // The use runs inside the try as well, so a failed write in Change ends as null just like
        // a failed read. Other kinds of exception pass through to the caller.
        try
        {
            // A cut connection gives null without a warning and without touching the file.
            return IsConnected ? use(TestStoreAccount.Read(_accountFile)) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning($"The test store can't use its account: {error.Message}");
            return null;
        }
    }
}
