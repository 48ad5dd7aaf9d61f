/*
 * Keeps the callbacks of waiting purchases by product id and runs purchases and restores once
 * initialization has ended. A purchase that reaches the store stays in the dictionary until an
 * order event calls CompletePending with its result; one that can't start is completed here with a
 * refusal. Restores keep no entry and answer through their own callback.
 */
namespace vendrel.purchases.storepackage;

/// <summary>Purchases and restores that somebody waits for.</summary>
public sealed partial class StorePackagePurchaseProvider
{
    /// <summary>
    /// The key alone means that a purchase waits; its callback may be null.
    /// </summary>
    private readonly Dictionary<string, Action<PurchaseResult?>?> _pendingCallbacksByProductId = [];

    /// <summary>One purchase of a product waits at a time. Its callback is dropped when the provider is disposed first.</summary>
    public override void Purchase(string productId, Action<PurchaseResult?>? callback)
    {
        // The id is resolved before it is added, so the game's id and the store's id for one
        // product share a single entry.
        if (!string.IsNullOrWhiteSpace(productId) && _pendingCallbacksByProductId.TryAdd(productId = ResolveProductId(productId), callback))
            _ = PurchaseAsync(productId);
        else
            callback?.Invoke(Refusal(PurchaseStatus.Failed, productId, "A purchase for this product is already in progress."));
    }

    public override void Restore(Action<bool>? callback) => _ = RestoreAsync(callback);

    private async Task PurchaseAsync(string id)
    {
        // Starting initialization may raise the generation, so the number is read afterwards; read
        // before, it would make this purchase look outdated at once.
        var ready = StartInitializationIfNeeded();
        var generation = _lifecycleGeneration;
        try
        {
            await ready;
            if (!IsCurrentGeneration(generation)) return;
            if (_productsById.TryGetValue(id, out var known) && known.IsAvailable && ResolveStoreProduct(known) is { } product)
                _purchaseService!.Purchase(product);
            else
                CompletePending(id, Refusal(PurchaseStatus.NotAvailable, id, "Product is not available."));
        }
        catch (Exception error)
        {
            // Also reached when initialization failed, since awaiting its task throws the error
            // again. The refusal frees the product for another try.
            if (IsCurrentGeneration(generation)) CompletePending(id, Refusal(PurchaseStatus.Failed, id, FormatException(error)));
        }
    }

    private async Task RestoreAsync(Action<bool>? callback)
    {
        var ready = StartInitializationIfNeeded();
        var generation = _lifecycleGeneration;
        try
        {
            await ready;
            if (!IsCurrentGeneration(generation)) return;
            // The store reports its orders for it, too.
            _questions++;
            _purchaseService?.RestoreTransactions((succeeded, _) => Answer(succeeded));
        }
        catch (Exception error)
        {
            if (IsCurrentGeneration(generation)) Warn("restore failed: " + FormatException(error));
            Answer(false);
        }

        // Stays silent once a disposal or a new initialization has raised the generation.
        void Answer(bool succeeded)
        {
            if (IsCurrentGeneration(generation)) callback?.Invoke(succeeded);
        }
    }

    /// <summary>
    /// False when no purchase of the product waits. One whose callback throws goes on waiting, for the order's next delivery.
    /// </summary>
    private bool CompletePending(string productId, PurchaseResult result)
    {
        productId = ResolveProductId(productId);
        if (!_pendingCallbacksByProductId.TryGetValue(productId, out var callback)) return false;
        callback?.Invoke(result);
        // Removed after the callback, so a purchase of the same product started inside the
        // callback is refused.
        _pendingCallbacksByProductId.Remove(productId);
        return true;
    }

    private static PurchaseResult Refusal(PurchaseStatus status, string productId, string message) =>
        new(status, productId, provider: Name, message: message);
}
