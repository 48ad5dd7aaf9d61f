namespace vendrel.purchases.storepackage;

/// <summary>What the store reports. A paid order is confirmed only when all of it has reached the game; else it comes again.</summary>
public sealed partial class StorePackagePurchaseProvider
{
    private const string RestoreSource = "StorePackageRestore";
    private const string EntitlementSource = "StorePackageEntitlement";

    private static readonly OrderWords PurchaseWords = new("pending purchase", "pending purchase");
    private static readonly OrderWords EntitlementWords = new("entitlement order", "entitlement");

    private readonly HashSet<string> _processedTransactionIds = [];
    private readonly HashSet<string> _processingTransactionIds = [];

    /// <summary>Each with the number of questions that the store had been asked by then: their answers don't know the order yet.</summary>
    private readonly List<(StoreOrder Order, int Questions)> _openOrders = [];

    private int _questions, _answers;

    /// <summary>The store has said which orders are open, or that one of them will never be paid.</summary>
    public event Action? OpenOrdersReported;

    /// <summary>The store has been heard on the orders of earlier runs.</summary>
    public bool KnowsOpenOrders { get; private set; }

    /// <summary>The product was ordered, to be paid later.</summary>
    public bool HasDeferredOrder(string productId) => HasOpenOrder<DeferredOrder>(productId);

    /// <summary>The product is paid, and the game could not take it yet.</summary>
    public bool HasUndeliveredOrder(string productId) => HasOpenOrder<PendingOrder>(productId);

    /// <summary>Has the store deliver its open orders again.</summary>
    public void FetchOrders()
    {
        if (_purchaseService is null) return;
        _questions++;
        _purchaseService.FetchPurchases();
    }

    private void OnPurchasesFetched(StoreOrders orders)
    {
        CountAnswer();
        _openOrders.RemoveAll(open => open.Questions < _answers);
        foreach (var order in orders.Deferred) Open(order);
        foreach (var product in orders.Confirmed.SelectMany(order => order.Cart).Where(IsLasting))
            GrantEntitlement(GetProductId(product), RestoreSource);
        foreach (var order in orders.Pending) OnPurchasePending(order);
        KnowsOpenOrders = true;
        OpenOrdersReported?.Invoke();
    }

    private void OnPurchasesFetchFailed(string? message)
    {
        CountAnswer();
        Warn("purchases fetch failed: " + message);
    }

    /// <summary>Answers come in the order of the questions. The store may also report by itself.</summary>
    private void CountAnswer() => _answers = Math.Min(_answers + 1, _questions);

    private void OnPurchasePending(PendingOrder order) => Process(order, PurchaseWords, () =>
    {
        if (order.Cart.Count == 0 || !order.Cart.All(product => _productsById.ContainsKey(GetProductId(product))))
        {
            Warn("order contains unconfigured products; leaving the entire order pending.");
            return false;
        }
        var allHandled = true;
        foreach (var product in order.Cart) allHandled &= HandOn(product!, order, RestoreSource);
        return allHandled;
    });

    /// <summary>What lasts is also recorded as owned, so that it reaches the game even when nobody there takes orders.</summary>
    private bool HandOn(StoreProduct product, PendingOrder order, string source, string message = "")
    {
        var id = GetProductId(product);
        var result = BuildResult(PurchaseStatus.Succeeded, product, order, message);
        if (CompletePending(id, result)) return true;
        var isTaken = _context?.TryPublishRecoveredPurchase(result) is true;
        if (IsLasting(product)) GrantEntitlement(id, source);
        if (isTaken || IsLasting(product)) return true;
        Warn("consumable pending purchase has no game fulfillment handler; leaving it pending: " + id);
        return false;
    }

    private void OnCheckEntitlement(StoreEntitlement? answer)
    {
        if (answer?.Product is not { } product || !IsLasting(product)) return;
        var id = GetProductId(product);
        if (answer.Status is not (StoreEntitlementStatus.EntitledButNotFinished or StoreEntitlementStatus.FullyEntitled))
            Tell($"entitlement check {id}: {answer.Status}");
        else if (answer.Order is not PendingOrder order)
            GrantEntitlement(id, EntitlementSource);
        else
            Process(order, EntitlementWords, () => HandOn(product, order, EntitlementSource, "Entitlement check pending order."));
    }

