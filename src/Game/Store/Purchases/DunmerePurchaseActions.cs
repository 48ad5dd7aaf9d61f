using vendrel.purchases;

namespace Dunmere;

/// <summary>The way by which the game buys from the store.</summary>
public sealed partial class DunmerePurchaseActions : Component
{
    public static DunmerePurchaseActions? Instance { get; private set; }

    public IPurchasesService? service;

    /// <summary>No purchase is under way and the store can sell the product now.</summary>
    public bool CanRequest(string productKey) => false;

    public bool RequestPurchase(string productKey) => false;
}
