/*
 * Describes a product under two names, the game's and the store's, with its price and
 * availability. WithAvailability and WithStoreMetadata leave the object as it is and return a new
 * one with the same ids and type. The currency rule at the end also serves PurchaseResult and
 * PurchaseAnalyticsEvent, the id rule PurchaseResult.
 */
using vendrel.core;

namespace vendrel.purchases;

public enum PurchaseProductType { Consumable, NonConsumable, Subscription }

public enum PurchaseProductAvailability { Unknown, Available, Unavailable }

/// <summary>Something to buy, as the catalogue knows it or as the store has described it since.</summary>
public sealed class PurchaseProduct(
    string productId,
    string? storeProductId,
    PurchaseProductType productType,
    string? currency,
    string? localizedPrice = null,
    string? localizedTitle = null,
    string? localizedDescription = null,
    double price = 0,
    IReadOnlyDictionary<string, object>? properties = null,
    PurchaseProductAvailability availability = PurchaseProductAvailability.Unknown)
{
    /// <summary>The key by which the game asks for it.</summary>
    public string ProductId { get; } = RequireId(productId);
    /// <summary>
    /// Falls back to the game's id, which the initializer above has already checked, so this is
    /// never blank.
    /// </summary>
    public string StoreProductId { get; } = string.IsNullOrWhiteSpace(storeProductId) ? productId : storeProductId;
    public PurchaseProductType ProductType { get; } = productType;
    public string Currency { get; } = CurrencyOrDollars(currency);
    public double Price { get; } = price;
    public string LocalizedPrice { get; } = localizedPrice ?? "";
    public string LocalizedTitle { get; } = localizedTitle ?? "";
    public string LocalizedDescription { get; } = localizedDescription ?? "";
    public IReadOnlyDictionary<string, object> Properties { get; } = properties ?? EmptyPurchaseProperties.Value;
    public PurchaseProductAvailability Availability { get; } = availability;

    /// <summary>
    /// Unknown counts as not available, so this is false for a product straight from the catalogue
    /// until a provider marks it.
    /// </summary>
    public bool IsAvailable => Availability == PurchaseProductAvailability.Available;
    /// <summary>
    /// Without a price text from the store, 4.5 in EUR reads "4.5 EUR" and 5 reads "5 EUR"; the
    /// decimal sign follows the current culture.
    /// </summary>
    public string DisplayPrice => string.IsNullOrWhiteSpace(LocalizedPrice) ? $"{Price:0.##} {Currency}" : LocalizedPrice;

    /// <summary>The key is the game's or the store's name for this product.</summary>
    public bool IsNamed(string? key) => ProductId == key || StoreProductId == key;

    /// <summary>
    /// Hands on each other value by position. A new optional constructor parameter must be passed
    /// here and in WithStoreMetadata too, or the copy silently loses it.
    /// </summary>
    public PurchaseProduct WithAvailability(PurchaseProductAvailability value) =>
        new(ProductId, StoreProductId, ProductType, Currency, LocalizedPrice, LocalizedTitle,
            LocalizedDescription, Price, Properties, value);

    /// <summary>The product as the store sells it, and so available.</summary>
    public PurchaseProduct WithStoreMetadata(
        string? storeCurrency, double storePrice, string? priceText, string? title, string? description,
        IReadOnlyDictionary<string, object>? storeProperties) =>
        new(ProductId, StoreProductId, ProductType, storeCurrency, priceText, title, description, storePrice,
            storeProperties ?? Properties, PurchaseProductAvailability.Available);

    /// <summary>
    /// Throws on a blank id, so neither a product nor a result can exist without one.
    /// </summary>
    internal static string RequireId(string? productId) =>
        string.IsNullOrWhiteSpace(productId)
            ? throw new ArgumentException("Purchase product id is required.", nameof(productId))
            : productId;

    internal static string CurrencyOrDollars(string? currency) => string.IsNullOrWhiteSpace(currency) ? "USD" : currency;
}

public static class EmptyPurchaseProperties
{
    public static IReadOnlyDictionary<string, object> Value => EmptyVendrelProperties.Value;
}
