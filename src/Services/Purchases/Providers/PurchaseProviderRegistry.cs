using System.Diagnostics.CodeAnalysis;

namespace vendrel.purchases;

/// <summary>Where the package of a store offers its provider.</summary>
public static class PurchaseProviderRegistry
{
    private static readonly Dictionary<PurchaseProviderKind, Func<IPurchaseProvider?>> Factories = [];

    public static void Register(PurchaseProviderKind kind, Func<IPurchaseProvider?>? factory)
    {
        if (factory is not null) Factories[kind] = factory;
    }

    public static bool TryCreate(PurchaseProviderKind kind, [NotNullWhen(true)] out IPurchaseProvider? provider) =>
        (provider = Factories.GetValueOrDefault(kind)?.Invoke()) is not null;
}
