/*
 * Sends the configured catalogue to the store and merges the answers into _productsById, which the
 * other halves of the class read to check orders and find what to sell. CacheConfiguredProducts
 * has to run before FetchConfiguredProducts, which builds its request from the cache. A successful
 * answer updates the metadata, asks about ownership of lasting products, settles the store state
 * and then fetches the open orders; a failed one marks the named products and settles the state
 * again. ResolveProductId and ResolveStoreProduct translate between the game's ids and the
 * store's.
 */
namespace vendrel.purchases.storepackage;

/// <summary>The catalogue, with the prices and texts that the store gives it.</summary>
public sealed partial class StorePackagePurchaseProvider
{
    private const string StoreProductIdKey = "store_product_id";

    /// <summary>
    /// Keyed by the game's product id. Replacing a value keeps its place, so updates from the store
    /// don't change the order in which GetProducts lists the catalogue.
    /// </summary>
    private readonly OrderedDictionary<string, PurchaseProduct> _productsById = [];

    public override IReadOnlyList<PurchaseProduct> GetProducts() => [.. _productsById.Values];

    private void CacheConfiguredProducts()
    {
        // Metadata and availability from earlier answers go too. If the catalogue names an id
        // twice, the later product wins.
        _productsById.Clear();
        foreach (var product in _context?.Config?.BuildCatalog() ?? []) _productsById[product.ProductId] = product;
    }

    private void FetchConfiguredProducts()
    {
        if (_productsById.Count > 0) _productService?.FetchProducts([.. _productsById.Values.Select(Define)]);

        // The game's own id goes out as the definition's id, so GetProductId on a returned product
        // gives a key of _productsById.
        static StoreProductDefinition Define(PurchaseProduct product) =>
            new(product.ProductId, product.StoreProductId, CatalogListingId: product.ProductId,
                Enabled: true, Type: product.ProductType switch
                {
                    PurchaseProductType.NonConsumable => StoreProductType.NonConsumable,
                    PurchaseProductType.Subscription => StoreProductType.Subscription,
                    _ => StoreProductType.Consumable,
                });
    }

    private void OnProductsFetched(IReadOnlyList<StoreProduct> products)
    {
        Tell("products fetched: " + products.Count);
        foreach (var product in products) UpdateFetchedProductMetadata(product);
        CheckRestorableEntitlements(products);
        SetStateByProducts();
        FetchOrders();
    }

    /// <summary>
    /// One available product is enough to stay Ready: if one of three fails, the store is still
    /// Ready; if all three fail, it is Failed.
    /// </summary>
    private void OnProductsFetchFailed(IReadOnlyList<StoreProductDefinition> failed, string? reason)
    {
        MarkProductsUnavailable(failed);
        Warn($"products fetch incomplete: {reason ?? UnknownReason}{FormatFailedProductIds(failed)}");
        SetStateByProducts();
    }

    private void UpdateFetchedProductMetadata(StoreProduct product)
    {
        if (!_productsById.TryGetValue(GetProductId(product), out var known)) return;
        // Works on a copy, so the known product's own properties stay as they were.
        var properties = new Dictionary<string, object>(known.Properties)
        {
            [StoreProductIdKey] = product.Definition.StoreSpecificId ?? "",
        };
        var (priceText, title, description, currency, price) = product.Metadata;
        _productsById[known.ProductId] = known.WithStoreMetadata(currency, (double)price, priceText, title, description, properties);
    }

    private void CheckRestorableEntitlements(IReadOnlyList<StoreProduct> products)
    {
        foreach (var product in products.Where(IsLasting)) _purchaseService?.CheckEntitlement(product);
    }

    private void MarkProductsUnavailable(IReadOnlyList<StoreProductDefinition> failed)
    {
        foreach (var definition in failed)
            if (_productsById.TryGetValue(ResolveProductId(definition.Id), out var known))
                _productsById[known.ProductId] = known.WithAvailability(PurchaseProductAvailability.Unavailable);
    }

    private void SetStateByProducts() => SetStoreState(HasAvailableProducts ? PurchaseStoreState.Ready : PurchaseStoreState.Failed);

    private bool HasAvailableProducts => _productsById.Values.Any(product => product.IsAvailable);

    /// <summary>
    /// The game's id wins over a store id, and an unknown id comes back unchanged. With "coins"
    /// sold as "shop.coins", both give "coins", while "gems" stays "gems".
    /// </summary>
    private string ResolveProductId(string id) =>
        _productsById.ContainsKey(id) ? id : _productsById.Values.FirstOrDefault(product => product.StoreProductId == id)?.ProductId ?? id;

    private StoreProduct? ResolveStoreProduct(PurchaseProduct product) =>
        _productService?.FindByListingId(product.ProductId)
        ?? _productService?.FetchedProducts.FirstOrDefault(fetched => fetched.Definition.StoreSpecificId == product.StoreProductId);

    /// <summary>
    /// A hole in an order becomes an empty id, because a dictionary lookup with null would throw.
    /// </summary>
    private static string GetProductId(StoreProduct? product) => product?.Definition.Id ?? "";

    /// <summary>It is owned once it is bought, and not used up.</summary>
    private static bool IsLasting(StoreProduct? product) => product is { Definition.Type: not StoreProductType.Consumable };

    private static string FormatFailedProductIds(IReadOnlyList<StoreProductDefinition> failed) => failed.Count == 0
        ? ""
        : "; unavailable products: " + string.Join(", ", failed.Select(product => product.Id).Where(id => !string.IsNullOrWhiteSpace(id)));
}
