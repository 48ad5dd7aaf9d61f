using vendrel.purchases;

namespace Dunmere;

/// <summary>What the game sells for real money: whether it can be had now, and how statistics name and value it.</summary>
public static class DunmerePurchaseCatalog
{
    public const string StorePrefix = "com.vendrel.ravo.vezizudedi.";

    /// <summary>Stands for the price of what can't be bought now.</summary>
    public const string NoPrice = "—";

    private const string Other = "OTHER";

    private static readonly Listing[] Listings =
    [
        .. Packs("coins"),
        .. Packs("crystals"),
        // Older reports mean the fleece by "HELL_HELMET". The two cost the same, so either reading gives the right sum.
        new("iap1", "hellhelmet", "HELL_HELMET", "BOOSTERS", 5.99, ["MAGIC_RUNO"]),
        new("iap2", "goldenfleece", "GOLDEN_FLEECE", "BOOSTERS", 5.99, ["HELL_HELMET", "GOLDEN_FLEECE"]),
        new("iapxp", "doublexp", "DOUBLE_XP", "BOOSTERS", 5.99, ["DOUBLE_XP"]),
        new("iap4", "extra", "EXTRA", "BOOSTERS", 6.99, ["EXTRA"]),
        new("noads", "disableads", "NO_ADS", "NO_ADS", 3.99, ["NOADS", "NO_ADS"]),
        new("noads2", "disableads_2", "NO_ADS_V2", "NO_ADS", 6.99, ["NO_ADS_V2"]),
        new("iap3", "combo", "COMBO", "PACKS", 9.99, ["COMBO"], GooglePlayUsd: 8.99),
        new("iap3_2", "combo_2", "COMBO_V2", "PACKS", 12.99, ["COMBO_V2"]),
        new("gear_offer", "gearoffer", "GEAR_OFFER_T1", "GEAR_OFFER", 0.99, ["GEAR_OFFER", "GEAR_OFFER_T1"]),
        new("gear_offer_2", "gearoffer2", "GEAR_OFFER_T2", "GEAR_OFFER", 1.99, ["GEAR_OFFER_2", "GEAR_OFFER_T2"]),
        new("gear_offer_3", "gearoffer3", "GEAR_OFFER_T3", "GEAR_OFFER", 2.99, ["GEAR_OFFER_3", "GEAR_OFFER_T3"]),
    ];

    private static readonly Dictionary<string, Listing> ByStoreId = Listings.ToDictionary(listing => listing.StoreId);

    private static readonly Dictionary<string, double> UsdPrices = Listings
        .SelectMany(listing => listing.Aliases.Append(listing.StoreId), (listing, name) => (name, listing.GooglePlayUsd ?? listing.Usd))
        .ToDictionary(StringComparer.OrdinalIgnoreCase);

    /// <param name="key">The game's or the store's name for a product.</param>
    public static PurchaseProduct? Find(IPurchasesService? service, string? key) =>
        service?.Products.FirstOrDefault(product => product.IsNamed(key));

    /// <summary>The product pays for a piece of gear that the board or the shop holds ready.</summary>
    public static bool IsGear(string key) => key.StartsWith("gear_offer", StringComparison.Ordinal);

    public static bool CanPurchase(IPurchasesService? service, string? key) => FindOnSale(service, key) is not null;

    public static string DisplayPrice(IPurchasesService? service, string? key) => FindOnSale(service, key)?.DisplayPrice ?? NoPrice;

    /// <summary>What a product is worth in dollars, whatever it was paid in.</summary>
    /// <param name="productId">A store id or a name from statistics, in any case.</param>
    public static bool TryGetCatalogUsdPrice(string? productId, out double usd) => UsdPrices.TryGetValue(productId ?? "", out usd);

    /// <summary>The id by which a product is known here and in a customer's books, whichever the catalogue sells it under.</summary>
    public static string FirstStoreId(string key, string storeId) =>
        Array.Find(Listings, listing => listing.Key == key)?.StoreId ?? storeId;

    public static string AnalyticsName(string storeId) => ByStoreId.GetValueOrDefault(storeId)?.AnalyticsName ?? Other;

    public static string Category(string storeId) => ByStoreId.GetValueOrDefault(storeId)?.Category ?? Other;

    private static PurchaseProduct? FindOnSale(IPurchasesService? service, string? key) =>
        service?.StoreState == PurchaseStoreState.Ready && Find(service, key) is { IsAvailable: true } product ? product : null;

    private static IEnumerable<Listing> Packs(string currency)
    {
        double[] prices = [1.99, 6.99, 12.99, 24.99, 49.99];
        var name = currency.ToUpperInvariant();
        for (var pack = 1; pack <= prices.Length; pack++)
            yield return new(currency + pack, currency + pack, $"{name}_{pack}", name, prices[pack - 1], [name + pack, $"{name}_{pack}"]);
    }

    private sealed record Listing(string Key, string Product, string AnalyticsName, string Category, double Usd,
        string[] Aliases, double? GooglePlayUsd = null)
    {
        public string StoreId => StorePrefix + Product;
    }
}
