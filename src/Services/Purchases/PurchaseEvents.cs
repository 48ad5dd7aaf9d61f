/*
 * Carries the news that PurchasesService raises for the game: a completed purchase, a change of
 * ownership, a change of an entitlement. The constructors throw on a missing product, result or
 * entitlement key and turn other missing texts into empty strings.
 */
namespace vendrel.purchases;

/// <summary>A product was paid for, now or earlier.</summary>
public sealed class PurchaseCompletedEvent(PurchaseProduct product, PurchaseResult result)
{
    public PurchaseProduct Product { get; } = product ?? throw new ArgumentNullException(nameof(product));
    public PurchaseResult Result { get; } = result ?? throw new ArgumentNullException(nameof(result));
}

/// <summary>
/// SetEntitlement raises it only when the entitlement key also names a product.
/// </summary>
public sealed class PurchaseOwnershipChangedEvent(PurchaseProduct product, bool owned, string? source)
{
    public PurchaseProduct Product { get; } = product ?? throw new ArgumentNullException(nameof(product));
    public bool Owned { get; } = owned;
    public string Source { get; } = source ?? "";
}

public sealed class PurchaseEntitlementChangedEvent(string entitlementKey, bool active, string? productId, string? source)
{
    public string EntitlementKey { get; } = string.IsNullOrWhiteSpace(entitlementKey)
        ? throw new ArgumentException("Entitlement key is required.", nameof(entitlementKey))
        : entitlementKey;

    public bool Active { get; } = active;
    public string ProductId { get; } = productId ?? "";

    /// <summary>Who has changed it, such as a provider's restore.</summary>
    public string Source { get; } = source ?? "";
}

/// <summary>
/// Called after the EntitlementChanged listeners, and only for a real change: revoking a key that
/// was never granted sends nothing.
/// </summary>
public interface IEntitlementSink
{
    void OnEntitlementChanged(PurchaseEntitlementChangedEvent change);
}
