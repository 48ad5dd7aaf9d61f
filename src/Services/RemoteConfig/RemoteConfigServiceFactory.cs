/*
 * Builds a service from a selection, filling in whatever the caller leaves out. The registry
 * creates the provider; if it cannot, a static one steps in, and initialising is left to the
 * caller.
 */
using vendrel.core;

namespace vendrel.remoteconfig;

public static class RemoteConfigServiceFactory
{
    /// <summary>A service over the selected provider, not yet initialised. An unknown provider is replaced by a static one.</summary>
    public static RemoteConfigService Create(
        RemoteConfigProviderSelection? selection = null, RemoteConfigDefaults? defaults = null,
        RemoteConfigProviderRegistry? registry = null, IVendrelDiagnosticsSink? diagnosticsSink = null)
    {
        selection ??= RemoteConfigProviderSelection.Static(null, RemoteConfigValueSource.Local);
        defaults ??= RemoteConfigDefaults.Empty;
        registry ??= RemoteConfigProviderRegistry.Global;
        if (!registry.TryCreate(selection.ProviderId, selection, defaults, out var provider))
        {
            // The fallback keeps the selection's static values and their source. Otherwise the
            // provider has an empty table, so every key is answered by the defaults.
            if (selection.FallbackToStatic)
                registry.TryCreate(StaticRemoteConfigProvider.Id,
                    RemoteConfigProviderSelection.Static(selection.StaticValues, selection.StaticValueSource), defaults, out provider);
            else
                provider = new StaticRemoteConfigProvider(valueSource: RemoteConfigValueSource.Default);
        }
        // Should the provider still be null, the service creates an empty static one itself.
        return new RemoteConfigService(provider, defaults, diagnosticsSink);
    }
}
