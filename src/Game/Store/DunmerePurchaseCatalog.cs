using vendrel.purchases;

namespace Dunmere;

/// <summary>What the game sells for real money.</summary>
public static partial class DunmerePurchaseCatalog
{
    /// <summary>The store's price of a product; a dash while it cannot be sold.</summary>
    public static string DisplayPrice(IPurchasesService? service, string productKey) => "—";
}
