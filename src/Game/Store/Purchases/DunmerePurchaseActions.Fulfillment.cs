using vendrel.purchases;

namespace Dunmere;

/// <summary>
/// What is paid is granted exactly once. The ledger keeps an order from being granted twice; an error from here keeps it open
/// with the store, which brings it again.
/// </summary>
public sealed partial class DunmerePurchaseActions
{
    private readonly Queue<string> _ownedProducts = [];
    private readonly HashSet<string> _askedFor = [];
    private bool _isFetchDue, _isFetchDueAfterBattle;

    /// <summary>Another device may hear of what was bought or ordered here, and only the cloud copy says whose it is.</summary>
    private bool _isCopyDue;

    /// <summary>What is granted while other progress is on its way in would be overwritten by it.</summary>
    private bool CanGrant => grants.Exists() && DataManager.instance is not null && !ResetGuard.IsResetting
        && SocialManager.instance is not { MayBringProgress: true };

    public static void ForwardNoAds()
    {
        DunmereAdActions.Instance.Alive()?.Service.SetNoAdsEntitlement(Logic.Ads);
        StoreCard.RefreshCards();
    }

    protected override void OnFrame()
    {
        GrantOwnedProducts();
        TellOtherDevices();
        if (_isFetchDueAfterBattle && !Universe.instance.Exists()) (_isFetchDue, _isFetchDueAfterBattle) = (true, false);
        if (!_isFetchDue || !CanGrant || Prefs.Store.IsFailing || service is not { IsReady: true }) return;
        _isFetchDue = false;
        _provider.FetchOrders();
    }

    /// <summary>
    /// Not during a battle: newer progress that comes with it would end the fight for which the player has just paid. Nor before he is
    /// signed in, when the cloud takes nothing.
    /// </summary>
    private void TellOtherDevices()
    {
        if (!_isCopyDue || !CanGrant || Universe.instance.Exists()) return;
        _isCopyDue = false;
        SocialManager.instance?.SaveGame();
    }

    /// <summary>
    /// It was made on another device, perhaps since this one has looked there. The grant waits for the answer, and the question for the
    /// end of a battle: newer progress that comes with the answer would end it.
    /// </summary>
    private void AskWhoseOrderItIs(string key)
    {
        if (_askedFor.Contains(key)) return;
        if (Universe.instance.Exists())
        {
            _isFetchDueAfterBattle = true;
            throw new InvalidOperationException("Whose order it is can't be asked during a battle; the purchase waits for its end.");
        }
        _askedFor.Add(key);
        if (SocialManager.instance is { IsSignedIn: true } social) social.LoadGame();
    }

    private void Fulfill(PurchaseCompletedEvent completed)
    {
        var (product, result) = (completed.Product, completed.Result);
        if (result.Status == PurchaseStatus.Restored && product.ProductType == PurchaseProductType.Consumable) return;
        try
        {
            // The ledger can't know an order without an id. What lasts does without the ledger, and is not counted.
            if (product.ProductType != PurchaseProductType.Consumable && string.IsNullOrWhiteSpace(result.TransactionId))
            {
                ApplyOwnership(new(product, owned: true, result.Provider));
                return;
            }
            var key = DunmerePurchaseLedger.Key(result.Provider, product.ProductId, result.TransactionId);
            if (!DunmerePurchaseLedger.IsGranted(key))
            {
                DunmerePurchaseLedger.TakeBuyer(key, product.ProductId);
                if (DunmerePurchaseLedger.BuyerOf(key) is null) AskWhoseOrderItIs(key);
                Grant(Find(product.ProductId), key);
                DunmerePurchaseLedger.MarkUncounted(key);
            }
            DunmerePurchaseLedger.Commit(key);
            ForwardNoAds();
            _telemetry.PrepareCompleted(completed, DunmerePurchaseLedger.TakeUncounted(key));
            // What is used up is granted and forgotten here. Of what lasts, the store tells each device.
            _isCopyDue |= product.ProductType != PurchaseProductType.Consumable;
        }
        catch
        {
            // The order stays open, but the player is not kept waiting for it. On a full disk, it can be closed when there is room again.
            _isFetchDue |= Prefs.Store.IsFailing;
            Finish(product.ProductId, PurchaseStatus.Pending);
            throw;
        }
    }

    private void Grant(PurchaseAction action, string key)
    {
        if (!CanGrant)
        {
            _isFetchDue = true;
            throw new InvalidOperationException("The player's progress is being loaded; the purchase waits for it.");
        }
        grants!.PrepareReceipt(key);
        try
        {
            action.grant!();
        }
        catch (Exception error) when (DunmerePurchaseLedger.IsGranted(key))
        {
            Log.Warning("Purchase UI failed after durable fulfillment: " + error.GetType().Name);
        }
        finally
        {
            grants.PrepareReceipt("");
        }
    }

    /// <summary>The store reports what is owned once in each run. A refund takes nothing away.</summary>
    private void ApplyOwnership(PurchaseOwnershipChangedEvent change)
    {
        if (!change.Owned || change.Product.ProductType == PurchaseProductType.Consumable) return;
        _ownedProducts.Enqueue(change.Product.ProductId);
        GrantOwnedProducts();
    }

    private void GrantOwnedProducts()
    {
        while (_ownedProducts.Count > 0 && CanGrant)
        {
            Find(_ownedProducts.Dequeue()).grant!();
            Prefs.Save();
            ForwardNoAds();
        }
    }

    private bool IsAwaitedHere(string key) => _provider.OpenOrdersOf(key).Any(order => string.IsNullOrWhiteSpace(order)
        || DunmerePurchaseLedger.BuyerOf(KeyOf(key, order)) is not { } buyer || buyer == Logic.progressSlot);

    private static string KeyOf(string product, string order) =>
        DunmerePurchaseLedger.Key(nameof(PurchaseProviderKind.StorePackage), product, order);

    /// <summary>The game may have ended at the payment. If the store knows of no order by now, the next one is another.</summary>
    private void EndForgottenRequest(string product)
    {
        foreach (var order in _provider.OpenOrdersOf(product))
            if (!string.IsNullOrWhiteSpace(order)) DunmerePurchaseLedger.TakeBuyer(KeyOf(product, order), product);
        DunmerePurchaseLedger.EndRequest(product);
    }

    /// <summary>
    /// Gear that is held for an order which the store doesn't know would stay so for ever: the game ended before it was paid, or it was
    /// never paid, and another hero has ordered the same product since.
    /// </summary>
    private void ReleaseUnorderedGear()
    {
        _isFetchDue |= !CanGrant;
        if (!CanGrant || !_provider.KnowsOpenOrders) return;
        foreach (var key in actions!.Select(action => action!.productId).Where(key => key != _pendingProduct))
        {
            EndForgottenRequest(key);
            if (DunmerePurchaseCatalog.IsGear(key) && !IsAwaitedHere(key)) DunmerePurchaseGrants.CancelGearOfferPurchase(key);
        }
        RefreshShop();
    }
}
