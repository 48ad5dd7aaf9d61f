/*
 * Maps provider ids to factories, so that a service can be built from an id in the settings.
 * Packages register their factories, usually with Global, and the service factory then calls
 * TryCreate.
 */
using System.Diagnostics.CodeAnalysis;

namespace vendrel.remoteconfig;

public delegate IRemoteConfigProvider? RemoteConfigProviderFactory(RemoteConfigProviderSelection? selection, RemoteConfigDefaults defaults);

/// <summary>Factories of providers by id. Every registry knows "static"; a later registration replaces an earlier one.</summary>
public sealed class RemoteConfigProviderRegistry
{
    private readonly Dictionary<string, RemoteConfigProviderFactory> _factories = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// Without a selection the static provider gets an empty table and the source Local.
    /// </summary>
    public RemoteConfigProviderRegistry() => Register(StaticRemoteConfigProvider.Id, static (selection, _) =>
        new StaticRemoteConfigProvider(selection?.StaticValues, selection?.StaticValueSource ?? RemoteConfigValueSource.Local));

    /// <summary>
    /// A reset puts a new registry here, so a reference taken earlier keeps the old factories.
    /// </summary>
    public static RemoteConfigProviderRegistry Global { get; private set; } = new();

    /// <summary>Forgets what the packages have registered. Runs before they do so again.</summary>
    public static void ResetGlobal() => Global = new();

    public void Register(string? providerId, RemoteConfigProviderFactory? factory)
    {
        // A blank id or a missing factory is ignored silently. " Static " and "static" name the
        // same entry.
        if (!string.IsNullOrWhiteSpace(providerId) && factory is not null) _factories[providerId.Trim()] = factory;
    }

    public bool Knows(string providerId) => _factories.ContainsKey(providerId.Trim());

    public bool TryCreate(
        string? providerId, RemoteConfigProviderSelection? selection, RemoteConfigDefaults defaults,
        [NotNullWhen(true)] out IRemoteConfigProvider? provider)
    {
        // A factory may return null, which the caller sees just like an unknown id.
        provider = !string.IsNullOrWhiteSpace(providerId) && _factories.TryGetValue(providerId.Trim(), out var factory)
            ? factory(selection, defaults)
            : null;
        return provider is not null;
    }
}
