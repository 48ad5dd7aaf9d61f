namespace vendrel.purchases;

/// <summary>The catalogue, and the provider that sells it.</summary>
public class PurchasesSettingsAsset
{
    public PurchaseProviderKind provider = PurchaseProviderKind.LocalFake;
    public bool verboseLogging;
    public List<PurchaseProductDefinition?> products = [];

    public PurchaseProviderKind Provider => provider;
    public bool VerboseLogging => verboseLogging;
    public IReadOnlyList<PurchaseProductDefinition?> Products => products;

    /// <summary>Settings of one's own to configure, over the same catalogue.</summary>
    public PurchasesSettingsAsset Copy() => (PurchasesSettingsAsset)MemberwiseClone();

    public void ConfigureRuntime(PurchaseProviderKind kind, bool verbose) => (provider, verboseLogging) = (kind, verbose);

    public List<PurchaseProduct> BuildCatalog() =>
        [.. products.Where(row => !string.IsNullOrWhiteSpace(row?.productId)).Select(row => row!.ToProduct())];

    /// <summary>The first row that goes by this name in the game or in any store.</summary>
    public PurchaseProductDefinition? FindProductDefinition(string? key) =>
        string.IsNullOrWhiteSpace(key) ? null : products.Find(row => row is not null && row.IsNamed(key));

    public PurchaseProduct? FindProduct(string? key) => FindProductDefinition(key)?.ToProduct();
}

public sealed class PurchasesConfig : PurchasesSettingsAsset;

/// <summary>A row of the catalogue.</summary>
public sealed class PurchaseProductDefinition
{
    public string productId = "";
    public string storeProductId = "";
    public bool usePlatformStoreProductIds;
    public string androidStoreProductIdOverride = "";

    /// <summary>Only finds the row; nothing is sold under it.</summary>
    public string iosStoreProductIdOverride = "";

    public PurchaseProductType productType;
    public string currency = "USD";
    public double price;

    public string ResolveStoreProductId()
    {
        if (usePlatformStoreProductIds && !string.IsNullOrWhiteSpace(androidStoreProductIdOverride)) return androidStoreProductIdOverride;
        return string.IsNullOrWhiteSpace(storeProductId) ? productId : storeProductId;
    }

    public PurchaseProduct ToProduct() => new(productId, ResolveStoreProductId(), productType, currency, price: price);

    internal bool IsNamed(string key) =>
        key == productId || key == storeProductId || key == androidStoreProductIdOverride || key == iosStoreProductIdOverride;
}
