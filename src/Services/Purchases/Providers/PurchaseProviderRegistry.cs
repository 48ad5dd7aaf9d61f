/*
 * Keeps one shared table of provider factories by kind. PurchasesService asks it for StorePackage
 * when it resolves a provider, so a factory registered later is missed and NullPurchaseProvider is
 * used instead.
 */
using System.Diagnostics.CodeAnalysis;
using vendrel.core;

namespace vendrel.purchases;

/// <summary>Where the package of a store offers its provider.</summary>
public static class PurchaseProviderRegistry
{
    private static readonly FactoryTable<PurchaseProviderKind, IPurchaseProvider> Factories = new();

    public static void Register(PurchaseProviderKind kind, Func<IPurchaseProvider?>? factory) => Factories.Register(kind, factory);

    public static bool TryCreate(PurchaseProviderKind kind, [NotNullWhen(true)] out IPurchaseProvider? provider) =>
        Factories.TryCreate(kind, out provider);
}
