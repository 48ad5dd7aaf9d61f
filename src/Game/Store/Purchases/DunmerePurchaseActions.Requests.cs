using vendrel.purchases;
using vendrel.purchases.storepackage;
using static Dunmere.DunmerePurchaseCatalog;

namespace Dunmere;

/// <summary>What the player asks of the store: one thing at a time, behind the half shutter.</summary>
public sealed partial class DunmerePurchaseActions
{
    private const string RestoreRequest = "restore";

    private string? _pendingProduct;

    /// <summary>The store can't be reached, so that nothing has a price.</summary>
    public static bool IsStoreGone => Instance?.Service?.StoreState
        is null or PurchaseStoreState.Failed or PurchaseStoreState.Unavailable;

    /// <summary>The store has answered, and sells.</summary>
    public static bool HasPrices => Instance?.Service?.StoreState is PurchaseStoreState.Ready;

    public bool IsBusy => _pendingProduct is not null;

    /// <summary>No request is under way, the store sells the product now, and no earlier order of it stands in the way.</summary>
    public bool CanRequest(string key) => !IsBusy && !IsAwaited(key) && CanPurchase(service, key);

    /// <summary>It was ordered, and the money is still to come.</summary>
    public bool IsToBePaid(string key) => _provider.HasDeferredOrder(key);

    public bool RequestPurchase(string key)
    {
        if (!CanRequest(key)) return false;
        Find(key);
        Begin(key);
        DunmerePurchaseLedger.BeginRequest(key, Logic.progressSlot);
        StabilityDiagnostics.SetStoreOperation("purchase_requested", "product=" + key);
        try
        {
            service!.Purchase(key, result =>
            {
                if (result is { Status: PurchaseStatus.Pending } && !string.IsNullOrWhiteSpace(result.TransactionId))
                    DunmerePurchaseLedger.TakeBuyer(DunmerePurchaseLedger.Key(result.Provider, key, result.TransactionId), key);
                Finish(key, result?.Status ?? PurchaseStatus.Failed);
                Explain(key, result);
                _isCopyDue |= result is { Status: PurchaseStatus.Pending };
            });
        }
        catch
        {
            Finish(key, PurchaseStatus.Pending);
            throw;
        }
        return true;
    }

    public void RequestRestore(Action<bool>? answered = null)
    {
        if (IsBusy || service is not { IsInitialized: true })
        {
            answered?.Invoke(false);
            return;
        }
        Begin(RestoreRequest);
        try
        {
            service.Restore(succeeded =>
            {
                End(RestoreRequest);
                answered?.Invoke(succeeded);
            });
        }
        catch
        {
            End(RestoreRequest);
            throw;
        }
    }

    /// <summary>Says why a piece of gear can't be bought now. What is awaited may be another piece, sold under the same name.</summary>
    public void ExplainRefusal(string key) => Excuse.Say(IsAwaited(key) ? "shop_gear_waits" : "shop_no_store");

    /// <summary>The player himself may have called it off.</summary>
    private void Explain(string key, PurchaseResult? result)
    {
        if (result is { Status: PurchaseStatus.Succeeded or PurchaseStatus.Restored or PurchaseStatus.Cancelled }
            or { Message: nameof(StoreFailureReason.UserCancelled) }) return;
        Excuse.Say(IsToBePaid(key) ? "order_waits" : "purchase_failed");
    }

    /// <summary>
    /// A product is paid and not yet granted, or it is gear that is to be paid later: the store would refuse a second order,
    /// and with that refusal the game would let go of the piece that the first one pays for.
    /// </summary>
    private bool IsAwaited(string key) => _provider.HasUndeliveredOrder(key) || IsGear(key) && IsToBePaid(key);

    private void Finish(string key, PurchaseStatus status)
    {
        try
        {
            if (status is PurchaseStatus.Succeeded or PurchaseStatus.Restored or PurchaseStatus.Pending) return;
            Find(key).revoke?.Invoke();
            if (IsGear(key)) DunmerePurchaseGrants.CancelGearOfferPurchase(key);
        }
        finally
        {
            End(key);
            RefreshShop();
        }
    }

    private void Begin(string request)
    {
        _pendingProduct = request;
        showHalfShutter?.Invoke();
    }

    /// <summary>The answer to a request that was given up may come while the shutter stands for another.</summary>
    private void End(string request)
    {
        if (_pendingProduct != request) return;
        _pendingProduct = null;
        DunmerePurchaseLedger.EndRequest(request);
        hideHalfShutter?.Invoke();
    }

    private static void RefreshShop(PurchaseStoreState _) => RefreshShop();

    private static void RefreshShop() => Payout.RefreshPrices();
}
