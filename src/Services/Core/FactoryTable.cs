using System.Diagnostics.CodeAnalysis;

namespace vendrel.core;

/// <summary>Where the adapters of vendors enter themselves by kind. A later entry replaces an earlier one.</summary>
public sealed class FactoryTable<TKind, TMade> where TKind : notnull where TMade : class
{
    private readonly Dictionary<TKind, Func<TMade?>> _factories = [];

    public void Register(TKind kind, Func<TMade?>? factory)
    {
        if (factory is not null) _factories[kind] = factory;
    }

    public bool TryCreate(TKind kind, [NotNullWhen(true)] out TMade? made)
    {
        made = _factories.GetValueOrDefault(kind)?.Invoke();
        return made is not null;
    }
}