    /// <param name="handOn">Gives the order to the game and says whether all of it was taken.</param>
    private void Process(PendingOrder order, OrderWords words, Func<bool> handOn)
    {
        // An order without an id can't be told from another, so it is handled anew each time.
        var id = string.IsNullOrWhiteSpace(order.TransactionId) ? null : order.TransactionId;
        if (id is not null && _processedTransactionIds.Contains(id))
        {
            Warn($"duplicate {words.Order} ignored: {Redact(id)}");
            _purchaseService?.Confirm(order);
            return;
        }
        if (id is not null && !_processingTransactionIds.Add(id))
        {
            Tell($"{words.Order} is already being processed: {Redact(id)}");
            return;
        }
        Close(order);
        var isTaken = false;
        try
        {
            isTaken = handOn();
            if (!isTaken) return;
            if (id is not null) _processedTransactionIds.Add(id);
            _purchaseService?.Confirm(order);
        }
        catch (Exception error)
        {
            Warn($"{words.Completion} completion failed; leaving it pending: {FormatException(error)}");
        }
        finally
        {
            if (!isTaken) Open(order);
            if (id is not null) _processingTransactionIds.Remove(id);
        }
    }

    private void OnPurchaseDeferred(DeferredOrder order)
    {
        Open(order);
        EndWaitingPurchases(order, PurchaseStatus.Pending, "Purchase deferred.");
    }

    /// <summary>The player's own cancelling is a failure like any other; the message tells which.</summary>
    private void OnPurchaseFailed(FailedOrder order)
    {
        var hasLapsed = Close(order);
        EndWaitingPurchases(order, PurchaseStatus.Failed, order.Reason.ToString());
        if (hasLapsed) OpenOrdersReported?.Invoke();
    }

    private void OnPurchaseConfirmed(StoreOrder order)
    {
        if (order is FailedOrder failed) Warn($"confirmation failed: {failed.Reason}; transaction: {Redact(order.TransactionId)}");
        else Tell("purchase confirmed: " + Redact(order.TransactionId));
    }

    private void EndWaitingPurchases(StoreOrder order, PurchaseStatus status, string message)
    {
        foreach (var product in order.Cart.OfType<StoreProduct>())
            CompletePending(GetProductId(product), BuildResult(status, product, order, message));
    }

    private void GrantEntitlement(string productId, string source) =>
        _context?.PurchasesService.SetEntitlement(productId, true, productId, source);

    /// <summary>The transaction ids of all that is paid and not delivered, or to be paid later.</summary>
    public IEnumerable<string?> OpenOrdersOf(string productId) =>
        _openOrders.Where(open => open.Order.Cart.Select(GetProductId).Contains(productId)).Select(open => open.Order.TransactionId);

    private bool HasOpenOrder<T>(string productId) where T : StoreOrder
    {
        foreach (var (order, _) in _openOrders)
            if (order is T && order.Cart.Select(GetProductId).Contains(productId)) return true;
        return false;
    }

    private void Open(StoreOrder order)
    {
        Close(order);
        _openOrders.Add((order, _questions));
    }

    /// <summary>Takes an order off the open ones, in whichever form it stood there.</summary>
    private bool Close(StoreOrder order) =>
        _openOrders.RemoveAll(open =>
            ReferenceEquals(open.Order, order) || open.Order.TransactionId is { } id && id == order.TransactionId) > 0;

    private void ForgetOrders()
    {
        _processedTransactionIds.Clear();
        _processingTransactionIds.Clear();
        _openOrders.Clear();
        (_questions, _answers) = (0, 0);
        KnowsOpenOrders = false;
    }

    private static PurchaseResult BuildResult(PurchaseStatus status, StoreProduct product, StoreOrder order, string message) => new(
        status, GetProductId(product), order.TransactionId, product.Metadata.IsoCurrencyCode, order.Receipt, Name, message,
        (double)product.Metadata.Price, new Dictionary<string, object>
        {
            [StoreProductIdKey] = product.Definition.StoreSpecificId ?? "",
            ["localized_price"] = product.Metadata.PriceText ?? "",
            ["localized_title"] = product.Metadata.Title ?? "",
            ["localized_description"] = product.Metadata.Description ?? "",
        });

    /// <summary>Enough of a transaction id to find it again, and too little to use it.</summary>
    private static string Redact(string? id) => id switch
    {
        null or "" => "<empty>",
        { Length: < 9 } => "<redacted>",
        _ => $"{id[..4]}...{id[^4..]}",
    };

    /// <summary>How the log calls an order, by the way on which it came.</summary>
    private sealed record OrderWords(string Order, string Completion);
}
